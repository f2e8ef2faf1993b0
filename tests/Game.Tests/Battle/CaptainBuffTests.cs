/*
 * Gives a cruiser's captain two abilities of the same kind and watches the numbers that they
 * change. Begin writes both into the table of abilities, one for each of two occasions, and sets
 * up the ship, a friend and a distant enemy with round values. A test then calls TriggerBuff for
 * an occasion and lets the fight run on, while Values and Active tell what is changed and what
 * still works. Begin must come first, as it fills the fields that the rest of the class reads.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>What captains can do for their ships, one by one.</summary>
public sealed class CaptainBuffTests : RangeTests
{
    /// <summary>
    /// How long an ability lasts. The tests derive their waiting times from it.
    /// </summary>
    private const int Seconds = 2;
    /// <summary>
    /// Two different occasions, so that each of the two abilities can be started on its own.
    /// </summary>
    private const int First = TriggerType.ShipBeingHit;
    private const int Second = TriggerType.HitTarget;

    private const string Columns =
        "Id;BuffType;Trigger;TriggerParament;Probability;Time;Value;Value2;TimeInterval;Radius;Summon";

    private ShipBase ship = null!;
    private ShipBase friend = null!;

    public override void Dispose()
    {
        // Begin has replaced rows in a table that all tests share, so the tables are read again
        // before the next test.
        ConfigManagerBase.Instance.LoadAllConfigJson();
        base.Dispose();
    }

    /// <summary>
    /// How many abilities work and what differs from before: with one of 10 %, with another of 20 % that begins a second
    /// later, when only that one is left, and at the end.
    /// </summary>
    [Theory]
    [InlineData(1, "1: plane 1020", "2: plane 1060", "1: plane 1040", "0:")]
    [InlineData(2, "1: main 110 second 55", "2: main 132 second 66", "1: main 122 second 61", "0:")]
    [InlineData(
        3,
        "1: agility 33.7 friend 44",
        "2: agility 40.3 friend 52.8",
        "1: agility 37.3 friend 48.8",
        "0:"
    )]
    [InlineData(5, "1: agility 33.7", "2: agility 40.3", "1: agility 37.3", "0:")]
    [InlineData(7, "1: tube 220", "2: tube 264", "1: tube 244", "0:")]
    [InlineData(9, "1: main 110", "2: main 132", "1: main 122", "0:")]
    [InlineData(12, "1:", "2:", "2:", "2:")]
    [InlineData(13, "1: gap 9", "2: gap 7.2", "1: gap 8.2", "0:")]
    [InlineData(14, "1: main loaded", "2: main loaded", "1: main loaded", "0: main loaded")]
    [InlineData(15, "1: second loaded", "2: second loaded", "1: second loaded", "0: second loaded")]
    [InlineData(16, "1: tube loaded", "2: tube loaded", "1: tube loaded", "0: tube loaded")]
    [InlineData(17, "0: hp 11000", "0: hp 13200", "0: hp 13200", "0: hp 13200")]
    [InlineData(18, "1: hp 11000", "2: hp 13200", "1: hp 13200", "0: hp 13200")]
    [InlineData(19, "1: hp 11000", "2: hp 12100", "1: hp 12100", "0: hp 12100")]
    [InlineData(
        20,
        "1: main 110 second 55 tube 220",
        "2: main 132 second 66 tube 264",
        "2: main 132 second 66 tube 264",
        "2: main 132 second 66 tube 264"
    )]
    [InlineData(21, "1:", "2:", "1:", "0:")]
    [InlineData(22, "1:", "2:", "1:", "0:")]
    [InlineData(23, "1:", "2:", "1:", "0:")]
    [InlineData(
        24,
        "1: armour 88 shield 33",
        "2: armour 105 shield 39",
        "1: armour 97 shield 36",
        "0:"
    )]
    [InlineData(25, "1: shots 4", "2: shots 8", "1: shots 8", "0: shots 8")]
    [InlineData(26, "1: shots 4", "2: shots 8", "1: shots 8", "0: shots 8")]
    [InlineData(
        28,
        "1: agility 33.77 friend 44",
        "2: agility 40.524 friend 52.8",
        "1: agility 37.454 friend 48.8",
        "0:"
    )]
    [InlineData(29, "1:", "2:", "1:", "0:")]
    [InlineData(30, "1: wings 2", "2: wings 3", "1: wings 2", "0:")]
    public void Captains_give_and_take_back_exactly_what_they_gave(
        int kind,
        string one,
        string both,
        string second,
        string after
    )
    {
        // Amounts are in ten-thousandths: 1000 is 10 % and the second ability gets 2000, 20 %.
        // Kind 19 expects 10000, 11000 and 12100 hit points, 10 % each time, which fits the 1000
        // in Value2 and not the 5000 here.
        var value = kind == 19 ? 5000 : 1000;
        Begin(kind, 2, value, 2 * value);
        // Taken before anything is triggered, since the course lists only words that differ from
        // these.
        var before = Values();
        // The second ability adds to what the first has made, and each takes back its own amount.
        // Main guns go from 100 to 110, then to 132 with 20 % of 110; when the first ends its 10
        // is taken away and 122 remains, and at the end 100.
        ship.TriggerBuff(First, Range.Context);
        Range.Fight.Step();
        var course = new List<string> { Told() };
        // The first ability begins at 0 s and ends at 2 s, the second lasts from 1 s to 3 s. The
        // four looks fall just after 0, 1, 2 and 4 s.
        Range.Play(1);
        ship.TriggerBuff(Second, Range.Context);
        Range.Fight.Step();
        course.Add(Told());
        Range.Play(Seconds - 1);
        course.Add(Told());
        Range.Play(Seconds);
        course.Add(Told());
        Assert.Equal([one, both, second, after], course);

        // Except leaves out each word that is as before, so a value given back exactly disappears.
        // TrimEnd removes the space that stays when nothing differs, which gives "0:".
        string Told() => $"{Active}: {string.Join(' ', Values().Except(before))}".TrimEnd();
    }

    /// <summary>Half of what the secondary guns do, to each squadron around, at once and then each second.</summary>
    [Fact]
    public void Flak_of_the_whole_ship_hits_all_planes_around()
    {
        Begin(27, 2, 5000, 5000);
        var carrier = Range.Add(
            FightRange.Type(ShipType.AircraftCarrier),
            true,
            new Vector3(8000, 0, 0),
            arm: _ => new() { Planes = [FightRange.Plane(PlaneType.Bombing)] }
        );
        // The list follows the fight, as the loop below relies on: it waits for the carrier's
        // first squadron to appear in it.
        var wings = Range.Context.dataSources.GetSquadrons(true);
        while (wings.Count == 0)
            Range.Fight.Step();
        var planes = wings[0].PlaneData;
        // Many enough that the squadron survives and the loss can be read as a plain difference.
        planes.Hp = 100_000;
        ship.TriggerBuff(First, Range.Context);
        // The squadron is still beyond the radius of 500 that Begin sets, so the first ability
        // must miss it.
        Assert.Equal(100_000, planes.Hp);
        // Puts the ship right below the squadron; only the height differs.
        ship.Position = wings[0].Position with { Y = 0 };
        ship.TriggerBuff(Second, Range.Context);
        // Begin gives each secondary gun an attack of 50. Four of them make 200, and the ability's
        // 5000, which is 50 %, takes 100 from the planes. No step lies between trigger and check,
        // so only the first hit counts.
        var power = 50 * ship.GunList.Count(gun => !gun.IsMainGun);
        Assert.Equal(100_000 - power / 2, planes.Hp);
        Assert.Equal(carrier.ShipData.TotalHp, carrier.ShipData.Hp);
    }

    [Fact]
    public void Planes_that_a_captain_called_finish_their_flight_and_no_others_leave()
    {
        // The ship carries fighters and the ability calls bombers, so both abilities have an
        // amount of 0 and only the summoning matters.
        Begin(30, 2, 0, 0, PlaneType.Bombing);
        var wings = ship.ShipTeam.PlaneCommand.CommandList;
        var usual = wings.Count;
        var air = Range.Context.dataSources.GetSquadrons(false);
        ship.TriggerBuff(First, Range.Context);
        Range.Play(1);
        var called = Assert.Single(air);
        Range.Play(Seconds);
        // The ability is over by now, but the squadron it called must not vanish in the air.
        Assert.Equal([called], air);
        while (air.Count > 0)
        {
            Range.Fight.Step();
            Assert.True(air.Count == 0 || air[0] == called);
        }
        // Long enough for a further start to show, if the called squadron had left an order behind
        // in the ship's list.
        Range.Play(120);
        Assert.Empty(air);
        Assert.Equal(usual, wings.Count);
    }

    [Fact]
    public void An_unknown_type_of_value_leaves_the_armour_as_it_is()
    {
        // Type 0 is neither of the types 1 and 2 that the other rows use. Nothing may be added,
        // and nothing taken away when the time is up.
        Begin(24, 0, 1000, 1000);
        var before = Values();
        ship.TriggerBuff(First, Range.Context);
        Assert.Equal(before, Values());
        Range.Play(Seconds + 1);
        Assert.Equal(before, Values());
    }

    [Fact]
    public void Ships_that_join_meanwhile_lose_nothing()
    {
        Begin(3, 2, 1000, 1000);
        ship.TriggerBuff(First, Range.Context);
        // Joins after the ability has begun and so has received nothing. If the end took its
        // amount from all friends then present, her agility would fall.
        var late = Hulk(ShipType.Chaser, false, new Vector3(0, 0, 900));
        var agility = late.ShipData.Agility;
        Range.Play(Seconds + 1);
        Assert.Equal(agility, late.ShipData.Agility);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(28)]
    public void What_a_captain_gives_to_others_ends_when_he_sinks(int kind)
    {
        Begin(kind, 2, 1000, 1000);
        ship.TriggerBuff(First, Range.Context);
        // 40 and 10 % more. The captain sinks long before the 2 s are over, so the return to 40
        // comes from his loss.
        Assert.Equal(44, friend.ShipData.Agility);
        ship.ShipData.Hp = 0;
        Range.Fight.Step();
        Assert.True(ship.IsSink);
        Assert.Equal(40, friend.ShipData.Agility);
    }

    /// <summary>
    /// Begin gives each occasion just one ability, hence the first entry. The result is 0, 1 or 2.
    /// </summary>
    private int Active =>
        new[] { First, Second }.Count(trigger =>
            ship.CaptainBuffManager.GetCaptainBuff(trigger)![0].IsTrigger
        );

    private void Begin(int kind, int type, int value, int other, int called = PlaneType.Fighter)
    {
        // Filled before the ship is made, because her captain names these rows by their ids.
        ConfigManager
            .GetInstance()
            .CaptainBuff()
            .Fill(Columns, Row(1, First, value), Row(2, Second, other));
        ship = Range.Add(
            FightRange.Type(ShipType.Cruiser),
            false,
            default,
            arm: outfit => outfit with { Planes = [FightRange.Plane(PlaneType.Fighter)] },
            change: json =>
            {
                // She stays where she is, so the friend at 400 remains within the radius of 500.
                json["speed"] = 0;
                json["captain"] = new JsonData
                {
                    ["type"] = 1001,
                    ["buff_list"] = JsonData.NewArray(
                        new JsonData { ["buff_id"] = 1 },
                        new JsonData { ["buff_id"] = 2 }
                    ),
                };
            }
        );
        friend = Hulk(ShipType.Chaser, false, new Vector3(400, 0, 0));
        // Out of reach, so that the ship does only what her captain wants.
        Hulk(ShipType.BattleShip, true, new Vector3(9000, 0, 0));
        friend.ShipData.Agility = 40;
        // The uneven 30.7 shows how kinds round: kind 3 reckons with the whole part, 30 and 3
        // more, and gives 33.7, while kind 28 gives 33.77. The total of 30000 leaves room for
        // repairs up to 13200.
        var data = ship.ShipData;
        (data.Agility, data.Armor, data.TorpedoArmor) = (30.7f, 80, 30);
        (data.Hp, data.TotalHp) = (10000, 30000);
        foreach (var gun in ship.GunList)
            (gun.ArtilleryData.Atk, gun.ArtilleryData.AttackInterval) = (
                gun.IsMainGun ? 100 : 50,
                10
            );
        foreach (var tube in ship.TorpedoList)
            tube.ArtilleryData.Atk = 200;
        // A time below 0 is how Values recognises a loaded weapon, so all of them start at 0.
        foreach (var gun in ship.GunList.Concat(ship.TorpedoList))
            gun.LastAttackTime = 0;
        // A plane's gain is taken from its power: 10 % of 200 turns 1000 into 1020.
        foreach (var plane in ship.PlaneCommand!.PlaneTable.Values)
            (plane.Atk, plane.configData!.Power) = (1000, 200);

        // The fields follow the order of Columns. With two dollar signs only double braces insert
        // a value, and single ones stay as JSON. Kind 26 gets a Value2 of type 1 and 4, the others
        // one of type 2 and 1000.
        string Row(int id, int trigger, int amount) =>
            $$"""{{id}};{{kind}};{{trigger}};[1,2,3,4];100;{{Seconds}};{"type":{{type}},"value":{{amount}}};{"type":{{(kind == 26 ? 1 : 2)}},"value":{{(kind == 26 ? 4 : 1000)}}};60;500;[{"id":{{FightRange.Plane(called)}}}]""";
    }

    /// <summary>All that abilities change, a word each; what changes shows as another word.</summary>
    private List<string> Values()
    {
        var data = ship.ShipData;
        var main = ship.GunList.Find(gun => gun.IsMainGun)!;
        var second = ship.GunList.Find(gun => !gun.IsMainGun)!;
        var tube = ship.TorpedoList[0];
        var values = new List<string>
        {
            Word("main", main.ArtilleryData.Atk),
            Word("second", second.ArtilleryData.Atk),
            Word("tube", tube.ArtilleryData.Atk),
            Word("plane", ship.PlaneCommand!.PlaneTable.Values.First().Atk),
            Word("gap", main.ArtilleryData.AttackInterval),
            Word("agility", data.Agility),
            Word("friend", friend.ShipData.Agility),
            Word("armour", data.Armor),
            Word("shield", data.TorpedoArmor),
            Word("hp", data.Hp),
            Word("shots", ship.ShipTeam.ShellCommand.CommandList.Count),
            Word("wings", ship.ShipTeam.PlaneCommand.CommandList.Count),
        };
        // These words carry no number and appear only while a weapon is loaded, so they count as a
        // change when an ability adds them.
        foreach (var (name, gun) in new[] { ("main", main), ("second", second), ("tube", tube) })
            if (gun.LastAttackTime < 0)
                values.Add($"{name} loaded");
        return values;
    }

    /// <summary>
    /// The invariant culture writes a decimal point on each machine, as the expected texts have it.
    /// At most three decimals are kept: 40.524 stays, 44.0 becomes 44.
    /// </summary>
    private static string Word(string name, float value) =>
        $"{name} {value.ToString("0.###", CultureInfo.InvariantCulture)}";
}
