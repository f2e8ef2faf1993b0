using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Turns with the camera, so that a light on it stays where the player sees it.</summary>
public sealed class SpecularFollowCamera : Component
{
    public Camera? mCam;
    public SceneObject? offset;

    protected override void OnFrame()
    {
        if (mCam.IsGone() || offset.IsGone())
            return;
        var (seen, own) = (mCam.Object.LocalEuler, offset.LocalEuler);
        Object.Rotation = Angles.ToRotation(own.X + seen.X, own.Y + seen.Y, 0);
    }
}

/// <summary>Faces a point; nothing has to stand there.</summary>
public sealed class FaceToPoint : Component
{
    public Vector3 TargetPoint;

    public void SetTarget(Vector3 point) => TargetPoint = point;

    protected override void OnLateFrame() => Object.LookAt(TargetPoint);
}
