using System.Numerics;

namespace Saltmere.Engine;

/// <summary>How a picture fills its rectangle.</summary>
public enum ImageKind
{
    Plain,

    /// <summary>Corners keep their size, edges and middle stretch.</summary>
    Sliced,

    Tiled,

    /// <summary>Shows only a share of the picture.</summary>
    Filled,
}

/// <summary>The way in which a filled image grows.</summary>
public enum FillDirection
{
    Horizontal,
    Vertical,
    Round,
}

/// <summary>Shows a sprite, or a plain colour when it has none.</summary>
public class Image : Graphic
{
    private Sprite? sprite;
    private ImageKind kind;
    private Vector4 border;
    private float amount = 1;
    private FillDirection direction;
    private bool fromEnd;
    private bool keepsAspect;

    public Sprite? Sprite
    {
        get => sprite;
        set => Set(ref sprite, value);
    }

    public ImageKind Kind
    {
        get => kind;
        set => Set(ref kind, value);
    }

    /// <summary>Left, bottom, right, top: what isn't stretched; 0 takes the sprite's own.</summary>
    public Vector4 Border
    {
        get => border;
        set => Set(ref border, value);
    }

    /// <summary>The share that a filled image shows.</summary>
    public float Amount
    {
        get => amount;
        set => Set(ref amount, Math.Clamp(value, 0, 1));
    }

    public FillDirection Direction
    {
        get => direction;
        set => Set(ref direction, value);
    }

    /// <summary>Fills from the right or from above; a round one against the clock.</summary>
    public bool FromEnd
    {
        get => fromEnd;
        set => Set(ref fromEnd, value);
    }

    public bool KeepsAspect
    {
        get => keepsAspect;
        set => Set(ref keepsAspect, value);
    }

    public void SetNativeSize()
    {
        if (sprite != null)
            Rect.Size = sprite.NativeSize;
    }

    protected override void Fill(UiMesh mesh)
    {
        if (sprite is { IsUnloaded: true } or { Texture.IsUnloaded: true })
            mesh.AddQuad(null, Rect.Min, Rect.Max, new Vector4(0, 1, 1, 0), new Color(1, 0, 1));
        else
            ImageQuads.Fill(mesh, this);
    }
}
