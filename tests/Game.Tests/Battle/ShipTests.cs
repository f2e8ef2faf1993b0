using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guild;
using Saltmere.Game.Replay;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>What hits, repairs and orders do to a single ship.</summary>
public sealed class ShipTests : RangeTests
{
    private CommandContext Context => Range.Fight.Context;

    [Fact]
    public void Sunk_ship_stays_below_whoever_repairs_her()
    {
        var told = 0;
        var ship = Hulk(ShipType.Chaser, false, Vector3.Zero);
        ship.SetHurtAction((change, _) => told += change);
        Range.Fight.Step();
        var hp = ship.Hp;
        Hit(ship, hp + 500);
        Assert.Equal(-hp, told);
        Range.Fight.Step();
        Assert.True(ship.IsSink);

        FightSceneParams.Instance.ShowRepair(
            new RECOVER_HP { ship_uid = ship.ShipUid, add_hp = 200 }
        );
        ship.RecoverShipHp(0);
        Assert.Equal(0, ship.Hp);
        Assert.Equal(-hp, told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Carrier_under_fire_flees_unless_the_player_steers_her(bool isSteered)
    {
        var carrier = (AircraftCarrier)
            Range.Add(FightRange.Type(ShipType.AircraftCarrier), false, Vector3.Zero);
        var foe = Hulk(ShipType.Chaser, true, new Vector3(500, 0, 0));
        if (isSteered)
            carrier.MoveCommand!.SetMoveTarget(new SceneObject("Goal"));
        carrier.ShowMissType(MissType.Hit, 10, 0, foe, WeaponType.MainGun, Context);
        Assert.Equal(!isSteered, carrier.IsEscape);
    }

    [Fact]
    public void Fight_of_guilds_counts_who_hit_and_sank_what()
    {
        var tally = Context.guildFightResultData = new GuildFightResultData();
        tally.AddPlayerData(7, "Ada", 2, isEnemy: false);
        tally.AddPlayerData(8, "Bert", 1, isEnemy: true);
        tally.AddShip(ShipType.Chaser, isEnemy: true);
        var own = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        (own.Uid, own.FleetIndex) = (7, 2);
        var foe = Hulk(ShipType.Chaser, true, new Vector3(500, 0, 0));
        var hp = foe.Hp;
        Strike(foe, own, 100, WeaponType.Skill);
        Strike(foe, own, hp, WeaponType.SecondaryGun);
        Strike(foe, own, 50, WeaponType.MainGun);
        Strike(own, foe, 30, WeaponType.Torpedo); // of a player whom nobody added

        var ranked = GuildFightResultData.GetListData(tally.DataToRankJsonArray());
        Assert.Equal(["Ada", "Bert"], ranked.Select(player => player.PlayerName));
        Assert.Equal(
            (hp, hp - 100f, 0f),
            (ranked[0].TotalHurt, ranked[0].GunHurt, ranked[0].PlaneHurt)
        );
        Assert.Equal(1, tally.ResultDataTable[7][2].SinkNum);
        Assert.Equal(
            "[0/0, 0/0, 0/0, 1/1]",
            $"[{string.Join(", ", tally.DataToJsonArray(isEnemy: true).Items.Select(kind => $"{kind["sink"]}/{kind["total"]}"))}]"
        );

        void Strike(ShipBase ship, ShipBase by, int damage, int weapon) =>
            ship.ShowMissType(MissType.Hit, damage, 0, by, weapon, Context);
    }

    /// <summary>Kinds are 1 carrier, 2 battleship, 3 cruiser, 4 destroyer.</summary>
    [Theory]
    [InlineData("333", "2", "all kinds: - others: repaired")]
    [InlineData("3332", "", "all kinds: - others: asked")]
    [InlineData("33", "444", "all kinds: - others: asked")]
    [InlineData("1234", "1234", "all kinds: repaired others: asked")]
    [InlineData("123", "4", "all kinds: - others: asked")]
    public void What_a_fleet_is_made_of_may_repair_it(string own, string enemies, string expected)
    {
        var told = FightSceneParams.Instance;
        told.All_ShipTransform_List.Clear();
        var judge = new Listener();
        FightRoad.Judge = judge;
        var fleet = own.Select(kind => Hulk(kind - '0', false, Vector3.Zero)).ToList();
        foreach (var kind in enemies)
            Hulk(kind - '0', true, new Vector3(5000, 0, 0));
        fleet.ForEach(ship => Hit(ship, 100));

        told.AddAllKindShipBuff(10, 1, false);
        var all = Outcome();
        told.AddBesideBattleShipBuff(10, 1, false);
        FightRoad.Judge = null;

        Assert.Equal(expected, $"all kinds: {all} others: {Outcome()}");

        string Outcome()
        {
            var repaired = fleet.Select(ship => ship.Hp - ship.ShipData.TotalHp + 100).ToHashSet();
            var outcome =
                repaired.Single() > 0 ? "repaired"
                : judge.Asked ? "asked"
                : "-";
            fleet.ForEach(ship => Hit(ship, ship.Hp - ship.ShipData.TotalHp + 100));
            return outcome;
        }
    }

    [Fact]
    public void Repair_fills_her_up_and_no_further()
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        Range.Fight.Step();
        Hit(ship, 20);
        ship.ShowRepair(50, 0);
        Assert.Equal(ship.ShipData.TotalHp, ship.Hp);
    }

    [Fact]
    public void Badly_hurt_ship_smokes_once_and_a_sunk_one_leaves_everything()
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        Range.Fight.Step();
        Hit(ship, (int)(ship.ShipData.TotalHp * 0.69f));
        Range.Fight.Step();
        Assert.False(ship.IsBurn);
        Hit(ship, (int)(ship.ShipData.TotalHp * 0.02f));
        Range.Fight.Step();
        Assert.True(ship.IsBurn);
        Assert.Contains(ship, Range.Fight.DataSources.GetShips(false));

        Hit(ship, ship.Hp);
        Range.Fight.Step();
        Assert.DoesNotContain(ship, Range.Fight.DataSources.GetShips(false));
        Assert.Equal([ship.ShipData.ID], Range.Fight.DataSources.SinkShipIdList);
        // No ray may meet a wreck: it moves by the frame.
        var at = ship.Position;
        Assert.False(Physics.Cast(new Ray(at + new Vector3(0, 900, 0), -Vector3.UnitY), 900));
    }

