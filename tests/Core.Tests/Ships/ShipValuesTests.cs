using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Tests.Ships;

public sealed class ShipValuesTests : IDisposable
{
    private const int BattleShip = 2;

    private readonly TestCore core = new();
    private readonly ConfigManager tables = new();

    public ShipValuesTests()
    {
        tables
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType;ChildActinObjectType;ChildActionObjectSubType",
                "1;1002;1;[1,2,3,4];0;[]", // a ship's hit points
                "2;1003;1;[1,2,3,4];0;[]", // her armour
                "3;2002;3;[1];0;[]", // a main gun's power
                "4;2002;1;[2];3;[1]" // the power of a battleship's main guns
            );
        tables
            .CaptainBuff()
            .Fill("Id;Type;Value;LaunchMode", """1;34;{"type":2,"value":500};0""", "2;17;{};6");
        tables
            .TechnologyBB()
            .Fill(
                "Id;Seq;DefineType;Kind;GunPosition;Value",
                """1;0;2;1;0;{"type1":2,"value1":5}""",
                """2;0;2;1;0;{"type1":2,"value1":2}""",
                """3;0;4;1;0;{"type1":1,"value1":80}""",
                """4;0;11;3;1;{"type1":2,"value1":10}""",
                """5;0;1;1;0;{"type1":2,"value1":10}""",
                """6;0;1;1;0;{"type1":1,"value1":50}"""
            );
    }

    public void Dispose() => core.Dispose();

    [Fact]
    public void Each_share_is_taken_of_the_plain_hull()
    {
        var values = new ShipValues(tables, new ShipBonuses(tables), Make());

        Assert.Equal((10000, 105, 3000), Read(values.Hull));
        Assert.Equal((1100, 8, 0), Read(values.Bonuses));
        Assert.Equal((420, 8, 140), Read(values.Crew));
        Assert.Equal((500, 0, 0), Read(values.StarBuffs));
        Assert.Equal((0, 12, 150), Read(values.Equipment));
        Assert.Equal((700, 0, 80), Read(values.Technology));
        Assert.Equal((12720, 133, 3370), Read(values.Total));
    }

    [Theory]
    [InlineData(5, 6, 600)]
    [InlineData(6, 5, 60)]
    public void The_first_technology_for_a_value_says_what_all_of_them_add(
        int first,
        int second,
        int armor
    )
    {
        var research = new ShipCalculationData(BattleShip);
        research.Calculation(tables, [(first, 0), (second, 0)]);
        Assert.Equal(armor, research.GetShipAddition(new() { Armor = 1000 })!.Armor);
    }

    [Fact]
    public void Guns_grow_step_by_step()
    {
        var values = new ShipValues(tables, new ShipBonuses(tables), Make());
        Assert.Equal(
            (12, 371, 16, 33, 432),
            (
                values.Hull.SeaAttack,
                values.Equipment.SeaAttack,
                values.StarBuffs.SeaAttack,
                values.Technology.SeaAttack,
                values.Total.SeaAttack
            )
        );
        // The hull's own part counts for both.
        Assert.Equal((12, 900 + 20 + 30), (values.Total.AirAttack, values.CarriedLoad));
    }

    [Fact]
    public void A_ships_bonuses_for_her_guns_come_before_their_own()
    {
        var make = Make();
        make.Bonuses = [Bonus(4, 2, 10)];
        var row = make.MainGuns[0].Row;
        var values = new ShipValues(tables, new ShipBonuses(tables), make);
        // 333 and 10 % are 366, and 4 % more are 381, times 1.075.
        Assert.Equal((409, 333), (values.Equipment.SeaAttack, row.Power));
        Assert.Equal(0, values.Bonuses.Hp);
    }

    [Fact]
    public void A_sonar_helps_against_torpedoes()
    {
        var make = Make();
        var before = new ShipValues(tables, new ShipBonuses(tables), make).Total;
        make.Equipment.Add(
            new(
                new ConfigItemEquip
                {
                    EquipType = BagType.EquipType.Sonar,
                    Agility = 4,
                    TorpedoArmor = 30,
                }
            )
        );
        var after = new ShipValues(tables, new ShipBonuses(tables), make).Total;
        Assert.Equal(
            (4, 30),
            (after.Agility - before.Agility, after.TorpedoArmor - before.TorpedoArmor)
        );
    }

    private static (int, int, int) Read(ShipNumbers numbers) =>
        (numbers.Hp, numbers.Armor, numbers.Load);

    private static JsonData Bonus(int id, int type, int value) =>
        new()
        {
            ["buff"] = new JsonData
            {
                ["id"] = id,
                ["value"] = new JsonData { ["type"] = type, ["value"] = value },
            },
        };

    private ShipMake Make()
    {
        var make = new ShipMake(
            new ConfigItemShip
            {
                Kind = BattleShip,
                Hp = 10000,
                Armor = 105,
                Cost = 3000,
                Weight = 900,
                MainGunDamage = 12,
            }
        )
        {
            Bonuses =
            [
                Bonus(1, 2, 4),
                Bonus(2, 2, 3),
                Bonus(1, 2, 4),
                Bonus(1, 2, 3),
                Bonus(2, 1, 5),
            ],
            StarBuffs = JsonData.Parse("[1,2]"),
            CaptainLevel = new()
            {
                Hp = 400,
                Armor = 8,
                Load = 100,
                Power = 500,
            },
            Technology = new ShipCalculationData(BattleShip),
        };
        make.Technology.Calculation(tables, [(1, 0), (2, 0), (3, 0), (4, 0)]);
        make.Sailors.Add(
            new()
            {
                Hp = 20,
                Load = 40,
                Power = 250,
            }
        );
        make.MainGuns.Add(
            new(
                new ConfigItemGun
                {
                    Power = 333,
                    GunPosition = 1,
                    AttackType = GunType.OnlySea,
                    Weight = 20,
                    StrengthenBuffId = JsonData.NewArray(Bonus(3, 2, 4)),
                },
                1
            )
        );
        make.Equipment.Add(
            new(
                new ConfigItemEquip
                {
                    EquipType = BagType.EquipType.Armor,
                    Armor = 12,
                    Load = 150,
                    Weight = 30,
                }
            )
        );
        return make;
    }
}
