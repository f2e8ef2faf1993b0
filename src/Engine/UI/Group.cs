using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Fades, locks or opens to touches everything at and below its object.</summary>
public sealed class Group : Component, INeedsRect
{
    public float Alpha { get; set; } = 1;

    /// <summary>Off: buttons and other controls below don't answer.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>Off: touches pass through everything below.</summary>
    public bool BlocksTouches { get; set; } = true;

    /// <summary>Ends the influence of groups above.</summary>
    public bool IgnoresParents { get; set; }

    protected override void OnEnabled() => NoteSwitch();

    protected override void OnDisabled() => NoteSwitch();

    private void NoteSwitch()
    {
        Object.Rect!.NoteTreeChange();
        if (!IsInteractable)
            RefreshControls();
    }

    private void RefreshControls()
    {
        if (Object == null)
            return;
        foreach (var control in Object.GetAllInChildren<Selectable>())
            control.RefreshLook();
    }
}

/// <summary>
/// Cuts off what its children draw outside of its rectangle, and touches there. Where a list goes on beyond an edge, it fades
/// toward that one.
/// </summary>
public sealed class ClipArea : Component, INeedsRect
{
    /// <summary>How far what it shows goes on beyond its left, lower, right and upper edge.</summary>
    internal Vector4 Beyond { get; set; }

    protected override void OnEnabled() => Object.Rect!.NoteTreeChange();

    protected override void OnDisabled() => Object.Rect!.NoteTreeChange();
}
