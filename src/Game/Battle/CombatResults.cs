using Saltmere.Core.Json;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle;

/// <summary>Writes down what is left of fleets, for the reports of scripts: those that are alive first, then the lost ones.</summary>
public static class CombatResults
{
    public static JsonData GetShipData(List<ShipBase> ships, List<int> sunk) =>
        JsonData.NewArray(
            ships
                .Select(ship => Entry("ship_id", ship.ShipData.ID, ship.ShipData.Hp))
                .Concat(sunk.Select(id => Entry("ship_id", id, 0)))
        );

    public static JsonData GetPlaneData(List<SquadronBase> squadrons, List<int> crashed) =>
        JsonData.NewArray(
            squadrons
                .Select(each => Entry("plane_id", each.PlaneData.ID, each.PlaneData.Hp))
                .Concat(crashed.Select(id => Entry("plane_id", id, 0)))
        );

    /// <summary>Ships by their owners.</summary>
    public static JsonData GetGuildShipData(
        List<ShipBase> ships,
        Dictionary<long, List<int>> sunk
    ) =>
        JsonData.NewArray(
            ships
                .Select(ship => ship.Uid)
                .Union(sunk.Keys)
                .Select(owner => new JsonData
                {
                    ["uid"] = owner,
                    ["ship_list"] = GetShipData(
                        ships.FindAll(ship => ship.Uid == owner),
                        sunk.GetValueOrDefault(owner, [])
                    ),
                })
        );

    private static JsonData Entry(string name, int id, int hp) =>
        new() { [name] = id, ["hp"] = hp };
}
