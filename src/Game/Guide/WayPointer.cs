using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>The arrow on the button to which a task has led. It shows only while the player can press that.</summary>
public sealed class WayPointer : Component
{
    private GuideTarget target = null!;

    protected override void OnStarted() => target = new GuideTarget(() => Object.Parent);

    protected override void OnLateFrame() =>
        // Whoever has just pressed it takes it away in this frame.
        Object.Find("Arrow")?.SetActive(target.Look() == TargetState.Free);
}
