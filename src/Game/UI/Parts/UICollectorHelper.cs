using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>Marks an object as a group, for those who move or hide it as a whole.</summary>
[NoHotFix]
public sealed class UIGroup : Component;

/// <summary>The kinds of named parts that the scripts' panels have; the lists of compiled windows are none.</summary>
[NoHotFix]
public sealed class UICollectorHelper
{
    private UICollectorHelper() { }

    public static UICollectorHelper Instance { get; } = new();

    /// <summary>Whether parts are looked for below; the cells of a list collect their own.</summary>
    public bool IsTransNeedRescursion(string prefix) => prefix != UIComponentCollectHelper.UILIST;

    public Component? GetCollectedComponent(string prefix, SceneObject transform) =>
        prefix == UIComponentCollectHelper.UICSLIST
            ? null
            : UIComponentCollectHelper.GetCollectedComponent(prefix, transform);
}
