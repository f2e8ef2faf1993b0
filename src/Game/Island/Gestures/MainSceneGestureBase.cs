using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>The kinds of gestures that the tutorial can ask for.</summary>
public static class MoveGesture_Type
{
    public const int None = 0;
    public const int Tap_Build = 1;
}

/// <summary>
/// Base of the gestures that change the home port. They listen to the detectors on their own object while they are
/// enabled; the tutorial can interrupt them for a while.
/// </summary>
public abstract class MainSceneGestureBase : Component
{
    /// <summary>One of <see cref="MoveGesture_Type"/>.</summary>
    public int iMoveGesture_Type;

    /// <summary>Hears each tap before the gesture does, and may still interrupt it.</summary>
    public Action<TapGesture>? OnTapAction;

    private BaseTimer? m_timerLock;

    /// <summary>While it is on, the gesture leaves fingers alone. It ends by itself, so that nobody gets stuck.</summary>
    [Derived]
    public bool ISInterrupt
    {
        get;
        set
        {
            field = value;
            m_timerLock = value ? new BaseTimer(GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK) : null;
        }
    }

    protected BuildLoader buildLoader { get; private set; } = null!;

    protected bool IsListening { get; private set; }

    public virtual void EnableFinger()
    {
        if (IsListening)
            return;
        IsListening = true;
        Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);
        Object.GetOrAdd<DragGesture>().Recognised.Add(OnDrag);
        Object.GetOrAdd<LongPressGesture>().Recognised.Add(OnLongPress);
        Object.GetOrAdd<FingerUp>().Recognised.Add(OnFingerUp);
        Object.GetOrAdd<FingerDown>().Recognised.Add(OnFingerDown);
    }

    public virtual void DisableFinger()
    {
        if (!IsListening)
            return;
        IsListening = false;
        Object.Get<TapGesture>()?.Recognised.Remove(OnTap);
        Object.Get<DragGesture>()?.Recognised.Remove(OnDrag);
        Object.Get<LongPressGesture>()?.Recognised.Remove(OnLongPress);
        Object.Get<FingerUp>()?.Recognised.Remove(OnFingerUp);
        Object.Get<FingerDown>()?.Recognised.Remove(OnFingerDown);
    }

    /// <summary>The building on the cell at a place.</summary>
    public BuildObject? GetBuild(Vector3 point) =>
        buildLoader.GetBuildByCell(BuildPositionUtil.PositionToCell(point.X, point.Z));

    /// <summary>The building under a finger, which may touch its roof while the ground behind it is another's.</summary>
    public BuildObject? GetBuild(Gesture gesture) =>
        gesture.Selected?.GetInParents<BuildGrid>() is { } hit
            ? buildLoader.GetBuildList().Find(build => build.BuildSceneObject == hit.Object)
            : GetBuild(Ground(gesture));

    protected virtual bool MayDrag => !ISInterrupt;

    protected virtual bool MayLift => !ISInterrupt;

    protected virtual void OnTapEvent(TapGesture tap) { }

    protected virtual void OnDragEvent(DragGesture drag) { }

    protected virtual void OnLongPressEvent(LongPressGesture press) { }

    protected virtual void OnFingerUpEvent(FingerUp finger) { }

    protected virtual void OnFingerDownEvent(FingerDown finger) { }

    /// <summary>The land or sea under a finger, whatever stands on it.</summary>
    protected static Vector3 Ground(Gesture gesture)
    {
        var hit = default(RayHit);
        if (Camera.Main is { } camera)
            Physics.Cast(
                camera.ScreenRay(gesture.Position),
                out hit,
                layers: LayerMaskEnum.LAYERMASK_ISLAND_SEA
            );
        return hit.Point;
    }

    protected static Vector2 Coordinate(Vector3 point) =>
        BuildPositionUtil.PositionToCoordinate(new Vector2(point.X, point.Z));

    /// <summary>Lets a finger move the view, or keeps it from doing so while it holds something.</summary>
    protected void SetViewDrag(bool isOn) =>
        Object.World.Find("Main Camera")?.Get<DragGesture>()?.Enabled = isOn;

    protected override void OnCreated() => buildLoader = Object.Get<BuildLoader>()!;

    protected override void OnFrame()
    {
        if (m_timerLock?.ToNext(true) != true)
            return;
        ISInterrupt = false;
        DebugHelp.LogApp("gesture lock timeout,unlock release mandatory.");
    }

    protected override void OnDestroyed() => DisableFinger();

    private void OnTap(TapGesture tap)
    {
        OnTapAction?.Invoke(tap);
        if (!ISInterrupt)
            OnTapEvent(tap);
    }

    private void OnDrag(DragGesture drag)
    {
        if (MayDrag)
            OnDragEvent(drag);
    }

    private void OnLongPress(LongPressGesture press)
    {
        if (!ISInterrupt)
            OnLongPressEvent(press);
    }

    private void OnFingerUp(FingerUp finger)
    {
        if (MayLift)
            OnFingerUpEvent(finger);
    }

    private void OnFingerDown(FingerDown finger)
    {
        if (!ISInterrupt)
            OnFingerDownEvent(finger);
    }
}
