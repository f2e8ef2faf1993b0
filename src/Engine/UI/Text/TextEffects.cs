using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Draws the graphic once more below itself, a little aside.</summary>
public sealed class Shadow : Component, IMeshEffect
{
    public Color Color { get; set; } = new(0, 0, 0, 0.5f);

    public Vector2 Offset { get; set; } = new(1, -1);

    public void ModifyMesh(UiMesh mesh) => mesh.AddBelow([Offset], Color);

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

    public void ModifyMesh(UiMesh mesh)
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

/// <summary>Colours the graphic from its upper to its lower edge.</summary>
public sealed class GradientEffect : Component, IMeshEffect
{
    private Color top = Color.White;
    private Color bottom = Color.Black;

    public Color TopColor
    {
        get => top;
        set => Change(ref top, value);
    }

    public Color BottomColor
    {
        get => bottom;
        set => Change(ref bottom, value);
    }

    public void SetColor(Color topColor, Color bottomColor) =>
        (TopColor, BottomColor) = (topColor, bottomColor);

    public void ModifyMesh(UiMesh mesh)
    {
        var (low, high) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (ref readonly var vertex in mesh.Vertices)
            (low, high) = (MathF.Min(low, vertex.Position.Y), MathF.Max(high, vertex.Position.Y));
        foreach (ref var vertex in mesh.Vertices)
        {
            var share = high > low ? (vertex.Position.Y - low) / (high - low) : 1;
            var color = Color.Lerp(bottom, top, share);
            vertex = new UiVertex(
                vertex.Position,
                vertex.Uv,
                color.WithAlpha(color.A * (vertex.Color >> 24) / 255f).Packed
            );
        }
    }

    protected override void OnEnabled() => Object.Get<Graphic>()?.Invalidate();

    protected override void OnDisabled() => Object.Get<Graphic>()?.Invalidate();

    private void Change(ref Color field, Color value)
    {
        field = value;
        if (IsActiveAndEnabled)
            Object.Get<Graphic>()?.Invalidate();
    }
}
