using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Keeps an element of the UI over a thing in the scene, and goes with it.</summary>
public sealed class UIFollow : Component
{
    private static readonly Vector3 OutOfSight = new(-9999);

    public int MinDistance = 1680;

    /// <summary>World units from the thing's own place.</summary>
    public Vector3 Offset;

    /// <summary>The thing's local z when it was chosen; what is farther away lies behind.</summary>
    public float TargetZPosition;

    public bool IsScale = true;

    /// <summary>Leaves its place to another.</summary>
    [Derived]
    public bool IsAside { get; set; }

    /// <summary>Pixels by which it hangs higher or to a side, since another has its place.</summary>
    [Derived]
    public Vector2 Shift { get; set; }

    /// <summary>What it never lies over: it hangs above its upper edge.</summary>
    [Derived]
    public Rect? Floor { get; set; }

    [Derived]
    public SceneObject? TargetObject { get; set; }

    /// <summary>Puts an element over a place in the scene, as the main camera sees it.</summary>
    public static void Place(SceneObject element, Vector3 world)
    {
        if (UIManager.Instance.MainCamera.OrNull() is not { } camera)
            return;
        var screen = camera.WorldToScreen(world);
        // What lies behind the camera would come out mirrored.
        element.Position = screen.Z > 0 ? new Vector3(screen.X, screen.Y, 0) : OutOfSight;
    }

    public void SetTarget(SceneObject target)
    {
        TargetObject = target;
        TargetZPosition = target.LocalPosition.Z;
    }

    public void SetOffset(float x, float y, float z) => Offset = new Vector3(x, y, z);

    public void SetScaleEnable() => IsScale = false;

    protected override void OnSettle()
    {
        if (TargetObject.IsGone())
            Object.DestroyNow();
        else if (IsAside)
            Object.Position = OutOfSight;
        else
        {
            Place(Object, TargetObject.Position + Offset);
            Object.Position += new Vector3(Shift, 0);
            if (Floor != null)
                StayAbove(Floor);
        }
    }

    private void StayAbove(Rect floor)
    {
        var own = Object.Rect!;
        var covered = floor.LocalToScreen(floor.Max).Y - own.LocalToScreen(own.Min).Y;
        if (covered > 0)
            Object.Position += new Vector3(0, covered, 0);
    }
}
