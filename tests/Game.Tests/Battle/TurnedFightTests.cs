using System.Numerics;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>A fight doesn't know where north is: turned as a whole about the middle of the sea, it goes on the same.</summary>
public sealed class TurnedFightTests : IDisposable
{
    /// <summary>14 seconds. In the long run, a hair's breadth makes another fight.</summary>
    private const int Steps = 700;

    private const float Near = 10;

    private static readonly Vector3 middle = new(3600, 0, 3600);

    private readonly WindowGame game = new();

    public TurnedFightTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Ships_and_planes_go_the_same_ways_wherever_their_fight_looks()
    {
        var known = Play(0);
        Assert.Contains(known[^1], part => part.Name.Contains(nameof(TorpedoSquadron)));
        foreach (var degrees in (int[])[90, 180, 270])
        foreach (var (step, (one, other)) in known.Zip(Play(degrees)).Index())
        foreach (var (part, turned) in one.Zip(other))
            Assert.True(
                part.Name == turned.Name && Vector3.Distance(part.Place, turned.Place) < Near,
                $"Turned by {degrees} degrees, in step {step}: {part}, {turned}"
            );
    }

    private List<List<(string Name, Vector3 Place)>> Play(int degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180);
        var battle = new FleetFight(1);
        battle.CutSea();
        // In the middles of cells.
        var (one, other) = (Turn(new(3172.5f, 0, 2002.5f)), Turn(new(3622.5f, 0, 5197.5f)));
        // Without scouts, whose circles always begin in the same place.
        battle.AddFleet(false, one, other, 1011, 4011, 4011);
        battle.AddFleet(true, other, one, 1011, 4011, 4011);
        var steps = new List<List<(string, Vector3)>>();
        while (steps.Count < Steps)
        {
            battle.Fight.Step();
            steps.Add([
                .. battle
                    .Fight.Sums()
                    .Select(part => part.Node)
                    .OfType<CommandTransform>()
                    .Select(node => (FightSum.Name(node), TurnBack(node.Position))),
            ]);
        }
        battle.Fight.End();
        game.Enter("MainScene");
        return steps;

        Vector3 Turn(Vector3 place) => middle + Vector3.Transform(place - middle, turn);

        Vector3 TurnBack(Vector3 place) =>
            Vector3.Transform(place - middle, Quaternion.Inverse(turn));
    }
}
