/*
 * Checks the numbered messages in both directions. Sent messages are packed and their bytes
 * compared with the expected JSON text; received ones go through Receive, which unpacks a body and
 * calls the handler registered for the opcode, after which the tests look at the data managers or
 * at the events raised. Those managers are shared instances that outlive a test, so the
 * constructor registers the messages and logs the player out of the pool first. Hear catches
 * events through a component made for the purpose.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Net;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Net;

/// <summary>The game's numbered messages: what they hold on the wire, and what the managers make of them.</summary>
public sealed class MessageTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly DataPool pool = DataPool.Instance;

    public MessageTests()
    {
        InitGame_Proto.InitGameProto();
        pool.OnPlayerLogout();
    }

    /// <summary>Hands a body to the message's handler, as the link does.</summary>
    private static void Receive(int opcode, string json = "")
    {
        // An empty text stands for a message without a body and becomes null, not an empty object;
        // handlers get to see the difference.
        var jo = json == "" ? null : JsonData.Parse(json);
        var message = ProtoMapping.Instance.unpackFrom(opcode, jo, [], out _);
        MessageHdlrMgr.Instance.GetHdlrById(opcode)!.processMessage(null!, message);
    }

    /// <summary>
    /// Each message comes with its expected text, fields left unset included with their defaults.
    /// "{}" is a body holding an empty object, whereas "" means no body at all. The owner 1L
    /// &lt;&lt; 40 does not fit into 32 bits and must still come out whole, as 1099511627776.
    /// </summary>
    public static TheoryData<ProtoBase, string> Sent =>
        new()
        {
            {
                new protoC2M_ACHIEVEMENT_REWARD_GET { achieve_id = 1203 },
                """{"achieve_id":1203,"activetasklist_id":0}"""
            },
            {
                new proto_C2M_ACTIVITY_REWARD_GET
                {
                    id = 17,
                    listId = 4,
                    taskType = 2,
                },
                """{"activetask_id":17,"activetasklist_id":4,"task_type":2}"""
            },
            {
                new proto_C2M_ACTIVITY_DAILY_REWARD_GET { index = 3 },
                """{"reward_index":3,"task_type":3}"""
            },
            {
                new protoC2M_FIGHT_DEATH { OwnerID = 1L << 40, TargetID = 2 },
                """{"owner_cid":1099511627776,"target_id":2,"target_type":0}"""
            },
            { new protoC2M_PVP_BATTLE_CANCEL(), "{}" },
            { new proto_C2M_ACTIVITY_INFO_GET(), "" },
            { new protoC2M_HELLDOG_GETSTATE(), "" },
        };

    [Theory]
    [MemberData(nameof(Sent), DisableDiscoveryEnumeration = true)]
    public void Sent_messages_have_their_keys_in_order(ProtoBase message, string json)
    {
        // Packing a second time must replace the first result; if it appended, the body would not
        // be at its end after one string.
        for (var i = 0; i < 2; i++)
            Assert.True(message.packTo());
        var body = new OctetsStream(message.GetOSProtoBase().Data);
        // With no body expected nothing is read, so the check for the end below proves that not
        // even a string length was written.
        Assert.Equal(json, json == "" ? "" : body.UnmarshalString());
        Assert.True(body.Eos);
        Assert.Equal(json == "", message.isJONull());
    }

    [Fact]
    public void A_fight_s_ships_find_their_fleets_by_group()
    {
        // Ships come ahead of the fight and are kept by group. Group 1 comes twice and its ships
        // add up to 1 and 3; group 2 has its ships in an object instead of an array.
        Receive(3126, """{"group_id":1,"ships":[{"id":1}]}""");
        Receive(3126, """{"group_id":2,"ships":{"a":{"id":2}}}""");
        Receive(3126, """{"group_id":1,"ships":[{"id":3}]}""");
        // The fleet at place 1 of ship_list gets the ships of group 1, place 2 those of group 2.
        Receive(3115, """{"atk":{"ship_list":[{"n":1},{"n":2}]}}""");
        var fight = FightSceneParams.Instance;
        Assert.Equal(
            """{"ship_list":[{"n":1,"ships":[{"id":1},{"id":3}]},{"n":2,"ships":[{"id":2}]}]}""",
            $"{fight.JsonAttacker}"
        );
        // These ships belong to the defending side. The message 3116 without a body leaves the
        // defender null, and the ships wait for the battle data that follows.
        Receive(3125, """{"group_id":1,"ships":[{"id":4}]}""");
        Receive(3116);
        Assert.Null(fight.JsonDefener);
        object? joined = null;
        Hear(UIEventType.FIGHT_ADD_BATTLE_DATA, data => joined = data);
        // The fleet has no field of its own to be matched by, so its place decides: first in the
        // list, hence group 1. The attacker without a ship_list stays as it is.
        Receive(3120, """{"def":{"ship_list":[{}]},"atk":{}}""");
        Assert.Equal("""{"def":{"ship_list":[{"ships":[{"id":4}]}]},"atk":{}}""", $"{joined}");
    }

    [Fact]
    public void A_stage_change_without_a_body_is_told_all_the_same()
    {
        var heard = new List<object?>();
        Hear(UIEventType.FIGHT_STAGE_CHANGE, heard.Add);
        Receive(3117);
        Receive(3117, """{"stage_id":2}""");
        Assert.Null(heard[0]);
        var change = Assert.IsType<protoM2C_FIGHT_CARBON_STAGE_CHANGE>(heard[1]);
        // A field that the body leaves out reads as -1 here, so a finished stage 0 can be told
        // from none.
        Assert.Equal((2, -1), (change.stage_id, change.finish_stage_id));
    }

    [Fact]
    public void The_report_after_a_fight_names_each_ship_once()
    {
        var message = new protoC2M_FIGHT_REFRESH_SHIP_HP();
        message.AddHpList(new Result());
        message.packTo();
        // The sunk ship 9 is listed with 0 and the surviving ship 5 with the 120 points it has
        // left, both keyed by their number.
        Assert.Equal("""{"ship_hp_list":{"9":0,"5":120}}""", $"{message.GetJO()}");
    }

    [Fact]
    public void Rewards_set_the_flag_of_their_step()
    {
        // Indexes count from 1, so index 1 sets the first of the two flags. A reply without an
        // index and one with 9, beyond the list, must both leave the flags alone.
        Receive(7255, """{"daily_activity":5,"daily_activity_reward_get_state":[0,0]}""");
        Receive(7257, """{"index":1}""");
        Receive(7257, """{"other":1}""");
        Receive(7259, """{"index":9}""");
        Assert.Equal([1, 0], pool.activityDataMgr.activity_data!.DailyActivityFlag);
    }

    [Fact]
    public void Achievements_finish_by_lists_of_numbers_or_texts()
    {
        var events = new List<int>();
        foreach (var id in (int[])[10002, 10003, 10005])
            Hear(id, _ => events.Add(id));
        // This reply raises only the last of the three events, while the finishing of an
        // achievement further down raises all three in this order.
        Receive(7192, """{"rsp_code_id":0,"12":20}""");
        Assert.Equal([10005], events);
        // One id is a text and the other a number; both must end up as the same kind of key.
        Receive(7187, """{"achievement_id_list":["12",13]}""");
        Assert.Equal([12, 13], pool.achievementDataMgr.m_Achievements.Keys);
        events.Clear();
        Receive(7196, """{"achieve_id":12}""");
        Assert.Equal([10002, 10003, 10005], events);
        Assert.Equal(2, pool.achievementDataMgr.m_Achievements[12].Status);
        // Unlike the stage change, this message cannot do without its body.
        Assert.ThrowsAny<Exception>(() => Receive(7196));
    }

    [Fact]
    public void The_arena_s_battles_get_their_replays()
    {
        // The later battle arrives first. The list ends up ordered by create_time, so "a" stands
        // before "b", and the address must go to "b" by its replay_id and not by its place. The
        // empty bodies change nothing.
        Receive(7488, """{"battle_log":{"replay_id":"b","create_time":"2026-05-02 00:00:00"}}""");
        Receive(7488, """{"battle_log":{"replay_id":"a","create_time":"2026-05-01 23:59:59"}}""");
        Receive(7488, "{}");
        Receive(7491, """{"replay_info":{"replay_id":"b","replay_url":"there"}}""");
        Receive(7491, "{}");
        Assert.Equal(["", "there"], pool.arenaDataMgr.list.Select(record => record.replay_url));
        Receive(7490, """{"reward_info":{"reward_num":3}}""");
        Assert.Equal(3, UICompetitionWindow.recordInfo!.reward_num);
    }

    [Fact]
    public void Lists_come_as_arrays_or_objects_and_skip_what_is_no_object()
    {
        // The entry "x" is a number and no object, so only the planes 5 and 6 are taken.
        Receive(7427, """{"bag_list":{"5":{"plane_id":5},"x":3,"6":{"plane_id":6}}}""");
        Receive(7426, """{"build_list":[{"build_id":1}]}""");
        // Where there is a "building", its inner list counts and the outer one is passed over;
        // otherwise the empty object would show up as a third build.
        Receive(7426, """{"building":{"build_list":[{"build_id":2}]},"build_list":[{}]}""");
        pool.bagDataMgr.Init(JsonData.Parse("""{"plane_list":[],"gun_list":[{"gun_id":1}]}"""));
        pool.buildDataMgr.Init(new JsonData());
        // The planes are not in the list at once but turn up over the following steps, so they
        // have to be waited for.
        app.StepUntil(() => pool.bagDataMgr.ListPlaneItem.Count > 0);
        Assert.Equal([5, 6], pool.bagDataMgr.ListPlaneItem.Select(plane => plane.PlaneId));
        Assert.Equal(1, Assert.Single(pool.bagDataMgr.ListGunsItem).GunId);
        Assert.Equal([1, 2], pool.buildDataMgr.ListBuildItem.Select(build => build.BuildId));
    }

    [Fact]
    public void Only_fights_are_never_held_back()
    {
        PkgIntervalControl.Instance.OnPlayerLogout();
        // One second is far longer than two calls in a row take, so a second call is refused
        // unless the opcode is exempt.
        Core.Settings.GameSettingCommon.Instance.CD_FOR_ONE_PKG_DEFAULT_MS = 1000;
        (int Opcode, bool Second)[] cases =
        [
            (3100, false),
            (3101, true),
            (3150, true),
            (3151, false),
        ];
        foreach (var (opcode, second) in cases)
        {
            Assert.True(PkgIntervalControl.Instance.CheckSendPkgCD(opcode));
            Assert.Equal(second, PkgIntervalControl.Instance.CheckSendPkgCD(opcode));
        }
    }

    /// <summary>
    /// Events go to a method of a component, found by its name, so each call makes a scene object
    /// whose listener passes the data on to the given function.
    /// </summary>
    private static void Hear(int eventId, Action<object?> hear)
    {
        var listener = new SceneObject("listener").Add<Listener>();
        listener.Heard = hear;
        EventEmitter.Instance.AddEventListener(eventId, listener, nameof(Listener.Hear));
    }

    public void Dispose() => app.Dispose();

    public sealed class Listener : Component
    {
        public Action<object?>? Heard { get; set; }

        public void Hear(object? data) => Heard!(data);
    }

    private sealed class Result : IFightResult
    {
        public IEnumerable<int> SinkShipIdList => [9];

        public IEnumerable<(int, int)> OwnShips => [(5, 120)];
    }
}
