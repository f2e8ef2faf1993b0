/*
 * While the pivot thePlayerTrans exists, places the camera behind and above it in each frame; then
 * reads the wheel, and last moves the pivot above the player, ready for the next frame's
 * placement. The wheel starts a routine that changes distance and height until isShowChange falls.
 * Apart from that, CameraFromAlpha casts a ray towards the player and tells tagged objects that it
 * meets to turn transparent, with listHit as its memory.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Stands behind the object "Player" and goes with it; the wheel brings it nearer, a drag leads it around.</summary>
public sealed class CameraFollow : Component
{
    /// <summary>Of what hides the player.</summary>
    private const uint Occluders = 1 << 12;

    private const float Sight = 40;

    /// <summary>Degrees a second for each unit of the pointer's way.</summary>
    public float horizontalSpeed = 500;

    public SceneObject? thePlayer;

    /// <summary>The point that it looks at and circles.</summary>
    public SceneObject? thePlayerTrans;

    public float distance = 7;
    public float height = 7;

    /// <summary>Of that point above the player.</summary>
    public float heightPare = 1;
    public float maxHeight = 8.5f;
    public float minHeight = 2;
    public float maxDis = 8.5f;
    public float minDis = 2;
    public float changeSpeed = 0.1f;

    private readonly List<SceneObject> listHit = [];
    private readonly List<RayHit> hits = [];

    /// <summary>A wheel's zoom goes on.</summary>
    [Derived]
    public bool isShowChange { get; private set; }

    [Derived]
    public float lightDis { get; private set; }

    public void StopCameraAngle() => isShowChange = false;

    /// <summary>Has what stands before the player show him.</summary>
    public void CameraFromAlpha()
    {
        if (thePlayer.IsGone())
            return;
        var way = thePlayer.Position - Object.Position;
        // A zero vector can't be normalised; the ray would get NaN as its direction.
        if (way == Vector3.Zero)
            return;
        var ray = new Ray(Object.Position, Vector3.Normalize(way));
        Physics.CastAll(ray, hits, Sight, Occluders);
        // Objects are told to change back only once the ray meets nothing; until then they stay
        // listed and get no second ChangeTransparent.
        if (hits.Count == 0)
        {
            foreach (var hidden in listHit)
                Tell(hidden, "ShaderChangeDiffuse");
            listHit.Clear();
        }
        foreach (var hit in hits)
            if (hit.Object.Tag == "Alpha" && !listHit.Contains(hit.Object))
            {
                listHit.Add(hit.Object);
                Tell(hit.Object, "ChangeTransparent");
            }
    }

    protected override void OnFrame()
    {
        if (thePlayerTrans is { IsDestroyed: false } pivot)
        {
            // Only the pivot's yaw counts: at yaw 0, with distance and height 7, the camera stands
            // 7 back on Z and 7 up, looking down at 45 degrees.
            var behind = Angles.ToRotation(0, pivot.Euler.Y, 0);
            var place = pivot.Position - Vector3.Transform(Vector3.UnitZ, behind) * distance;
            Object.Position = place with { Y = pivot.Position.Y + height };
            Object.LookAt(pivot.Position);
            Object.Parent = pivot;
            lightDis = (distance - minDis) * 5 + 10;
            // At a speed of 500, each unit turns the pivot by 5 degrees a second; 12 units in a
            // frame of 0.02 s give 1.2 degrees.
            if (Object.World.Input.Touches.Count > 0)
                pivot.Euler += new Vector3(
                    0,
                    horizontalSpeed * Object.World.Input.MouseDelta.X / 100 * Clock.Delta,
                    0
                );
        }
        if (Object.World.Input.Wheel is not 0 and var turned)
        {
            // Has to be set before the routine starts, since its loop ends once the flag is false.
            isShowChange = true;
            StartRoutine(CameraAngle(turned));
            CallLater(nameof(StopCameraAngle), 0.8f);
        }
        if (thePlayer.IsGone())
            thePlayer = Object.World.Find("Player");
        else
            thePlayerTrans?.Position = thePlayer.Position + new Vector3(0, heightPare, 0);
    }

    private IEnumerator CameraAngle(float v)
    {
        // A positive turn gives a negative step, 0.1 / -3 or about -0.033 a frame, and so brings
        // the camera nearer. The clamp comes before the step, so a distance held at minDis 2 reads
        // about 1.967.
        var step = MathF.Sign(v) * changeSpeed / -3;
        while (isShowChange)
        {
            distance = Math.Clamp(distance, minDis, maxDis) + step;
            height = Math.Clamp(height, minHeight, maxHeight) + step;
            yield return null;
        }
    }

    private static void Tell(SceneObject target, string message)
    {
        // An object in listHit may have been destroyed since it was told to turn transparent.
        if (target.IsGone())
            return;
        target.Send(message);
        foreach (var child in target.Children)
            Tell(child, message);
    }
}
