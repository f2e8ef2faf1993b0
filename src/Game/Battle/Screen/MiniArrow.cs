using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Points from the middle of the small map toward a place that lies beyond it.</summary>
public sealed class MiniArrow : Component
{
    /// <summary>Above the icons that the map's camera sees.</summary>
    private const float Height = 1890;
    private const float FarAway = 3200;
    private const float TurnSpeed = 5;

    public SceneObject? ArrowObject;

    private SceneObject? target;
    private CameraManager? cameraManager;

    public void SetTarget(SceneObject place) => target = place;

    public void Destroy() => Object.Destroy();

    protected override void OnStarted() =>
        cameraManager = Object.World.FindFirst<CameraManager>(inactive: true);

    protected override void OnLateFrame()
    {
        if (cameraManager is { } camera)
            Object.Position = camera.GetScreenMiddlePoint() with { Y = Height };
        if (target.IsGone())
        {
            ArrowObject?.SetActive(false);
            return;
        }
        var way = target.Position with { Y = Height } - Object.Position;
        ArrowObject?.SetActive(way.Length() >= FarAway);
        if (way != Vector3.Zero)
            Object.Rotation = Quaternion.Slerp(
                Object.Rotation,
                Angles.Facing(way, Vector3.UnitY),
                Math.Min(1, Clock.Delta * TurnSpeed)
            );
    }
}
