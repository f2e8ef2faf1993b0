namespace Saltmere.Game.Battle.Moves;

/// <summary>What a ship does as long as nobody orders her about.</summary>
public static class ShipAIType
{
    public const int Unknown = 0;
    public const int Default = 1;

    /// <summary>Can't be chosen by the player.</summary>
    public const int PatrolShip = 2;

    /// <summary>Lies still until an enemy comes near or hits her.</summary>
    public const int WaitAttack = 3;
    public const int AttackShip = 4;
    public const int AttackBuild = 5;
    public const int AttackProtectShip = 6;
}
