using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// The places around a carrier or an airfield by which planes leave and return: out over head and take-off point,
/// back by one of two points astern, over one of two at the stern to the middle.
/// </summary>
public sealed class PointControl : Component
{
    public SceneObject? MidPoint;
    public SceneObject? Head;
    public SceneObject? TakeOffPoint;
    public SceneObject? BackPoint;
    public SceneObject? BackPoint1;
    public SceneObject? Stren;
    public SceneObject? Stren1;

    public Vector3 MidPosition => MidPoint!.Position;

    public Vector3 HeadPosition => Head!.Position;

    public Vector3 TakeOffPosition => TakeOffPoint!.Position;

    public Vector3 BackPosition => BackPoint!.Position;

    public SceneObject GetBackPoint() => BackPoint!;

    public SceneObject GetStrenPoint() => Stren!;

    public SceneObject GetNearestBackPoint(Vector3 position) =>
        Nearer(BackPoint!, BackPoint1!, position);

    public SceneObject GetNearestStrenPoint(Vector3 position) => Nearer(Stren!, Stren1!, position);

    public Vector3 StrenPosition(Vector3 position) => GetNearestStrenPoint(position).Position;

    private static SceneObject Nearer(SceneObject one, SceneObject other, Vector3 position) =>
        Vector3.Distance(one.Position, position) < Vector3.Distance(other.Position, position)
            ? one
            : other;
}
