using Saltmere.Engine;
using Saltmere.Game.Lua;

namespace Saltmere.Game.UI;

/// <summary>Base of the cells that scripts fill; each carries a number of theirs.</summary>
public abstract class ScriptedCell : LuaSceneBehaviour, INeedsRect
{
    /// <summary>Cells of one identifier serve for each other; to be changed only after the cell was made.</summary>
    public string ReuseIdentifier = "";

    private long m_data;

    public long GetCellUserData() => m_data;

    public void SetCellUserData(long data) => m_data = data;

    public string GetReuseIdentifier() => ReuseIdentifier;

    protected override void OnCreated()
    {
        base.OnCreated();
        ReuseIdentifier = GetType().Name;
    }
}

/// <summary>A cell of a <see cref="TableViewEx"/>.</summary>
public sealed class TableViewCellEx : ScriptedCell;

/// <summary>A cell of a <see cref="HorizontalTabelViewEx"/>.</summary>
public sealed class HorizontalTabelViewCellEx : ScriptedCell;

/// <summary>A cell of a <see cref="GridViewEx"/>.</summary>
public sealed class GridViewCellEx : ScriptedCell;
