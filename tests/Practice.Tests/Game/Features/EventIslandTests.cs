using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class EventIslandTests : PlayedDays
{
    private readonly Ear ear;

    public EventIslandTests()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;1200");
        Tables.Island().Fill("Id;Size", "1001;22");
        Tables.BuildLevel().Fill("Id;Seq;Level;Hp", "10012;1;1;400", "10016;1;1;300");
        Tables
            .MonsterSiege()
            .Fill("Id;FleetName;NeedRoleLv", "1;Raiders;1", "2;Raiders;1", "3;Raiders;1", "4;a;9");
        Tables
            .WaveShip()
            .Fill(
                "Id;Seq;ShipType;Position;HpPercent",
                "1;1;301;30;50",
                "2;1;301;30;0",
                "3;1;301;30;0"
            );
        Tables
            .WaveStageReward()
            .Fill(
                "Id;WaveAward1;WaveAward2",
                """1;{"score":1,"reward":[{"reward_type":5,"reward_num":30}]};{"score":3,"reward":[{"reward_type":5,"reward_num":50}]}"""
            );
        Begin(weekend: 2960);
        Client.LogIn(Server);
        ear = new SceneObject("Ear").Add<Ear>();
        EventEmitter.Instance.AddEventListener(UIEventType.FIGHT_FINISH, ear, nameof(Ear.OnFinish));
    }

    private static HellDogDataManager Event => DataPool.Instance.hellDogDataMgr;

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    [InlineData(3 * Day - 1, true)]
    [InlineData(3 * Day, false)]
    public void It_is_open_from_Friday_to_Sunday(int sinceFriday, bool isOpen)
    {
        var friday = ServerDay.BeginOf(new DateOnly(2026, 12, 25));
        Assert.Equal(isOpen, EventIsland.At(friday + sinceFriday).IsOpen);
        Assert.Equal(friday + 3 * Day, EventIsland.At(friday).End);
    }

    [Fact]
    public void Waves_come_one_after_another_and_bring_their_rewards_once()
    {
        new HellDogActivityRequest().QueryHellDogActivityOpenState();
        Client.StepUntil(() => Event.isOpen);
        Assert.Equal(0, Event.currentWaveIndex);
        Assert.Equal([0, 0, 0, 0, 0, 0, 0], Event.rewarStateList);
        Assert.NotEqual(200, Attack(2));
        Assert.NotEqual(200, TakeReward(1));

        // He defends: his port is the attacked side, and its one battery shoots back.
        Win(1);
        Assert.Equal(450, JsonUtil.GetInt32(Ship(), "hp", 0));
        Assert.Equal(70, JsonUtil.GetInt64(FightSceneParams.Instance.JsonDefener, "id", 0));
        Assert.Single(
            FightSceneParams.Instance.defendBuild_list,
            building => building["gun_list"]!.Count == 1
        );
        var diamonds = Diamonds;
        Assert.Equal(200, TakeReward(1));
        Assert.Equal(diamonds + 30, Diamonds);
        Assert.NotEqual(200, TakeReward(1));
        Assert.NotEqual(200, TakeReward(2));
        Assert.NotEqual(200, Attack(1));

        // Who leaves, or whose battery falls, has to meet the same wave again.
        Assert.Equal(200, Attack(2));
        Assert.False(Finish(() => new HellDogActivityRequest().HellDogFightExit()));
        Assert.Equal(200, Attack(2));
        var battery = FightSceneParams.Instance.defendBuild_list.Find(building =>
            building["gun_list"]!.Count == 1
        );
        Assert.False(Finish(() => Kill(battery, "build_uid", 2)));
        Assert.Equal(1, Event.currentWaveIndex);
        Win(2);
        // What still stands when the raiders' time is over has won.
        Assert.Equal(200, Attack(3));
        Assert.True(Finish(() => new HellDogActivityRequest().HellDogFightFinish()));
        Assert.Equal((int)Refusal.Level, Attack(4));

        Begin(weekend: 2961);
        Ping();
        Client.StepUntil(() => Event.currentWaveIndex == 0);
        Assert.Equal([0, 0, 0, 0, 0, 0, 0], Event.rewarStateList);
    }

    [Fact]
    public void A_port_without_arms_is_refused()
    {
        Player["building"]["build_list"]![1]!["gun_id_list"] = JsonData.NewArray(0);
        Assert.Equal((int)Refusal.NoWeapons, Attack(1));
    }

    private long Diamonds => JsonUtil.GetInt64(Player["role"], "diamond", 0);

    private static void Begin(long weekend) =>
        ServerTime.Ahead +=
            ServerDay.BeginOf(new DateOnly(1970, 1, 2).AddDays((int)weekend * 7))
            + 3600
            - ServerTime.Now;

    private int Attack(int wave) =>
        Client.Ask(ProtocolRoute.USERHELLDOGATTACK, new JsonData { ["helldog_id"] = wave }).Code;

    private int TakeReward(int number) =>
        Client.Ask(ProtocolRoute.HELLDOGGETREWARD, new JsonData { ["reward_index"] = number }).Code;

    private static JsonData Ship() =>
        JsonUtil.GetValues(FightSceneParams.Instance.JsonAttacker, "ship_list")[0]["ships"]![0]!;

    private void Win(int wave)
    {
        Assert.Equal(200, Attack(wave));
        Assert.True(Finish(() => Kill(Ship(), "ship_uid", 1)));
        Client.StepUntil(() => Event.currentWaveIndex == wave);
    }

    private static void Kill(JsonData? target, string uid, int kind) =>
        new FightRequest().TargetDeath(0, JsonUtil.GetInt32(target, uid, 0), kind);

    /// <summary>Whether the player won, as the server says it.</summary>
    private bool Finish(Action end)
    {
        ear.Winner = null;
        end();
        Client.StepUntil(() => ear.Winner != null);
        return ear.Winner == 70;
    }

    private sealed class Ear : Component
    {
        public long? Winner;

        public void OnFinish(JsonData message) =>
            Winner = JsonUtil.GetInt64(message["result"], "winner_cid", -1);
    }
}
