using System.Numerics;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Turns the camera over a fight or its replay to what is worth watching, until the player looks elsewhere.</summary>
internal sealed class FightView(CameraManager camera)
{
    /// <summary>From a place on the sea to where the camera stands that looks at it.</summary>
    public static readonly Vector3 Behind = new(350, 0, -1285);

    /// <summary>World units to the sides and ahead of the middle that are well seen from the usual distance.</summary>
    private static readonly Vector2 Seen = new(550, 530);

    /// <summary>Looks a little further, as names and numbers stand above the ships, and far ones lie closer together.</summary>
    private static readonly Vector3 ForNames = Behind * -0.02f;

    /// <summary>From the camera to the middle of its picture.</summary>
    private const float ToMiddle = 1554;

    /// <summary>Ships still show their names there.</summary>
    private const float MostDistance = 640;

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
        var size = 1f;
        // The first look tells from how far away to take the second one.
        for (var look = atOnce ? 0 : 1; look < 2; look++)
        {
            size = (ToMiddle + camera.CameraDistance - CameraManager.StartDistance) / ToMiddle;
            if (!Focus.Update(Seen * size, atOnce))
                return;
            // Who has pinched has chosen a distance.
            if (camera.CameraDistance == distance)
                camera.CameraDistance = distance = FarEnough();
        }
        LookAt(Focus.Place + ForNames * size, atOnce && !flies);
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

    private Vector3 EyeFor(Vector3 place) => (place + Behind) with { Y = camera.TargetPos_y };

    /// <summary>The usual distance, or a little more where the action is wide.</summary>
    private float FarEnough()
    {
        var wide = Math.Max(Focus.Reach.X / Seen.X, Focus.Reach.Y / Seen.Y);
        return Math.Clamp(
            CameraManager.StartDistance + (wide - 1) * ToMiddle,
            CameraManager.StartDistance,
            MostDistance
        );
    }
}
