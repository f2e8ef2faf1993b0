/*
 * Turns two-finger movement or wheel steps into Started, Updated and Ended events that share one
 * running state. Begin and End guard that state, and Tell sets Phase and Delta before Recognise
 * passes on the middle. Fingers must be measured before they move, since each update compares the
 * new gap with the stored one.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Two fingers part or close, or the wheel turns. Every start is followed by its end, even when it is switched
/// off in between.
/// </summary>
public sealed class PinchGesture : Gesture<PinchGesture>
{
    private bool isRunning;
    private bool isByWheel;
    private Vector2 middle;
    private float gap;

    public GesturePhase Phase { get; private set; }

    /// <summary>How much the gap has grown since the last event, in centimetres of the screen.</summary>
    public float Delta { get; private set; }

    internal override void OnPress(Finger finger)
    {
        // Ends with the old middle, before Measure replaces it; a third finger thus also stops a
        // pinch.
        End();
        if (Fingers.Down.Count == 2)
            Measure();
    }

    internal override void OnMove(Finger finger, Vector2 by)
    {
        if (Fingers.Down.Count != 2)
            return;
        var before = gap;
        if (!isRunning)
        {
            // Returning before Measure keeps the gap from the press, so the first update includes
            // the growth up to here.
            if (!finger.HasMoved)
                return;
            Begin(byWheel: false);
        }
        Measure();
        // At 254 dpi, a gap growing from 300 to 400 pixels gives 100 / 100 = 1 centimetre; closing
        // gives a negative value.
        Tell(GesturePhase.Updated, (gap - before) / (Device.Dpi / 2.54f));
    }

    internal override void OnRelease(Finger finger, bool isCancelled)
    {
        if (!isByWheel)
            End();
        // Going from three fingers to two needs a fresh gap, or the next update would jump.
        if (Fingers.Down.Count == 2)
            Measure();
    }

    internal override void OnWheel(Vector2 position, float centimetres)
    {
        if (isRunning && !isByWheel)
            return;
        middle = position;
        if (!isRunning)
            Begin(byWheel: true);
        Tell(GesturePhase.Updated, centimetres);
    }

    internal override void OnWheelEnd()
    {
        if (isByWheel)
            End();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        End();
    }

    private void Begin(bool byWheel)
    {
        isRunning = true;
        isByWheel = byWheel;
        Tell(GesturePhase.Started, 0);
    }

    private void End()
    {
        if (!isRunning)
            return;
        // Cleared before Tell, so a nested End sends no second Ended.
        isRunning = isByWheel = false;
        Tell(GesturePhase.Ended, 0);
    }

    private void Measure()
    {
        Vector2 a = Fingers.Down[0].Position,
            b = Fingers.Down[1].Position;
        middle = (a + b) / 2;
        gap = Vector2.Distance(a, b);
    }

    private void Tell(GesturePhase phase, float by)
    {
        Phase = phase;
        Delta = by;
        Recognise(middle);
    }
}
