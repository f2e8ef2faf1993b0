namespace Saltmere.Core.Util;

/// <summary>Why the server ended a login; the title id of its message.</summary>
public static class KICKType
{
    public const int Other_Device_login = 29002;
    public const int Accounter_Sealed = 29003;
}

/// <summary>The scene or window that a mission leads to.</summary>
public static class MissionOpenSceneType
{
    public const int Unknown = 0;
    public const int Main = 1;
    public const int Mail = 2;
    public const int CaptainRoom = 3;
    public const int BuildIsland = 4;
    public const int ShipRepair = 5;
    public const int Warehouse = 6;
    public const int BuildEquip = 7;
    public const int BuildShip = 8;
    public const int ResIslandScene = 9;
    public const int BuyGodl = 10;
    public const int BuyGem = 11;
    public const int BuyOil = 12;
    public const int BuySteel = 13;
    public const int BuyAluminium = 14;
    public const int TechCenter = 15;
}

/// <summary>What a month card gives more of.</summary>
public static class MonthCardBuffType
{
    public const int Unknown = 0;
    public const int Gold = 1;
    public const int Oil = 2;
    public const int Steel = 3;
    public const int Aluminum = 4;
    public const int DockCot = 5;
}

/// <summary>A modification's level and the experience in it.</summary>
public sealed class ModifyClass
{
    public int CurrentLevel;
    public int CurrentExp;
}

public static class ClientConst
{
    /// <summary>Sent with the request that enters the game.</summary>
    public static int CLIENT_VERSION_ID = 1000;
}
