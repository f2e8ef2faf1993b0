namespace Saltmere.Engine;

/// <summary>
/// Chooses clips by triggers and switches. A trigger leads to its clip once; a switch that is on leads to its
/// clip and holds it there. A clip may name the one that follows it.
/// </summary>
public sealed class Animator : Animation
{
    private readonly Dictionary<string, bool> switches = [];
    private readonly HashSet<string> triggers = [];

    public void SetTrigger(string name) => triggers.Add(name);

    public void SetBool(string name, bool isOn) => switches[name] = isOn;

    public bool GetBool(string name) => switches.GetValueOrDefault(name);

    protected override void OnAnimate()
    {
        Choose();
        base.OnAnimate();
    }

    /// <summary>What was called for late in the frame begins with its picture, not a frame after it.</summary>
    protected override void OnSettle()
    {
        if (triggers.Count > 0)
            Choose();
    }

    private protected override void OnClipEnd(Clip clip)
    {
        if (clip.Then != null)
            Play(clip.Then);
    }

    private void Choose()
    {
        foreach (var clip in Clips)
        {
            var isTriggered = false;
            if (!IsCalledFor(clip, ref isTriggered) || (clip == Current && !isTriggered))
                continue;
            Play(clip);
            break;
        }
        triggers.Clear();
    }

    private bool IsCalledFor(Clip clip, ref bool isTriggered)
    {
        if (clip.When.Count == 0)
        {
            isTriggered = triggers.Contains(clip.Name);
            return isTriggered || GetBool(clip.Name);
        }
        foreach (var (name, isOn) in clip.When)
        {
            var isSet = triggers.Contains(name);
            isTriggered |= isSet;
            if ((isSet || GetBool(name)) != isOn)
                return false;
        }
        return true;
    }
}
