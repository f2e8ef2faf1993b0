namespace Saltmere.Engine;

/// <summary>One finger goes down and soon up again at the same place.</summary>
public sealed class TapGesture : Gesture<TapGesture>
{
    /// <summary>Seconds after which it is no tap any more.</summary>
    public float Longest { get; set; } = 0.5f;

    internal override void OnRelease(Finger finger, bool isCancelled)
    {
        var isTap = !isCancelled && !finger.HasMoved && !Fingers.WereSeveral;
        if (isTap && Clock.RealNow - finger.Pressed <= Longest)
            Recognise(finger.Position);
    }
}
