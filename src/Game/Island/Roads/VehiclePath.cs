using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Steers a vehicle from point to point: always forward, turning toward the next one.</summary>
public abstract class VehiclePath : Component
{
    private IReadOnlyList<Vector3> path = [];
    private int target;

    /// <summary>How near to a point it has reached it.</summary>
    protected abstract float ApproachDistance { get; }

    /// <summary>World units in a second.</summary>
    protected abstract float Speed { get; }

    /// <summary>Degrees in a second.</summary>
    protected abstract float AngleSpeed { get; }

    /// <summary>Puts it at the first point; there must be another one.</summary>
    protected void Begin(IReadOnlyList<Vector3> points)
    {
        path = points;
        target = 1;
        Object.Position = path[0];
        Object.LookAt(path[1]);
    }

    protected override void OnFrame()
    {
        if (path.Count == 0)
            return;
        if (target == path.Count)
        {
            OnArrived();
            return;
        }
        if (Vector3.Distance(Object.Position, path[target]) <= ApproachDistance)
        {
            target++;
            return;
        }
        Object.Position += Object.Forward * Clock.Delta * Speed;
        var way = path[target] - Object.Position;
        var forward = Object.Forward;
        var cosine = Vector3.Dot(forward, way) / MathF.Max(way.Length(), 1e-6f);
        var angle = MathF.Acos(Math.Clamp(cosine, -1, 1)) * (180 / MathF.PI);
        var side = Vector3.Cross(forward, way).Y < 0 ? -1 : 1;
        var turn = side * MathF.Min(angle, AngleSpeed * Clock.Delta);
        Object.Rotation *= Angles.ToRotation(new Vector3(0, turn, 0));
    }

    /// <summary>Comes with each frame at the end of the way.</summary>
    protected abstract void OnArrived();
}
