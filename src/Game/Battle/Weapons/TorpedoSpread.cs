using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>How the torpedoes of a salvo lie: in a fan, or side by side.</summary>
public static class TorpedoSpread
{
    private const float FanWidth = 30;
    private const int Apart = 25;

    /// <summary>Where a torpedo begins and what it runs at.</summary>
    public readonly record struct Run(Vector3 Start, Vector3 Aim);

    /// <summary>Spread evenly around the bearing of the target; a single one runs straight at it.</summary>
    /// <param name="bearing">Where the target is now, while the aim is where it will be.</param>
    public static Run Fan(Vector3 launcher, Vector3 bearing, Vector3 aim, int index, int count)
    {
        var start = launcher with { Y = 0 };
        var angle = count > 1 ? FanWidth / 2 - FanWidth / (count - 1) * index : 0;
        var way = Course.Turn(Course.Unit((bearing - launcher) with { Y = 0 }), angle);
        return new Run(start, start + way * Course.Flat(start, aim));
    }

    /// <summary>Parallel, from the middle outward to both sides in turn.</summary>
    public static Run Row(Vector3 launcher, Vector3 aim, int index)
    {
        var way = aim - launcher;
        var side = Course.Unit(new Vector3(-way.Z, 0, way.X)) * Offset(index);
        return new Run(launcher with { Y = 0 } + side, aim with { Y = 0 } + side);
    }

    private static int Offset(int index) =>
        (index % 2 == 0 ? 1 : -1) * (index / 2 + index % 2) * Apart;
}
