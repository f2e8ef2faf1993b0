using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Effects;

/// <summary>
/// The player's eye over a fight. A finger moves it within the map, two fingers or the wheel bring it nearer, and the
/// fight flies it to what matters. It eases to where it should be.
/// </summary>
public sealed class CameraManager : Component
{
    /// <summary>World units for each pixel of a drag and unit of <see cref="sensitivity"/>.</summary>
    private const float Stride = 5;

    /// <summary>How far behind its usual place it begins.</summary>
    internal const float StartDistance = -75;

    private const float SecondsToStart = 2;
    private const float Reach = 10000;

    /// <summary>Scales drags. Each one sets it anew, so that the sea keeps below the finger.</summary>
    public float sensitivity = 0.5f;

    /// <summary>Shares of the way left that it goes in a second.</summary>
    public float moveSpeed = 2;

    public int maxX = 25000;
    public int minX = -2000;
    public int maxZ = 25000;
    public int minZ = -2500;
    public Camera? CameraScript;
    public float CameraRotationSpeed = 1;
    public bool IsDragAndPinch;

    /// <summary>How a child camera tilts, from the start to the end by a share.</summary>
    public SceneObject? CamTransform;
    public Vector3 CameraStartRotate;
    public Vector3 CameraRotate;
    public float Percent;

    /// <summary>World units for each centimetre of a pinch.</summary>
    public float distanceSpeed = 10;
    public float CameraDisMin = 28;
    public float CameraDisMax = 200;

    /// <summary>From its place to <see cref="TargetPos"/>; below 0 it has passed that one.</summary>
    public float CameraDistance = 20;
    public Vector3 TargetPos = new(70, 0, -2.38f);

    /// <summary>Fingers stay without effect.</summary>
    public bool needInit;

    /// <summary>Sets itself up in its first frame.</summary>
    public bool IsNeedStart;

    /// <summary>Where it turns in the beginning, in degrees, unless it sets itself up.</summary>
    public Vector3 CameraTargetRotation;

    /// <summary>Softens the view behind the result.</summary>
    public Component? BlurEffect;

    private Vector3 idealPos;
    private FightReplayManager? fight;
    private Action? StartFightAction;
    private bool showsNames;
    private bool hasTurned;
    private Routine? flight;

    [Derived]
    public int MapSize { get; private set; } = Const.MAP_WIDTH;

    /// <summary>Nearer than this, ships show their names.</summary>
    public float HideNameDis => (CameraDisMin + CameraDisMax) / 2;

    /// <summary>The height that those give who only know a place on the sea.</summary>
    public float TargetPos_y => TargetPos.Y;

    public void InitMapSize(int size) => MapSize = size;

    public void InitArea()
    {
        maxX = maxZ = (int)(MapSize * GlobalConst.Instance.CELL_SIZE);
        minX = 1000;
        minZ = -1000;
    }

    public void AddGesture() => Object.GetOrAdd<DragGesture>().Recognised.Add(OnDrag);

    public void RemoveGesture() => Object.Get<DragGesture>()?.Recognised.Remove(OnDrag);

    public void UpdateIdealPos(Vector3 pos) => idealPos = pos;

    /// <summary>Looks there at once.</summary>
    public void InitCamera(Vector3 pos)
    {
        TargetPos = pos;
        Object.Position = idealPos = Ideal(Object.Forward);
    }

    /// <summary>Flies to look there.</summary>
    public void FixedCameraPosition(Vector3 targetPos, float distance)
    {
        TargetPos = targetPos;
        CameraDistance = distance;
        idealPos = Ideal((Camera.Main?.Object ?? Object).Forward);
    }

    public void SetCameraPosition(Vector3 targetPos, float distance)
    {
        FixedCameraPosition(targetPos, distance);
        Object.Position = idealPos;
    }

    public void WaitForSecondMoveCamera(Vector3 targetPos, float distance)
    {
        StayHere();
        flight = StartRoutine(MoveLater(targetPos, distance));
    }

    /// <summary>Calls off a flight that hasn't begun.</summary>
    public void StayHere()
    {
        if (flight != null)
            StopRoutine(flight);
        flight = null;
    }

    /// <summary>Sets itself up again and looks at a place.</summary>
    public void ResumeCamera(Vector3 pos)
    {
        Begin();
        CameraTargetRotation = new Vector3(139, 168, 180);
        TargetPos = pos;
        TargetPos = idealPos = Ideal(Object.Forward);
    }

    /// <summary>Runs an action once, two seconds later.</summary>
    public void SetStartFightAction(Action action)
    {
        StartFightAction = action;
        StartRoutine(StartLater());
    }

    public void OnDrag(DragGesture gesture)
    {
        if (!IsDragAndPinch || CheckGuiRaycastObjects())
            return;
        var yaw = Angles.ToRotation(new Vector3(0, Object.Euler.Y, 0));
        var moved = new Vector3(-gesture.Delta.X, 0, -gesture.Delta.Y);
        var way = Stride * Vector3.Transform(moved, yaw);
        if (way != Vector3.Zero && (Object.Get<Camera>() ?? Camera.Main) is { } lens)
            sensitivity = Hold(lens, gesture, way);
        way *= sensitivity;
        var target = TargetPos + way;
        // From beyond an edge, where the fight may have put it, it may still come back.
        if (!MayGo(TargetPos.X, target.X, minX, maxX) || !MayGo(TargetPos.Z, target.Z, minZ, maxZ))
            return;
        TargetPos = target;
        idealPos += way;
    }

