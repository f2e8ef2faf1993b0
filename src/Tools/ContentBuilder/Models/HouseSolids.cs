using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>What makes a box a house.</summary>
public static class HouseSolids
{
    /// <summary>So far panes stand before their wall; less flickers from afar.</summary>
    private const float Gap = 0.12f;

    /// <summary>
    /// size (width, height, length), ridge (its length: as long as the roof for a gable, 0 for a tent), wall (colour
    /// of the gables).
    /// </summary>
    public static Shape Roof(SolidReader read)
    {
        var size = read.Vector("size", new Vector3(1));
        var ridge = read.Number("ridge", size.Z) / 2;
        var color = read.Color("color", Color.White);
        var wall = read.Color("wall", color);
        float x = size.X / 2,
            z = size.Z / 2;
        Vector3 a = new(x, 0, -z),
            b = new(x, 0, z),
            c = new(-x, 0, z),
            d = new(-x, 0, -z),
            front = new(0, size.Y, ridge),
            back = new(0, size.Y, -ridge);
        var shape = new Shape();
        shape.AddQuad(a, back, front, b, color);
        shape.AddQuad(c, front, back, d, color);
        shape.Add(b, front, c, ridge < z ? color : wall);
        shape.Add(d, back, a, ridge < z ? color : wall);
        shape.AddQuad(a, b, c, d, wall);
        return shape;
    }

    /// <summary>
    /// Panes on a wall that faces +z: count (columns, rows), size, apart (from middle to middle), color, lit (the share of them in
    /// which light burns), light (its colour), seed.
    /// </summary>
    public static Shape Windows(SolidReader read)
    {
        var count = read.Pair("count", Vector2.One);
        var size = read.Pair("size", Vector2.One) / 2;
        var step = read.Pair("apart", size * 4);
        var dark = read.Color("color", new Color(0.1f, 0.15f, 0.22f));
        var light = read.Color("light", new Color(1, 0.8f, 0.46f)).WithAlpha(0);
        var lit = read.Number("lit", 0.5f);
        var random = new Random((int)read.Number("seed", 1));
        var shape = new Shape();
        for (var row = 0; row < count.Y; row++)
        for (var column = 0; column < count.X; column++)
        {
            var shown = random.NextSingle() < lit ? light : dark;
            if (!read.IsSeen(size.X * 2, size.Y * 2, shown == light))
                continue;
            var x = (column - (count.X - 1) / 2) * step.X;
            var y = row * step.Y + size.Y;
            shape.AddQuad(
                new Vector3(x + size.X, y - size.Y, Gap),
                new Vector3(x + size.X, y + size.Y, Gap),
                new Vector3(x - size.X, y + size.Y, Gap),
                new Vector3(x - size.X, y - size.Y, Gap),
                shown
            );
        }
        return shape;
    }
}
