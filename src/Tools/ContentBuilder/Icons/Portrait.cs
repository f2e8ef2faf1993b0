/*
 * Renders a built model to a picture in plain code, without a graphics device. Draw reads the
 * entry's parameters, lets ModelParts gather the meshes, and has Corners turn them into lit
 * corners in the viewer's space. A DepthCanvas fits and draws these in threes and shrinks the
 * result to the pixels of a VectorPicture. The turn is part of the places given to ModelParts,
 * while the tilt comes last, so that heights and light are taken from the upright model.
 */
using System.Numerics;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Models;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>
/// A picture of a model for cards and lists: model (its path), size, turn and tilt (from where it is seen, in degrees),
/// guns and planes (what stands on those mounts), afloat (only what is above the water).
/// </summary>
public static class Portrait
{
    /// <summary>
    /// Pixels for each unit of size. With Fineness the usual 128 by 96 units become 768 by 576
    /// points, which shrink to 256 by 192 pixels.
    /// </summary>
    private const int Detail = 2;

    /// <summary>So many points are drawn for each side of a pixel, and blended.</summary>
    private const int Fineness = 3;

    /// <summary>
    /// Points towards the sun. As the viewer looks along +z, the light comes from the left, from
    /// above and from the viewer's side, however the model is turned.
    /// </summary>
    private static readonly Vector3 Sun = Vector3.Normalize(new Vector3(-0.42f, 0.62f, -0.66f));
    private static readonly Vector3 SunColor = new(1.02f, 0.88f, 0.7f);
    private static readonly Vector3 SkyColor = new(0.5f, 0.58f, 0.7f);
    private static readonly Vector3 SeaColor = new(0.4f, 0.44f, 0.52f);

    public static VectorPicture? Draw(TemplateNode entry, Making making)
    {
        var read = new SolidReader(entry, making);
        var size = read.Pair("size", new Vector2(128, 96));
        var mounted = new Dictionary<string, string>();
        if (read.Text("guns") is { } guns)
            mounted["MainGun"] = mounted["EmplacementGun"] = guns;
        if (read.Text("planes") is { } planes)
            mounted["Slot"] = planes;
        var turn = Angles.ToRotation(0, read.Number("turn", 215), 0);
        var tilt = Angles.ToRotation(-read.Number("tilt", 18), 0, 0);
        // No height is below negative infinity, so without "afloat" nothing is cut off.
        var ground = read.Flag("afloat") ? 0 : float.NegativeInfinity;
        var model = read.Text("model") ?? "";
        read.Finish();

        var parts = new ModelParts(making);
        parts.Add(model, Matrix4x4.CreateFromQuaternion(turn), mounted);
        // Kept as a list because the corners are gone through twice, by Fit and by Draw. Their
        // order is that of the mesh's indices, three to a triangle, and must stay so.
        var corners = parts.Parts.SelectMany(part => Corners(part.Mesh, part.Place, tilt)).ToList();
        if (corners.Count == 0)
        {
            making.Complain(entry.Where, $"there is no model {model}");
            return null;
        }
        var canvas = new DepthCanvas(
            (int)size.X * Detail * Fineness,
            (int)size.Y * Detail * Fineness,
            ground
        );
        canvas.Fit(corners);
        for (var i = 0; i < corners.Count; i += 3)
            canvas.Draw(corners[i], corners[i + 1], corners[i + 2]);
        return new VectorPicture(
            entry["name"] ?? "",
            (int)size.X * Detail,
            (int)size.Y * Detail,
            canvas.Shrink(Fineness),
            Detail,
            Vector4.Zero
        );
    }

    private static IEnumerable<SeenCorner> Corners(Mesh mesh, Matrix4x4 place, Quaternion tilt)
    {
        foreach (var index in mesh.Indices)
        {
            var vertex = mesh.Vertices[index];
            var point = Vector3.Transform(vertex.Position, place);
            var normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, place));
            // The height is taken before the tilt; afterwards the water's surface would no longer
            // be level and the cut would run askew.
            yield return new SeenCorner(
                Vector3.Transform(point, tilt),
                Lit(vertex.Color, normal),
                point.Y
            );
        }
    }

    private static Vector3 Lit(uint packed, Vector3 normal)
    {
        var color = new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) / 255;
        // An upward normal takes the sky's colour, a downward one the sea's, a level one half of
        // both. Facing up, red gets about 1.02 * 0.62 + 0.5 = 1.13, more than 1, which Shrink
        // clamps.
        var light =
            SunColor * MathF.Max(0, Vector3.Dot(normal, Sun))
            + Vector3.Lerp(SeaColor, SkyColor, normal.Y / 2 + 0.5f);
        // Lamps and windows shine by themselves.
        return color * Vector3.Lerp(new Vector3(1.2f), light, (packed >> 24) / 255f);
    }
}
