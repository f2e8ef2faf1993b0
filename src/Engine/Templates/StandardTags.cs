/*
 * Fills the element table from TemplateTag's static constructor, so the first lookup already finds
 * these entries and the controls that UiTags adds.
 */
namespace Saltmere.Engine;

/// <summary>The elements that templates are made of.</summary>
internal static class StandardTags
{
    public static void Register()
    {
        TemplateTag.Add(new TemplateTag("object"));
        TemplateTag.Add(new TemplateTag("scene"));
        TemplateTag.Add(new TemplateTag("panel", typeof(Rect)));
        UiTags.Register();
        ComponentContent.Add(typeof(Animation), ClipReader.Plan);
    }
}
