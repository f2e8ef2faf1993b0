/*
 * Numbers the kinds of buildings and tests two groups of them by exact match. A campaign kind is
 * the plain one plus 40000, so DOCK 10001 becomes CARBON_DOCK 50001. IsGunPlatform and IsDock
 * compare with plain kinds alone, so a campaign id gives false: 50016 passes IsGunPlatform only
 * once a caller has taken off 40000 and asks for 10016.
 */
namespace Saltmere.Core.Data;

/// <summary>
/// The kinds of buildings. Those of campaign islands are 40000 further on; ornaments have the ids of their rows, from 20001
/// to 29999.
/// </summary>
public static class BUILD_TYPE
{
    public const int UNKNOWN = 0;
    public const int DOCK = 10001;
    public const int AIRPORT = 10002;
    public const int ARSENAL = 10003;
    public const int WELL = 10004;
    public const int GOLD_MINE = 10006;
    public const int STEEL_MINE = 10008;
    public const int ALUMINUM_MINE = 10010;
    public const int COMMAND_POST = 10012;
    public const int BUNKER = 10013;
    public const int RADAR = 10014;
    public const int TECHNOLOGY_CENTER = 10015;
    public const int GUN_PLATFORM = 10016;
    public const int WATER_MINE = 10017;
    public const int MILITARY_AIRPORT = 10018;
    /// <summary>
    /// Has no campaign constant: the CARBON numbers go from 50018 to 50020, so 10019 plus 40000
    /// matches none of them.
    /// </summary>
    public const int MEMORIAL = 10019;
    public const int GUN_PLATFORM2 = 10020;
    public const int GUN_PLATFORM3 = 10021;
    /// <summary>
    /// IsGunPlatform gives false for this kind, as it does for its campaign counterpart 50100.
    /// </summary>
    public const int RESOURCE_ISLAND_GUN = 10100;
    /// <summary>
    /// C# tells names apart by case, so this is a constant of its own with 50000, while
    /// CARBON_RADAR is 50014.
    /// </summary>
    public const int Carbon_RADAR = 50000;
    public const int CARBON_DOCK = 50001;
    public const int CARBON_AIRPORT = 50002;
    public const int CARBON_ARSENAL = 50003;
    public const int CARBON_WELL = 50004;
    public const int CARBON_GOLD_MINE = 50006;
    public const int CARBON_STEEL_MINE = 50008;
    public const int CARBON_ALUMINUM_MINE = 50010;
    public const int CARBON_COMMAND_POST = 50012;
    public const int CARBON_BUNKER = 50013;
    public const int CARBON_RADAR = 50014;
    public const int CARBON_TECHNOLOGY_CENTER = 50015;
    public const int CARBON_GUN_PLATFORM = 50016;
    public const int CARBON_WATER_MINE = 50017;
    public const int CARBON_MILITARY_AIRPORT = 50018;
    public const int CARBON_GUN_PLATFORM2 = 50020;
    public const int CARBON_GUN_PLATFORM3 = 50021;
    public const int CARBON_RESOURCE_ISLAND_GUN = 50100;

    /// <summary>Platforms that carry guns of the player's own.</summary>
    public static bool IsGunPlatform(int type) =>
        type is GUN_PLATFORM or GUN_PLATFORM2 or GUN_PLATFORM3;

    /// <summary>Buildings that stand at the shore and face the water.</summary>
    public static bool IsDock(int type) => type is DOCK or MILITARY_AIRPORT;
}
