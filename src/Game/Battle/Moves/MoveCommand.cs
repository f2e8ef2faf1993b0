using System.Globalization;
using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Moves;

/// <summary>
/// Leads a node along a smooth curve, by the fight's clock alone: where it is depends only on how long the fight has gone
/// on. For scripts.
/// </summary>
public sealed class MoveCommand : CommandBase
{
    /// <summary>How far ahead on its way it looks, as a share of all of it.</summary>
    private const float Ahead = 0.001f;

    /// <summary>Straight pieces for each point, by which a curve is measured.</summary>
    private const int Pieces = 20;

    private CRSpline? movePath;
    private Vector3 currentPosition;
    private Vector3 lookAtPosition;

    /// <summary>Seconds that the whole way takes.</summary>
    private float time;

    public CommandTransform? SelfTransform { get; set; }

    /// <param name="path">Cells of the guilds' map.</param>
    public void Init(JsonData? path, float speed, CommandTransform? node, Vector3 offset) =>
        Init(
            [
                .. (path is { IsArray: true } ? path.Items : []).Select(cell =>
                    FightMap.Instance.GetGuildPositionByCell(cell.ToInt32()) + offset
                ),
            ],
            speed,
            node
        );

    public void Init(Vector3[] positions, float speed, CommandTransform? node)
    {
        SelfTransform = node;
        // A single point is a way that has ended where it begins.
        if (positions.Length == 1)
            positions = [positions[0], positions[0]];
        if (positions.Length == 0)
            return;
        var points = PathControlPointGenerator(positions);
        movePath = new CRSpline(points);
        time = PathLength(points) / speed;
    }

    public override void Run(CommandContext context)
    {
        if (movePath == null)
            return;
        var percent = CalculationCurrentPosition(context);
        CalculationLookAtPosition(percent);
        SetPosition();
    }

    /// <summary>Answers the share of the way that is done.</summary>
    public float CalculationCurrentPosition(CommandContext context)
    {
        var percent = time > 0 ? context.currentTime / 1000f / time : 1;
        currentPosition = movePath?.Interp(Math.Clamp(percent, 0, 1)) ?? currentPosition;
        return percent;
    }

    public void CalculationLookAtPosition(float percent) =>
        lookAtPosition = movePath?.Interp(Math.Clamp(percent + Ahead, 0, 1)) ?? lookAtPosition;

    public void SetPosition()
    {
        SelfTransform?.Position = currentPosition;
        SelfTransform?.LookAt(lookAtPosition);
    }

    public Vector3 GetCurrentPosition() => currentPosition;

    public Vector3 GetLookAtPosition() => lookAtPosition;

    public static float Linear(float start, float end, float value) =>
        float.Lerp(start, end, Math.Clamp(value, 0, 1));

    /// <summary>The points with one more at each end, so that the curve runs through all of them; a closed way closes smoothly.</summary>
    public static Vector3[] PathControlPointGenerator(Vector3[] path)
    {
        Vector3[] points = [default, .. path, default];
        points[0] = points[1] * 2 - points[2];
        points[^1] = points[^2] * 2 - points[^3];
        if (points[1] == points[^2])
            (points[0], points[^1]) = (points[^3], points[2]);
        return points;
    }

    public static float PathLength(Vector3[] path)
    {
        var curve = new CRSpline(PathControlPointGenerator(path));
        var length = 0f;
        var before = curve.Interp(0);
        for (var i = 1; i <= path.Length * Pieces; i++)
        {
            var next = curve.Interp(i / (float)(path.Length * Pieces));
            length += Vector3.Distance(before, next);
            before = next;
        }
        return length;
    }

    /// <summary>The point at a share of the curve that runs through these.</summary>
    public static Vector3 Interp(Vector3[] pts, float t) => new CRSpline(pts).Interp(t);

    /// <summary>
    /// Options under their names in lower case. Whole numbers and doubles become floats, in the given table too.
    /// </summary>
    public static Dictionary<string, object?> CleanArgs(IDictionary<object, object?> args)
    {
        foreach (var (key, value) in args.ToList())
            if (value is int or double)
                args[key] = Convert.ToSingle(value, CultureInfo.InvariantCulture);
        return args.ToDictionary(
            each => $"{each.Key}".ToLowerInvariant(),
            each => each.Value,
            StringComparer.Ordinal
        );
    }

    /// <summary>A smooth curve through its points but the first and the last.</summary>
    public sealed class CRSpline(params Vector3[] pts)
    {
        private readonly Vector3[] pts = [.. pts];

        /// <param name="t">From 0 to 1.</param>
        public Vector3 Interp(float t)
        {
            var sections = pts.Length - 3;
            var at = Math.Min((int)(t * sections), sections - 1);
            var u = t * sections - at;
            var (a, b, c, d) = (pts[at], pts[at + 1], pts[at + 2], pts[at + 3]);
            return 0.5f
                * (
                    (-a + 3 * b - 3 * c + d) * (u * u * u)
                    + (2 * a - 5 * b + 4 * c - d) * (u * u)
                    + (c - a) * u
                    + 2 * b
                );
        }
    }
}

/// <summary>Sails its object straight ahead: to try models and wakes.</summary>
public sealed class ShipMoveTest : Engine.Component
{
    /// <summary>World units a second.</summary>
    public float Speed = 100;

    protected override void OnFrame() =>
        Object.Position += Object.Forward * (Speed * Engine.Clock.Delta);
}
