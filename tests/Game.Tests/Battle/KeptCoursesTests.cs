using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Where ships sail by themselves, by orders and on routes, and how fleets lie.</summary>
public sealed class KeptCoursesTests : KeptFights
{
    private const int Seconds = 25;

    /// <summary>Cells are counted from the sea's corner.</summary>
    private static readonly Vector3 Start = new(2000, 0, 2000);

    private static readonly Vector3 Aside = Start + new Vector3(-900, 0, 300);

    private static readonly int[] Kinds =
    [
        ShipType.AircraftCarrier,
        ShipType.BattleShip,
        ShipType.Cruiser,
        ShipType.Chaser,
    ];

    [Fact]
    public void Ships_sail_where_they_did()
    {
        foreach (var kind in Kinds)
        {
            var name = FightWitness.NamesOf(typeof(ShipType))[kind];
            Sail($"{name} meets an enemy", kind);
            Sail(
                $"{name} is sent to a point",
                kind,
                ship => ship.SelectControl!.SetMoveObject(Aside)
            );
        }
        Sail(
            "Sent after the farther enemy",
            ShipType.Chaser,
            ship => ship.SelectControl!.SetAttackTarget(Range.Context.dataSources.GetShips(true)[1])
        );
        foreach (var (ai, name) in FightWitness.NamesOf(typeof(ShipAIType)))
        {
            Sail($"Orders of her own: {name}", ShipType.Chaser, ai: ai);
            Sail($"{name}, before she sees anybody", ShipType.Chaser, ai: ai, radar: 100);
        }
        Sail("A route", ShipType.Chaser, Lead);
        foreach (var (way, name) in FightWitness.NamesOf(typeof(NeutralShipMoveType)))
            Show($"A way of her own: {name}", () => Travel(way), "she");
        Show("A fleet", LineUp);
        Compare("Courses");
    }

    /// <summary>She sees two enemies, who fire at her; the farther one has a part in a mission.</summary>
    private void Sail(
        string title,
        int kind,
        Action<ShipBase>? order = null,
        int ai = 0,
        int radar = 1500
    ) =>
        Show(
            title,
            () =>
            {
                var ship = Add(
                    "she",
                    kind,
                    Start,
                    Armed,
                    change: json =>
                        (json["speed"], json["radar"], json["ship_ai"]) = (80, radar, ai)
                );
                Add(
                    "foe",
                    ShipType.BattleShip,
                    Start + new Vector3(300, 0, 1400),
                    Armed,
                    isEnemy: true
                );
                Add(
                    "target",
                    ShipType.BattleShip,
                    Start + new Vector3(-1500, 0, 900),
                    Armed,
                    isEnemy: true,
                    change: json =>
                        json["target"] =
                            ai == ShipAIType.AttackShip
                                ? FightTargetType.LeavingShip
                                : FightTargetType.ProtectShip
                );
                Range.Play(0.1f);
                order?.Invoke(ship);
                Range.Play(Seconds);
                return [];
            },
            "she from"
        );

    private IEnumerable<string> Travel(int way)
    {
        var team = Add("first", ShipType.Cruiser, default).ShipTeam;
        var json = new FightShips(Tables).Make(FightRange.Type(ShipType.Cruiser), new())!;
        (json["speed"], json["path_type"]) = (90, way);
        var cells = new Vector3[] { new(100, 0, 500), new(0, 0, 1100) }.Select(point =>
            (JsonData)FightMap.Instance.GetCellByPosition(Start + point)
        );
        var node = new SceneObject("Travellers");
        var ship = team.CreateNeutralShip(
            json,
            null,
            Range.Context,
            node,
            JsonData.NewArray(cells),
            false,
            Start
        )!;
        ship.Position += Hair();
        Witness.Name(ship, "she");
        Range.Play(Seconds);
        return [];
    }

    private IEnumerable<string> LineUp()
    {
        var fleet = (FleetFight)Range.Fight.Command;
        fleet.Outfit = _ => new();
        var types = Enumerable
            .Range(0, 9)
            .Select(place => FightRange.Type(Kinds[place % Kinds.Length]));
        fleet.AddFleet(false, Start, Start + new Vector3(-900, 0, 2000), [.. types]);
        Add("foe", ShipType.BattleShip, Start + new Vector3(-900, 0, 2000), isEnemy: true);
        foreach (var (place, ship) in Range.Context.dataSources.GetShips(false).Index())
        {
            ship.Position += Hair();
            ship.ShipData.Speed = 60;
            ship.SetShipSpeed(60);
            Witness.Name(ship, $"{place + 1}");
        }
        Range.Play(10);
        return [];
    }

    /// <summary>Lays a route of three points, past the last of which she is her own again.</summary>
    private void Lead(ShipBase ship)
    {
        var route = new ShipOrderMovePointManager();
        Range.Context.ShipOrderMovePointManager = route;
        Range.Fight.Last.Add(route);
        var cells = new Vector3[] { new(300, 0, 0), new(600, 0, 300), new(600, 0, 600) }.Select(
            point => new JsonData
            {
                ["point"] = FightMap.Instance.GetCellByPosition(Start + point),
                ["radius"] = 150,
            }
        );
        route.AddPath(JsonData.NewArray(cells), 1);
        ship.ChangeToOrderMove();
    }
}
