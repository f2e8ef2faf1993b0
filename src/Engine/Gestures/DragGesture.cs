/*
 * Follows one finger, held in dragged, from the first move that counts until End. Events pass
 * through Tell, which sets Phase and Delta before the listeners hear of them.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>One finger moves over the scene. It ends when the finger lifts or another one comes.</summary>
public sealed class DragGesture : Gesture<DragGesture>
{
    private Finger? dragged;

    public GesturePhase Phase { get; private set; }

    /// <summary>Where the finger went down.</summary>
    public Vector2 StartPosition { get; private set; }

    /// <summary>Pixels since the last event.</summary>
    public Vector2 Delta { get; private set; }

    internal override void OnPress(Finger finger) => End();

    internal override void OnMove(Finger finger, Vector2 by)
    {
        if (dragged == null)
        {
            // After a second finger lifts, the one that stays can start a drag with its next move.
            if (!finger.HasMoved || Fingers.Down.Count > 1)
                return;
            dragged = finger;
            StartPosition = finger.Start;
            Tell(GesturePhase.Started, Vector2.Zero);
        }
        // The starting move also sends an update, unless a listener disabled the gesture and so
        // cleared dragged.
        if (dragged == finger)
            Tell(GesturePhase.Updated, by);
    }

    internal override void OnRelease(Finger finger, bool isCancelled)
    {
        if (finger == dragged)
            End();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Disabling drops the drag without telling an end.
        dragged = null;
    }

    private void End()
    {
        // Told before dragged is cleared, because Tell reads its position.
        if (dragged != null)
            Tell(GesturePhase.Ended, Vector2.Zero);
        dragged = null;
    }

    private void Tell(GesturePhase phase, Vector2 by)
    {
        Phase = phase;
        Delta = by;
        Recognise(dragged!.Position);
    }
}
