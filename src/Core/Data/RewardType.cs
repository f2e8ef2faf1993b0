/*
 * Numbers the kinds of rewards; MinedResource ties four of them to the buildings that yield them.
 * As data and messages carry the bare numbers, changing one changes the meaning of what already
 * holds it.
 */
namespace Saltmere.Core.Data;

/// <summary>The kinds of rewards, as data and messages number them.</summary>
public static class RewardType
{
    public const int Unknown = 0;
    public const int GOLD = 1;
    public const int STEEL = 2;
    public const int OIL = 3;
    public const int ALUMINUM = 4;
    /// <summary>
    /// Up to 4 the numbers match those of ResourceType, but 5 is TIME there, so the two can't be
    /// swapped.
    /// </summary>
    public const int DIAMOND = 5;
    public const int EXP = 6;
    public const int MEDAL = 7;
    public const int SHIP = 8;
    public const int PLANE = 9;
    public const int GUNS = 10;
    public const int EQUIP = 11;
    public const int CAPTAIN = 12;
    public const int SAILOR = 13;
    public const int PRIZE = 14;
    public const int UNIONCOIN = 15;
    public const int UNIONCONTRIBUTION = 16;
    public const int SHIPSKIN = 17;
    public const int MILITARY_TIME = 18;
    public const int GOVERNMENT_TIME = 19;
    public const int MATERIAL = 20;
    public const int CHEST = 21;
    public const int ROLE_SHOP = 22;
    public const int SILVER = 23;
    public const int GOLDEN = 24;
    public const int SHIPSPACE = 25;
    public const int WAREHOUSESPACE = 26;
    public const int ACTIVITY_SCORE = 27;
    /// <summary>
    /// The numbers leave gaps, here 28 and 29, so they don't serve as a dense index.
    /// </summary>
    public const int REWAED_TYPE_TICKET = 30;
    public const int BuattleBuff = 31;
    public const int BuffBuild = 32;
    public const int GiftPackage = 33;
    public const int DOCK_COST = 50;
}
