namespace Saltmere.Game.HomePort;

/// <summary>What players are ranked by.</summary>
public static class RankingType
{
    public const int Unknown = 0;
    public const int Medal = 1;
    public const int ShipPower = 2;
    public const int FightPower = 3;
}

/// <summary>Which list a record of a rank joins.</summary>
public static class RankType
{
    public const int Trophy = 1;
    public const int Fight = 2;
}

/// <summary>Who serves in the command post.</summary>
public static class StaffType
{
    public const int Captain = 1;
    public const int Sailor = 2;
}
