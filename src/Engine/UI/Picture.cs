using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Shows a whole texture, or a part of it: a photograph, or what a camera draws.</summary>
public class Picture : Graphic
{
    private Texture? texture;
    private Vector4 part = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set => Set(ref texture, value);
    }

    /// <summary>Left, lower, right and upper edge of the shown part, as shares; beyond 1 a texture repeats.</summary>
    public Vector4 Part
    {
        get => part;
        set => Set(ref part, value);
    }

    public void SetNativeSize()
    {
        if (texture != null)
            Rect.Size = new Vector2(texture.Width, texture.Height);
    }

    protected override void Fill(UiMesh mesh)
    {
        var isGone = texture is { IsUnloaded: true };
        mesh.AddQuad(
            isGone ? null : texture,
            Rect.Min,
            Rect.Max,
            new Vector4(part.X, 1 - part.Y, part.Z, 1 - part.W),
            isGone ? new Color(1, 0, 1) : Color
        );
    }
}