    [Fact]
    public void A_developers_ship_keeps_her_last_hit_point()
    {
        var ship = Hulk(ShipType.Chaser, false, Vector3.Zero);
        ship.ShipData.IsUnsinkable = true;
        Hit(ship, 1_000_000);
        Hit(ship, 1_000_000);
        Range.Play(1);
        Assert.Equal((1, false), (ship.ShipData.Hp, ship.IsSink));
        ship.ShipData.IsUnsinkable = false;
        Hit(ship, 1_000_000);
        Range.Play(1);
        Assert.True(ship.IsSink);
    }

    [Fact]
    public void Engines_that_fail_let_her_run_out_and_waiting_ships_wake_by_a_hit()
    {
        var ship = Hulk(ShipType.Chaser, false, Vector3.Zero);
        ship.InitShipAIType(ShipAIType.WaitAttack);
        Assert.True(ship.IsWaitShipEnterRadar);
        ship.ShowMissType(MissType.Miss, 0, 0, null, WeaponType.MainGun, Context);
        Assert.False(ship.IsWaitShipEnterRadar);

        ship.MoveCommand!.SetCurrentSpeed(100);
        ship.TurbineDamage();
        Range.Fight.Step();
        Assert.Equal(99, ship.MoveCommand.GetCurrentSpeed(), 0.001);
    }

    [Fact]
    public void A_ship_whose_engines_are_out_points_at_no_wreck()
    {
        Restart(watched: true);
        var ship = Hulk(ShipType.Chaser, false, Vector3.Zero);
        var foe = Hulk(ShipType.Chaser, true, new Vector3(900, 0, 0));
        ship.TurbineDamage();
        ship.SelectControl!.SetAttackTarget(foe);
        Game.Core.Step();
        Assert.True(ship.SelectControl.IsShowLine);

        foe.Sink(Context);
        Range.Fight.Step();
        Game.Core.Step();
        Assert.False(ship.SelectControl.IsShowLine);
        Assert.Null(ship.SelectControl.Goal);
    }

