using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Something visible on a rectangle of the UI.</summary>
public abstract class Graphic : Component, INeedsRect
{
    private Color color = Color.White;
    private Material? material;
    private Vector2 filledSize;
    private bool isStale = true;
    private bool isRecolored;

    public Color Color
    {
        get => color;
        set => Set(ref color, value);
    }

    /// <summary>Multiplies all its colours; controls show their state with it and leave the colour to others.</summary>
    [Derived]
    public Color Tint
    {
        get;
        set
        {
            isRecolored |= field != value;
            field = value;
        }
    } = Color.White;

    /// <summary>Null draws with the renderer's own UI shader.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            Set(ref material, value);
            Rect.NoteTreeChange();
        }
    }

    /// <summary>Whether touches hit it; those that don't are passed through.</summary>
    public bool TakesHits { get; set; } = true;

    public Rect Rect => Object.Rect!;

    internal UiMesh Mesh { get; } = new();

    /// <summary>Pixels of the window to a unit of its canvas.</summary>
    internal float PixelScale { get; private set; } = 1;

    /// <summary>Whether its pixels are made for the screen's and blur when they lie between them.</summary>
    internal virtual bool IsPixelExact => false;

    /// <summary>Has it filled anew before the next frame is drawn.</summary>
    public virtual void Invalidate() => isStale = true;

    /// <summary>Whether a point, seen from the pivot, lies on it.</summary>
    public virtual bool IsHit(Vector2 local) => Rect.Contains(local);

    protected abstract void Fill(UiMesh mesh);

    protected override void OnEnabled() => Rect.NoteTreeChange();

    protected override void OnDisabled() => Rect.NoteTreeChange();

    /// <summary>Stores a value that shows; answers whether it is a new one.</summary>
    protected bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        Invalidate();
        return true;
    }

    /// <summary>Fills the quads anew where something changed; answers whether it did.</summary>
    internal bool Refresh(float pixelScale)
    {
        var size = Rect.Size;
        if (!isStale && size == filledSize && pixelScale == PixelScale)
        {
            var recolored = isRecolored;
            isRecolored = false;
            return recolored;
        }
        PixelScale = pixelScale;
        isRecolored = false;
        isStale = false;
        filledSize = size;
        Mesh.Clear();
        try
        {
            Fill(Mesh);
            foreach (var component in Object.ComponentList)
                if (component is IMeshEffect effect && component.IsActiveAndEnabled)
                    effect.ModifyMesh(Mesh);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Drawing {this}");
        }
        return true;
    }
}
