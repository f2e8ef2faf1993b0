using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// Shows a model between the places of the last two steps, so that it moves evenly at any frame rate. The object on
/// which it stands stays where the step put it; no rule may ask the model's place.
/// </summary>
public sealed class StepGlide : Component
{
    /// <summary>What is shown: something below this object that carries no colliders and no points that rules use.</summary>
    public SceneObject? Model;

    private Vector3 fromPlace;
    private Quaternion fromTurn;
    private Vector3 toPlace;
    private Quaternion toTurn;
    private Vector3 offset;
    private Quaternion turn;
    private bool hasPlace;

    /// <summary>Begins anew where the object is: what came from a pool didn't travel here.</summary>
    public void Jump() => hasPlace = false;

    protected override void OnCreated()
    {
        offset = Model?.LocalPosition ?? default;
        turn = Model?.LocalRotation ?? Quaternion.Identity;
    }

    protected override void OnEnabled() => Jump();

    protected override void OnPhysicsStep()
    {
        (fromPlace, fromTurn) = hasPlace ? (toPlace, toTurn) : (Object.Position, Object.Rotation);
        (toPlace, toTurn) = (Object.Position, Object.Rotation);
        hasPlace = true;
    }

    protected override void OnLateFrame()
    {
        if (!hasPlace || Model.IsGone())
            return;
        var share = Clock.StepShare;
        var at = Quaternion.Slerp(fromTurn, toTurn, share);
        Model.PlaceAt(
            Vector3.Lerp(fromPlace, toPlace, share) + Vector3.Transform(offset, at),
            at * turn
        );
    }
}
