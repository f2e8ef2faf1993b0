using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Draws the graphic once more below itself, a little aside.</summary>
public sealed class Shadow : Component, IMeshEffect
{
    public Color Color { get; set; } = new(0, 0, 0, 0.5f);

    public Vector2 Offset { get; set; } = new(1, -1);

    public void Change(UiMesh mesh) => mesh.AddBelow([Offset], Color);

    protected override void OnEnabled() => Object.Get<Graphic>()?.Invalidate();

    protected override void OnDisabled() => Object.Get<Graphic>()?.Invalidate();
}

/// <summary>Gives the graphic an edge in another colour.</summary>
public sealed class Outline : Component, IMeshEffect
{
    /// <summary>Wider edges than this show gaps between four copies.</summary>
    private const float WidestOfFour = 1.2f;

    public Color Color { get; set; } = new(0, 0, 0, 0.6f);

    public float Width { get; set; } = 1;

    public void Change(UiMesh mesh)
    {
        var slant = Width * 0.7f;
        Span<Vector2> offsets =
        [
            new(-slant, -slant),
            new(-slant, slant),
            new(slant, slant),
            new(slant, -slant),
            new(Width, 0),
            new(-Width, 0),
            new(0, Width),
            new(0, -Width),
        ];
        mesh.AddBelow(Width > WidestOfFour ? offsets : offsets[..4], Color);
    }

    protected override void OnEnabled() => Object.Get<Graphic>()?.Invalidate();

    protected override void OnDisabled() => Object.Get<Graphic>()?.Invalidate();
}
