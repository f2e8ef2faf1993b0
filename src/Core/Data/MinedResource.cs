namespace Saltmere.Core.Data;

/// <summary>A resource that a kind of building yields and stores.</summary>
/// <param name="Reward">One of <see cref="RewardType"/>.</param>
/// <param name="Building">One of <see cref="BUILD_TYPE"/>.</param>
/// <param name="Name">As the columns of the buildings' levels and the player's role name it.</param>
/// <param name="CardBuff">The type of the month cards' bonus on it.</param>
public sealed record MinedResource(int Reward, int Building, string Name, int CardBuff)
{
    /// <summary>Seconds after which a mine that nobody empties holds all it can, a day's yield, and stands still.</summary>
    public const int FullAfter = 24 * Hour;

    private const int Hour = 3600;

    /// <summary>In the order in which the game lists them.</summary>
    public static readonly MinedResource[] All =
    [
        new(RewardType.GOLD, BUILD_TYPE.GOLD_MINE, "Gold", 1),
        new(RewardType.OIL, BUILD_TYPE.WELL, "Oil", 2),
        new(RewardType.STEEL, BUILD_TYPE.STEEL_MINE, "Steel", 3),
        new(RewardType.ALUMINUM, BUILD_TYPE.ALUMINUM_MINE, "Aluminum", 4),
    ];

    /// <summary>The member of the player's role that holds it.</summary>
    public string Member => Name.ToLowerInvariant();

    /// <summary>The column of a building's level that says what it stores.</summary>
    public string StorageColumn => "Storage" + Name;

    /// <summary>What a port holds without mines.</summary>
    public int InitialStorage =>
        Reward switch
        {
            RewardType.GOLD => Const.INIT_GOLD_STORAGE,
            RewardType.OIL => Const.INIT_OIL_STORAGE,
            RewardType.STEEL => Const.INIT_STEEL_STORAGE,
            _ => Const.INIT_ALUMINUM_STORAGE,
        };

    /// <summary>What a mine holds that was emptied so many seconds ago.</summary>
    public static long Held(long hourly, long seconds) =>
        hourly * Math.Clamp(seconds, 0, FullAfter) / Hour;

    /// <summary>Null for what no building yields.</summary>
    public static MinedResource? OfReward(int reward) =>
        Array.Find(All, each => each.Reward == reward);

    /// <summary>Null for buildings that are no mines.</summary>
    public static MinedResource? OfBuilding(int building) =>
        Array.Find(All, each => each.Building == building);

    /// <summary>What a mine of a level yields in a minute.</summary>
    public int PerMinute(ConfigItemBuildLevel level) =>
        (int)(level.GetNumber(Name + "Production") ?? 0);

    public int Hourly(ConfigItemBuildLevel level) => PerMinute(level) * 60;

    public int Storage(ConfigItemBuildLevel level) => (int)(level.GetNumber(StorageColumn) ?? 0);
}
