namespace Saltmere.Engine;

/// <summary>Tells the layout group around it which size the object wants; without it the object keeps its own.</summary>
public sealed class LayoutElement : Component, INeedsRect
{
    private float minWidth = -1;
    private float minHeight = -1;
    private float preferredWidth = -1;
    private float preferredHeight = -1;
    private float flexibleWidth = -1;
    private float flexibleHeight = -1;
    private bool isIgnored;

    /// <summary>Where room lacks, it shrinks to this; below 0 says nothing, as with all sizes here.</summary>
    public float MinWidth
    {
        get => minWidth;
        set => Set(ref minWidth, value);
    }

    public float MinHeight
    {
        get => minHeight;
        set => Set(ref minHeight, value);
    }

    public float PreferredWidth
    {
        get => preferredWidth;
        set => Set(ref preferredWidth, value);
    }

    public float PreferredHeight
    {
        get => preferredHeight;
        set => Set(ref preferredHeight, value);
    }

    /// <summary>Its share of the room that is left, against those of its neighbours.</summary>
    public float FlexibleWidth
    {
        get => flexibleWidth;
        set => Set(ref flexibleWidth, value);
    }

    public float FlexibleHeight
    {
        get => flexibleHeight;
        set => Set(ref flexibleHeight, value);
    }

    /// <summary>Leaves it out of the layout.</summary>
    public bool IsIgnored
    {
        get => isIgnored;
        set => Set(ref isIgnored, value);
    }

    internal float Min(int axis) => axis == 0 ? minWidth : minHeight;

    internal float Preferred(int axis) => axis == 0 ? preferredWidth : preferredHeight;

    internal float Flexible(int axis) => axis == 0 ? flexibleWidth : flexibleHeight;

    protected override void OnEnabled() => Object.Rect!.SetElement(this);

    protected override void OnDisabled() => Object.Rect?.SetElement(null);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsActiveAndEnabled)
            Object.Rect!.NoteWish();
    }
}