    [Theory]
    [InlineData(ShipAIType.Default, FightTargetType.Unknown)]
    [InlineData(ShipAIType.AttackShip, FightTargetType.LeavingShip)]
    [InlineData(ShipAIType.AttackProtectShip, FightTargetType.ProtectShip)]
    public void Her_own_orders_name_the_prey_and_others_take_the_nearest(int orders, int prey)
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        ship.InitShipAIType(orders);
        int[] parts =
        [
            FightTargetType.Unknown,
            FightTargetType.LeavingShip,
            FightTargetType.ProtectShip,
        ];
        foreach (var (at, part) in parts.Index())
            Hulk(
                ShipType.Chaser,
                true,
                new Vector3(900 + 400 * at, 0, 0)
            ).ShipData.FightTargetType = part;
        Range.Fight.Step();
        var chosen = Assert.IsAssignableFrom<ShipBase>(ship.MoveCommand!.RecentlyTarget);
        Assert.Equal(prey, chosen.ShipData.FightTargetType);
    }

    [Theory]
    [InlineData(true, false, "Fx_SelfPoint(Clone)")]
    [InlineData(false, false, "Fx_SelfPoint(Clone)")]
    [InlineData(false, true, "Fx_EnemyPoint(Clone)")]
    public void The_goal_of_a_ship_is_marked_until_she_arrives_or_sinks(
        bool arrives,
        bool isEnemy,
        string mark
    )
    {
        Restart(watched: true);
        var team = Hulk(ShipType.Chaser, true, new Vector3(2000, 0, 0)).ShipTeam;
        var json = new FightShips(ConfigManager.GetInstance()).Make(3011)!;
        json["path_type"] = 2;
        var path = Core.Json.JsonData.Parse("[5,700]");
        var convoy = team.CreateNeutralShip(
            json,
            null,
            Context,
            new("Convoy"),
            path,
            isEnemy,
            default
        )!;
        Assert.NotNull(Game.World.Find(mark));
        Assert.Single(FightMapSignManager.Instance.Goals);

        if (arrives)
            convoy.ArriveShip(Context);
        else
            convoy.Sink(Context);
        Game.Core.Step();
        Assert.Null(Game.World.Find(mark));
        Assert.Empty(FightMapSignManager.Instance.Goals);
    }

    [Theory]
    [InlineData(0, uint.MaxValue)]
    [InlineData(2, uint.MaxValue - 4)]
    [InlineData(3, uint.MaxValue - 4 - 16)]
    public void Open_water_is_never_barred(int ships, uint expected)
    {
        Assert.Equal(expected, ShipAIPath.TagMask(ships));
        Assert.Equal(1u, ShipAIPath.TagMask(40) & 1);
    }

    [Theory]
    [InlineData(80, 0)]
    [InlineData(81, 3)]
    [InlineData(150, 24)]
    [InlineData(160, 25)]
    public void Faster_ships_heel_further(float speed, int degrees) =>
        Assert.Equal(degrees, AStarMoveCommand.GetAngleBySpeed(speed));

    [Theory]
    [InlineData(true, new[] { 1, 2, 1, 0, 1 })]
    [InlineData(false, new[] { 1, 2 })]
    public void Ships_with_ways_of_their_own_turn_back_or_arrive(bool loops, int[] expected)
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        ship.IsLoop = loops;
        var helm = new NeutralShipMoveCommand(ship, 0, Core.Json.JsonData.Parse("[5,700,1400]"));
        foreach (var index in expected)
        {
            ship.Position = helm.TragetTransform.Position;
            helm.ChangePoint(Context);
            Assert.Equal(index, helm.Index);
        }
        ship.Position = helm.TragetTransform.Position;
        helm.ChangePoint(Context);
        Assert.Equal(!loops, ship.IsRemove);
    }

    [Fact]
    public void A_way_of_one_cell_that_goes_back_and_forth_stays_there()
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        ship.IsLoop = true;
        var helm = new NeutralShipMoveCommand(ship, 0, Core.Json.JsonData.Parse("[5]"));
        ship.Position = helm.TragetTransform.Position;
        helm.ChangePoint(Context);
        Assert.Equal(0, helm.Index);
        Assert.False(ship.IsRemove);
    }

    [Fact]
    public void A_stages_route_is_sailed_from_its_nearest_point_on_until_it_ends_or_is_taken_up()
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        var route = new ShipOrderMovePointManager();
        Context.ShipOrderMovePointManager = route;
        Range.Fight.Last.Add(route);
        route.AddPath(
            Core.Json.JsonData.Parse(
                """[{"point":5,"radius":100},{"point":1400,"radius":100},{"point":2800,"radius":100}]"""
            ),
            1
        );
        var points = route.ShipMovePointList.ToList();
        ship.Position = points[1].Position + new Vector3(150, 0, 0);
        ship.ChangeToOrderMove();
        Range.Fight.Step();
        Assert.Equal(points[1].SceneObject, ship.AIPath!.Target);

        ship.Position = points[1].Position;
        Range.Fight.Step();
        Assert.Equal(points[2].SceneObject, ship.AIPath.Target);

        route.ClearStagePoint(1);
        Range.Fight.Step();
        Range.Fight.Step();
        Assert.Empty(route.ShipMovePointList);
        Assert.False(ship.IsOrderMove);
        Assert.IsType<CruiserShipMoveCommand>(ship.MoveCommand);
    }

    [Fact]
    public void A_curve_runs_through_its_points_by_the_clock()
    {
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        Vector3[] points = [new(0, 0, 0), new(300, 0, 100), new(700, 0, 0)];
        var move = new MoveCommand();
        move.Init(points, 100, ship);
        Context.currentTime = 0;
        move.Run(Context);
        Assert.Equal(points[0], ship.Position);
        Context.currentTime = 60_000;
        move.Run(Context);
        Assert.True(Vector3.Distance(points[2], ship.Position) < 0.01f);
    }

    [Fact]
    public void A_ship_that_lies_a_hair_over_the_edge_of_the_land_sails_on_along_it()
    {
        var sea = PathGrid.Main!;
        for (var z = -1000; z < 0; z += 45)
            sea.SetOpen(sea.CellAt(new Vector3(-20, 0, z)), open: false);
        var ship = Unarmed(ShipType.Cruiser, new Vector3(-0.001f, 0, -800), -10);
        ship.InitShipAIType(ShipAIType.Default);
        ship.SelectControl!.SetMoveObject(new Vector3(-20, 0, -300));
        Range.Play(20);
        Assert.False(ship.MoveCommand!.IsUserControl);
    }

    [Theory]
    [InlineData(1200)]
    [InlineData(400)]
    public void Ships_that_lie_still_hold_nobody_up(float distance)
    {
        var ship = Unarmed(ShipType.Cruiser, Vector3.Zero, 0);
        List<ShipBase> line =
        [
            .. Enumerable
                .Range(-1, 3)
                .Select(at => Unarmed(ShipType.BattleShip, new Vector3(at * 260, 0, 400), 90)),
        ];
        ship.InitShipAIType(ShipAIType.Default);
        // She has to come close to the ship that lies where she is sent.
        ship.MoveCommand!.StopDistance = 50;
        ship.SelectControl!.SetMoveObject(new Vector3(0, 0, distance));
        for (var second = 0; second < 90 && ship.MoveCommand.IsUserControl; second++)
        {
            Range.Play(1);
            Assert.All(line, other => Assert.InRange(Hulls.Gap(ship, other), 1, 2000));
        }
        Assert.False(ship.MoveCommand.IsUserControl);
        Assert.InRange(ship.GetDistance(new Vector3(0, 0, distance)), 0, 300);
    }

    private ShipBase Unarmed(int kind, Vector3 place, float heading) =>
        Range.Add(FightRange.Type(kind), false, place, heading, _ => new FightOutfit());

    private void Hit(ShipBase ship, int damage) =>
        ship.ShowMissType(MissType.Hit, damage, 0, null, WeaponType.MainGun, Context);

    private sealed class Listener : IFightJudge
    {
        public bool Asked { get; private set; }

        public void Hear(enumLuaOpCodeGame opcode, JsonData body) { }

        public void Hear(string route, JsonData body) =>
            Asked |= route == ProtocolRoute.BATTLE_CAPTAINBUFF_PARTCOMBINATIONISTRIGGER;

        public void LeadHome() { }
    }
}
