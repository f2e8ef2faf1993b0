using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// Stands on the picture of something that holds its place itself, and shows it between its last two places, so that
/// it moves evenly at any frame rate.
/// </summary>
public sealed class StepFollower : Component
{
    private Place from;
    private Place to;
    private Place latest;

    /// <summary>Puts the picture of an object from a pool where its course begins.</summary>
    public static StepFollower Begin(SceneObject picture, Vector3 at, Quaternion turn)
    {
        var follower = picture.GetOrAdd<StepFollower>();
        follower.from = follower.to = follower.latest = new Place(at, turn);
        picture.PlaceAt(at, turn);
        return follower;
    }

    public void Follow(Vector3 at, Quaternion turn) => latest = new Place(at, turn);

    protected override void OnPhysicsStep() => (from, to) = (to, latest);

    protected override void OnLateFrame()
    {
        var share = Clock.StepShare;
        Object.PlaceAt(
            Vector3.Lerp(from.At, to.At, share),
            Quaternion.Slerp(from.Turn, to.Turn, share)
        );
    }

    private readonly record struct Place(Vector3 At, Quaternion Turn);
}
