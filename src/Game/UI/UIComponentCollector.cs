using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>Gives the scripts a table of a panel's named parts.</summary>
[NoHotFix]
public sealed class UIComponentCollector : Component
{
    public LuaTable? uitable { get; private set; }

    /// <summary>Fills a new table: full object name to component; of two equal names the one met last stays.</summary>
    public void Collect()
    {
        uitable = LuaMgr.Instance.NewTable();
        if (uitable != null)
            Visit(Object, uitable);
    }

    private static void Visit(SceneObject at, LuaTable found)
    {
        var end = at.Name.IndexOf('_');
        if (end >= 0)
        {
            var prefix = at.Name[..end];
            if (UICollectorHelper.Instance.GetCollectedComponent(prefix, at) is { } part)
                found[at.Name] = part;
            if (!UICollectorHelper.Instance.IsTransNeedRescursion(prefix))
                return;
        }
        foreach (var child in at.Children)
            Visit(child, found);
    }
}
