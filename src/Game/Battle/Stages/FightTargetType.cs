namespace Saltmere.Game.Battle;

/// <summary>What a ship or a building is for a fight's missions.</summary>
public static class FightTargetType
{
    public const int Unknown = 0;
    public const int DestoryShip = 1;
    public const int ProtectShip = 2;
    public const int LeavingShip = 3;
    public const int DestoryBuild = 4;
    public const int ProtectBuild = 5;
    public const int EscapeShip = 6;
}
