/*
 * Names the numbers by which a technology says what it raises and whose value that is.
 * TechnologyEffect takes both from a technology's row, as DefineType and Kind, and ShipValues
 * passes ArtilleryAtk when it asks for a gun's added power.
 */
namespace Saltmere.Core.Ships;

/// <summary>What technologies raise outside of fights.</summary>
public static class TechnologyDefineType
{
    /// <summary>
    /// These numbers stand in the technology rows too, so changing one here without the rows gives
    /// a technology another meaning.
    /// </summary>
    public const int ShipArmor = 1;
    public const int ShipHp = 2;
    public const int ShipTorpedoArmor = 3;
    public const int ShipTonnage = 4;
    public const int ShipPlaneNum = 5;
    public const int ShipSecondGunNum = 6;
    public const int ShipSpeed = 7;
    public const int ShipAvoid = 8;
    public const int ShipTorpedoNum = 9;
    public const int ArtilleryHit = 10;
    public const int ArtilleryAtk = 11;
    public const int ArtilleryRange = 12;
    public const int ArtillerySpeed = 13;
    public const int ArtilleryCD = 14;
    public const int PlaneRelaodTime = 15;
    public const int PlaneAtk = 16;
    public const int PlaneHp = 17;
    public const int PlaneNum = 18;
    public const int BuildAccelerate = 19;
    public const int BuildYield = 20;
    public const int BuildNum = 21;
    public const int ResIslandYield = 22;
    public const int DockExpansion = 23;
    public const int NavalMineDamage = 24;
    public const int BunkerExpansion = 25;
    public const int BuildHp = 26;
    public const int MilitaryExpansion = 27;
    public const int FortRange = 28;
}

/// <summary>Whose value a technology raises.</summary>
public static class TechnologyObejctKindType
{
    /// <summary>
    /// A numbering of its own, read from Kind: 1 is a ship here, but ShipArmor among the numbers
    /// above.
    /// </summary>
    public const int Ship = 1;
    public const int Plane = 2;
    public const int Gun = 3;
    public const int Build = 4;
}
