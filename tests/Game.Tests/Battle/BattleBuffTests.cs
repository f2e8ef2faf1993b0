using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>What captains bring from the start, and what the server begins in a fight.</summary>
public sealed class BattleBuffTests : RangeTests
{
    private const string Columns = "Id;Type;LaunchMode;Value;Time";

    private static readonly int[] Kinds =
    [
        ShipType.AircraftCarrier,
        ShipType.BattleShip,
        ShipType.Cruiser,
        ShipType.Chaser,
    ];

    public override void Dispose()
    {
        ConfigManagerBase.Instance.LoadAllConfigJson();
        base.Dispose();
    }

    /// <summary>What changes on a side with a ship of each kind, one of which has the captain. His buff is worth 100.</summary>
    [Theory]
    [InlineData(BuffType.Condition_AddAllShipHp, 0, ShipType.Cruiser, "")]
    [InlineData(BuffType.Condition_AddAllShipHp, 19, ShipType.Cruiser, "1 hp, 2 hp, 3 hp, 4 hp")]
    // Beside a battleship the server decides.
    [InlineData(BuffType.Condition_AddAllShipHp, 20, ShipType.Chaser, "")]
    [InlineData(
        BuffType.All_RiseRadarEffect,
        0,
        ShipType.BattleShip,
        "1 radar, 2 radar, 3 radar, 4 radar"
    )]
    [InlineData(BuffType.Condition_RiseMoveSpeed, 0, ShipType.BattleShip, "4 speed")]
    [InlineData(BuffType.Condition_RiseSecondaryRange, 0, ShipType.Cruiser, "3 second")]
    [InlineData(BuffType.Condition_RiseSecondaryRange, 0, ShipType.BattleShip, "")]
    [InlineData(BuffType.Condition_RiseTorpedoRange, 4, ShipType.Cruiser, "3 tube")]
    [InlineData(BuffType.Condition_RiseTorpedoRange, 16, ShipType.Chaser, "4 tube")]
    [InlineData(BuffType.Condition_RiseTorpedoRange, 16, ShipType.Cruiser, "")]
    [InlineData(BuffType.Condition_RiseGunRange, 0, ShipType.Cruiser, "3 main, 3 second")]
    [InlineData(BuffType.Condition_RiseMainGunRange, 0, ShipType.BattleShip, "2 main")]
    [InlineData(BuffType.Condition_RisePlanePreparation, 0, ShipType.AircraftCarrier, "1 supply")]
    public void Lasting_buffs_reach_those_that_they_are_for(
        int type,
        int mode,
        int captainOn,
        string expected
    ) => Assert.Equal(expected, Changes(type, mode, captainOn));

    /// <summary>The others raise values outside of fights, or wait for the server.</summary>
    [Fact]
    public void No_other_buff_changes_a_fight_by_itself()
    {
        int[] others =
        [
            .. Enumerable
                .Range(1, 34)
                .Except([
                    BuffType.Condition_AddAllShipHp,
                    BuffType.All_RiseRadarEffect,
                    BuffType.Condition_RiseMoveSpeed,
                    BuffType.Condition_RiseSecondaryRange,
                    BuffType.Condition_RiseTorpedoRange,
                    BuffType.Condition_RiseGunRange,
                    BuffType.Condition_RiseMainGunRange,
                    BuffType.Condition_RisePlanePreparation,
                ]),
        ];
        Assert.All(others, type => Assert.Equal("", Changes(type, 4, ShipType.Cruiser)));
    }

    /// <summary>The condition, what 1000 becomes by 500 parts of ten thousand, and the mark before and after that.</summary>
    [Theory]
    [InlineData(BuffType.Condition_AvoidanceMethod, 0, "4 1050 True True")]
    [InlineData(BuffType.Condition_RiseAvoidEffect, 0, "0 1050 False False")]
    [InlineData(BuffType.Static_RiseTorpedoDamge, 4, "4 1050 False False")]
    [InlineData(BuffType.Static_RiseTorpedoDamge, 7, "3 1050 False False")]
    [InlineData(BuffType.Static_RiseTorpedoDamge, 5, "0 1050 False False")]
    [InlineData(BuffType.Condition_RiseTorpedoRange, 16, "7 500 True True")]
    [InlineData(BuffType.Static_RiseArmor, 5, "5 1050 False True")]
    [InlineData(BuffType.Static_RiseArmor, 4, "0 1050 False True")]
    [InlineData(BuffType.Condition_RiseMainGunDamage, 6, "8 1050 False True")]
    [InlineData(BuffType.Static_RiseBomberPlane, 0, "6 1050 False True")]
    public void Buffs_answer_by_their_kind_and_occasion(int type, int mode, string expected)
    {
        var (fresh, used) = (Make(), Make());
        used.SetIsTrigger(true);
        used.GetValue(0);
        var value = fresh.GetValue(1000);
        Assert.Equal(
            expected,
            $"{fresh.BuffTriggerConditionEvent()} {value} {fresh.IsTrigger} {used.IsTrigger}"
        );

        BuffBase Make() =>
            BuffFactory.GetBuff(
                new JsonData
                {
                    ["type"] = type,
                    ["launch_mode"] = mode,
                    ["value"] = new JsonData { ["type"] = 2, ["value"] = 500 },
                }
            )!;
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(34, true)]
    [InlineData(35, false)]
    public void Only_known_types_make_a_buff(int type, bool exists) =>
        Assert.Equal(exists, BuffFactory.GetBuff(new JsonData { ["type"] = type }) != null);

