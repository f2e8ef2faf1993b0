/*
 * Keeps two tables of achievement progress by id, one general and one for activities, and fills
 * them from server answers and from single updates. Counts arrive by kind and two parameters and
 * are matched against the configuration to find the ids they belong to; states arrive by id. Both
 * paths end in Item, which makes a missing entry, so callers need not register an achievement
 * first. Only the finishing methods emit events.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>How far the player is with one achievement.</summary>
public sealed class AchievementItemData
{
    public int ID;
    public int Number;

    /// <summary>0 open, 1 finished, 2 rewarded.</summary>
    public int Status;
}

/// <summary>Progress of the achievements, and of those that belong to activities.</summary>
public sealed class AchievementDataManager() : DataManager()
{
    /// <summary>
    /// The server's codes differ from the stored Status: 10 becomes 1 and 20 becomes 2 in
    /// ReadStates.
    /// </summary>
    public const int kStatusFinish = 10;
    public const int kStatusGotReward = 20;
    private const string NotAnAchievement = "rsp_code_id";

    public Dictionary<int, AchievementItemData> m_Achievements { get; } = [];

    public Dictionary<int, AchievementItemData> m_AchievementActivity { get; } = [];

    public void Updated(int subType, int param1, int param2, int num) =>
        Count(m_Achievements, subType, param1, param2, num);

    public void UpdatedActivity(int subType, int param1, int param2, int num) =>
        Count(m_AchievementActivity, subType, param1, param2, num);

    /// <summary>
    /// Marks the id in both tables, making entries where there are none. The state is written
    /// before the events go out, so that listeners read the new one.
    /// </summary>
    public void OnAchievementFinished(int id)
    {
        Item(m_Achievements, id).Status = Item(m_AchievementActivity, id).Status = 1;
        var events = EventEmitter.Instance;
        events.Emit(UIEventType.ACHIEVEMENT_DATA_FINISH, null);
        events.Emit(UIEventType.ACHIEVEMENT_UPDATE, null);
        events.Emit(UIEventType.ACHIVEMENT_NOTIFICATION, null);
        events.Emit(UIEventType.GUIDE_UNFROCE_TYPE, id);
    }

    /// <summary>
    /// Emits the full set of events for each id, so three ids cause twelve events.
    /// </summary>
    public void OnAchievementFinishedMulti(IEnumerable<int> ids)
    {
        foreach (var id in ids)
            OnAchievementFinished(id);
    }

    public void InitFinishedQuery(JsonData jo) => ReadStates(m_Achievements, jo);

    public void InitFinishedActivityQuery(JsonData jo) => ReadStates(m_AchievementActivity, jo);

    public void InitNotFinish(JsonData jo) => ReadProgress(jo, Updated);

    public void InitNotActivityAchievementFinish(JsonData jo) => ReadProgress(jo, UpdatedActivity);

    public void SetGotReward(int id) => Item(m_Achievements, id).Status = 2;

    public void SetGotActivityReward(int id) => Item(m_AchievementActivity, id).Status = 2;

    /// <summary>
    /// Goes through the whole configuration, since several rows may share a kind and parameters.
    /// The number replaces the old one rather than adding to it, and Status stays as it was even
    /// when the goal is reached.
    /// </summary>
    private static void Count(
        Dictionary<int, AchievementItemData> items,
        int subType,
        int param1,
        int param2,
        int num
    )
    {
        foreach (var row in ConfigManager.GetInstance().Achievement().GetConfig().Values)
            if (row.Sub_type == subType && row.Param1 == param1 && row.Param2 == param2)
                Item(items, row.Id).Number = num;
    }

    /// <summary>
    /// Codes other than the two known ones change nothing and make no entry. The response code's
    /// key is skipped because it is no achievement id.
    /// </summary>
    private static void ReadStates(Dictionary<int, AchievementItemData> items, JsonData jo)
    {
        foreach (var (id, _) in jo.Members.Where(member => member.Key != NotAnAchievement))
            switch (JsonUtil.GetInt32(jo, id, 0))
            {
                case kStatusFinish:
                    Item(items, ToInt(id)).Status = 1;
                    break;
                case kStatusGotReward:
                    Item(items, ToInt(id)).Status = 2;
                    break;
            }
    }

    /// <summary>The numbers lie in objects by kind, first and second parameter.</summary>
    private static void ReadProgress(JsonData jo, Action<int, int, int, int> update)
    {
        // An answer of {"3": {"5": {"0": 7}}} calls update(3, 5, 0, 7).
        foreach (var (kind, byFirst) in jo.Members.Where(member => member.Key != NotAnAchievement))
        foreach (var (first, bySecond) in byFirst.Members)
        foreach (var (second, _) in bySecond.Members)
            update(
                ToInt(kind),
                ToInt(first),
                ToInt(second),
                JsonUtil.GetInt32(bySecond, second, 0)
            );
    }

    private static AchievementItemData Item(Dictionary<int, AchievementItemData> items, int id) =>
        items.TryGetValue(id, out var item)
            ? item
            : items[id] = new AchievementItemData { ID = id };

    /// <summary>
    /// Throws on a key that is not a whole number, which ends the reading midway with earlier
    /// entries already stored.
    /// </summary>
    private static int ToInt(string key) => int.Parse(key, CultureInfo.InvariantCulture);
}
