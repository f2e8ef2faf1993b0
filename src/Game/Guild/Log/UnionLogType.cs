namespace Saltmere.Game.Guild;

public static class UnionLogType
{
    /// <summary>The pages of the guild's log, as the server numbers them.</summary>
    public static class LogType
    {
        public const int None = -1;
        public const int BattleLog = 0;
        public const int TerritoryLog = 1;
        public const int MembersLog = 2;
    }
}

/// <summary>How a line of the log is laid out.</summary>
public static class UnionLogTerritoryCellType
{
    public const int normal = 0;
    public const int normal_NoExpand = 1;
    public const int normal_Expand = 2;
}
