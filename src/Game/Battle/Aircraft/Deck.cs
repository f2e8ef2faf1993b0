/*
 * Keeps the take-off and landing points of a ship or island in the owner's own axes and turns them
 * into world places at each request. Of builds a deck and reads the model's points once; after
 * that only the owner's position and rotation move them.
 */
using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// The places of a <see cref="PointControl"/> as they lie on their ship or island, read from the model once. Planes fly
/// by these, whatever the model does.
/// </summary>
internal sealed class Deck
{
    private readonly CommandTransform owner;
    /// <summary>
    /// These defaults stay in force when the model has no PointControl, so that planes still have a
    /// course to fly.
    /// </summary>
    private Vector3 mid = new(0, 20, 0);
    private Vector3 head = new(0, 25, 140);
    private Vector3 takeOff = new(0, 500, 1000);
    private Vector3 back = new(350, 500, -1100);
    private Vector3 back1 = new(-350, 500, -1100);
    private Vector3 stern = new(30, 60, -220);
    private Vector3 stern1 = new(-30, 60, -220);

    private Deck(CommandTransform owner) => this.owner = owner;

    public Vector3 Mid => At(mid);

    public Vector3 Head => At(head);

    public Vector3 TakeOff => At(takeOff);

    public static Deck Of(CommandTransform owner)
    {
        var deck = new Deck(owner);
        var path = owner is BuildingBase ? "Build/PointControl" : "PointControl";
        if (owner.SceneObject?.Find(path)?.Get<PointControl>() is { } points)
            deck.Read(points);
        else
            DebugHelp.LogError("{0} has no deck for planes", owner.SceneObject?.Name);
        return deck;
    }

    public Vector3 NearestBack(Vector3 from) => Nearer(At(back), At(back1), from);

    public Vector3 NearestStern(Vector3 from) => Nearer(At(stern), At(stern1), from);

    /// <summary>
    /// A tie goes to the second point. With an unturned owner at the origin, a plane at (200, 500,
    /// -1100) has the default back points 150 and 550 away, so the first wins.
    /// </summary>
    private static Vector3 Nearer(Vector3 one, Vector3 other, Vector3 from) =>
        Vector3.Distance(one, from) < Vector3.Distance(other, from) ? one : other;

    private void Read(PointControl points)
    {
        // The inverse turn takes out the owner's present rotation, so that At can apply a later
        // one. An unturned owner at (100, 0, 50) with its middle at (100, 20, 50) stores (0, 20,
        // 0).
        var turn = Quaternion.Inverse(owner.Rotation);
        mid = Local(points.MidPosition);
        head = Local(points.HeadPosition);
        takeOff = Local(points.TakeOffPosition);
        back = Local(points.BackPosition);
        back1 = Local(points.BackPoint1!.Position);
        stern = Local(points.GetStrenPoint().Position);
        stern1 = Local(points.Stren1!.Position);

        Vector3 Local(Vector3 place) => Vector3.Transform(place - owner.Position, turn);
    }

    private Vector3 At(Vector3 local) => owner.Position + Vector3.Transform(local, owner.Rotation);
}
