using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Makes an object's land solid for rays, and lets the sea break along its shore.</summary>
public sealed class Coast : Component
{
    private const float AboveAll = 1000;

    /// <summary>World units to which the waterline is found.</summary>
    private const float Exact = 4;

    /// <summary>Where the surf is measured; the sea joins what lies between.</summary>
    public int Points = 12;

    private readonly List<(Shore Shore, Vector3 Local)> shores = [];
    private int placeVersion;

    /// <summary>The box around the land; nothing before it is solid.</summary>
    [Derived]
    public Bounds Land { get; private set; }

    /// <summary>Lets rays meet the land from now on, for those who can't wait until it starts.</summary>
    public void MakeSolid()
    {
        if (Land.Size != Vector3.Zero)
            return;
        foreach (var part in Object.GetAllInChildren<MeshRenderer>())
        {
            part.Object.Layer = Layers.Find("Island");
            part.Object.Add<MeshCollider>().Mesh = part.Mesh;
            Land = Land.Size == Vector3.Zero ? part.Bounds : Land.With(part.Bounds);
        }
    }

    public static bool IsLand(Vector3 at)
    {
        var ray = new Ray(at with { Y = AboveAll }, -Vector3.UnitY);
        return Physics.Cast(ray, out var hit, layers: Layers.Mask("Island")) && hit.Point.Y > 0;
    }

    protected override void OnStarted()
    {
        MakeSolid();
        if (Object.World.FindFirst<Sea>() is { } sea)
            StartRoutine(Measure(sea, Land));
    }

    /// <summary>The surf goes where the land goes.</summary>
    protected override void OnLateFrame()
    {
        if (placeVersion == Object.PlaceVersion)
            return;
        foreach (var (shore, local) in shores)
            shore.Center = Object.PointToWorld(local);
        placeVersion = Object.PlaceVersion;
    }

    protected override void OnDestroyed()
    {
        foreach (var (shore, _) in shores)
            shore.Remove();
    }

    /// <summary>Finds one point a frame.</summary>
    private IEnumerator Measure(Sea sea, Bounds bounds)
    {
        var reach = MathF.Max(bounds.Extents.X, bounds.Extents.Z);
        for (var i = 0; i < Points; i++)
        {
            yield return null;
            // Half a step on, so that no surf lies on the corners where land is thin.
            var (x, z) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Points);
            var way = new Vector3(x, 0, z);
            var shore = FindShore(bounds.Center, way, reach);
            // A good part of the land's own roundness, so that the points join.
            var radius = shore * 0.65f;
            var middle = bounds.Center + way * (shore - radius);
            shores.Add((sea.AddShore(middle, radius), Object.PointToLocal(middle)));
        }
    }

    /// <summary>How far the land reaches from a point inland in a direction.</summary>
    public static float FindShore(Vector3 centre, Vector3 way, float reach)
    {
        var (land, water) = (0f, reach * 1.5f);
        while (water - land > Exact)
        {
            var middle = (land + water) / 2;
            if (IsLand(centre + way * middle))
                land = middle;
            else
                water = middle;
        }
        return land;
    }
}
