using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A part of a texture for the UI, with borders that keep their size when it is stretched.</summary>
public sealed class Sprite : Asset
{
    public Sprite(string name, Texture texture, float x, float y, float width, float height)
    {
        Name = name;
        Texture = texture;
        X = x;
        Y = y;
        Width = width;
        Height = height;
    }

    public Sprite(Texture texture)
        : this(texture.Name, texture, 0, 0, texture.Width, texture.Height) { }

    public Texture Texture { get; }

    /// <summary>Its left edge in pixels of the texture.</summary>
    public float X { get; }

    /// <summary>Its upper edge in pixels of the texture.</summary>
    public float Y { get; }

    public float Width { get; }

    public float Height { get; }

    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Left, bottom, right, top: what isn't stretched, in units.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Pixels of the texture for each unit that it takes up at its own size.</summary>
    public float PixelsPerUnit { get; init; } = 1;

    public Vector2 NativeSize => new Vector2(Width, Height) / PixelsPerUnit;
}
