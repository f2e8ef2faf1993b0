namespace Saltmere.Engine;

/// <summary>One finger rests at a place for a while.</summary>
public sealed class LongPressGesture : Gesture<LongPressGesture>
{
    private Finger? told;

    /// <summary>Seconds after which it counts.</summary>
    public float Shortest { get; set; } = 0.8f;

    internal override void OnRest()
    {
        var finger = Fingers.Down[0];
        if (
            finger == told
            || finger.HasMoved
            || Fingers.WereSeveral
            || Clock.RealNow - finger.Pressed < Shortest
        )
            return;
        told = finger;
        Recognise(finger.Position);
    }
}
