using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.HomePort;

public sealed class RoleDataManagerTests : IDisposable
{
    private readonly TestApp app = new();

    public RoleDataManagerTests() => DataPool.Destroy();

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public void Dispose() => app.Dispose();

    [Fact]
    public void A_message_changes_what_it_names()
    {
        Send("""{"uid":8589934592,"name":"Old","nick":"Ann","gold":5,"ship_fight_power":[7,8]}""");
        Send("""{"gold":500}""");
        Assert.Equal((8589934592, "Ann", 500), (Role.Cid, Role.Name, Role.Gold));
        Assert.Equal(
            (0, 7, 8, 0),
            (Role.GetShipPower(0), Role.GetShipPower(1), Role.GetShipPower(2), Role.GetShipPower(3))
        );
        Send("""{"head":0}""");
        Assert.Equal(1, Role.HeadId);
    }

    [Fact]
    public void Alarms_come_later_and_don_t_hold_up_the_values()
    {
        Send(
            """{"gold":1,"tonnage_overload_alarm":[{"msg_type":"?"},{"msg_type":4,"param_list":[9]}]}"""
        );
        Send("""{"gold":2}""");
        app.Step();
        Assert.Equal(2, Role.Gold);
        Assert.Equal(4, PlayerMainSceneParams.Instance.msgType);
        Assert.Contains(app.Core.Errors, line => line.Contains("Change JsonObject Error"));
    }

    [Fact]
    public void The_card_in_force_counts_not_the_one_that_ran_out()
    {
        var now = TimeSync.Instance.GetServerTime();
        var today = TimeSync.Instance.GetServerDay().ToString("yyyy-MM-dd");
        Send(
            $$"""
            {"month_card_list":[{"card_id":1,"end_time":{{now}}},
            {"card_id":3,"end_time":{{now + 60}},"receive_date":"{{today}}"}]}
            """
        );
        Assert.Equal(3, Role.GetInUseMonthCardItemData()!.CardId);
        Assert.Equal((false, true), (Role.IsInUseMonthCard(1), Role.IsInUseMonthCard(3)));
        Assert.Equal([true, false], Role.ListMonthCard.Select(card => card.CanReceive));
        TimeSync.Instance.SyncServerTime(now + 86400);
        var nextDay = Role.ListMonthCard.ConvertAll(card => card.CanReceive);
        TimeSync.Instance.SyncServerTime(now);
        Assert.Equal([true, true], nextDay);
        Role.InitMonthCardJson(new JsonData());
        Assert.Empty(Role.ListMonthCard);
    }

    [Fact]
    public void The_battle_pass_keeps_what_was_taken_and_each_of_its_bonuses()
    {
        ConfigManager
            .GetInstance()
            .battlePassBuff()
            .Fill(
                "Id;Buff",
                """4;[{"buff":{"id":61,"value":{"type":1,"value":5}}},{"buff":{"id":62}}]"""
            );
        Pass("""{"batte_pass_reward_get_state":{"2":[1,1]},"battle_pass_tasklist":[1,2]}""");
        Pass(
            """
            {"batte_pass_reward_get_state":{"3":[1,0]},"battle_pass_tasklist":[5],
            "battle_pass_buff":{"a":{"buff_conf_id":99},"b":{"buff_conf_id":4}}}
            """
        );
        Pass("""{"battle_pass_buff":{}}""");
        Assert.Equal([2, 3], Role.battePassRewardGetStateDic.Keys);
        Assert.Equal([5], Role.BattlePassTaskDailyList);
        Assert.Equal([61, 62], Role.BattleBuffLsit.Select(b => b.attributeAdditionBufData!.ID));
        Assert.Equal(5, Role.BattleBuffLsit[0].attributeAdditionBufData!.AddValue);

        Pass("""{"battle_pass_task_day_left_sec":100,"battle_pass_task_week_left_sec":200}""");
        var (day, week) = (Role.DayLeftSec, Role.WeekayLeftSec);
        var server = TimeSync.Instance;
        server.SyncServerTime(server.GetServerTime() + 50);
        Pass("""{"battle_pass_star":2}""");
        Assert.Equal((day, week), (Role.DayLeftSec, Role.WeekayLeftSec));
        Assert.Equal(2, Role.BattleBuffLsit.Count);
        server.SyncServerTime(TimeSync.GetClientTimeNowSec());

        Pass("""{"batte_pass_season_id":2,"battle_pass_buff":[]}""");
        Assert.Empty(Role.BattleBuffLsit);
        Assert.Empty(Role.battePassRewardGetStateDic);

        static void Pass(string text) => Role.InitBattlePassInfo(JsonData.Parse(text));
    }

    private static void Send(string role) => Role.Init(JsonData.Parse(role));
}
