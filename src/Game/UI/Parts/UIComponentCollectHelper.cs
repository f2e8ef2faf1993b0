using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// The kinds of parts that windows name by what stands before an object's first underscore: "Text_StarNum" carries a
/// text, "Button_Close" a button.
/// </summary>
public static class UIComponentCollectHelper
{
    public const string BUTTON = "Button";
    public const string TEXT = "Text";
    public const string SLIDER = "Slider";
    public const string UIGROUP = "UIGroup";
    public const string TOGGLE = "Toggle";
    public const string IMAGE = "Image";
    public const string RAWIMAGE = "RawImage";
    public const string INPUTFIELD = "InputField";
    public const string UILIST = "UIList";
    public const string UICSLIST = "UICSList";
    public const string EXIMAGE = "ExImage";
    public const string EXRAWIMAGE = "ExRawImage";

    private static readonly Dictionary<string, Type> component_type_dic = new()
    {
        [BUTTON] = typeof(Button),
        [TEXT] = typeof(Label),
        [SLIDER] = typeof(Slider),
        [UIGROUP] = typeof(UIGroup),
        [TOGGLE] = typeof(Toggle),
        [IMAGE] = typeof(Image),
        [RAWIMAGE] = typeof(Picture),
        [INPUTFIELD] = typeof(InputField),
        [UILIST] = typeof(UIList),
        [UICSLIST] = typeof(UICSList),
        [EXIMAGE] = typeof(ExImage),
        [EXRAWIMAGE] = typeof(ExRawImage),
    };

    /// <summary>Whether parts are looked for below; the cells of a list collect their own.</summary>
    public static bool IsTransNeedRescursion(string prefix) => prefix is not (UILIST or UICSLIST);

    public static Component? GetCollectedComponent(string prefix, SceneObject transform) =>
        component_type_dic.TryGetValue(prefix, out var kind) ? transform.Get(kind) : null;

    /// <summary>Hands out an object's named parts in tree order, itself included.</summary>
    internal static void Visit(
        SceneObject at,
        Func<string, SceneObject, Component?> find,
        Predicate<string> goesOn,
        Action<string, Component> found
    )
    {
        var end = at.Name.IndexOf('_');
        if (end >= 0)
        {
            var prefix = at.Name[..end];
            if (find(prefix, at) is { } part)
                found(at.Name, part);
            if (!goesOn(prefix))
                return;
        }
        foreach (var child in at.Children)
            Visit(child, find, goesOn, found);
    }
}
