namespace Saltmere.Engine;

/// <summary>A control that does something when it is clicked.</summary>
public class Button : Selectable, IPointerClick
{
    public Button() => PressDepth = 0.04f;

    /// <summary>Plays a button's sound by name; the sound output puts itself in here.</summary>
    public static Action<string, SceneObject>? PlaySound { get; set; }

    /// <summary>The sound that a click makes; null makes none.</summary>
    public string? Sound { get; set; }

    /// <summary>Whoever taps on wants more of the same, though each tap is paid for or leads to another window.</summary>
    public bool Repeats { get; set; }

    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Clicks it, unless it is switched off.</summary>
    public void Click()
    {
        if (!Answers)
            return;
        if (Sound != null)
            PlaySound?.Invoke(Sound, Object);
        Clicked.Raise();
    }
}
