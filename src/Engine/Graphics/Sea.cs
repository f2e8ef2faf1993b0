using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// The visible sea around the camera: a fine net near by that grows coarse toward the horizon. Its level is y = 0;
/// swell moves it a little about that.
/// </summary>
public sealed class Sea : MeshRenderer
{
    public const int MostShores = 16;

    private const int Rings = 96;
    private const int Spokes = 96;
    private const float Reach = 9000;

    /// <summary>The net moves in steps with the camera, so that it doesn't seem to swim.</summary>
    private const float Step = 8;

    private static Mesh? net;

    private readonly List<(Vector2 Center, float Radius)> shores = [];

    public Sea()
    {
        SharedMaterials = [new Material("Sea", "sea")];
        Water.SetTexture("Waves", WaveMap.Texture);
        Deep = new Color(0.02f, 0.13f, 0.2f);
        Shallow = new Color(0.06f, 0.36f, 0.4f);
    }

    public Color Deep
    {
        get => Water.GetColor("Deep");
        set => Water.SetColor("Deep", value);
    }

    public Color Shallow
    {
        get => Water.GetColor("Shallow");
        set => Water.SetColor("Shallow", value);
    }

    private PropertyBag Water => SharedMaterials[0].Properties;

    public override Bounds Bounds => new(Vector3.Zero, new Vector3(1e6f, 1, 1e6f));

    /// <summary>Calms and brightens the water around an island; only the first few islands do so.</summary>
    public void AddShore(Vector3 center, float radius)
    {
        if (shores.Count >= MostShores)
            return;
        Water.SetVector($"Shores{shores.Count}", new Vector4(center.X, center.Z, radius, 1));
        shores.Add((new Vector2(center.X, center.Z), radius));
    }

    /// <summary>Height, direction, length and speed of each wave, ten at most; without any it has its own three.</summary>
    public void SetWaves(ReadOnlySpan<Vector4> waves)
    {
        for (var i = 0; i < waves.Length; i++)
            Water.SetVector($"waveData{i}", waves[i]);
        Water.SetFloat("_WaveCount", waves.Length);
    }

    public void ClearShores()
    {
        for (var i = 0; i < shores.Count; i++)
            Water.SetVector($"Shores{i}", Vector4.Zero);
        shores.Clear();
    }

    protected internal override void Draw(Pass pass, FrameData frame, Camera camera)
    {
        var mesh = net ??= MakeNet();
        var under = new Vector3(
            MathF.Round(pass.Eye.X / Step) * Step,
            0,
            MathF.Round(pass.Eye.Z / Step) * Step
        );
        pass.Draws.Add(
            new DrawItem
            {
                Mesh = mesh,
                Material = SharedMaterials[0],
                Count = mesh.Indices.Length,
                World = Matrix4x4.CreateTranslation(under),
                Tint = Color.White,
                // After all else that is solid: what lies behind ships and land needs no colour.
                SortKey = (long)Material.LastOpaqueQueue << 32,
            }
        );
    }

    private static Mesh MakeNet()
    {
        var vertices = new MeshVertex[(Rings + 1) * Spokes];
        var indices = new int[Rings * Spokes * 6];
        for (var ring = 0; ring <= Rings; ring++)
        for (var spoke = 0; spoke < Spokes; spoke++)
        {
            // Every second ring is turned by half a step, which makes even triangles.
            var angle = (spoke + ring % 2 * 0.5f) / Spokes * MathF.Tau;
            var far = MathF.Pow(ring / (float)Rings, 2.6f) * Reach;
            vertices[ring * Spokes + spoke] = new MeshVertex(
                new Vector3(MathF.Sin(angle) * far, 0, MathF.Cos(angle) * far),
                Vector3.UnitY,
                Vector2.Zero,
                uint.MaxValue
            );
        }
        var at = 0;
        for (var ring = 0; ring < Rings; ring++)
        for (var spoke = 0; spoke < Spokes; spoke++)
        {
            var next = (spoke + 1) % Spokes;
            int a = ring * Spokes + spoke,
                b = ring * Spokes + next,
                c = a + Spokes,
                d = b + Spokes;
            foreach (
                var index in ring % 2 == 0
                    ? (ReadOnlySpan<int>)[a, c, b, b, c, d]
                    : [a, c, d, a, d, b]
            )
                indices[at++] = index;
        }
        return new Mesh("Sea", vertices, indices);
    }
}
