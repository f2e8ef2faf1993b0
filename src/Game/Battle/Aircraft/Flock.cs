/*
 * Flies one visible plane of a squadron as a follower of the controller's target. Each refresh
 * turns Offset from the leader into a goal, steers toward it, moves place by one step and lets the
 * picture follow. Place, velocity and heading are kept here, so the flight is the same when there
 * is no picture. AddSpeed drops to zero once the plane reaches a place set through GetOffset.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>One plane that is seen. It heads for its place beside the leader by a sum of weighted rules.</summary>
public sealed class Flock : CommandTransform
{
    /// <summary>Steps of flight between two places of the formation.</summary>
    private const int Apart = 5;

    private const int FileGap = 30;

    private readonly FlockController controller;
    private StepFollower? picture;
    private Vector3 place;
    private Quaternion heading = Quaternion.Identity;
    private bool isSetOffset;

    public Flock(FlockController controller, Vector3 pos, float speed, float addSpeed)
    {
        this.controller = controller;
        place = pos;
        InitData(speed, addSpeed);
    }

    public float Speed = 8;

    /// <summary>What it adds until it has caught up.</summary>
    public float AddSpeed = 8;

    public float centerWeight = 1;
    public float velocityWeight = 1;
    public float separationWeight = 1;
    public float followWeight = 1;
    public float randomizeWeight = 1;
    public Vector3 velocity;

    /// <summary>Its place as seen from the leader, along the axes of the world.</summary>
    public Vector3 Offset;

    public Vector3 TargetOffset;
    public bool IsResumeSpeed;

    public override Vector3 Position
    {
        get => place;
        set => place = value;
    }

    private Vector3 Leader => controller.Target.Position;

    /// <param name="model">Which of the planes on the template it is.</param>
    public void Init(CommandContext context, string? model, bool isCaptainBuff)
    {
        var look = isCaptainBuff ? "fx_fly_teshu" : "Plane";
        // Without a pool or a template picture stays null; the plane is still bound to the fight
        // and flies, only unseen.
        if (context.PlanePool?.GetTransform(look) is { } plane)
        {
            ShowModel(plane, model);
            plane.LocalScale = new Vector3(2);
            picture = StepFollower.Begin(plane, place, controller.Target.Rotation);
        }
        Fight.Current?.Bind(this);
    }

    public void InitData(float speed, float addSpeed)
    {
        (Speed, AddSpeed, centerWeight) = (speed, addSpeed, 100);
        // With centerWeight alone above zero, steer returns 100 times the way to the goal. The
        // refresh cuts that to a direction, so the 100 has no effect on speed.
        velocityWeight = separationWeight = followWeight = randomizeWeight = 0;
    }

    public override void RefreshWithContext()
    {
        var step = GetSpeed() * FrameContext!.millisecondPerFrame / 1000;
        // Until GetOffset has run nothing counts as reached, so the zero Offset at the start can't
        // end the extra speed. The step was worked out before, so this one is still flown with it.
        if (isSetOffset && Course.Flat(Leader + Offset, place) <= step)
        {
            ResumeSpeed();
            IsResumeSpeed = true;
        }
        var wanted = steer();
        // Exactly at its goal the pull is zero; the last velocity is kept, so that the plane still
        // has a direction to fly in.
        if (wanted != Vector3.Zero)
            velocity = wanted;
        velocity = Course.Unit(velocity);
        heading = Course.Facing(velocity, heading);
        place += velocity * step;
        picture?.Follow(place, heading);
    }

    public float GetSpeed() => Speed + AddSpeed;

    public void ResumeSpeed() => AddSpeed = 0;

    public Vector3 GetOffset(int index)
    {
        isSetOffset = true;
        // Speed alone sets the gap, so catching up doesn't widen it. If apart comes to 25, index 0
        // gets (25, 0, -50), 1 gets (-25, 0, -25), 2 gets (25, 0, 0) and 3 gets (-25, 0, 25).
        var apart = Speed * Fight.StepMilliseconds / 1000 * Apart;
        return new Vector3(apart - 2 * apart * (index % 2), 0, (index - 2) * apart);
    }

    public void RefreshOffset(int index) => Offset = TargetOffset = GetOffset(index);

    /// <summary>
    /// Puts the planes in file astern, index 2 being 60 units behind the leader. The leader's
    /// rotation is read at this call only, so its later turns don't swing the offset.
    /// </summary>
    public void ResumeOffset(int index) =>
        Offset = -Vector3.Transform(Vector3.UnitZ, controller.Target.Rotation) * (FileGap * index);

    public Vector3 steer()
    {
        var goal = Leader + Offset;
        var sum = (centerWeight + followWeight) * (goal - place);
        if (velocityWeight != 0)
            sum += velocityWeight * (goal - velocity);
        if (separationWeight != 0)
            sum += separationWeight * Separation();
        if (randomizeWeight != 0)
            sum +=
                randomizeWeight * Course.Unit(new Vector3(0, 2 * Dice.Shared.NextSingle() - 1, 0));
        return sum;
    }

    /// <summary>Where the shots of a fighter leave.</summary>
    public SceneObject? GetFighterShootTransform(bool isLeft) =>
        picture?.Object.Find(isLeft ? "ReleasePointLeft" : "ReleasePointRight");

    /// <summary>Puts it away.</summary>
    public void Destory(CommandContext context)
    {
        SetRemove();
        if (picture == null)
            return;
        picture.Object.SetActive(false);
        context.PlanePool?.Despawn(picture.Object, 0.1f);
        // Cleared so that a second call doesn't despawn the same object again.
        picture = null;
    }

    public void Explosion(CommandContext context)
    {
        Destory(context);
        // Both values belong to this object and not to the picture, so they still hold after
        // Destory.
        PlaneCrash.Explode(context, place, velocity);
    }

    /// <summary>Shows one of the planes on a template.</summary>
    internal static void ShowModel(SceneObject? plane, string? model)
    {
        // An unknown model name leaves the template as it is, instead of hiding all its planes.
        if (plane == null || model == null || plane.Find(model) is not { } wanted)
            return;
        foreach (var child in plane.Children)
            if (child.GetInChildren<MeshRenderer>(true) != null)
                child.SetActive(child == wanted);
    }

    private Vector3 Separation()
    {
        var sum = Vector3.Zero;
        // Each neighbour pushes with 1 over its distance: 0.1 from 10 units away, 0.02 from 50.
        // Skipping equal places leaves out the plane itself and avoids a division by zero.
        foreach (var other in controller.FlockList)
            if (other.place != place)
                sum += (place - other.place) / (place - other.place).LengthSquared();
        return sum;
    }
}
