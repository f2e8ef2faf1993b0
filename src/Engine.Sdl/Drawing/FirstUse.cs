using System.Numerics;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>
/// A picture without anything to be seen, drawn with every shader that the game soon needs. Drivers compile a shader at its
/// first use, and again for other targets, textures and blending: in the midst of the game each time would hold up a frame.
/// </summary>
internal static class FirstUse
{
    /// <summary>How often to draw it, until the driver sees that <see cref="Busy"/> is drawn again and again.</summary>
    public const int Times = 16;

    /// <summary>Drivers compile for meshes that are drawn often apart from others.</summary>
    private static readonly Mesh Busy = Point();

    /// <summary>Sides that are powers of two are a case of their own.</summary>
    private static readonly Texture Wide = Blank(64, 48),
        Odd = Blank(48, 48),
        Square = Blank(64, 64);

    public static FrameData Make(Vector2 size)
    {
        var frame = new FrameData();
        frame.Begin(size);
        frame.Stream.Add(Quads.Vertices);
        (string, Texture)[] waves = [("Waves", WaveMap.Texture), ("Ripples", WaveMap.Ripples)];
        Material ui = Make("ui", 3000),
            effect = Make("effect", 3000, ("MainTexture", Wide));
        var sea = Make("sea", 2000, waves);
        Material[] everywhere =
        [
            Make("lit", 2000),
            sea,
            Make("surf", 2501, ("Waves", WaveMap.Texture)),
            Make("additive", 3000),
            Make("glass", 3000),
            Make("sea RAMP", 2000, [.. waves, ("_AbsorptionScatteringRamp", Square)]),
            Make(
                "sea MIRROR RAMP",
                2000,
                [.. waves, ("_ReflectionMap", Square), ("_AbsorptionScatteringRamp", Square)]
            ),
        ];

        var pass = AddPass(frame, null);
        foreach (var material in everywhere)
            AddMesh(pass, material);
        AddMesh(pass, Make("copy", 3000), Odd);
        AddMesh(pass, sea, Odd, step: 1);
        AddMesh(pass, Make("darkarea", 3000, ("_Mist", Odd)), Odd, step: 1);
        for (var i = 0; i < Times; i++)
            pass.Draws.Add(Item(effect) with { Count = Quads.Vertices });
        foreach (var picture in (Texture[])[Texture.White, Square, Wide, Odd])
            AddQuad(pass, ui, picture);
        AddQuad(pass, Make("ui GREY", 3000), Wide);
        AddQuad(pass, null, Wide); // fades, as lists do toward an edge
        pass.Sort();

        pass = AddPass(frame, new TargetTexture("First use", 8, 8));
        foreach (var material in everywhere)
            AddMesh(pass, material);
        AddMesh(pass, Make("darkarea", 3000), Odd);
        AddMesh(pass, sea, Odd, step: 1);
        pass.Draws.Add(Item(effect) with { Count = Quads.Vertices });
        AddQuad(pass, ui, Square);
        AddQuad(pass, ui, Wide);
        pass.Sort();
        return frame;
    }

    private static Pass AddPass(FrameData frame, TargetTexture? target)
    {
        var pass = frame.AddPass();
        pass.Target = target;
        pass.Viewport = new Vector4(0, 0, 0.01f, 0.01f);
        pass.Clear = ClearKind.Sky;
        pass.View = pass.Projection = Matrix4x4.Identity;
        pass.HasShadows = true;
        return pass;
    }

    private static void AddMesh(Pass pass, Material material, Texture? texture = null, int step = 0)
    {
        foreach (var mesh in (Mesh[])[Point(), Busy])
            pass.Draws.Add(
                Item(material) with
                {
                    Mesh = mesh,
                    Texture = texture,
                    ShaderStep = step,
                }
            );
    }

    /// <summary>Both as a whole and cut off, as lists cut their entries.</summary>
    private static void AddQuad(Pass pass, Material? material, Texture texture)
    {
        var quad = new UiGeometry();
        quad.Begin();
        quad.Add(4);
        foreach (var clip in (Vector4[])[Vector4.Zero, Vector4.One with { X = 0 }])
            pass.Draws.Add(
                Item(Material.Plain) with
                {
                    Material = material,
                    SortKey = DrawOrder.FirstBlended,
                    Ui = quad,
                    Count = 1,
                    Texture = texture,
                    Clip = clip,
                }
            );
    }

    private static DrawItem Item(Material material) =>
        new()
        {
            Material = material,
            Count = 3,
            World = Matrix4x4.Identity,
            SortKey = material.IsOpaque ? 0 : DrawOrder.FirstBlended,
        };

    private static Mesh Point() => new("Point", new MeshVertex[3], [0, 1, 2]);

    private static Texture Blank(int width, int height) =>
        new("Blank", width, height, new byte[width * height * 4]);

    private static Material Make(
        string shader,
        int queue,
        params (string Name, Texture Texture)[] textures
    )
    {
        var words = shader.Split(' ');
        var material = new Material(shader, words[0]) { Queue = queue };
        foreach (var word in words.Skip(1))
            material.Properties.SetKeyword(word, true);
        foreach (var (name, texture) in textures)
            material.Properties.SetTexture(name, texture);
        return material;
    }
}
