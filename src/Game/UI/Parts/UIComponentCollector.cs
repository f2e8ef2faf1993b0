using Saltmere.Core.Logging;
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
            Visit(Object, (name, part) => uitable[name] = part);
    }

    /// <summary>Adds the names that a collection would find, and logs them.</summary>
    public void CollectCompoentNameForEditor(SceneObject transform, ISet<string> names) =>
        Visit(
            transform,
            (name, _) =>
            {
                names.Add(name);
                DebugHelp.LogError(name);
            }
        );

    private static void Visit(SceneObject from, Action<string, Component> found) =>
        UIComponentCollectHelper.Visit(
            from,
            UICollectorHelper.Instance.GetCollectedComponent,
            UICollectorHelper.Instance.IsTransNeedRescursion,
            found
        );
}