    [Fact]
    public void The_mark_of_use_goes_with_its_time_but_that_of_the_radar_stays()
    {
        Assert.Equal("True False", Marks(BuffType.Condition_RiseGunRange));
        Assert.Equal("True True", Marks(BuffType.All_RiseRadarEffect));

        static string Marks(int type)
        {
            var buff = BuffFactory.GetBuff(new JsonData { ["type"] = type, ["time"] = 3 })!;
            buff.SetIsTrigger(true);
            buff.Run(new CommandContext { currentTime = 2980 });
            var before = buff.IsTrigger;
            buff.Run(new CommandContext { currentTime = 3000 });
            return $"{before} {buff.IsTrigger}";
        }
    }

    /// <summary>The server names the buff; it acts for its time and then gives back what it took.</summary>
    [Theory]
    [InlineData(BuffType.Static_RiseMainGunAndSecondaryGunAttackSpeed, "gap")]
    [InlineData(BuffType.Static_RiseBomberPlane, "bombers")]
    public void What_the_server_begins_ends_after_its_time(int type, string expected)
    {
        Fill(type, 0);
        var carrier = Add(ShipType.AircraftCarrier, null);
        carrier.BuffManager.AddCaptainBuff(
            BuffFactory.GetBuff(
                new JsonData
                {
                    ["buff_id"] = 1,
                    ["type"] = type,
                    ["time"] = 2,
                },
                Range.Context
            )
        );
        var before = Values();
        FightSceneParams.Instance.AddCaptainBuffDialog(
            new CAPTAIN_BUFF { ship_uid = carrier.ShipUid, buff_id = 1 }
        );
        Range.Play(1);
        Assert.Equal(expected, string.Join(' ', Values().Except(before).Select(Name)));
        Range.Play(1.1f);
        Assert.Equal(before, Values());

        List<string> Values() =>
            [
                Word("gap", carrier.GunList[0].ArtilleryData.AttackInterval),
                Word("bombers", carrier.PlaneCommand!.PlaneTable.Values.Single().Atk),
            ];
    }

    private string Changes(int type, int mode, int captainOn)
    {
        Fill(type, mode);
        var before = Fleet(0);
        var after = Fleet(captainOn);
        return string.Join(", ", after.Except(before).Select(Name));
    }

    /// <summary>The values of a ship of each kind, one of which has the captain.</summary>
    private List<string> Fleet(int captainOn)
    {
        Restart();
        var ships = Kinds.Select(kind => Add(kind, kind == captainOn ? 1 : null)).ToList();
        foreach (var ship in ships)
            ship.ShipData.Hp -= 1000;
        FightSceneParams.Instance.FireGlobalBuffs();
        return
        [
            .. ships.SelectMany(ship =>
                Values(ship).Select(value => $"{ship.ShipData.shipType} {value}")
            ),
        ];
    }

    private static IEnumerable<string> Values(ShipBase ship)
    {
        var data = ship.ShipData;
        yield return Word("hp", data.Hp);
        yield return Word("armour", data.Armor);
        yield return Word("agility", data.Agility);
        yield return Word("radar", data.RadarRange);
        yield return Word("speed", data.Speed);
        if (ship.GunList.Find(gun => gun.IsMainGun) is { } main)
            yield return Word("main", main.ArtilleryData.AttackRange);
        if (ship.GunList.Find(gun => !gun.IsMainGun) is { } second)
            yield return Word("second", second.ArtilleryData.AttackRange);
        if (ship.TorpedoList is [var tube, ..])
            yield return Word("tube", tube.ArtilleryData.AttackRange);
        if (ship.PlaneCommand?.PlaneTable.Values.First() is { } plane)
            yield return Word("supply", plane.TakeOffInterval);
    }

    private ShipBase Add(int kind, int? buff) =>
        Range.Add(
            FightRange.Type(kind),
            false,
            new Vector3(kind * 500, 0, 0),
            arm: outfit =>
                kind == ShipType.AircraftCarrier
                    ? outfit with
                    {
                        Planes = [FightRange.Plane(PlaneType.Bombing)],
                    }
                    : outfit,
            change: json =>
            {
                if (buff is not { } id)
                    return;
                json["captain"] = new JsonData
                {
                    ["type"] = 1001,
                    ["buff_list"] = JsonData.NewArray(
                        new JsonData
                        {
                            ["buff_id"] = id,
                            ["value"] = new JsonData { ["type"] = 1, ["value"] = 100 },
                        }
                    ),
                };
            }
        );

    private static void Fill(int type, int mode) =>
        ConfigManager
            .GetInstance()
            .CaptainBuff()
            .Fill(Columns, $$"""1;{{type}};{{mode}};{"type":2,"value":1000};2""");

    private static string Word(string name, float value) =>
        $"{name} {value.ToString("0.###", CultureInfo.InvariantCulture)}";

    /// <summary>A word without its value.</summary>
    private static string Name(string word) => word[..word.LastIndexOf(' ')];
}
