/*
 * Splits the achievement table once, in the constructor, into three lists that later questions
 * read. Instance builds a new service when ConfigManager hands out another table than the one the
 * lists came from, so callers should fetch Instance again rather than keep it. Progress isn't
 * stored here: the caller passes the completed ids, and the first row of a sorted list that isn't
 * among them is the next goal. The searches by goal or by id go to the table itself and not to the
 * lists.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Sorts the achievements into the main line, the chains beside it and those that are reported to the maker.</summary>
public sealed class ConfigAchievementService
{
    private static ConfigAchievementService? s_instance;

    /// <summary>
    /// The table that the lists were built from. Instance compares it with the current one to
    /// decide whether they still hold.
    /// </summary>
    private readonly ConfigAchievement table = Table;

    /// <summary>
    /// The list properties have their empty values before this body runs, so it can fill them at
    /// once. Despite their s_ prefix they belong to the instance, and a new service starts with
    /// empty ones.
    /// </summary>
    public ConfigAchievementService()
    {
        foreach (var row in Table.GetConfig().Values)
        {
            // Stands apart from the branches below, so a row can be put here and in the main line
            // or a chain as well. It is also taken without the IsShown test, which turns these
            // same sub types away.
            if (row.Sub_type is >= 20000 and <= 29999)
                s_SdkEventAchievementList.TryAdd(row.Id, row);
            // Any Recommend but 0 claims the row for the main line. The rest are grouped by
            // Sub_type: a shown row has to open a chain, while later rows join it untested, which
            // is why GetOtherAchievementIdList tests again.
            if (row.Recommend != 0)
                s_MainAchievementList.Add(row);
            else if (s_OtherAchievementList.TryGetValue(row.Sub_type, out var chain))
                chain.Add(row);
            else if (IsShown(row))
                s_OtherAchievementList.Add(row.Sub_type, [row]);
        }
        // Filters and orders only now, when the main rows are together. Rows with the same
        // Recommend stay in table order, because OrderBy is stable.
        s_MainAchievementList =
        [
            .. s_MainAchievementList.Where(IsShown).OrderBy(row => row.Recommend),
        ];
        // Find takes the first open row, so the order by id is what makes the lowest open id the
        // next goal.
        foreach (var chain in s_OtherAchievementList.Values)
            chain.Sort((one, other) => one.Id.CompareTo(other.Id));
    }

    /// <summary>Sorts anew once the tables were loaded again, as in another language.</summary>
    public static ConfigAchievementService Instance =>
        s_instance?.table == Table ? s_instance : s_instance = new();

    /// <summary>The achievements that are shown one at a time, in their order.</summary>
    public List<ConfigItemAchievement> s_MainAchievementList { get; } = [];

    /// <summary>The others by their kind of goal.</summary>
    public OrderedDictionary<int, List<ConfigItemAchievement>> s_OtherAchievementList { get; } = [];

    public Dictionary<int, ConfigItemAchievement> s_SdkEventAchievementList { get; } = [];

    private static ConfigAchievement Table => ConfigManager.GetInstance().Achievement();

    /// <summary>Whether it only serves the tutorial.</summary>
    public bool JugeIsBeyongdGuideData(ConfigItemAchievement row) =>
        row.Sub_type is >= 20000 and <= 30000 or >= 1000 and <= 1004 || row.Title == "";

    /// <summary>
    /// Begins right above the range of JugeIsBeyongdGuideData: 30000 belongs to that one, 30001 to
    /// this one.
    /// </summary>
    public bool JugeIsBeyongdOrbekSdkData(ConfigItemAchievement row) => row.Sub_type > 30000;

    /// <summary>The next one of the main line.</summary>
    public ConfigItemAchievement? GetMainAchievementID(HashSet<int> completedIdList) =>
        s_MainAchievementList.Find(row => !completedIdList.Contains(row.Id));

    /// <summary>
    /// Runs through the table and not the set, so the result is in table order, and ids without a
    /// row are dropped silently.
    /// </summary>
    public List<ConfigItemAchievement> GetAchievementList(HashSet<int> list) =>
        [.. Table.GetConfig().Values.Where(row => list.Contains(row.Id) && IsShown(row))];

    /// <summary>The next one of each chain.</summary>
    public List<ConfigItemAchievement> GetOtherAchievementIdList(HashSet<int> completedIdList)
    {
        var next = new List<ConfigItemAchievement>();
        // A chain adds one row at most. With ids 5, 6 and 7 and 5 completed, row 6 is next; if 6
        // isn't shown, the chain adds nothing and 7 isn't tried. A completed chain adds nothing
        // either.
        foreach (var chain in s_OtherAchievementList.Values)
            if (chain.Find(row => !completedIdList.Contains(row.Id)) is { } row && IsShown(row))
                next.Add(row);
        return next;
    }

    public ConfigItemAchievementGuidance? GetAchievementGuidance(int guideid) =>
        ConfigManager.GetInstance().AchievementGuidance().GetItem(guideid);

    public ConfigItemAchievement? GetAchievement(int id) => Table.GetItem(id);

    public ConfigItemAchievement? GetAchievement(int subType, int param1, int param2) =>
        WithGoal(subType, param1, param2).FirstOrDefault(IsShown);

    public List<ConfigItemAchievement> GetAchievementList(int subType, int param1, int param2) =>
        [.. WithGoal(subType, param1, param2).Where(IsShown)];

    /// <summary>
    /// Unlike GetAchievementList with the same arguments, this also returns rows that IsShown turns
    /// away.
    /// </summary>
    public List<ConfigItemAchievement> GetAchievementActivityList(
        int subType,
        int param1,
        int param2
    ) => [.. WithGoal(subType, param1, param2)];

    /// <summary>
    /// Lazy: the table is read when the caller enumerates, so FirstOrDefault stops at its first
    /// match.
    /// </summary>
    private static IEnumerable<ConfigItemAchievement> WithGoal(
        int subType,
        int param1,
        int param2
    ) =>
        Table
            .GetConfig()
            .Values.Where(row =>
                row.Sub_type == subType && row.Param1 == param1 && row.Param2 == param2
            );

    /// <summary>
    /// Sub type 1004 is hidden and 1005 is shown if its title isn't empty; from 20000 upwards
    /// nothing is shown.
    /// </summary>
    private bool IsShown(ConfigItemAchievement row) =>
        !JugeIsBeyongdGuideData(row) && !JugeIsBeyongdOrbekSdkData(row);
}
