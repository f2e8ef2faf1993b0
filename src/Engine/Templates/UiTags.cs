/*
 * Registers the UI elements, each with its components, extra attributes and, for most controls, a
 * finishing step. Attributes run as steps while an object is being set up; the finishing step runs
 * after its children are made and looks among them for parts by name. It assigns with ??=, so a
 * part that is already set is kept, and one that isn't found stays null.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// The elements for UI. Controls find their parts by name where a template doesn't say otherwise: a scroll
/// area its "Content", a slider its "Bar" and "Handle", a toggle its "Mark".
/// </summary>
internal static class UiTags
{
    public static void Register()
    {
        Add("image", [typeof(Image)]);
        Add("picture", [typeof(Picture)]);
        // Add has registered the tag already; With changes that same instance, so the two
        // attributes still count.
        Add("text", [typeof(Label)]).With("outline", SetOutline).With("shadow", SetShadow);
        // These go straight to TemplateTag.Add, so they have neither "hit" nor "slice".
        TemplateTag.Add(new TemplateTag("clip", typeof(ClipArea)));
        TemplateTag.Add(new TemplateTag("row", typeof(Row)));
        TemplateTag.Add(new TemplateTag("column", typeof(Column)));
        TemplateTag.Add(new TemplateTag("grid", typeof(Grid)));
        TemplateTag.Add(
            new TemplateTag("canvas", typeof(Canvas)).With(
                "order",
                (at, text, context) => at.Get<Canvas>()!.SortingOrder = context.Read<int>(text)
            )
        );
        // Image stands first on purpose: Add looks at the first component to decide on "slice",
        // and members of Image are tried before those of Button.
        Add("button", [typeof(Image), typeof(Button)]);
        Add("toggle", [typeof(Image), typeof(Toggle)], FinishToggle);
        Add("slider", [typeof(HitArea), typeof(Slider)], FinishSlider);
        Add("scrollbar", [typeof(HitArea), typeof(ScrollBar)], FinishScrollBar);
        Add("scroll", [typeof(HitArea), typeof(ClipArea), typeof(ScrollArea)], FinishScroll);
        Add("input", [typeof(Image), typeof(InputField)], FinishInput);
        Add("dropdown", [typeof(Image), typeof(Dropdown)], FinishDropdown);
    }

    /// <summary>
    /// Gives the tag a "hit" attribute, which fetches a Graphic without a null check, so the
    /// components passed in must include one.
    /// </summary>
    private static TemplateTag Add(
        string name,
        Type[] components,
        Action<SceneObject>? finish = null
    )
    {
        var tag = new TemplateTag(name, components) { Finish = finish }.With(
            "hit",
            (at, text, context) => at.Get<Graphic>()!.TakesHits = context.Read<bool>(text)
        );
        // Only the first component is looked at; an Image further back in the list would not bring
        // "slice".
        if (components[0] == typeof(Image))
            tag.With("slice", SetSlice);
        TemplateTag.Add(tag);
        return tag;
    }

    /// <summary>"24", "24,12" or all four edges that aren't stretched; "yes" takes the sprite's own.</summary>
    private static void SetSlice(SceneObject at, string text, TemplateContext context)
    {
        // Only a plain image becomes sliced; another kind that was set before stays as it is.
        var image = at.Get<Image>()!;
        if (image.Kind == ImageKind.Plain)
            image.Kind = ImageKind.Sliced;
        if (text == "yes")
            return;
        // The border vector runs left, bottom, right, top, so the edges are put in by name. Text
        // that can't be read is logged and gives default margins.
        var edges = context.Read<Margins>(text);
        image.Border = new Vector4(edges.Left, edges.Bottom, edges.Right, edges.Top);
    }

    /// <summary>
    /// The component is added only when the attribute is used, and one that is already there just
    /// gets the colour.
    /// </summary>
    private static void SetOutline(SceneObject at, string text, TemplateContext context) =>
        at.GetOrAdd<Outline>().Color = context.Read<Color>(text);

    private static void SetShadow(SceneObject at, string text, TemplateContext context) =>
        at.GetOrAdd<Shadow>().Color = context.Read<Color>(text);

    /// <summary>
    /// Null both when no object lies at the path and when it lacks the component, so callers can
    /// chain another path with ??.
    /// </summary>
    private static T? Part<T>(SceneObject at, string path)
        where T : Component => at.Find(path)?.Get<T>();

    private static void FinishToggle(SceneObject at)
    {
        var toggle = at.Get<Toggle>()!;
        toggle.Mark ??= Part<Graphic>(at, "Mark");
        toggle.OffMark ??= Part<Graphic>(at, "OffMark");
    }

    /// <summary>
    /// Bar and handle may lie directly below the slider or inside a "Track"; the direct one wins.
    /// Target is taken from the handle, so the handle must be settled first.
    /// </summary>
    private static void FinishSlider(SceneObject at)
    {
        var slider = at.Get<Slider>()!;
        slider.Bar ??= Part<Rect>(at, "Bar") ?? Part<Rect>(at, "Track/Bar");
        slider.Handle ??= Part<Rect>(at, "Handle") ?? Part<Rect>(at, "Track/Handle");
        slider.Target ??= slider.Handle?.Object.Get<Graphic>();
    }

    /// <summary>
    /// The order matters here too: Target is the graphic on the handle found one line earlier, or
    /// null without a handle.
    /// </summary>
    private static void FinishScrollBar(SceneObject at)
    {
        var bar = at.Get<ScrollBar>()!;
        bar.Handle ??= Part<Rect>(at, "Handle");
        bar.Target ??= bar.Handle?.Object.Get<Graphic>();
    }

    /// <summary>
    /// Without a child named "Content" the first child is what scrolls; an area with no children
    /// gets none.
    /// </summary>
    private static void FinishScroll(SceneObject at)
    {
        var area = at.Get<ScrollArea>()!;
        area.Content ??= Part<Rect>(at, "Content") ?? at.Children.FirstOrDefault()?.Rect;
    }

    /// <summary>
    /// Both parts are looked for inside a child named "View", not directly below the field.
    /// </summary>
    private static void FinishInput(SceneObject at)
    {
        var field = at.Get<InputField>()!;
        field.Label ??= Part<Label>(at, "View/Text");
        field.Placeholder ??= Part<Graphic>(at, "View/Placeholder");
    }

    /// <summary>
    /// Model takes the object named "Template" itself, whereas Caption takes the Label on the
    /// object found.
    /// </summary>
    private static void FinishDropdown(SceneObject at)
    {
        var dropdown = at.Get<Dropdown>()!;
        dropdown.Caption ??= Part<Label>(at, "Caption");
        dropdown.Model ??= at.Find("Template");
    }
}
