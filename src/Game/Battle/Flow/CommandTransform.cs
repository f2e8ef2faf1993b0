using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// A node that is refreshed by itself in every step, after the tree has run; most are bound to an object of the
/// scene. One without an object is bound by <see cref="Fight.Bind"/>.
/// </summary>
public class CommandTransform : CommandBase
{
    private CommandUpdate? update;

    public StateMachine? StateMachineSystem;
    public CheckFightObjectIsInsideCamera? CheckFightObjectIsInsideCamera;
    public bool bObjectIsInsideCamera;
    public bool bIsCheckSceneObjectInCameraInside;

    internal bool IsBound;

    protected SceneObject? Obj { get; private set; }

    public SceneObject? SceneObject
    {
        get => Obj;
        set
        {
            Obj = value;
            if (value == null)
                return;
            update = value.Add<CommandUpdate>();
            update.CommandTransform = this;
            Fight.Current?.Bind(this);
        }
    }

    /// <summary>The context of the last step in which it ran; it isn't refreshed before its first one.</summary>
    public CommandContext? FrameContext { get; set; }

    public virtual Vector3 Position
    {
        get => Obj!.Position;
        set => Obj!.Position = value;
    }

    public Vector3 LocalPosition
    {
        get => Obj!.LocalPosition;
        set => Obj!.LocalPosition = value;
    }

    public Vector3 EulerAngles
    {
        get => Obj!.Euler;
        set => Obj!.Euler = value;
    }

    public Vector3 LocalEulerAngles
    {
        get => Obj!.LocalEuler;
        set => Obj!.LocalEuler = value;
    }

    public Vector3 LocalScale
    {
        get => Obj!.LocalScale;
        set => Obj!.LocalScale = value;
    }

    public Quaternion Rotation
    {
        get => Obj!.Rotation;
        set => Obj!.Rotation = value;
    }

    public Quaternion LocalRotation
    {
        get => Obj!.LocalRotation;
        set => Obj!.LocalRotation = value;
    }

    public override void Run(CommandContext context)
    {
        base.Run(context);
        FrameContext = context;
    }

    public override void SetRemove()
    {
        base.SetRemove();
        if (update is { IsDestroyed: false })
            update.Destroy();
        update = null;
    }

    public virtual void TestRefresh() { }

    /// <summary>What it does by itself in a step.</summary>
    public virtual void RefreshWithContext() { }

    public virtual float GetDistance(Vector3 position) => Vector3.Distance(Position, position);

    public float GetDistance(CommandTransform transTo) => GetDistance(transTo.Position);

    /// <summary>Moves toward its place plus the direction, by no more than the distance.</summary>
    public virtual void Translate(Vector3 direction, float maxDistanceDelta)
    {
        var length = direction.Length();
        Position +=
            length <= maxDistanceDelta ? direction : direction * (maxDistanceDelta / length);
    }

    public void Rotate(float xAngle, float yAngle, float zAngle) =>
        LocalRotation *= Angles.ToRotation(new Vector3(xAngle, yAngle, zAngle));

    public void LookAt(Vector3 target) => Obj?.LookAt(target);

    /// <summary>Turns smoothly toward a point, by what a step allows.</summary>
    public void SetEulerAngles(Vector3 lookAtPosition)
    {
        var old = EulerAngles;
        LookAt(lookAtPosition);
        var target = EulerAngles;
        EulerAngles = new Vector3(
            Approach(old.X, target.X),
            Approach(old.Y, target.Y),
            Approach(old.Z, target.Z)
        );
    }

    public void IsCheckGameObejectInCameraInside(bool bCheckParam) =>
        bIsCheckSceneObjectInCameraInside = bCheckParam;

    /// <summary>Asks the model below a path whether a camera sees it; looks only, no rule may go by it.</summary>
    public void CkeckSceneObjectInCameraInsideLoopProcess(CommandBase? commandBase)
    {
        if (!bIsCheckSceneObjectInCameraInside)
            return;
        if (CheckFightObjectIsInsideCamera.IsGone())
            CheckFightObjectIsInsideCamera = ProbePath(commandBase) is { } path
                ? Obj?.Find(path)?.Get<CheckFightObjectIsInsideCamera>()
                : null;
        if (CheckFightObjectIsInsideCamera is { } probe)
            bObjectIsInsideCamera = probe.GetObjectIsInsideCamera();
    }

    public bool GetSceneObjectInCameraSide() => bObjectIsInsideCamera;

    private static string? ProbePath(CommandBase? owner) =>
        owner switch
        {
            Ships.ShipBase => "ShipObject/Ship",
            Buildings.BuildCommand => "Build/GunParent",
            _ => null,
        };

    /// <summary>One step of a damped approach that begins at rest and takes the shorter way round.</summary>
    private static float Approach(float from, float to)
    {
        const float smoothing = 0.075f;
        const float step = Fight.StepMilliseconds / 1000f;
        var omega = 2 / smoothing;
        var x = omega * step;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var off = from - to;
        off -= 360 * MathF.Round(off / 360);
        return from - off + off * (1 + omega * step) * decay;
    }
}
