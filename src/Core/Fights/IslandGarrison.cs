/*
 * Puts an island's defenders into a FightSide from the table rows under the garrison's
 * ResIslandId. AddCrew turns the rows that Crew returns into ships, and AddWorks turns building
 * rows into buildings; both add to the side they are given. An island without rows adds nothing,
 * and a row from which FightShips makes nothing is left out.
 */
using Saltmere.Core.Data;

namespace Saltmere.Core.Fights;

/// <summary>Who and what defends a resource island, as the tables describe it.</summary>
public static class IslandGarrison
{
    private const int MiddlePlace = 5;

    public static void AddCrew(
        FightSide side,
        ConfigManager tables,
        FightShips ships,
        ConfigItemResGroup garrison
    )
    {
        foreach (var place in Crew(tables, garrison))
            if (ships.Make(place.ShipType) is { } ship)
            {
                ship["position"] = MiddlePlace;
                // Each ship forms a group of her own, so three usable rows give three groups, each
                // at its row's Position.
                side.AddGroup(place.Position, 0, [ship]);
            }
    }

    public static void AddWorks(
        FightSide side,
        ConfigManager tables,
        FightShips ships,
        ConfigItemResGroup garrison
    )
    {
        foreach (
            var work in tables.ResBuild().GetListItem(garrison.ResIslandId)?.Values.ToArray() ?? []
        )
            if (
                ships.Building(
                    work.BuildType,
                    work.BuildLv,
                    work.BuildPos,
                    work.BuildRotation,
                    FightItems.Ids(work.GunId),
                    FightItems.Ids(work.PlaneId)
                ) is
                { } building
            )
                side.Buildings.Add(building);
    }

    public static ConfigItemResIslandShip[] Crew(
        ConfigManager tables,
        ConfigItemResGroup garrison
    ) => tables.ResIslandShip().GetListItem(garrison.ResIslandId)?.Values.ToArray() ?? [];
}
