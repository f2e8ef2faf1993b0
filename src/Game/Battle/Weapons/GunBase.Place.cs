using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// Where a gun stands and points. Its model is asked once, when it is mounted; from then on the gun knows its place on
/// its owner and its muzzles by itself, with or without a picture.
/// </summary>
public abstract partial class GunBase
{
    private Vector3 mount;
    private Vector3[] muzzles = [];
    private bool isMounted;

    /// <summary>Its heading against that of its owner.</summary>
    private float facing;

    /// <summary>In fights of guilds a gun stands where its owner does.</summary>
    public override Vector3 Position
    {
        get
        {
            if (!isMounted && !Obj.IsGone())
                Mount();
            return IsGuildFight || !isMounted || Owner == null
                ? Owner?.Position ?? default
                : Owner.Position + Vector3.Transform(mount, Owner.Rotation);
        }
        set
        {
            if (!Obj.IsGone())
                Obj.Position = value;
            isMounted = false;
        }
    }

    /// <summary>Where the gun points, upright.</summary>
    public Quaternion Aim => Course.Turn(HeadingNow);

    private float HeadingNow => Course.Heading(Owner!.Rotation) + facing;

    public override float GetDistance(Vector3 position) =>
        Vector3.Distance(IsGuildFight ? Owner!.Position : Position, position);

    /// <summary>Turns toward the target by a share of the angle that is left; true when it points there.</summary>
    public virtual bool GunRotation(CommandContext context)
    {
        if (Targets.IsGone(AttackTransform))
        {
            StateMachineSystem!.OnEvent(StateEvent.GunIdle, null);
            return false;
        }
        if (!IsShore && !IsMainGun)
            return true;
        var wanted = Course.Heading(AttackTransform!.Position - Position);
        var heading = HeadingNow;
        var left = Course.Between(heading, wanted);
        var share = ArtilleryData.RotateTime * 100 / 360 * context.millisecondPerFrame / 1000;
        var turn = left * Math.Clamp(share, 0, 1);
        facing = Course.Between(0, facing + turn);
        // The picture turns about its own mount, which heels with the ship.
        if (Obj?.Parent is { } stand)
            Obj.LocalRotation = Course.Turn(heading + turn - Course.Heading(stand.Rotation));
        return (int)Math.Abs(left - turn) < Aimed;
    }

    /// <summary>Where the next shot leaves; models number their muzzles from 1 and salvos count down.</summary>
    protected Vector3 Muzzle()
    {
        var at = Position;
        return IsGuildFight || LeftShootNum < 1 || LeftShootNum > muzzles.Length
            ? at
            : at + Vector3.Transform(muzzles[LeftShootNum - 1], Aim);
    }

    private void Mount()
    {
        isMounted = true;
        if (Owner == null)
            return;
        var (turret, owner) = (Obj!, Quaternion.Inverse(Owner.Rotation));
        mount = Vector3.Transform(turret.Position - Owner.Position, owner);
        facing = Course.Between(Course.Heading(Owner.Rotation), Course.Heading(turret.Rotation));
        var back = Quaternion.Inverse(turret.Rotation);
        var found = new List<Vector3>();
        while (turret.Find($"paodian_{found.Count + 1:000}") is { } muzzle)
            found.Add(Vector3.Transform(muzzle.Position - turret.Position, back));
        muzzles = [.. found];
    }
}
