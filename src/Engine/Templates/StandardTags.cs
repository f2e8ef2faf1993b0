namespace Saltmere.Engine;

/// <summary>The elements that templates are made of.</summary>
internal static class StandardTags
{
    public static void Register()
    {
        TemplateTag.Add(new TemplateTag("object"));
        TemplateTag.Add(new TemplateTag("panel", typeof(Rect)));
        TemplateTag.Add(
            new TemplateTag("image", typeof(Image))
                .With("slice", (at, _, _) => at.Get<Image>()!.Kind = ImageKind.Sliced)
                .With("hit", SetHit)
        );
    }

    public static void SetHit(SceneObject at, string text, TemplateContext context) =>
        at.Get<Graphic>()!.TakesHits = text is "yes" or "true";
}
