using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// The player's eye over a port or a map. A finger moves it within the scene's borders, two fingers or the wheel
/// bring it nearer, and others fly it to what matters. It eases to where it should be.
/// </summary>
public sealed class CameraManagerEx : Component
{
    /// <summary>World units for each pixel of a drag and unit of <see cref="m_Sensitivity"/>.</summary>
    private const float Stride = 5;

    private const float PlacingDistance = 2800;
    private const float PlacedDistance = 1500;

    /// <summary>World units that nobody sees.</summary>
    private const float Arrived = 0.1f;

    public float m_Sensitivity = 0.5f;

    /// <summary>Shares of the way left that it goes in a second.</summary>
    public float m_MoveSpeed = 3;

    /// <summary>World units for each centimetre of a pinch.</summary>
    public float m_ZoomSpeed = 100;

    public float m_RotationSpeed = 15;
    public float m_MinDistance = 800;
    public float m_MaxDistance = 2500;

    /// <summary>To the point that it looks at.</summary>
    public float m_TargetDistance;

    /// <summary>Where it may go, as the lower left corner's x and z and the size; nothing means anywhere.</summary>
    public Vector4 m_MovableRegion;

    /// <summary>World units behind its place from which it comes in when the scene begins.</summary>
    public float Approach;

    private Vector3 m_TargetPosition;
    private Quaternion m_TargetRotation;
    private Quaternion m_IdealRotation;
    private string sceneName = "";
    private Tween? move;
    private Tween? turn;
    private DragGesture? drag;
    private PinchGesture? pinch;

    /// <summary>Off while the tutorial or a window needs the view as it is.</summary>
    [Derived]
    public bool IsDragAndPinchEnabled { get; set; } = true;

    /// <summary>Whether islands are being moved, for which there is more room.</summary>
    [Derived]
    public bool IsIslandEitorMode { get; set; }

    /// <summary>A finger is moving the view.</summary>
    [Derived]
    public bool IsContainLerp { get; private set; } = true;

    public float GetTargetDis() => m_TargetDistance;

    public void SetCameraLerp(bool enable) => IsContainLerp = enable;

    /// <summary>Flies to look at a place.</summary>
    /// <param name="targetDistance">0 keeps the present one.</param>
    /// <param name="deltaAngle">Turns it further, in degrees.</param>
    public void SetTarget(
        Vector3 targetPosition,
        float targetDistance,
        Vector3 deltaAngle,
        float time
    )
    {
        if (!IsDragAndPinchEnabled)
            return;
        m_TargetRotation = m_IdealRotation *= Angles.ToRotation(deltaAngle);
        if (targetDistance != 0)
            m_TargetDistance = targetDistance;
        m_TargetPosition =
            targetPosition - Vector3.Transform(Vector3.UnitZ, m_IdealRotation) * m_TargetDistance;
        move = Tween.Move(Object, m_TargetPosition, time);
        turn = Tween.Rotate(Object, m_TargetRotation, time);
    }

    /// <summary>Looks at a place at once.</summary>
    public void SetPosition(Vector3 targetPosition, float targetDistance)
    {
        if (turn is { IsDone: false })
            Object.Rotation = m_TargetRotation;
        EndFlight();
        m_TargetDistance = targetDistance;
        Object.Position = m_TargetPosition = targetPosition - Object.Forward * targetDistance;
    }

    /// <summary>Takes the view along with what it shows, whatever else moves it.</summary>
    public void Carry(Vector3 way)
    {
        Object.Position += way;
        m_TargetPosition += way;
    }

    /// <summary>Goes to something that wants a place, from where its surroundings are in view.</summary>
    public void MoveTargetPosition(SceneObject target) => GoTo(target, PlacingDistance);

    public void BackOrigilPosition(SceneObject target) => GoTo(target, PlacedDistance);

    public void OnDrag(DragGesture gesture)
    {
        if (!IsDragAndPinchEnabled)
            return;
        IsContainLerp = true;
        var yaw = Angles.ToRotation(new Vector3(0, Object.Euler.Y, 0));
        Pan(
            Vector3.Transform(new Vector3(-gesture.Delta.X, 0, -gesture.Delta.Y), yaw),
            sceneName
                is GameScenes.Home
                    or GameScenes.ResourceIslands
                    or GameScenes.Guild
                    or GameScenes.GuildWar
        );
    }

