/*
 * Gives random orders so that ships take odd ways across the map. Lead is to be called again and
 * again during a fight; it does nothing until its next time has come, then picks among ships that
 * had time to follow their last order and sends them all to one target or place. The fight's clock
 * and the given Random decide everything, so a seeded Random draws the same choices for the same
 * course of the fight.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Tests.Design;

/// <summary>Sends one, some or all ships to a place, an enemy or a building, and gives them time to get there.</summary>
internal sealed class StrayLeader(Fight fight, Random random)
{
    private const int Patience = 25;

    /// <summary>
    /// The second at which each ship last got an order; one who never had any is missing.
    /// </summary>
    private readonly Dictionary<ShipBase, int> sent = [];
    private int next = 3;

    public void Lead()
    {
        var now = fight.Context.currentTime / 1000;
        // The default of -25 makes a ship without orders free from second 0. One sent at second 40
        // is free again at 65, or at 46 if she no longer has a goal, as 25 / 4 is 6 in whole
        // numbers.
        var free = Tactics
            .Own(fight)
            .FindAll(ship =>
                now - sent.GetValueOrDefault(ship, -Patience)
                >= (ship.SelectControl!.Goal == null ? Patience / 4 : Patience)
            );
        if (now < next || free.Count == 0)
            return;
        // The upper bound is excluded, so 5 to 13 seconds pass. That holds even if the draw below
        // picks no ship at all.
        next = now + random.Next(5, 14);
        var share = random.Next(3);
        var chosen =
            share == 0 ? [free[random.Next(free.Count)]]
            : share == 1 ? free.FindAll(_ => random.Next(2) == 0)
            : free;
        // Chosen once and seen from the first free ship, so the whole group heads for the same
        // point, even if she isn't in it.
        var (target, place) = (Target(free[0]), Place(free[0].Position));
        foreach (var ship in chosen)
        {
            sent[ship] = now;
            if (target != null)
                Tactics.Order(ship, target);
            else
            {
                // Not through Tactics.Send, which would keep the place 400 away from the edges of
                // the map.
                ship.SelectControl!.ShowSelect();
                ship.SelectControl.SetMoveObject(place);
            }
        }
    }

    /// <summary>
    /// Half of the draws ask for enemy ships, one in ten for batteries other than mines, and the
    /// rest for a place. Null, also when the list is empty, makes Lead use the place.
    /// </summary>
    private CommandTransform? Target(ShipBase from)
    {
        List<CommandTransform> all = random.Next(10) switch
        {
            < 5 => [.. Tactics.Enemies(fight)],
            < 6 => [.. Tactics.Batteries(fight).Where(each => each is not NavalMineBuilding)],
            _ => [],
        };
        return all.Count == 0 ? null
            : random.Next(2) == 0 ? all.MinBy(each => each.GetDistance(from))
            : all[random.Next(all.Count)];
    }

    /// <summary>Where a tap would send her, also at the edge of the land or the map.</summary>
    private Vector3 Place(Vector3 from)
    {
        var size = FightMap.Instance.MapWidth * FightMap.Instance.CellWidth;
        // An even draw of directions. The distance is 700 to 2599, and the clamp that follows also
        // brings Y to 0.
        var (x, z) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var place = Vector3.Clamp(
            from + new Vector3(x, 0, z) * random.Next(700, 2600),
            Vector3.Zero,
            new Vector3(size, 0, size)
        );
        PathGrid.Main!.TryFindNearest(place, out place);
        return place;
    }
}
