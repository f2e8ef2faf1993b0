using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The battle pass: its season, stars, tasks and what it adds to ships and buildings.</summary>
public sealed partial class RoleDataManager
{
    public int PassSeasonId { get; private set; }

    public int PassSeasonBpLV { get; private set; }

    public int BattlePassLevel { get; private set; }

    public int BattlePassStar { get; private set; }

    /// <summary>1 with the higher pass.</summary>
    public int BattlePassVip { get; private set; }

    public int BattlePassLeftDays { get; private set; }

    /// <summary>For each level, whether the free reward and that of the higher pass were taken.</summary>
    public Dictionary<int, int[]> battePassRewardGetStateDic { get; } = [];

    /// <summary>Seconds left for the daily tasks, as of the last message.</summary>
    public int DayLeftTime { get; private set; }

    /// <summary>When the daily tasks begin anew, in server seconds.</summary>
    public int DayLeftSec { get; private set; }

    /// <summary>Seconds left for the weekly tasks, as of the last message.</summary>
    public int WeekLeftTime { get; private set; }

    /// <summary>When the weekly tasks begin anew, in server seconds.</summary>
    public int WeekayLeftSec { get; private set; }

    public List<BuffObjectData> BattleBuffLsit { get; } = [];

    public List<int> BattlePassTaskDailyList { get; } = [];

    public List<int> BattlePassTaskWeekList { get; } = [];

    public void InitBattlePassInfo(JsonData? pass)
    {
        var begin = Stopwatch.GetTimestamp();
        var season = JsonUtil.GetInt32(pass, "batte_pass_season_id", PassSeasonId);
        if (season != PassSeasonId)
        {
            BattleBuffLsit.Clear();
            battePassRewardGetStateDic.Clear();
        }
        PassSeasonId = season;
        PassSeasonBpLV = JsonUtil.GetInt32(pass, "batte_pass_season_bplv", PassSeasonBpLV);
        BattlePassLevel = JsonUtil.GetInt32(pass, "battle_pass_level", BattlePassLevel);
        BattlePassStar = JsonUtil.GetInt32(pass, "battle_pass_star", BattlePassStar);
        BattlePassVip = JsonUtil.GetInt32(pass, "battle_pass_vip", BattlePassVip);
        BattlePassLeftDays = JsonUtil.GetInt32(pass, "battle_pass_left_days", BattlePassLeftDays);
        InitBattlePassRewardGetStateInfo(
            JsonUtil.GetJsonObject(pass, "batte_pass_reward_get_state")
        );
        var now = TimeSync.Instance.GetServerTime();
        if (pass?.Has("battle_pass_task_day_left_sec") == true)
        {
            DayLeftTime = JsonUtil.GetInt32(pass, "battle_pass_task_day_left_sec", 0);
            DayLeftSec = DayLeftTime + now;
        }
        if (pass?.Has("battle_pass_task_week_left_sec") == true)
        {
            WeekLeftTime = JsonUtil.GetInt32(pass, "battle_pass_task_week_left_sec", 0);
            WeekayLeftSec = WeekLeftTime + now;
        }
        InitBattleBuffInfo(JsonUtil.GetValues(pass, "battle_pass_buff"));
        InitBattlePassTaskList(JsonUtil.GetJsonArray(pass, "battle_pass_tasklist"));
        InitBattlePassTaskWeekList(JsonUtil.GetJsonArray(pass, "battle_pass_tasklist_weekly"));
        DebugHelp.LogSlowRead(begin, nameof(RoleDataManager));
        EventEmitter.Instance.Emit(UIEventType.UIMIAN_BATTLEPASS_TIP, null);
    }

    public void InitBattlePassRewardGetStateInfo(JsonData? states)
    {
        foreach (var (level, state) in states?.Members ?? [])
            battePassRewardGetStateDic[int.Parse(level, CultureInfo.InvariantCulture)] =
            [
                state![0]!.ToInt32(),
                state[1]!.ToInt32(),
            ];
    }

    public void InitBattlePassTaskList(JsonData? ids) =>
        Refill(BattlePassTaskDailyList, ids, id => id.ToInt32());

    public void InitBattlePassTaskWeekList(JsonData? ids) =>
        Refill(BattlePassTaskWeekList, ids, id => id.ToInt32());

    /// <summary>A record for each bonus in the rows that came; a message without any leaves the known ones.</summary>
    public void InitBattleBuffInfo(IReadOnlyList<JsonData> buffs)
    {
        if (buffs.Count == 0)
            return;
        BattleBuffLsit.Clear();
        foreach (var buff in buffs)
            try
            {
                BattleBuffLsit.AddRange(BuffsOf(JsonUtil.GetInt32(buff, "buff_conf_id", 0)));
            }
            catch (Exception e)
            {
                DebugHelp.LogError(EntryFailed, buff, e.Message);
            }
    }

    /// <summary>What a row of the pass's bonuses gives.</summary>
    private static List<BuffObjectData> BuffsOf(int id)
    {
        var buffs = new List<BuffObjectData>();
        foreach (var bonus in ConfigManager.GetInstance().battlePassBuff().GetItem(id)!.Buff!.Items)
        {
            var record = new BuffObjectData { buffData = bonus };
            record.InitBuffDataInfo();
            buffs.Add(record);
        }
        return buffs;
    }
}
