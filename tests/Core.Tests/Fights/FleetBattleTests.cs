using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Core.Tests.Fights;

/// <summary>Fights between fleets that nobody commands.</summary>
public sealed class FleetBattleTests
{
    private static readonly BattleGains none = new();

    private static JsonData Ship(int hp, int power, int kind = 2) =>
        BattleForces.Sum(
            JsonData.Parse(
                $$"""
                {
                  "ship_id": 7, "type": 301, "kind": {{kind}}, "hp": {{hp}}, "remain_hp": {{hp}}, "armor": 10, "agility": 20,
                  "captain": { "hits": 5, "agility": 3 }, "equip_list": [{ "critical_strike": 200 }],
                  "main_gun_id_list": [{ "type": 1, "position": 1, "attack_type": 1, "power": {{power}}, "gap": 4, "hits": 90,
                    "critical_strike": 60, "shooting_number": 2, "speed": 900 }],
                  "torpedo_list": [{ "type": 2, "power": {{power}}, "gap": 20, "shooting_number": 3, "speed": 200 }],
                  "plane_list": [{ "type": 3, "plane_type": 3, "hp": 900, "power": {{power}}, "gap": 4, "supply": 6, "hits": 200,
                    "speed": 250 }]
                }
                """
            )
        );

    private static JsonData Forces(int attackers, int defenders, int hp = 1000, int power = 20)
    {
        var forces = new BattleForces();
        forces.AddFleet(false, 11, "A", 1, Enumerable.Repeat(Ship(hp, power), attackers), none);
        forces.AddFleet(true, 22, "D", 3, Enumerable.Repeat(Ship(hp, power), defenders), none);
        return forces.Data;
    }

    [Theory]
    [InlineData(5, 1, true)]
    [InlineData(1, 5, false)]
    [InlineData(3, 0, true)]
    public void TheStrongerSideWins(int attackers, int defenders, bool isVictory)
    {
        var fight = new FleetBattle(Forces(attackers, defenders), 1);

        Assert.Equal(isVictory, fight.IsVictory);
        Assert.All(fight.Ships, ship => Assert.Equal(ship.IsEnemy == isVictory, ship.IsSunk));
        Assert.InRange(fight.Seconds, 0, 179);
    }

    [Fact]
    public void WhoHoldsOutForThreeMinutesKeepsThePlace()
    {
        var fight = new FleetBattle(Forces(5, 1, hp: 1_000_000), 1);

        Assert.Equal((false, 180), (fight.IsVictory, fight.Seconds));
    }

    [Fact]
    public void TheSameSeedGivesTheSameFightAndItsRecordTellsAllOfIt()
    {
        var forces = Forces(4, 4);
        // A client gets them as text.
        var (here, there) = (
            new FleetBattle(forces, 5),
            new FleetBattle(JsonData.Parse(forces.ToString()!), 5, isRecorded: true)
        );

        Assert.Equal(here.Ships.Select(ship => ship.Hp), there.Ships.Select(ship => ship.Hp));
        Assert.NotEqual(here.Seconds, new FleetBattle(forces, 6).Seconds);
        var frames = there
            .Record.Skip(1)
            .Select(line => JsonData.Parse(line)["data"]![0]!)
            .ToList();
        var left = there.Ships.ToDictionary(ship => ship.Id, ship => ship.TotalHp);
        foreach (var hit in frames.SelectMany(frame => JsonUtil.GetValues(frame, "damage")))
            left[hit["target_id"]!.ToInt32()] -= hit["damage"]!.ToInt32();
        Assert.Equal(there.Ships.Select(ship => ship.Hp), left.Values);
        Assert.Equal(
            there.Ships.Where(ship => ship.IsSunk).Select(ship => ship.Id).Order(),
            frames
                .SelectMany(frame => JsonUtil.GetValues(frame, "destroy"))
                .Select(id => id.ToInt32())
                .Where(left.ContainsKey)
                .Order()
        );
        var shots = frames
            .SelectMany(frame => JsonUtil.GetValues(frame, "fire"))
            .Select(shot => shot["bullet_uid"]!.ToInt32())
            .ToList();
        Assert.Equal(shots.Count, shots.Distinct().Count());
        Assert.All(shots, shot => Assert.DoesNotContain($"_uid\":{shot},", there.Record[0]));
    }

    [Fact]
    public void TheTallyNamesWhoDidWhat()
    {
        var fight = new FleetBattle(Forces(5, 2), 3);

        var best = GuildFightResultData.GetListData(fight.Tally.DataToRankJsonArray())[0];
        Assert.Equal(
            (11, 1, "A", 2000),
            (best.Uid, best.FleetIndex, best.PlayerName, best.TotalHurt)
        );
        Assert.True(best is { GunHurt: > 0, PlaneHurt: > 0 });
        Assert.Equal(2, fight.Tally.GetSinkData(true)[2].SinkNum);
    }

    /// <summary>Attackers fire at them once no ship floats before them any more.</summary>
    [Theory]
    [InlineData(3000, true)]
    [InlineData(1_000_000, false)]
    public void APlaceFallsWithItsWalls(int walls, bool isVictory)
    {
        var forces = new BattleForces();
        forces.AddFleet(false, 1, "A", 1, Enumerable.Repeat(Ship(1000, 20), 5), none);
        forces.AddFleet(true, 2, "D", 1, [Ship(1000, 20)], none);
        forces.AddIsland(1001, "Fort", [], [], none, walls);

        var fight = new FleetBattle(forces.Data, 1, isRecorded: true);

        Assert.Equal(isVictory, fight.IsVictory);
        Assert.All(fight.Ships, ship => Assert.Equal(ship.IsEnemy, ship.IsSunk));
        var hits = fight
            .Record.Skip(1)
            .SelectMany(line => JsonUtil.GetValues(JsonData.Parse(line)["data"]![0], "damage"))
            .Where(hit => hit["damage"]!.ToInt32() > 0)
            .ToList();
        var first = hits.FindIndex(hit => hit["target_type"]!.ToInt32() == 2);
        Assert.All(hits.Skip(first), hit => Assert.Equal(2, hit["target_type"]!.ToInt32()));
        Assert.Equal(isVictory, hits[^1]["hp"]!.ToInt32() == 0);
    }

    [Fact]
    public void BatteriesAndTechnologiesDecide()
    {
        var forces = new BattleForces();
        forces.AddFleet(false, 1, "A", 1, [Ship(1000, 20)], new BattleGains(Hp: 10, Gun: 50));
        var gun = Ship(1000, 500)["main_gun_id_list"]![0]!;
        forces.AddIsland(1001, "Fort", [gun], [], none);
        forces.AddFleet(true, 2, "D", 1, [Ship(1000, 20)], none);

        var fight = new FleetBattle(forces.Data, 1, isRecorded: true);

        Assert.Equal([1100, 1000], fight.Ships.Select(ship => ship.TotalHp));
        Assert.Equal(
            30,
            forces.Data["start"]!["1"]!["ship_list"]![0]!["ships"]![0]!["main_gun_id_list"]![0]![
                "power"
            ]!.ToInt32()
        );
        Assert.False(fight.IsVictory);
        Assert.True(fight.Tally.ResultDataTable[0][0].TotalHurt > 500);
    }
}
