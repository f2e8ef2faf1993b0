using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Fights;

/// <summary>
/// How many of each kind fought and how many were lost, as reports list them: {"equip_id": kind, "fightnumber",
/// "lossnumber"}.
/// </summary>
internal static class Losses
{
    /// <param name="lost">The numbers of those that didn't see the end.</param>
    public static JsonData OfShips(FightSide side, IReadOnlySet<int> lost) =>
        Count(
            side.Ships.Select(ship => (ship.Int("kind"), 1, lost.Contains(ship.Int("ship_uid"))))
        );

    public static long PowerOf(FightSide side) =>
        side.Ships.Sum(ship => JsonUtil.GetInt64(ship, "fight_power", 0));

    /// <summary>Guns and planes go with their buildings.</summary>
    public static JsonData OfBuildings(FightSide side, IReadOnlySet<int> lost) =>
        Count(
            side.Buildings.SelectMany(building =>
            {
                var isLost = lost.Contains(building.Int("build_uid"));
                return new[]
                {
                    (RewardType.GUNS, building["gun_list"]!.Count, isLost),
                    (RewardType.PLANE, building["plane_list"]!.Count, isLost),
                };
            })
        );

    private static JsonData Count(IEnumerable<(int Kind, int Count, bool IsLost)> things) =>
        JsonData.NewArray(
            things
                .GroupBy(thing => thing.Kind)
                .Where(kind => kind.Sum(thing => thing.Count) > 0)
                .OrderBy(kind => kind.Key)
                .Select(kind => new JsonData
                {
                    ["equip_id"] = kind.Key,
                    ["fightnumber"] = kind.Sum(thing => thing.Count),
                    ["lossnumber"] = kind.Where(thing => thing.IsLost).Sum(thing => thing.Count),
                })
        );
}
