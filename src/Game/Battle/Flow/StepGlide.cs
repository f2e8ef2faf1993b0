using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// Shows an object that steps move between the places of its last two steps, so that it moves evenly at any frame rate.
/// It is there for the picture only: once that is drawn, the object stands again where the step put it.
/// </summary>
public sealed class StepGlide : Component
{
    private Place older;
    private Place newer;
    private Place real;
    private bool hasPlace;
    private bool isShown;
    private Routine? puttingBack;

    private Place Present
    {
        get => new(Object.LocalPosition, Object.LocalRotation);
        set => (Object.LocalPosition, Object.LocalRotation) = (value.At, value.Turn);
    }

    /// <summary>Begins anew where the object is: what came from a pool didn't travel here.</summary>
    public void Jump() => hasPlace = false;

    protected override void OnEnabled()
    {
        Jump();
        isShown = false;
        // It ended when the object went back to its pool.
        if (puttingBack is not { IsDone: false })
            puttingBack = StartRoutine(PutBack());
    }

    protected override void OnPhysicsStep()
    {
        (older, newer) = hasPlace ? (newer, Present) : (Present, Present);
        hasPlace = true;
    }

    protected override void OnLateFrame()
    {
        if (!hasPlace)
            return;
        (isShown, real) = (true, Present);
        // Whoever steps the fight may do so before or after this has noted the place.
        var (from, to) = real.At == newer.At ? (older, newer) : (newer, real);
        Present = new Place(
            Vector3.Lerp(from.At, to.At, Clock.StepShare),
            Quaternion.Slerp(from.Turn, to.Turn, Clock.StepShare)
        );
    }

    private IEnumerator PutBack()
    {
        while (true)
        {
            yield return Wait.FrameEnd;
            if (isShown)
                Present = real;
            isShown = false;
        }
    }

    private readonly record struct Place(Vector3 At, Quaternion Turn);
}
