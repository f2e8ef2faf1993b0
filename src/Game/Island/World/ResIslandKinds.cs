namespace Saltmere.Game.Island;

/// <summary>What a fight or a preview that began on the world map was for.</summary>
public static class RES_TARGET_TYPE
{
    public const int None = 0;
    public const int PVE = 1;
    public const int ResIsland = 2;
    public const int Event = 3;
    public const int Expedition = 4;
    public const int Rival = 5;
}

/// <summary>What an island's window shows.</summary>
public static class ResIslandInfoType
{
    public const int Unknown = 0;
    public const int ResIsland = 1;
    public const int Pvp = 2;
    public const int Pve = 3;
}

/// <summary>What a player can do with an island: take it, or guard his own.</summary>
public static class ResislandDefendAtack
{
    public const int Attack = 0;
    public const int Defend = 1;
}
