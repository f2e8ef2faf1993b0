using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Lets two pictures follow each other from left to right as an endless band.</summary>
public sealed class MoveMaskImage : Component
{
    private const float Step = 0.2f;

    public SceneObject? first;
    public SceneObject? spare;

    /// <summary>Where a picture begins anew.</summary>
    public float firstPoint = -127;

    /// <summary>As soon as the first one is here, the other one follows.</summary>
    public float nextImageMove = 37;

    /// <summary>Behind here the first one is sent back.</summary>
    public float recoverpoint = 128;

    protected override void OnFrame()
    {
        if (first == null || spare == null)
            return;
        Move(first);
        if (first.LocalPosition.X > nextImageMove)
            Move(spare);
        if (first.LocalPosition.X <= recoverpoint)
            return;
        first.LocalPosition = new Vector3(firstPoint, 0, 0);
        (first, spare) = (spare, first);
    }

    private static void Move(SceneObject image) => image.LocalPosition += new Vector3(Step, 0, 0);
}
