/*
 * Adds up damage by the one who dealt it, not by the one who was hit. Note books each hit twice,
 * under its ship or kind of building and in the total of the attacker's side, so a side's total
 * equals the sum of its entries. ToResult then builds the same structure for both sides from these
 * sums.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Flow;

/// <summary>Who did how much damage in a fight, for its result. The server doesn't know it.</summary>
public sealed class DamageTally
{
    private readonly Dictionary<ShipBase, int> ships = [];

    /// <summary>Batteries and the like, by their side and type.</summary>
    private readonly Dictionary<(bool IsEnemy, int Type), int> buildings = [];
    /// <summary>
    /// Index 0 is the player's side, 1 the enemy's.
    /// </summary>
    private readonly int[] totals = new int[2];

    /// <param name="attacker">What struck; fires and leaks have none.</param>
    public void Note(CommandBase? attacker, int damage)
    {
        // A squadron's damage counts for its owner, so this must come before the checks below.
        // What is neither a ship nor a building by then, null included, isn't counted.
        if (attacker is SquadronBase squadron)
            attacker = squadron.Owner;
        if (attacker is ShipBase ship)
        {
            ships[ship] = ships.GetValueOrDefault(ship) + damage;
            totals[ship.IsEnemy ? 1 : 0] += damage;
        }
        else if (attacker is BuildingBase building)
        {
            // Buildings of one type on one side share an entry: hits of 300 and 200 by two of them
            // give a single 500. Ships are kept apart, even when they are of the same type.
            var kind = (building.IsEnemy, building.BuildType);
            buildings[kind] = buildings.GetValueOrDefault(kind) + damage;
            totals[building.IsEnemy ? 1 : 0] += damage;
        }
    }

    /// <summary>In the form in which a result holds it.</summary>
    public JsonData ToResult(DataSources sources) =>
        new()
        {
            ["player"] = Side(isEnemy: false, sources.MyLv),
            ["enemy"] = Side(isEnemy: true, sources.EnemyLv),
        };

    /// <summary>
    /// Puts the whole side under one player, ships before buildings. A ship is told by its type and
    /// has an empty name; a building has type 0 and is told by its name. Those that did no damage
    /// were never noted and don't appear, so the list may be empty.
    /// </summary>
    private JsonData Side(bool isEnemy, int level) =>
        new()
        {
            ["total_hurt"] = totals[isEnemy ? 1 : 0],
            ["player_list"] = JsonData.NewArray(
                new JsonData
                {
                    ["military"] = level,
                    ["union"] = "",
                    ["ship_list"] = JsonData.NewArray(
                        ships
                            .Where(entry => entry.Key.IsEnemy == isEnemy)
                            .Select(entry => new JsonData
                            {
                                ["hurt"] = entry.Value,
                                ["type"] = entry.Key.ConfigID,
                                ["name"] = "",
                            })
                            .Concat(
                                buildings
                                    .Where(entry => entry.Key.IsEnemy == isEnemy)
                                    .Select(entry => new JsonData
                                    {
                                        ["hurt"] = entry.Value,
                                        ["type"] = 0,
                                        ["name"] = ConfigBuildService.Instance.GetBuildName(
                                            entry.Key.Type
                                        ),
                                    })
                            )
                    ),
                }
            ),
        };
}
