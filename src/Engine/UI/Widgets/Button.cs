namespace Saltmere.Engine;

/// <summary>A control that does something when it is clicked.</summary>
public class Button : Selectable, IPointerClick
{
    public Button() => PressDepth = 0.04f;

    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Clicks it, unless it is switched off.</summary>
    public void Click()
    {
        if (Answers)
            Clicked.Raise();
    }
}
