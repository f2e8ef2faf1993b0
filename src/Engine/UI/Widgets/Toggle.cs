namespace Saltmere.Engine;

/// <summary>A control that is on or off.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool isOn;
    private ToggleGroup? group;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, true);
    }

    /// <summary>Seen while it is on.</summary>
    public Graphic? Mark { get; set; }

    /// <summary>Seen while it is off.</summary>
    public Graphic? OffMark { get; set; }

    /// <summary>Of the toggles in a group only one is on; by default the group on the object right above.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group == value)
                return;
            group?.Members.Remove(this);
            group = value;
            if (IsActiveAndEnabled)
                Join();
        }
    }

    public Signal<bool> Changed { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!Answers)
            return;
        BeHeard();
        IsOn = !isOn;
    }

    /// <summary>Sets it without telling listeners.</summary>
    public void SetQuietly(bool on) => Set(on, false);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        group ??= Object.Parent?.Get<ToggleGroup>();
        Join();
        ShowMarks();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        group?.Members.Remove(this);
    }

    private void Join()
    {
        if (group == null || group.Members.Contains(this))
            return;
        group.Members.Add(this);
        if (isOn)
            group.NoteOn(this);
    }

    private void Set(bool on, bool tells)
    {
        if (isOn == on || (!on && IsActiveAndEnabled && group?.Keeps(this) == true))
            return;
        isOn = on;
        if (on && IsActiveAndEnabled)
            group?.NoteOn(this);
        ShowMarks();
        if (tells)
            Changed.Raise(on);
    }

    private void ShowMarks()
    {
        if (!Mark.IsGone())
            Mark.Enabled = isOn;
        if (!OffMark.IsGone())
            OffMark.Enabled = !isOn;
    }
}

/// <summary>Toggles of which one at most is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether the one that is on can be switched off.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Active => Members.Find(toggle => toggle.IsOn);

    internal List<Toggle> Members { get; } = [];

    internal bool Keeps(Toggle toggle) => !AllowsNone && Active == toggle && !isSwitching;

    private bool isSwitching;

    internal void NoteOn(Toggle changed)
    {
        isSwitching = true;
        foreach (var toggle in Members.ToArray())
            if (toggle != changed)
                toggle.IsOn = false;
        isSwitching = false;
    }
}
