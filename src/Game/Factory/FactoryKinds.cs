namespace Saltmere.Game.Factory;

/// <summary>What a factory window makes: ships in the dock, arms in the arsenal.</summary>
public static class FactoryType
{
    public const int Unknown = 0;
    public const int ShipFactory = 1;
    public const int ArmsFactory = 2;
}

/// <summary>What the panel about a production shows.</summary>
public static class FactoryInfoType
{
    public const int Ship = 0;
    public const int Gun = 1;
    public const int Equip = 2;
    public const int Plane = 3;
}

/// <summary>What goes on in a slot.</summary>
public enum FactoryCellType
{
    Unknown = 0,
    Leisure = 1,
    InBuilding = 2,
    FinishBuilding = 3,

    /// <summary>The server has drawn a product, and the player hasn't decided yet whether to have it made.</summary>
    NotCreateBuilding = 4,
}
