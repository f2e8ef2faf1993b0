using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// Something that flies, runs or falls through a fight. It holds its place itself; what is shown of it only follows,
/// and where nobody watches there is nothing to show.
/// </summary>
public abstract class Projectile : CommandTransform
{
    private Vector3 place;
    private StepFollower? picture;

    protected Projectile(Vector3 start)
    {
        place = start;
        Fight.Current?.Bind(this);
    }

    public override Vector3 Position
    {
        get => place;
        set => place = value;
    }

    /// <summary>Where it heads.</summary>
    public Quaternion Heading { get; protected set; } = Quaternion.Identity;

    /// <summary>How far above its place it is shown.</summary>
    protected float Lift { get; set; }

    /// <summary>What is shown of it, or nothing.</summary>
    protected internal SceneObject? Picture => picture?.Object;

    protected void Show(SceneObject? shown) =>
        picture = shown == null ? null : StepFollower.Begin(shown, Seen, Heading);

    /// <summary>Moves on, looking to where it goes.</summary>
    protected void MoveTo(Vector3 next)
    {
        Heading = Course.Facing(next - place, Heading);
        place = next;
        picture?.Follow(Seen, Heading);
    }

    private Vector3 Seen => place with { Y = place.Y + Lift };

    /// <summary>Leaves the fight; its picture goes back to the pool after some seconds.</summary>
    protected void Leave(CommandContext context, float seconds, Action? returned = null)
    {
        RemoveFromOwner();
        SetRemove();
        if (Picture is { } shown)
            context.BulletPool?.Despawn(shown, seconds, returned);
        picture = null;
    }
}
