namespace Saltmere.Engine;

/// <summary>Tells of each finger that goes down on the scene.</summary>
public sealed class FingerDown : Gesture<FingerDown>
{
    /// <summary>The finger of the last event.</summary>
    public Finger? Finger { get; private set; }

    internal override void OnPress(Finger finger)
    {
        Finger = finger;
        Recognise(finger.Position);
    }
}

/// <summary>Tells of each finger that leaves the scene.</summary>
public sealed class FingerUp : Gesture<FingerUp>
{
    /// <summary>The finger of the last event.</summary>
    public Finger? Finger { get; private set; }

    internal override void OnRelease(Finger finger, bool isCancelled)
    {
        Finger = finger;
        Recognise(finger.Position);
    }
}
