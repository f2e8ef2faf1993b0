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
    public static void Add(Shape to, TemplateNode node, Making making)
    {
        var read = new SolidReader(node, making);
        var own = Solids.Find(node.Tag)!(read);
        foreach (var child in node.Children)
            if (Solids.Find(child.Tag) != null)
                Add(own, child, making);
            else
                making.Complain(child.Where, $"{child.Tag} can't stand among solids");
        var place = Matrix(read);
        var light = 1 - Math.Clamp(read.Number("glow", 0), 0, 1);
        if (light < 1)
            for (var i = 0; i < own.Triangles.Count; i++)
                own.Triangles[i] = own.Triangles[i] with
                {
                    Color = own.Triangles[i].Color.WithAlpha(light),
                };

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

    /// <summary>Where an element stands in the one around it.</summary>
    public static Matrix4x4 Matrix(SolidReader read) =>
        Matrix4x4.CreateScale(read.Vector("scale", Vector3.One))
        * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(read.Vector("turn", Vector3.Zero)))
        * Matrix4x4.CreateTranslation(read.Vector("pos", Vector3.Zero));
}
