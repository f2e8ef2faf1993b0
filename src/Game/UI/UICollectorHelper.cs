using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>Marks an object as a group, for scripts that move or hide it as a whole.</summary>
[NoHotFix]
public sealed class UIGroup : Component;

/// <summary>The kinds of parts that a panel's objects name by what stands before their first underscore.</summary>
[NoHotFix]
public sealed class UICollectorHelper
{
    private readonly Dictionary<string, Type> component_type_dic = new()
    {
        ["Button"] = typeof(Button),
        ["Text"] = typeof(Label),
        ["Slider"] = typeof(Slider),
        ["UIGroup"] = typeof(UIGroup),
        ["Toggle"] = typeof(Toggle),
        ["Image"] = typeof(Image),
        ["RawImage"] = typeof(Picture),
        ["InputField"] = typeof(InputField),
        ["ExImage"] = typeof(ExImage),
        ["ExRawImage"] = typeof(ExRawImage),
    };

    private UICollectorHelper() { }

    public static UICollectorHelper Instance { get; } = new();

    /// <summary>Whether parts are looked for below; the cells of a list collect their own.</summary>
    public bool IsTransNeedRescursion(string prefix) => prefix != "UIList";

    public Component? GetCollectedComponent(string prefix, SceneObject transform) =>
        component_type_dic.TryGetValue(prefix, out var kind)
            ? transform.Components.FirstOrDefault(kind.IsInstanceOfType)
            : null;
}
