namespace Saltmere.Game.Battle;

/// <summary>What a fight is about.</summary>
public static class FightType
{
    public const int Unknown = 0;

    /// <summary>A campaign stage.</summary>
    public const int Carbon = 1;

    /// <summary>A raid on another player's island.</summary>
    public const int Pvp = 2;

    public const int ResIsland = 3;
    public const int Guild = 4;

    /// <summary>The event island, which the player defends.</summary>
    public const int HellDog = 5;

    public const int Arena = 6;
}

/// <summary>How a fight ended.</summary>
public static class FightResult
{
    public const int Fail = 0;
    public const int Success = 1;

    /// <summary>It is still running.</summary>
    public const int Continue = 2;

    public const int TimeOut = 3;
}
