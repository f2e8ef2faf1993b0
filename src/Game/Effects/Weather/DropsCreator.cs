using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Fills a box with quads that look at the camera. A corner's colour holds what moves its drop or flake apart from the
/// others, as a mesh has one pair of texture coordinates.
/// </summary>
public abstract class DropsCreator : Component
{
    public int numberOfParticles = 400;
    public float areaSize = 40;
    public float areaHeight = 15;
    public float particleSize = 0.2f;
    public float flakeRandom = 0.1f;

    /// <summary>Null for less than two particles.</summary>
    public Mesh? CreateMesh()
    {
        var quads = numberOfParticles / 2;
        if (quads < 1)
            return null;
        var camera = Camera.Main?.Object;
        var right = camera?.Right ?? Vector3.UnitX;
        var normal = -(camera?.Forward ?? Vector3.UnitZ);
        var helper = new MeshHelper();
        for (var i = 0; i < quads; i++)
        {
            var center = new Vector3(
                areaSize * (Draw() - 0.5f),
                areaHeight * Draw(),
                areaSize * (Draw() - 0.5f)
            );
            var size = 0.6f + Draw() * 0.4f;
            var (width, height) = Measure(size);
            var (w, h) = (right * width, Vector3.UnitY * height);
            var (place, own) = Look(i);
            helper.AddQuard(
                [center - w - h, center + w - h, center + w + h, center - w + h],
                own,
                [
                    new(place.X, place.Y),
                    new(place.Z, place.Y),
                    new(place.Z, place.W),
                    new(place.X, place.W),
                ],
                [normal, normal, normal, normal]
            );
        }
        // A point holds the room below open, or cameras would pass over a box whose particles are still falling.
        var lowest = new Vector3(0, -Fall, 0);
        helper.AddQuard([lowest, lowest, lowest, lowest], default, new Vector2[4]);
        var mesh = new Mesh(GetType().Name, [], []);
        helper.FillMesh(mesh);
        return mesh;
    }

    /// <summary>How far the material lets particles sink below the box.</summary>
    protected virtual float Fall => 0;

    protected static float Draw() => Dice.Shared.NextSingle();

    /// <summary>Half the width and height of a particle, for a size from 0.6 to 1.</summary>
    protected abstract (float Width, float Height) Measure(float size);

    /// <summary>Left, lower, right and upper edge of its part of the picture, and what is its own.</summary>
    protected abstract (Vector4 Place, Color Own) Look(int index);
}

public sealed class RainDropsCreator : DropsCreator
{
    protected override (float Width, float Height) Measure(float size) =>
        (size * particleSize * 0.3f, particleSize + size * flakeRandom);

    protected override (Vector4 Place, Color Own) Look(int index) =>
        (
            index % 2 == 0 ? new Vector4(0, 0, 0.5f, 1) : new Vector4(0.5f, 0, 1, 1),
            new Color(Dice.Shared.Next(4) / 3f, Dice.Shared.Next(2), 0)
        );
}

public sealed class SnowDropsCreator : DropsCreator
{
    protected override float Fall => areaHeight;

    protected override (float Width, float Height) Measure(float size) =>
        (size * particleSize, size * particleSize * 1.5f);

    protected override (Vector4 Place, Color Own) Look(int index)
    {
        var quarter = Dice.Shared.Next(4);
        var (left, low) = (quarter is 1 or 2 ? 0.5f : 0, quarter >= 2 ? 0.5f : 0);
        return (new Vector4(left, low, left + 0.5f, low + 0.5f), new Color(Draw(), Draw(), 0));
    }
}
