/*
 * Draws two frames of four quads each around its rectangle: the inner one fades from clear at Free
 * units to the full colour at Free + Soft, and the outer one carries that colour on to Far.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>Darkens the screen around its rectangle, softly at the edge.</summary>
public sealed class GuideSpot : Graphic
{
    private const float Far = 4000;

    /// <summary>Units that it leaves free around the rectangle, and in which it grows dark.</summary>
    public float Free = 6;
    public float Soft = 26;

    public GuideSpot() => TakesHits = false;

    protected override void Fill(UiMesh mesh)
    {
        Ring(mesh, Free, Color.WithAlpha(0), Free + Soft, Color);
        Ring(mesh, Free + Soft, Color, Far, Color);
    }

    private void Ring(UiMesh mesh, float near, Color inside, float far, Color outside)
    {
        Span<Vector2> corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        for (var i = 0; i < corners.Length; i++)
        {
            var (one, other) = (corners[i], corners[(i + 1) % corners.Length]);
            mesh.AddQuad(
                null,
                At(one, near, inside),
                At(one, far, outside),
                At(other, far, outside),
                At(other, near, inside)
            );
        }
    }

    /// <summary>
    /// The corner holds only signs, so the margin goes outward on both axes: a 100 by 40 rectangle
    /// with 6 away puts corner (1, 1) at (56, 26) from the centre.
    /// </summary>
    private UiVertex At(Vector2 corner, float away, Color color) =>
        new(Rect.Center + corner * (Rect.Size / 2 + new Vector2(away)), Vector2.Zero, color.Packed);
}
