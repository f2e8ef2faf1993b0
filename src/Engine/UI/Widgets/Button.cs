namespace Saltmere.Engine;

/// <summary>A control that does something when it is clicked.</summary>
public class Button : Selectable, IPointerClick
{
    public Button() => PressDepth = 0.04f;

    /// <summary>Whoever taps on wants more of the same, though each tap is paid for or leads to another window.</summary>
    public bool Repeats { get; set; }

    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Clicks it, unless it is switched off.</summary>
    public void Click()
    {
        if (!Answers)
            return;
        BeHeard();
        Clicked.Raise();
    }
}
