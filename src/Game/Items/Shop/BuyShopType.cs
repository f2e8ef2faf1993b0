namespace Saltmere.Game.Items;

/// <summary>The shops behind <see cref="UIShopBuyWindow"/>.</summary>
public static class BuyShopType
{
    /// <summary>Things for diamonds; its goods are a <see cref="BuyType"/>.</summary>
    public const int Normal = 1;

    /// <summary>Cards; its goods are a <see cref="CardType"/>.</summary>
    public const int Carda = 2;

    /// <summary>Things for the guild's coins.</summary>
    public const int UnionShop = 3;
}

/// <summary>
/// Tabs of the shop, as whoever leads there names them. The last three are pages of one template, which counts them from 0
/// (<see cref="UINewShopResource.ShopSubType"/>) and shows cards of these kinds: <see cref="CardType"/>. Those without a page lead
/// to the cards for resources.
/// </summary>
public static class ShopType
{
    public const int NewGift = 0;
    public const int SpecialGift = 1;
    public const int Normal = 2;
    public const int ShipGift = 3;
    public const int SpecialShipGift = 4;
    public const int Diamond = 5;
    public const int Res = 6;
    public const int Protect = 7;

    /// <summary>Heavier fleets.</summary>
    public const int Weight = 8;
}

/// <summary>What the shops sell. Those without a page of their own are for scripts.</summary>
public static class BuyType
{
    public const int Unknown = 0;
    public const int Gold = 1;
    public const int Oil = 2;
    public const int Steel = 3;
    public const int Aluminum = 4;
    public const int Gem = 5;
    public const int BuyShipStorage = 6;
    public const int WarehouseBuy = 7;
    public const int BuyProtect = 8;
    public const int BuyBuilding = 9;
    public const int BuyRoleBuff = 10;
    public const int BuyShipSkin = 11;
    public const int BuyMonthCard = 12;
    public const int MilitaryTime = 13;
    public const int GovernmentTime = 14;
}

/// <summary>For scripts.</summary>
public static class BuyRoleBuffType
{
    public const int Unknown = 0;
    public const int BuyProtect = 10001;
    public const int BuyDockTonnage = 10002;
}

/// <summary>Kinds of the shop's cards; the resources are 1 to 4.</summary>
public static class CardType
{
    public const int Gold = 1;
    public const int Oil = 2;
    public const int Steel = 3;
    public const int Aluminum = 4;
    public const int Protect = 5;

    /// <summary>Heavier fleets.</summary>
    public const int DockCost = 6;
}