    /// <summary>Moves the view along the world's axes, whichever way it looks.</summary>
    public void MoveCameraPosition(DragGesture gesture, SceneObject? target) =>
        Pan(
            new Vector3(gesture.Delta.X, 0, gesture.Delta.Y),
            sceneName is GameScenes.Home or GameScenes.ResourceIslands
        );

    public void OnPinch(PinchGesture gesture)
    {
        // Its end counts in any case, or the view could never be dragged again.
        if (gesture.Phase == GesturePhase.Ended)
            drag!.Enabled = true;
        if (!IsDragAndPinchEnabled)
            return;
        if (gesture.Phase == GesturePhase.Started)
            drag!.Enabled = false;
        var nearer = gesture.Delta * m_ZoomSpeed;
        var distance = m_TargetDistance - nearer;
        if (distance < m_MinDistance || distance > m_MaxDistance)
            return;
        EndFlight();
        m_TargetDistance = distance;
        m_TargetPosition += Object.Forward * nearer;
    }

    /// <summary>Sent by the scene's detector.</summary>
    public void OnFingerUp(FingerUp lifted) => SetCameraLerp(false);

    protected override void OnCreated()
    {
        drag = Object.GetOrAdd<DragGesture>();
        pinch = Object.GetOrAdd<PinchGesture>();
    }

    protected override void OnEnabled()
    {
        drag!.Recognised.Add(OnDrag);
        pinch!.Recognised.Add(OnPinch);
    }

    protected override void OnStarted()
    {
        m_TargetPosition = Object.Position;
        m_TargetRotation = m_IdealRotation = Object.Rotation;
        sceneName = Object.World.Scenes.Active.Name;
        Object.Position -= Object.Forward * Approach;
    }

    protected override void OnFrame()
    {
        // It would turn ahead of its way, and what the player looks at would leap.
        if (turn is { IsDone: false })
            return;
        Object.Position = Vector3.Lerp(
            Object.Position,
            m_TargetPosition,
            MathF.Min(1, Clock.Delta * m_MoveSpeed)
        );
        // A view that never quite arrives has everything drawn anew that only changes with it.
        if (Vector3.DistanceSquared(Object.Position, m_TargetPosition) < Arrived * Arrived)
            Object.Position = m_TargetPosition;
        Object.Rotation =
            MathF.Abs(Quaternion.Dot(Object.Rotation, m_TargetRotation)) > 0.9999999f
                ? m_TargetRotation
                : Quaternion.Lerp(
                    Object.Rotation,
                    m_TargetRotation,
                    MathF.Min(1, Clock.Delta * m_RotationSpeed)
                );
    }

    protected override void OnDisabled()
    {
        drag!.Recognised.Remove(OnDrag);
        pinch!.Recognised.Remove(OnPinch);
    }

    private void GoTo(SceneObject target, float distance) =>
        SetTarget(target.Position, distance, Vector3.Zero, 0.8f);

    private void Pan(Vector3 way, bool hasBorder)
    {
        way *= m_Sensitivity;
        var place = m_TargetPosition + way * Stride;
        if (!IsInRegion(place) || hasBorder && !MayGo(place, way))
            return;
        EndFlight();
        m_TargetPosition = place;
    }

    /// <summary>Who takes hold of the view on its way has it at once. It still gets there, and as far as he moves it.</summary>
    private void EndFlight()
    {
        move?.Stop();
        turn?.Stop();
    }

    private bool IsInRegion(Vector3 place) =>
        m_MovableRegion == Vector4.Zero
        || (
            place.X >= m_MovableRegion.X
            && place.X < m_MovableRegion.X + m_MovableRegion.Z
            && place.Z >= m_MovableRegion.Y
            && place.Z < m_MovableRegion.Y + m_MovableRegion.W
        );

    /// <summary>Outside its borders it may only come back.</summary>
    private bool MayGo(Vector3 place, Vector3 way)
    {
        var borders = ConfigSceneborderService.Instance;
        return IsIslandEitorMode
            ? borders.CheckBorderEditor(sceneName, place)
                || borders.CheckDelataEditor(sceneName, m_TargetPosition, way)
            : borders.CheckBorder(sceneName, place)
                || borders.CheckDelata(sceneName, m_TargetPosition, way);
    }
}