    public void OnPinch(PinchGesture gesture)
    {
        if (!IsDragAndPinch)
            return;
        if (gesture.Phase != GesturePhase.Updated)
            Object.GetOrAdd<DragGesture>().Enabled = gesture.Phase == GesturePhase.Ended;
        CameraDistance = Math.Clamp(
            CameraDistance - gesture.Delta * distanceSpeed,
            CameraDisMin,
            CameraDisMax
        );
        idealPos = Ideal(Object.Forward);
        ChangeShowName();
    }

    public bool CheckGuiRaycastObjects() => Object.World.Pointers.IsOverUi();

    /// <summary>Shows the names of ships only from near.</summary>
    public void ChangeShowName()
    {
        var shows = HideNameDis > CameraDistance;
        if (fight.IsGone() || shows == showsNames)
            return;
        showsNames = shows;
        fight.SetShipNameShow(shows);
    }

    /// <summary>Looks straight down on the whole map, for the choice of a landing place.</summary>
    public void InitPvpPosition()
    {
        Enabled = false;
        Object.Position = new Vector3(11369, 8800, 11976);
        Object.Euler = new Vector3(90, 0, 0);
        SetLens(fieldOfView: 120, far: 11500);
    }

    public void ResumePvpPosition()
    {
        Enabled = true;
        Object.Euler = new Vector3(37, 45, 0);
        SetLens(fieldOfView: 40, far: 6000);
    }

    /// <summary>The place on the sea in the middle of the screen; the world's corner when there is none.</summary>
    public Vector3 GetScreenMiddlePoint()
    {
        if ((CameraScript ?? Camera.Main) is not { } camera)
            return Vector3.Zero;
        var middle = Engine.Screen.Size / 2;
        return Physics.Cast(camera.ScreenRay(middle), out var hit, Reach, Layers.Mask("Sea"))
            ? hit.Point
            : Vector3.Zero;
    }

    private RapidBlurEffect AddBlur()
    {
        var blur = Object.Add<RapidBlurEffect>();
        blur.IgnoreFieldOfView = true;
        return blur;
    }

    /// <summary>With the effect that the scene has for it, or with one that leaves the view as wide as it is.</summary>
    public void ShowRapidBlurEffect()
    {
        BlurEffect ??= AddBlur();
        BlurEffect.Enabled = true;
    }

    protected override void OnStarted()
    {
        Object.GetOrAdd<PinchGesture>().Recognised.Add(OnPinch);
        if (IsNeedStart)
            Begin();
    }

    protected override void OnLateFrame()
    {
        Object.Position = Vector3.Lerp(
            Object.Position,
            idealPos,
            Math.Min(1, moveSpeed * Clock.Delta)
        );
        if (!hasTurned && !IsNeedStart)
            TurnToStart();
        if (CamTransform is { } tilted)
        {
            var goal = Quaternion.Slerp(
                Angles.ToRotation(CameraStartRotate),
                Angles.ToRotation(CameraRotate),
                Percent
            );
            tilted.LocalRotation = Quaternion.Slerp(
                tilted.LocalRotation,
                goal,
                Math.Min(1, Clock.Delta)
            );
        }
    }

    private static bool MayGo(float from, float to, float least, float most) =>
        (to >= least || to > from) && (to <= most || to < from);

    private static void SetLens(float fieldOfView, float far)
    {
        if (Camera.Main is not { } camera)
            return;
        camera.FieldOfView = fieldOfView;
        camera.Far = far;
    }

    /// <summary>The part of a way of the view on which the sea slips least from under the finger.</summary>
    private static float Hold(Camera lens, DragGesture finger, Vector3 way)
    {
        // Towards the horizon a pixel is a mile of sea, so there it counts as one in the middle.
        var middle = lens.TargetSize.Y / 2;
        var ray = lens.ScreenRay(finger.Position with { Y = Math.Min(finger.Position.Y, middle) });
        var sea = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
        var slid = (lens.WorldToScreen(sea - way / 10) - lens.WorldToScreen(sea)) * 10;
        return Vector2.Dot(new Vector2(slid.X, slid.Y), finger.Delta)
            / (slid with { Z = 0 }).LengthSquared();
    }

    private Vector3 Ideal(Vector3 forward) => TargetPos - CameraDistance * forward;

    private void Begin()
    {
        InitArea();
        IsDragAndPinch = !needInit;
        fight = Object.World.Find("FightManager")?.Get<FightReplayManager>();
        AddGesture();
        CameraDistance = StartDistance;
        showsNames = true;
        idealPos = Ideal(Object.Forward);
    }

    private void TurnToStart()
    {
        var goal = Angles.ToRotation(CameraTargetRotation);
        if (Math.Abs(Quaternion.Dot(Object.Rotation, goal)) > 0.999999f)
        {
            moveSpeed = 2;
            hasTurned = true;
        }
        else
            Object.Rotation = Quaternion.Slerp(
                Object.Rotation,
                goal,
                Math.Min(1, Clock.Delta * CameraRotationSpeed)
            );
    }

    private IEnumerator MoveLater(Vector3 targetPos, float distance)
    {
        yield return Wait.Seconds(1);
        FixedCameraPosition(targetPos, distance);
    }

    private IEnumerator StartLater()
    {
        yield return Wait.Seconds(SecondsToStart);
        if (StartFightAction is not { } action)
            yield break;
        StartFightAction = null;
        Enabled = true;
        action();
    }
}
