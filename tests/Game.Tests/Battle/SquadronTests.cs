using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Tests.Battle;

public sealed class SquadronTests : RangeTests
{
    [Theory]
    [InlineData(PlaneType.Bombing)]
    [InlineData(PlaneType.Torpedo)]
    public void Bombers_leave_strike_and_land_again(int kind)
    {
        var carrier = Carrier(kind);
        var foe = Hulk(ShipType.Cruiser, true, new Vector3(300, 0, 1500), 90);
        var full = foe.ShipData.Hp;
        var plane = carrier.PlaneCommand!.PlaneTable.Values.Single();
        Until(() => plane.ReturnTime > 0, 90);
        Assert.True(foe.ShipData.Hp < full);
        Assert.Equal(plane.OriginalBullets, plane.Bullets);
        Assert.Empty(Range.Fight.DataSources.GetSquadrons(false));
    }

    [Fact]
    public void Fighters_hunt_planes_until_none_are_left()
    {
        var carrier = Carrier(PlaneType.Fighter);
        var other = Carrier(PlaneType.Bombing, isEnemy: true, new Vector3(0, 0, 1600));
        Until(() => other.PlaneCommand!.IsAllPlaneCrash(), 200);
        Until(() => Range.Fight.DataSources.GetSquadrons(false).Count == 0, 90);
        Assert.False(carrier.PlaneCommand!.IsAllPlaneCrash());
    }

    [Fact]
    public void Planes_of_a_sunk_carrier_fly_off_and_vanish()
    {
        var carrier = Carrier(PlaneType.Scout);
        Range.Play(10);
        Assert.Single(Range.Fight.DataSources.GetSquadrons(false));
        carrier.ShipData.Hp = 0;
        Until(() => Range.Fight.DataSources.GetSquadrons(false).Count == 0, 60);
    }

    [Fact]
    public void A_landing_and_a_crash_give_back_all_that_the_start_took()
    {
        Restart(watched: true);
        var carrier = Carrier(PlaneType.Bombing);
        Hulk(ShipType.Cruiser, true, new Vector3(300, 0, 1500), 90);
        var plane = carrier.PlaneCommand!.PlaneTable.Values.Single();
        Until(() => plane.ReturnTime > 0, 90);
        Game.Run(1);
        Assert.Equal(0, Range.Context.PlanePool!.LentCount);

        Until(() => carrier.PlaneCommand.CommandList.Count > 0, 60);
        Range.Play(5);
        var squadron = (SquadronBase)carrier.PlaneCommand.CommandList[0];
        var seen = squadron.FlockManager!.FlockList.Count;
        squadron.ShowDamage(plane.Hp / 2, 0);
        Assert.Equal(
            seen - plane.Num + plane.GetLetfPlaneNum(),
            squadron.FlockManager.FlockList.Count
        );
        squadron.ShowDamage(plane.Hp, 0);
        Range.Play(0.1f);
        Game.Run(1);
        Assert.Equal(0, Range.Context.PlanePool.LentCount);
        Assert.True(carrier.PlaneCommand.IsAllPlaneCrash());
    }

    [Fact]
    public void Research_makes_formations_larger_not_fuller_than_full()
    {
        ConfigManager
            .GetInstance()
            .TechnologyCV()
            .Fill("Id;Seq;AdditionType;Value", """1;0;54;{"type1":1,"value1":1}""");
        var additions = new TechnologyAdditionManager();
        additions.Init(JsonData.Parse("""{"technology_cv":{"1":{"lv":0}}}"""));
        var plane = new PlaneData();
        plane.Init(JsonData.Parse("""{"hp":1000,"formation_num":4,"plane_type":1,"speed":100}"""));
        plane.HandleAddition(additions);
        Assert.Equal((1250, 5, 5), (plane.Hp, plane.Num, plane.GetLetfPlaneNum()));
        Assert.Equal(75, plane.Speed);
        plane.Hp /= 2;
        Assert.Equal(3, plane.GetLetfPlaneNum());
    }

    private ShipBase Carrier(int kind, bool isEnemy = false, Vector3 place = default) =>
        Range.Add(
            FightRange.Type(ShipType.AircraftCarrier),
            isEnemy,
            place,
            isEnemy ? 180 : 0,
            _ => new() { Planes = [FightRange.Plane(kind)] },
            json => json["speed"] = 0
        );

    private void Until(Func<bool> condition, int seconds)
    {
        for (var i = 0; i < seconds * 5 && !condition(); i++)
            Range.Play(0.2f);
        Assert.True(condition());
    }
}
