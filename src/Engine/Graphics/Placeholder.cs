/*
 * Builds a magenta and black texture, a sprite over it and a magenta box once, when the class is
 * first initialised, and hands out those same instances afterwards. For picks one by asset type,
 * but makes a new material at each call. MakeObject builds a scene object instead, and a renderer
 * whose mesh was unloaded draws the box.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>What stands in for missing content, so that it is seen and the game goes on.</summary>
public static class Placeholder
{
    /// <summary>
    /// Must stay above Texture and Mesh: static initialisers run in textual order, and both makers
    /// read it.
    /// </summary>
    private static readonly uint Loud = new Color(1, 0, 1).Packed;

    public static Texture Texture { get; } = MakeTexture();

    public static Sprite Sprite { get; } = new(Texture) { PixelsPerUnit = 0.25f };

    public static Mesh Mesh { get; } = MakeMesh();

    /// <summary>The stand-in for a kind of asset; null where nothing is better, as for sounds.</summary>
    public static Asset? For(Type kind) =>
        kind == typeof(Sprite) ? Sprite
        : kind == typeof(Texture) ? Texture
        : kind == typeof(Mesh) ? Mesh
        : kind == typeof(Material) ? new Material("Missing", "missing")
        : kind == typeof(Font) ? Font.Default
        : null;

    /// <summary>A loud box in place of a model; in the UI, one with the name of what is missing.</summary>
    public static SceneObject MakeObject(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent);
        // Without a parent, or under one that has no Rect, it belongs to the world.
        if (parent?.Rect == null)
        {
            made.Add<MeshRenderer>().Mesh = Mesh;
            return made;
        }
        made.Add<Image>().Color = new Color(1, 0, 1);
        made.Rect!.Size = new Vector2(300, 100);
        var label = new SceneObject("Name", made).Add<Label>();
        label.Text = name;
        label.Align = Alignment.Center;
        label.Rect.Fill();
        return made;
    }

    private static Texture MakeTexture()
    {
        const int size = 8;
        var pixels = new byte[size * size * 4];
        // Checks of 2 by 2 pixels: i = 2 gives 1 + 0, odd and black; i = 18 gives 9 + 1, even and
        // loud.
        for (var i = 0; i < size * size; i++)
            BitConverter.TryWriteBytes(
                pixels.AsSpan(i * 4),
                (i / 2 + i / size / 2) % 2 == 0 ? Loud : Color.Black.Packed
            );
        return new Texture("Missing", size, size, pixels) { IsSharp = true };
    }

    private static Mesh MakeMesh()
    {
        const float half = 10;
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (var axis in new[] { 0, 1, 2 })
        foreach (var side in new[] { -1, 1 })
        {
            var normal = new Vector3 { [axis] = side };
            var across = new Vector3 { [(axis + 1) % 3] = half };
            // The sign keeps across x along pointing outward, so opposite faces both wind outward.
            var along = new Vector3 { [(axis + 2) % 3] = half * side };
            // Raised by half, the box stands on its origin, from y = 0 to 20.
            var center = normal * half + new Vector3(0, half, 0);
            var first = vertices.Count;
            foreach (var (a, b) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
                vertices.Add(new(center + a * across + b * along, normal, default, Loud));
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return new Mesh("Missing", [.. vertices], [.. indices]);
    }
}
