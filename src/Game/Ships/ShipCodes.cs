using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>How lists of ships are sorted. What was chosen in one list holds for all, until the game is closed.</summary>
public static class ShipSortType
{
    public static List<int> ShipSortTypeList = [SortType.Power, SortType.Quality, SortType.Level];

    public static int CurrentSelectSortType { get; set; } = SortType.Power;

    /// <summary>Whether only ships with arms are listed.</summary>
    public static bool IsShipFiltered { get; set; }

    public static class SortType
    {
        public const int Power = 1;
        public const int Quality = 2;
        public const int Level = 3;
    }
}

public static class ShipQuality
{
    public const int Green = 1;
    public const int Blue = 2;
    public const int Purple = 3;
    public const int Orange = 4;
}

/// <summary>What the fleets' window is open for.</summary>
public static class ShipFleetType
{
    public const int EditFleet = 0;
    public const int ResIslandDefend = 1;
    public const int IslandAttack = 2;
    public const int CarbonAttack = 3;
    public const int UnionFleet = 4;
    public const int ShipLevelUp = 5;
    public const int ResIslandAttack = 6;
    public const int PvpAttack = 7;
}

/// <summary>The kinds of wharves.</summary>
public static class WharfType
{
    public const int Unknown = 0;
    public const int MainWhar = 1;
    public const int UnionWhar = 2;
}

/// <summary>Which wharf the player is at.</summary>
public sealed class WharfManager : Singleton<WharfManager>
{
    private WharfManager() { }

    /// <summary>One of <see cref="WharfType"/>. Only the player's own leads to his fleets.</summary>
    public int NowWharfType { get; set; } = WharfType.MainWhar;
}

/// <summary>How many things of each kind a modification of a ship concerns; for scripts.</summary>
public sealed class ShipModifyData
{
    public int Equip_Num;
    public int Plane_Num;
    public int Secondary_Num;
    public int Torpedo_Num;
    public int Main_Gun_Num;

    public void Init(
        int equip_num,
        int plane_num,
        int secondary_num,
        int torpedo_num,
        int main_gun_num
    ) =>
        (Equip_Num, Plane_Num, Secondary_Num, Torpedo_Num, Main_Gun_Num) = (
            equip_num,
            plane_num,
            secondary_num,
            torpedo_num,
            main_gun_num
        );
}
