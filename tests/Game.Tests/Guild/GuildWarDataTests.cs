using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Guild;

namespace Saltmere.Game.Tests.Guild;

/// <summary>What the client keeps of the guilds' war, as the server's messages change it.</summary>
public sealed class GuildWarDataTests
{
    [Fact]
    public void A_dismissed_corps_leaves_nothing_to_the_next_one()
    {
        var corps = new GuildCorpsDataManager();
        corps.Init(
            JsonData.Parse(
                """{"corps_info":{"_id":7,"move_status":5},"corps_move":{"is_back":true},"fleet_list":[{"corps_id":7}]}"""
            )
        );
        Assert.Equal((7, UnitStatus.BACK), (corps.ID, corps.GetCorpsUnitStatus()));

        corps.Init(JsonData.Parse("""{"corps_info":{"del":true},"corps_call":{"stronghold":3}}"""));
        Assert.False(corps.HasCorps);
        Assert.Equal(3, corps.CallData!.Stronghold);
        corps.Init(
            JsonData.Parse(
                """{"corps_info":{"_id":8,"move_status":0},"fleet_list":[{"corps_id":8,"move_status":3}]}"""
            )
        );
        Assert.Equal(
            (UnitStatus.STAND, UnitStatus.CALL),
            (corps.iUnitStatus, corps.GetCorpsUnitStatus())
        );
    }

    [Fact]
    public void Calls_are_known_by_their_player()
    {
        var corps = new GuildCorpsDataManager();
        corps.Init(
            JsonData.Parse(
                """{"fleet_call_list":[{"uid":3,"fleet_index":1},{"uid":5,"fleet_index":1,"end_time":9},{"uid":5,"fleet_index":2}]}"""
            )
        );
        Assert.Equal(9, corps.GetFleetCallItemData(5, 2)!.EndTime);
        Assert.Null(corps.GetFleetCallItemData(5, 1));
        corps.Init(JsonData.Parse("""{"fleet_call_list":[{"uid":5,"del":true}]}"""));
        Assert.Equal([3], corps.ListFleetCallData.Select(call => call.Uid));
    }

    [Fact]
    public void A_push_of_one_fleet_leaves_the_others_alone()
    {
        var fleets = new GuildFleetDataManager();
        fleets.Init(
            JsonData.Parse(
                """{"fleet_list":[{"fleet_index":1,"ship_list":[4,4,6]},{"fleet_index":2,"corps_id":7}]}"""
            )
        );
        fleets.InitUpdate(
            JsonData.Parse(
                """{"fleet_info":{"fleet_index":1,"stronghold_target":4,"stronghold":9},"fleet_move":{"end_time":50,"end_pos":3,"start_pos":2},"fleet_call":{"end_time":60}}"""
            )
        );
        fleets.InitUpdate(JsonData.Parse("""{"fleet_info":{"fleet_index":3}}"""));
        fleets.InitUpdate(JsonData.Parse("""{"corps_info":{"uid":1}}"""));
        fleets.RemoveUnionFleetShip(1, 4);

        Assert.Equal([1, 2, 3], fleets.ListFleetItem.Select(fleet => fleet.FleetIndex));
        var first = fleets.GettUnionFleetByIndex(1)!;
        Assert.Equal([4, 6], first.ListFleetShip);
        Assert.Equal((3, 2, 60), (first.StrongholdTarget, first.StrongholdNow, first.MoveEndTime));
        Assert.Equal([7], fleets.GetCorpsIds());
    }

    [Theory]
    [InlineData("""{"corps_call":{}}""", UnitStatus.CALL, 0, false, false)]
    [InlineData(
        """{"corps_info":{"move_status":3},"corps_attack":{}}""",
        UnitStatus.DEF,
        0,
        false,
        false
    )]
    [InlineData(
        """{"corps_info":{"move_status":6},"corps_attack":{}}""",
        UnitStatus.DEF,
        1,
        false,
        true
    )]
    [InlineData(
        """{"corps_info":{},"corps_call":{},"corps_attack":{}}""",
        UnitStatus.CALL,
        6,
        true,
        true
    )]
    public void Each_line_of_the_news_keeps_what_it_shows(
        string entry,
        int side,
        int status,
        bool hasCall,
        bool hasAttack
    )
    {
        var info = new WarInfoItemData(JsonData.Parse(entry), side);
        Assert.Equal(
            (status, hasCall, hasAttack),
            (info.NowDataStatus, info.CorpsCall != null, info.CorpsAtk != null)
        );
    }

    [Fact]
    public void Lines_of_a_record_play_in_their_order_and_not_before_their_time()
    {
        var line = RecordReader.Read<UnionFightLineData>(
            """{"data":{"5":{"fire":{"9":{"bullet_uid":12,"speed":300}},"destroy":[4],"more":1}},"other":2}"""
        )!;
        Assert.Equal(5, line.GetFrame());
        Assert.Equal(300, line.GetRealFrameData()!.fire![9].speed);
        Assert.Equal(-1, RecordReader.Read<UnionFightLineData>("{}")!.GetFrame());
        Assert.Null(RecordReader.Read<UnionFightLineData>(""));

        var told = new List<(int, int)>();
        var center = new UnionFightEventCenter();
        foreach (var kind in (int[])[UnionFightEventType.Fire, UnionFightEventType.Destroy])
            center.RegistUnionFightEvent(kind, happened => told.Add((kind, happened.Id)));
        center.DispatchFrameEvent(line);
        Assert.Equal([(UnionFightEventType.Fire, 9), (UnionFightEventType.Destroy, 4)], told);
    }

    [Fact]
    public void Fleets_of_a_film_steam_on_without_a_leap_and_head_where_they_go()
    {
        const float step = 0.1f;
        for (var time = 0f; time < 200; time += step)
        {
            var (way, heading) = UnionFightCourse.At(time);
            var (next, _) = UnionFightCourse.At(time + step);
            var ahead = new Vector3(MathF.Sin(heading), 0, MathF.Cos(heading));
            Assert.InRange(Vector3.Distance(next, way + ahead * 40 * step), 0, 0.2f);
        }
    }
}
