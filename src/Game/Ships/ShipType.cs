namespace Saltmere.Game.Ships;

/// <summary>The kinds of ships.</summary>
public static class ShipType
{
    public const int AircraftCarrier = 1;
    public const int BattleShip = 2;
    public const int Cruiser = 3;
    public const int Chaser = 4;

    /// <summary>For lists that want every kind; no ship has it.</summary>
    public const int All = 5;

    /// <summary>How the sprites' names end; null for what is no kind.</summary>
    internal static string? SpriteOf(int kind) =>
        kind switch
        {
            AircraftCarrier => "AircraftCarrier",
            BattleShip => "Battleship",
            Cruiser => "Cruiser",
            Chaser => "Chaser",
            _ => null,
        };
}

/// <summary>What a ship can be bound to.</summary>
public static class ShipUseType
{
    public const int FLEET_USE = 0;
    public const int RES_ISLAND_USE = 1;
    public const int UNION_FLEET_USE = 2;
    public const int PORT_USE = 3;
    public const int ARENA_USE = 4;
}

/// <summary>The kinds of shops for buildings.</summary>
public static class SHOP_BUILD_TYPE
{
    public const int Main = 0;
    public const int Union = 1;
    public const int Union_World_Stronghold = 2;
}

/// <summary>What can be fitted to a ship.</summary>
public enum AssembleDataType
{
    Unknown = 0,
    MainGun = 1,
    SecondGun = 2,
    Turbine = 3,
    Equip = 4,
    Plane = 5,
    Captain = 6,
    Sailor = 7,
    ShipSkin = 8,
    Torpeo = 9,
}
