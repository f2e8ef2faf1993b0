using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// Keeps gestures off the UI: each finger counts unless it lies on an element itself, which is what the engine does
/// without a filter.
/// </summary>
public sealed class GesturesGlobalFilter : Component
{
    protected override void OnStarted() => Fingers.Filter = null;
}

/// <summary>Gives scripts a place to hear of fingers on the scene: they patch its two methods.</summary>
public sealed class DetecMouseEventGestures : Component
{
    public void OnFingerDown() { }

    public void OnFingerUp() { }

    protected override void OnStarted()
    {
        Object.Get<FingerDown>()?.Recognised.Add(_ => OnFingerDown());
        Object.Get<FingerUp>()?.Recognised.Add(_ => OnFingerUp());
    }
}
