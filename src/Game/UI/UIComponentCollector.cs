using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>Gives the scripts a table of a panel's named parts.</summary>
public sealed class UIComponentCollector : Component
{
    public LuaTable? uitable { get; private set; }

    public void Collect() { }
}
