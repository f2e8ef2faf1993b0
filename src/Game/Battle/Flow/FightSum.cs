using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// Sums up where a fight stands, so that two that should go the same way can be held against each other step by step. The
/// numbers are the same on every machine and in every run.
/// </summary>
public static class FightSum
{
    private const uint Begin = 2166136261;
    private const uint Prime = 16777619;

    /// <summary>One number for all parts.</summary>
    public static uint Sum(this Fight fight) =>
        fight.Sums().Aggregate(Begin, (sum, part) => Add(sum, (int)part.Sum));

    /// <summary>A number for each part, to tell which one went another way. No node is the fight's chance.</summary>
    public static IEnumerable<(CommandTransform? Node, uint Sum)> Sums(this Fight fight)
    {
        yield return (null, Add(Begin, fight.Random.State));
        foreach (var isEnemy in new[] { false, true })
        {
            var sources = fight.DataSources;
            foreach (var ship in sources.GetShips(isEnemy))
                yield return (ship, Of(ship, ship.ShipData.Hp));
            foreach (var squadron in sources.GetSquadrons(isEnemy))
                yield return (squadron, Of(squadron, squadron.PlaneData.Hp));
            foreach (var building in sources.GetBuildings(isEnemy))
                yield return (building, Of(building, building.BuildingData.Hp));
            foreach (var mine in sources.GetNavalMines(isEnemy))
                yield return (mine, Of(mine, mine.BuildingData.Hp));
        }
    }

    /// <summary>Its name for people, such as "CruiserShip 5".</summary>
    public static string Name(CommandTransform? node) =>
        node switch
        {
            null => "chance",
            SquadronBase squadron => $"{squadron.GetType().Name} of {Name(squadron.Owner)}",
            _ => $"{node.GetType().Name} {FightVerificationManager.GetIDAndType(node).Id}",
        };

    private static uint Of(CommandTransform node, int hp)
    {
        var (at, bow) = (node.Position, node.SceneObject!.Forward);
        float[] numbers = [at.X, at.Y, at.Z, bow.X, bow.Y, bow.Z];
        return numbers.Aggregate(
            Add(Begin, hp),
            (sum, number) => Add(sum, BitConverter.SingleToInt32Bits(number))
        );
    }

    private static uint Add(uint sum, int value) => unchecked((sum ^ (uint)value) * Prime);
}
