using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Screen;

/// <summary>What lies over the edges of a fight's screen, in units of its canvas.</summary>
internal readonly record struct Covered(float Left, float Below, float Right, float Above)
{
    /// <summary>The bars above, the skills to the right and the ships' cards below.</summary>
    public static readonly Covered Fight = new(0, 96, 104, 76);

    /// <summary>Only the bars, where nobody gives orders.</summary>
    public static readonly Covered Watched = new(0, 0, 0, 76);
}

/// <summary>
/// Turns the camera over a fight or its replay to what is worth watching, until the player looks elsewhere. It shows that
/// in the part of the screen which no bars and buttons cover.
/// </summary>
/// <param name="screen">The canvas with the bars and buttons.</param>
internal sealed class FightView(CameraManager camera, Rect? screen, Covered covered)
{
    /// <summary>From a place on the sea to where the camera stands that has it in the middle of its picture.</summary>
    public static readonly Vector3 Behind = new(271, 0, -997);

    /// <summary>Ships still show their names there.</summary>
    private const float MostDistance = 420;

    /// <summary>How far before the middle of the action the picture has to be wide enough for all of it.</summary>
    private const float Front = 0.75f;

    /// <summary>Where the action needs little room.</summary>
    private const float LeastDistance = -230;

    /// <summary>
    /// What a ship takes around her place, in units of the canvas: to the sides, below, and above, where her name stands.
    /// </summary>
    private static readonly Vector3 Ship = new(96, 54, 72);

    /// <summary>The place and the distance that the camera got here last.</summary>
    private Vector3 aim;
    private float distance = CameraManager.StartDistance;

    public FightFocus Focus { get; } = new();

    /// <summary>Nobody has looked elsewhere.</summary>
    public bool IsFollowing => camera.TargetPos == aim;

    /// <summary>Shows what <see cref="Focus"/> has found.</summary>
    /// <param name="atOnce">Chooses the best view now instead of gliding towards it.</param>
    /// <param name="flies">The camera takes its time to get there.</param>
    public void LookAtAction(bool atOnce, bool flies = false)
    {
        var free = FreeSea();
        (Focus.Turn, Focus.Most) = (free.Turn, free.Half * Height(MostDistance));
        // The first look tells from how far away to take the second one.
        for (var look = atOnce ? 0 : 1; look < 2; look++)
        {
            if (!Focus.Update(free.Around * Height(camera.CameraDistance), atOnce))
                return;
            // Who has pinched has chosen a distance.
            if (camera.CameraDistance == distance)
                camera.CameraDistance = distance = FarEnough(free.Half);
        }
        LookAt(Focus.Place, atOnce && !flies);
    }

    public void LookAt(Vector3 place, bool atOnce)
    {
        aim = EyeFor(place);
        if (atOnce)
            camera.InitCamera(aim);
        else
            camera.FixedCameraPosition(aim, camera.CameraDistance);
    }

    /// <summary>Flies there after a moment.</summary>
    public void LookAtLater(Vector3 place) =>
        camera.WaitForSecondMoveCamera(aim = EyeFor(place), camera.CameraDistance);

    /// <summary>Flies there and stays, as if the player had moved the view himself.</summary>
    public void StayAt(Vector3 place) =>
        camera.FixedCameraPosition(EyeFor(place), camera.CameraDistance);

    /// <summary>Whether a place is in the picture.</summary>
    public bool Sees(Vector3 place) =>
        Camera.Main is { } lens
        && lens.WorldToScreen(place) is { Z: > 0 } seen
        && seen.X >= 0
        && seen.Y >= 0
        && seen.X <= lens.TargetSize.X
        && seen.Y <= lens.TargetSize.Y;

    /// <summary>Where the camera aims that has a place in the middle of what is free.</summary>
    private Vector3 EyeFor(Vector3 place)
    {
        var away = camera.CameraDistance * camera.Object.Forward;
        return (place - FreeSea().Middle * Height(camera.CameraDistance) + away) with
        {
            Y = camera.TargetPos_y,
        };
    }

    /// <summary>How high over the sea the camera is at a distance from its aim.</summary>
    private float Height(float distance) => camera.TargetPos_y - distance * camera.Object.Forward.Y;

    /// <summary>
    /// The sea on which ships are well seen, for each unit of the camera's height: where its middle lies from the camera, half
    /// of its size to the sides and ahead, how far it surely reaches around the middle, and how the view is turned.
    /// </summary>
    private (Vector3 Middle, Vector2 Half, Vector2 Around, Quaternion Turn) FreeSea()
    {
        var eye = camera.Object;
        var lens = eye.Get<Camera>() ?? Camera.Main;
        var size = screen is { Width: > 0, Height: > 0 } known
            ? known.Size
            : new Vector2(1136, 640);
        var low = new Vector2(covered.Left + Ship.X, covered.Below + Ship.Y) / size;
        var high = Vector2.One - new Vector2(covered.Right + Ship.X, covered.Above + Ship.Z) / size;
        var tall = MathF.Tan((lens?.FieldOfView ?? 34) * MathF.PI / 360);
        var wide = tall * size.X / size.Y;
        var side = low.X + high.X - 1;
        var (near, far) = (Sea(side, low.Y), Sea(side, high.Y));
        var (middle, deep) = ((near + far) / 2, (far - near).Length() / 2);
        // The middle of the sea lies high in the picture. Action that leaves room comes down to the picture's own.
        var action = Math.Min(deep, Focus.Reach.Y / Height(camera.CameraDistance));
        var down = Sea(side, (low.Y + high.Y) / 2) - middle;
        down *= Math.Min(1, (deep - action) / down.Length());
        middle += down;
        // What is near shows larger, so less of it fits between the edges.
        var front = middle + (near - middle) * Math.Min(1, action / (near - middle).Length());
        var depth = Vector3.Dot(Vector3.Lerp(middle, front, Front) - Vector3.UnitY, eye.Forward);
        var wideness = (high.X - low.X) * wide * depth;
        return (
            middle,
            new Vector2(wideness, deep),
            new Vector2(wideness, deep - down.Length()),
            Angles.ToRotation(new Vector3(0, eye.Euler.Y, 0))
        );

        // Where the ray through a point of the picture meets the sea.
        Vector3 Sea(float x, float y)
        {
            var ray = eye.Forward + x * wide * eye.Right + (2 * y - 1) * tall * eye.Up;
            return ray with { Y = 0 } / Math.Max(0.1f, -ray.Y);
        }
    }

    /// <summary>As near as the action allows.</summary>
    private float FarEnough(Vector2 half)
    {
        var height = Math.Max(Focus.Reach.X / half.X, Focus.Reach.Y / half.Y);
        return Math.Clamp(
            (height - camera.TargetPos_y) / -camera.Object.Forward.Y,
            LeastDistance,
            MostDistance
        );
    }
}
