/*
 * Walks through the shipped technology tables and checks that each level above 0 makes a
 * difference to ships, the port or skills. Each test measures the same thing at a level and at the
 * one below, and notes a complaint where both are equal. For ships, Count also sets the values of
 * a fight beside those that windows show, so the two ways of calculating can't drift apart. The
 * server and its player serve as the owner of the measured ships.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Tech;

/// <summary>Goes through all technologies of the shipped tables.</summary>
public sealed class TechnologyLevelTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly GameServer server;
    private readonly Player player;
    /// <summary>
    /// Gathered and shown together at the end, so that one run names all levels that fail and not
    /// just the first.
    /// </summary>
    private readonly List<string> complaints = [];

    public TechnologyLevelTests()
    {
        // The tables have to be loaded before the server is made, as it is given them.
        WindowGame.LoadTables();
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            Tables
        );
        player = server.Rivals.Find(1)!;
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    [Fact]
    public void Each_level_for_ships_changes_a_number_and_fights_get_what_windows_show()
    {
        // One fight serves all measurements, which is why Count clears its ship away each time.
        var battle = new FleetFight(1);
        battle.CutSea();
        foreach (var kind in Enumerable.Range(1, 4))
        foreach (var levels in TechnologyTrees.GetAll(Tables, TechnologyType.OfShip(kind)))
        {
            // Keeps the measurements of one technology, as level 2 needs level 1 again and all
            // need level 0. The ship is part of the key because a higher level may be measured on
            // a newer ship.
            var known = new Dictionary<(int, int), Numbers>();
            foreach (var level in levels.Where(row => row.Lv > 0))
                Check(kind, levels, level, known);
        }
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));

        void Check(
            int kind,
            IEnumerable<TechnologyRow> levels,
            TechnologyRow level,
            Dictionary<(int, int), Numbers> known
        )
        {
            // The newest ship that a player has by then.
            var ship = ShipsAtWork
                .Built(Math.Max(level.BuildLv, levels.First().BuildLv))
                .Where(each => each.Kind == kind)
                .MaxBy(each => each.Level);
            // Without a ship of this kind at that building level there is nothing to measure, and
            // the level passes.
            if (ship == null)
                return;
            var (none, before, now) = (Measure(0), Measure(level.Lv - 1), Measure(level.Lv));
            // A level may bring just a place for planes or torpedoes, or more load, which no value
            // of the fight shows; hence the second comparison.
            if (now.Fight.SequenceEqual(before.Fight) && now.Places == before.Places)
                complaints.Add($"{level.Id} ({level.Name}) level {level.Lv} changes nothing");
            // Compares what the technology adds, not the values themselves, which may start from
            // different numbers: 1000 -> 1100 in fights agrees with 990 -> 1090 in windows. A
            // difference of up to 1 is let through for rounding. Where windows show nothing the
            // value is NaN, and a comparison with NaN is false, so no complaint arises.
            foreach (var (place, shown) in now.Windows.Index())
                if (
                    Math.Abs(now.Fight[place] - none.Fight[place] - (shown - none.Windows[place]))
                    > 1
                )
                    complaints.Add(
                        $"{level.Id} ({level.Name}) level {level.Lv}: value {place} is {none.Fight[place]} -> {now.Fight[place]} in fights, {none.Windows[place]} -> {shown} in windows"
                    );

            Numbers Measure(int lv) =>
                known.TryGetValue((ship.Id, lv), out var numbers)
                    ? numbers
                    : known[(ship.Id, lv)] = Count(
                        battle,
                        ship,
                        TechnologyType.GetKey(level.Type),
                        level.Id,
                        lv
                    );
        }
    }

    [Fact]
    public void Each_level_for_the_port_changes_a_number()
    {
        foreach (var levels in TechnologyTrees.GetAll(Tables, TechnologyType.Government))
        foreach (var level in levels.Where(row => row.Lv > 0))
            if (Count(level, level.Lv) == Count(level, level.Lv - 1))
                complaints.Add($"{level.Id} ({level.Name}) level {level.Lv} changes nothing");
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));

        // A port with one of each building, two levels higher than the institute has to be.
        string Count(TechnologyRow wanted, int lv)
        {
            var top = Tables.BuildLevel().GetListItem(BUILD_TYPE.DOCK)!.Count - 1;
            // The table's end is the limit: with a top of 10, a technology that needs level 5 is
            // measured at 7, and one that needs 9 at 10.
            var height = Math.Min(wanted.BuildLv + 2, top);
            var research = new GovernmentCalculationData();
            research.Calculation(Tables, [(wanted.Id, lv)]);
            var types = Tables.Build().GetItems().Where(row => row.IsBuy == 1).ToList();
            var port = new PortValues(
                Tables,
                new ShipBonuses(Tables),
                new()
                {
                    Research = research,
                    Buildings = [.. types.Select(row => (row.Id, height))],
                }
            );
            // The range of the shore guns isn't among the port's values but comes from this
            // manager, so it gets the same technology at the same level.
            var shore = new TechnologyAdditionManager();
            shore.Init(
                new JsonData
                {
                    ["technology_government"] = new JsonData
                    {
                        [$"{wanted.Id}"] = new JsonData { ["lv"] = lv },
                    },
                }
            );
            // The spaces keep neighbouring numbers apart; without them 1 and 23 would read like 12
            // and 3. The inputs 1000 and 1500 are there for additions to work on.
            return string.Join(
                ' ',
                types
                    .Select(row => (row.Id, Level: port.Of(row.Id, height)!))
                    .Select(each =>
                        $"{each.Level.Hp} {each.Level.UpTime} {each.Level.Power} {each.Level.FleetCost} {each.Level.ProtectRatio} {port.GetYield(each.Id, height)} {port.GetAllowed(each.Id, height)}"
                    )
                    .Append($"{port.FleetLoad} {port.GetOfIslands(1000)}")
                    .Append(
                        $"{shore.GetBuildingAddition(TechnologyAdditionType.ShoreGunRange, 1500)}"
                    )
            );
        }
    }

    [Fact]
    public void Each_level_of_the_tactics_changes_a_skill_in_fights()
    {
        var trees = TechnologyTrees.GetAll(Tables, TechnologyType.Tactics).ToList();
        // Some trees are skills themselves, others just improve one. Those with a row in the skill
        // table are the skills.
        var skills = trees
            .Select(levels => levels.First())
            .Where(row => Tables.Skill().GetItem(row.Id) != null)
            .ToList();
        foreach (var levels in trees)
        {
            // What improves a skill is read with it.
            var id = levels.Key;
            // A tree that is neither a skill nor named in a skill's SubSkill makes First throw,
            // which fails the test as well.
            var skill = skills.First(row =>
                row.Id == id || FightItems.Ids(row.SubSkill).Contains(id)
            );
            foreach (var level in levels.Where(row => row.Lv > 0))
                if (Describe(skill.Id, id, level.Lv) == Describe(skill.Id, id, level.Lv - 1))
                    complaints.Add($"{id} ({level.Name}) level {level.Lv} changes nothing");
        }
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));

        string Describe(int skill, int id, int lv)
        {
            // The first level brings the skill itself.
            if (skill == id && lv == 0)
                return "";
            // A technology that improves a skill is measured with the skill held at level 1, so a
            // difference can come from the technology alone.
            var owned = new JsonData
            {
                ["skill_id"] = skill,
                ["lv"] = skill == id ? lv : 1,
                ["use_count"] = 1,
            };
            var list = new DeployedSkills(
                Tables,
                new JsonData
                {
                    ["skill_list"] = new JsonData
                    {
                        ["skill_list"] = JsonData.NewArray(owned),
                        ["select_skill"] = JsonData.NewArray((JsonData)skill),
                    },
                    ["technology_info"] = new JsonData
                    {
                        ["technology_tactics"] = new JsonData
                        {
                            [$"{id}"] = new JsonData { ["lv"] = lv },
                        },
                    },
                },
                new FightShips(Tables)
            ).List;
            // Single fails the test if the deployed skill doesn't arrive in the fight as exactly
            // one.
            var made = new FightSkills(list).SkillList.Single().SkillBase;
            return $"{made.CD} {made.Radius} {made.Value1} {made.Value2} {made.Value3} {made.Summon?.ToJson()}";
        }
    }

    /// <summary>Each value of a ship in a fight, the same values as windows tell them, and her places for arms.</summary>
    private sealed record Numbers(double[] Fight, double[] Windows, (int, int, int) Places);

    /// <summary>
    /// Builds a ship of this row for the player with a single technology at the given level, and
    /// reads her twice: from the ship that stands in a fight and from the sums behind the windows.
    /// Both lists are filled in step, so an index means the same value in both.
    /// </summary>
    private Numbers Count(FleetFight battle, ConfigItemShip row, string tree, int id, int level)
    {
        // The whole record is replaced, so technologies from earlier measurements have no effect.
        // The sums below are made after this and see the new level.
        player["technology_info"] = new JsonData
        {
            [tree] = new JsonData { [$"{id}"] = new JsonData { ["lv"] = level } },
        };
        player["ship"]["ship_list"] = JsonData.NewArray();
        var owned = new Shipyard(Tables).Build(player, row.Id)!;
        var sums = new ShipSums(Tables, player);
        var values = sums.Count(owned)!;
        // The fight's ship is made from the same sums that the windows' values are read from
        // below; what differs is what the fight does with the technology it is given.
        var made = new FightShips(Tables).OfPlayer(player.State, owned, values)!;
        made["position"] = 1;
        var team = new ShipTeamCommand();
        team.Init(
            battle.Fight.DataSources,
            new JsonData
            {
                ["technology"] = player["technology_info"],
                ["ship_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["start_point"] = FleetFight.Cell(3600, 1700),
                        ["ships"] = JsonData.NewArray(made),
                    }
                ),
            },
            false,
            battle.Fight.Context,
            FleetFight.Cell(3600, 5500),
            1
        );
        // The team's Init has put its ship at the end of this list.
        var ship = battle.Fight.DataSources.GetShips(false).Last();
        var (fight, windows) = (new List<double>(), new List<double>());
        var (data, total) = (ship.ShipData, values.Total);
        Add(data.TotalHp, total.Hp);
        Add(data.Armor, total.Armor);
        Add(data.TorpedoArmor, total.TorpedoArmor);
        Add(data.Speed, total.Speed);
        Add(data.Agility, total.Agility);
        var technology = values.Make.Technology!;
        var guns = ship.GunList.Select(gun => gun.ArtilleryData).ToList();
        foreach (var (place, gun) in values.Make.MainGuns.Index())
            AddGun(guns[place], gun.Row, BagType.GunPosition.MainGun);
        // The fight keeps the guns in one list, main guns first. With three main guns, the first
        // secondary gun is at index 3.
        foreach (var (place, gun) in values.Make.SecondaryGuns.Index())
            AddGun(
                guns[values.Make.MainGuns.Count + place],
                gun.Row,
                BagType.GunPosition.SecondGun
            );
        foreach (var (place, tube) in values.Make.Torpedoes.Index())
            AddGun(ship.TorpedoList[place].ArtilleryData, tube.Row, BagType.GunPosition.Torpedo);
        foreach (var plane in ship.PlaneCommand?.PlaneTable.Values.ToArray() ?? [])
        {
            // With 100 hit points for a formation of 5, one plane more brings 100 / 5 = 20, so 120
            // are expected before PlaneHp is added.
            var plain = plane.configData!;
            var more = technology.GetPlaneAddition(plain)!;
            Add(plane.Atk, plain.Power + more.PlaneDamage);
            Add(plane.Num, plain.FormationNum + more.PlaneNum);
            // Each plane more brings the hit points of one.
            Add(
                plane.TotalHp,
                plain.Hp + more.PlaneHp + more.PlaneNum * (plain.Hp / plain.FormationNum)
            );
            // No window tells how soon planes are ready again.
            Add(plane.TakeOffInterval, double.NaN);
        }
        // The fight is used again for the next measurement, so the ship leaves both the scene and
        // the list.
        ship.SceneObject!.Destroy();
        battle.Fight.DataSources.GetShips(false).Clear();
        // The third of the places is the load of the whole ship, which has no entry among the
        // values of the fight.
        var places = sums.GetAddition(row);
        return new(
            [.. fight],
            [.. windows],
            (places.PlaneNum, places.TorpedoNum, values.Total.Load)
        );

        // A NaN for the windows keeps the pair in step: the fight's value still counts as a change
        // between levels but isn't held against a window.
        void Add(double inFight, double inWindows)
        {
            fight.Add(inFight);
            windows.Add(inWindows);
        }

        // Expects the gun's own row plus what the technology adds for guns at this position.
        void AddGun(ArtilleryData gun, ConfigItemGun plain, int position)
        {
            var more = technology.GetGunAddition(plain, position)!;
            Add(gun.Atk, plain.Power + more.GunDamage);
            Add(gun.AttackRange, plain.Range + more.GunRange);
            var isTorpedo = position == BagType.GunPosition.Torpedo;
            // The technology that has torpedoes run farther has them run faster, too.
            Add(gun.Speed, isTorpedo ? double.NaN : plain.Speed + more.GunSpeed);
            // Just torpedoes are expected to reload at another pace; for other guns the gap has to
            // stay that of the row.
            Add(gun.AttackInterval, plain.Gap + (isTorpedo ? more.TorpodoCD : 0));
        }
    }
}
