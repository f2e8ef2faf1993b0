using System.Numerics;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// What all solids have: pos, turn (degrees) and scale; mirror ("x", "z" or "xz": once more on the other side);
/// repeat and step (that often, each so much further on); glow (how much it shines by itself, 0 to 1); and, for
/// a group, the solids inside.
/// </summary>
public static class SolidPlace
{
    /// <param name="error">See <see cref="SolidReader"/>.</param>
    public static void Add(Shape to, TemplateNode node, Making making, float error = 0)
    {
        var read = new SolidReader(node, making, error);
        var own = Solids.Find(node.Tag)!(read);
        foreach (var child in node.Children)
            if (Solids.Find(child.Tag) != null)
                Add(own, child, making, error);
            else if (error <= 0)
                making.Complain(child.Where, $"{child.Tag} can't stand among solids");
        var place = Matrix(read);
        var light = 1 - Math.Clamp(read.Number("glow", 0), 0, 1);
        if (light < 1)
            for (var i = 0; i < own.Triangles.Count; i++)
                own.Triangles[i] = own.Triangles[i] with
                {
                    Color = own.Triangles[i].Color.WithAlpha(light),
                };

        if (error > 0 && node.Tag != "group" && !IsSeen(own, read, light < 1))
            return;
        var repeat = (int)read.Number("repeat", 1);
        var step = read.Vector("step", Vector3.Zero);
        var mirror = read.Text("mirror") ?? "";
        for (var i = 0; i < repeat; i++)
        {
            var at = place * Matrix4x4.CreateTranslation(step * i);
            to.Add(own, at);
            if (mirror.Contains('x'))
                to.Add(own, at * Matrix4x4.CreateScale(-1, 1, 1));
            if (mirror.Contains('z'))
                to.Add(own, at * Matrix4x4.CreateScale(1, 1, -1));
            if (mirror is "xz")
                to.Add(own, at * Matrix4x4.CreateScale(-1, 1, -1));
        }
        read.Finish();
    }

    private static bool IsSeen(Shape shape, SolidReader read, bool shines)
    {
        if (shape.Triangles.Count == 0)
            return false;
        Vector3 min = shape.Triangles[0].A,
            max = min;
        foreach (var triangle in shape.Triangles)
        {
            min = Vector3.Min(Vector3.Min(min, triangle.A), Vector3.Min(triangle.B, triangle.C));
            max = Vector3.Max(Vector3.Max(max, triangle.A), Vector3.Max(triangle.B, triangle.C));
        }
        var size = max - min;
        var length = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        var least = MathF.Min(size.X, MathF.Min(size.Y, size.Z));
        return read.IsSeen(length, size.X + size.Y + size.Z - length - least, shines);
    }

    /// <summary>Where an element stands in the one around it.</summary>
    public static Matrix4x4 Matrix(SolidReader read) =>
        Matrix4x4.CreateScale(read.Vector("scale", Vector3.One))
        * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(read.Vector("turn", Vector3.Zero)))
        * Matrix4x4.CreateTranslation(read.Vector("pos", Vector3.Zero));
}
