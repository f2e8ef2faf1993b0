namespace Saltmere.Game.Island;

/// <summary>A building as the editor of campaign islands notes it.</summary>
public sealed class BuildInfo(int type, int lv, int cell, int iBuildRotateType)
{
    public int m_type { get; set; } = type;

    public int m_lv { get; set; } = lv;

    public int m_cell { get; set; } = cell;

    public int m_BuildRotateType { get; set; } = iBuildRotateType;
}
