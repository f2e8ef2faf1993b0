/*
 * Keeps achievement progress in two tables by id and answers which achievements are reached,
 * rewarded or next to show. Counts are matched to configuration rows through Goals and go into an
 * entry's Init, which may change its status; states from the server and finished or rewarded
 * notices set the status directly. The lists and the home screen's choice are worked out anew from
 * the first table on each call. Counting can finish an entry without any event;
 * OnAchievementFinished is what emits them.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>Progress of the achievements; the second list also has those that only lessons and the maker follow.</summary>
public sealed class AchievementDataManager() : DataManager()
{
    public const int kStatusFinish = 10;
    public const int kStatusGotReward = 20;
    private const string NotAnAchievement = "rsp_code_id";

    public Dictionary<int, AchievementItemData> m_Achievements { get; } = [];

    public Dictionary<int, AchievementItemData> m_AchievementActivity { get; } = [];

    private static ConfigAchievementService Goals => ConfigAchievementService.Instance;

    /// <summary>
    /// Null means that nothing is recorded yet; unlike Item, looking here makes no entry.
    /// </summary>
    public AchievementItemData? GetItemData(int id) => m_Achievements.GetValueOrDefault(id);

    public AchievementItemData? GetActivityItemData(int id) =>
        m_AchievementActivity.GetValueOrDefault(id);

    /// <summary>
    /// True for status 1 and 2; an id without an entry counts as not finished.
    /// </summary>
    public bool HasFinished(int id) => GetItemData(id) is { Status: not 0 };

    /// <summary>Those whose reward waits.</summary>
    public HashSet<int> GetCompletedList() => Where((_, status) => status == 1);

    /// <summary>Those of the main line that are reached, rewarded or not.</summary>
    public HashSet<int> GetMainCompletedList() =>
        Where((row, status) => row.Recommend != 0 && status != 0);

    public HashSet<int> GetMainAchievementGotRewardList() =>
        Where((row, status) => row.Recommend != 0 && status == 2);

    /// <summary>Those beside the main line that are reached, rewarded or not.</summary>
    public HashSet<int> GetOtherHasGotRewardList() =>
        Where((row, status) => row.Recommend == 0 && status != 0);

    /// <summary>How many rewards wait.</summary>
    public int GetAllCompletedAchievement() => Goals.GetAchievementList(GetCompletedList()).Count;

    /// <summary>What the home screen names: a reward that waits, or else what comes next; null when all is reached.</summary>
    public UIAchievementWindow.AchievementItemData? GetFistShowData()
    {
        if (Goals.GetAchievementList(GetCompletedList()) is [var reached, ..])
            return new(reached, true);
        // The main line goes first: the other achievements are asked for only when it has none
        // left to offer.
        var next =
            Goals.GetMainAchievementID(GetMainCompletedList())
            ?? Goals.GetOtherAchievementIdList(GetOtherHasGotRewardList()).FirstOrDefault();
        return next == null ? null : new(next, false);
    }

    public void Updated(int subType, int param1, int param2, int num)
    {
        // A new run of an activity knows nothing of what the last one has reached.
        if (subType > ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS && num == 0)
            foreach (var row in Goals.GetAchievementActivityList(subType, param1, param2))
                m_Achievements.Remove(row.Id);
        // Runs after the removal, so an activity goal set back to 0 gets a new entry instead of
        // keeping its old status.
        Count(m_Achievements, Goals.GetAchievementList(subType, param1, param2), num);
    }

    /// <summary>
    /// Removes nothing first, unlike Updated; an activity goal whose count lies below its target is
    /// reopened by the entry's Init.
    /// </summary>
    public void UpdatedActivity(int subType, int param1, int param2, int num) =>
        Count(
            m_AchievementActivity,
            Goals.GetAchievementActivityList(subType, param1, param2),
            num
        );

    /// <summary>
    /// Both tables are written before the events, so that listeners already find the achievement
    /// finished.
    /// </summary>
    public void OnAchievementFinished(int achieve_id)
    {
        InitFinished(achieve_id);
        InitActivityFinished(achieve_id);
        var events = EventEmitter.Instance;
        events.Emit(UIEventType.ACHIEVEMENT_DATA_FINISH, null);
        events.Emit(UIEventType.ACHIEVEMENT_UPDATE, null);
        events.Emit(UIEventType.ACHIVEMENT_NOTIFICATION, null);
        events.Emit(UIEventType.GUIDE_UNFROCE_TYPE, achieve_id);
    }

    /// <summary>
    /// Each id emits its own set of events.
    /// </summary>
    public void OnAchievementFinishedMulti(IEnumerable<int> idList)
    {
        foreach (var id in idList)
            OnAchievementFinished(id);
    }

    /// <summary>
    /// Changes the state without emitting interface events, as does its counterpart for activities.
    /// </summary>
    public void InitFinished(int id) => Finish(m_Achievements, id);

    public void InitActivityFinished(int id)
    {
        DebugHelp.LogApp("InitActivityFinished!!!!!!!!!!!!!!");
        Finish(m_AchievementActivity, id);
    }

    public void InitFinishedQuery(JsonData jo) => ReadStates(m_Achievements, jo);

    /// <summary>
    /// Each id read here gets an entry, so InitNotActivityAchievementFinish leaves it out when it
    /// runs later, and its Number is not filled from there.
    /// </summary>
    public void InitFinishedActivityQuery(JsonData jo) => ReadStates(m_AchievementActivity, jo);

    /// <summary>
    /// Going through Updated means that a count of 0 for an activity goal also drops a status read
    /// earlier by InitFinishedQuery.
    /// </summary>
    public void InitNotFinish(JsonData jo) => ReadProgress(jo, Updated);

    /// <summary>What is known already stays.</summary>
    public void InitNotActivityAchievementFinish(JsonData jo) =>
        ReadProgress(
            jo,
            (subType, param1, param2, num) =>
                Count(
                    m_AchievementActivity,
                    Goals
                        .GetAchievementActivityList(subType, param1, param2)
                        .Where(row => !m_AchievementActivity.ContainsKey(row.Id)),
                    num
                )
        );

    /// <summary>
    /// Makes an entry if there is none, so a reward can be noted before any count has come.
    /// </summary>
    public void SetGotReward(int id) => Item(m_Achievements, id).SetStatus(2);

    public void SetGotActivityReward(int id) => Item(m_AchievementActivity, id).SetStatus(2);

    /// <summary>
    /// Ids that the configuration does not know are left out, whatever their status. The set is a
    /// new one, so changing it leaves the table alone.
    /// </summary>
    private HashSet<int> Where(Func<ConfigItemAchievement, int, bool> isMeant) =>
        [
            .. m_Achievements
                .Where(item =>
                    Goals.GetAchievement(item.Key) is { } row && isMeant(row, item.Value.Status)
                )
                .Select(item => item.Key),
        ];

    /// <summary>
    /// Besides setting the status, tells the SDK the row's title if the id is among those it
    /// follows.
    /// </summary>
    private static void Finish(Dictionary<int, AchievementItemData> items, int id)
    {
        Item(items, id).SetStatus(1);
        if (Goals.s_SdkEventAchievementList.TryGetValue(id, out var row))
            LoginGame.Instance.SDKAdEventNotice(row.Title);
    }

    /// <summary>
    /// Each number replaces the last. With a target of 5, a count of 5 turns an open entry to
    /// status 1, while a count of 4 leaves it open.
    /// </summary>
    private static void Count(
        Dictionary<int, AchievementItemData> items,
        IEnumerable<ConfigItemAchievement> rows,
        int num
    )
    {
        foreach (var row in rows)
            Item(items, row.Id).Init(row.Id, num);
    }

    private static void ReadStates(Dictionary<int, AchievementItemData> items, JsonData jo)
    {
        foreach (var (id, _) in jo.Members.Where(member => member.Key != NotAnAchievement))
        {
            // The entry is made before the code is looked at, so an unknown code still leaves one,
            // with its status unchanged.
            var item = Item(items, ToInt(id));
            switch (JsonUtil.GetInt32(jo, id, 0))
            {
                case kStatusFinish:
                    item.SetStatus(1);
                    break;
                case kStatusGotReward:
                    item.SetStatus(2);
                    break;
            }
        }
    }

    private static void ReadProgress(JsonData jo, Action<int, int, int, int> update)
    {
        // The tree is read lazily, so updates made before a malformed key throws stay in place.
        foreach (var (counter, number) in CountTree.Read(jo))
            update(counter.Kind, counter.First, counter.Second, number);
    }

    /// <summary>
    /// A new entry has only default values: ID stays 0 and config null until Init runs, so rely on
    /// the table's key for the id.
    /// </summary>
    private static AchievementItemData Item(Dictionary<int, AchievementItemData> items, int id) =>
        items.TryGetValue(id, out var item) ? item : items[id] = new AchievementItemData();

    private static int ToInt(string key) => int.Parse(key, CultureInfo.InvariantCulture);
}
