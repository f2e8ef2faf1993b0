using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>
/// The visible sea around the camera: a fine net near by that grows coarse toward the horizon. Its level is y = 0;
/// swell moves it a little about that.
/// </summary>
public sealed class Sea : MeshRenderer
{
    public const int MostShores = 64;

    private const int Rings = 96;
    private const int Spokes = 96;
    private const float Reach = 9000;

    /// <summary>The net is drawn in pieces of so many rings and spokes, and only those that the camera sees.</summary>
    private const int Piece = 8;

    /// <summary>No wave is higher.</summary>
    private const float MostHeight = 20;

    /// <summary>The net moves in steps with the camera, so that it doesn't seem to swim.</summary>
    private const float Step = 8;

    private static readonly List<Bounds> pieces = [];
    private static Mesh? net;

    private readonly List<Shore> shores = [];

    public Sea()
    {
        SharedMaterials = [new Material("Sea", "sea")];
        Water.SetTexture("Waves", WaveMap.Texture);
        Water.SetTexture("Ripples", WaveMap.Ripples);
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

    /// <summary>Calms and brightens the water around a round piece of land; what is too many does nothing.</summary>
    public Shore AddShore(Vector3 center, float radius)
    {
        var shore = new Shore(this, center, radius);
        shores.Add(shore);
        WriteShores();
        return shore;
    }

    /// <summary>Height, direction, length and speed of each wave, ten at most; without any it has its own three.</summary>
    public void SetWaves(ReadOnlySpan<Vector4> waves)
    {
        for (var i = 0; i < waves.Length; i++)
            Water.SetVector($"waveData{i}", waves[i]);
        Water.SetFloat("_WaveCount", waves.Length);
    }

    /// <summary>
    /// Rows with the colour of the troughs and that of the crests over what lies in the water, by its depth, and with the foam
    /// over the height of the waves.
    /// </summary>
    /// <param name="depth">At which the last colours hold.</param>
    /// <param name="height">Of a usual wave.</param>
    public void SetRamp(Texture? ramp, float depth, float height)
    {
        Water.SetTexture("_AbsorptionScatteringRamp", ramp);
        Water.SetFloat("_MaxDepth", depth);
        Water.SetFloat("_MaxWaveHeight", height);
        Water.SetKeyword("RAMP", ramp != null);
    }

    internal void Remove(Shore shore)
    {
        shores.Remove(shore);
        WriteShores();
    }

    internal void WriteShores()
    {
        for (var i = 0; i < MostShores; i++)
            Water.SetVector(
                $"Shores{i}",
                i < shores.Count
                    ? new Vector4(shores[i].Center.X, shores[i].Center.Z, shores[i].Radius, 1)
                    : Vector4.Zero
            );
    }

    protected internal override void Draw(Pass pass, FrameData frame, Camera camera)
    {
        var mesh = net ??= MakeNet();
        var under = new Vector3(
            MathF.Round(pass.Eye.X / Step) * Step,
            0,
            MathF.Round(pass.Eye.Z / Step) * Step
        );
        var own = TakePass(pass, frame, camera);
        var frustum = Frustum.Of(pass, camera);
        const int count = Piece * Piece * 6;
        for (var i = 0; i < pieces.Count; i++)
        {
            var first = i;
            while (
                i < pieces.Count
                && frustum.Sees(pieces[i] with { Center = pieces[i].Center + under })
            )
                i++;
            if (i == first)
                continue;
            var item = new DrawItem
            {
                Mesh = mesh,
                Material = SharedMaterials[0],
                First = first * count,
                Count = (i - first) * count,
                World = Matrix4x4.CreateTranslation(under),
                Tint = Color.White,
                // After all else that is solid: what lies behind ships and land needs no colour.
                SortKey = (long)Material.LastOpaqueQueue << 32,
            };
            own?.Draws.Add(item);
            pass.Draws.Add(own == null ? item : item with { Texture = own.Target, ShaderStep = 1 });
        }
        own?.Sort();
    }

    /// <summary>Where fewer pixels of it are wanted than of all else, it gets a pass of its own.</summary>
    private static Pass? TakePass(Pass pass, FrameData frame, Camera camera)
    {
        var drawing = camera.Object.World.Drawing;
        if (
            drawing.SeaDetail >= drawing.Detail
            || camera is not { Clear: ClearKind.Sky, Target: null }
            || pass.Viewport != new Vector4(0, 0, 1, 1)
            || pass.Replacement != null
            || pass.Sea != null
        )
            return null;
        var size = camera.TargetSize * drawing.SeaDetail;
        var picture = frame.Images.Take((int)size.X, (int)size.Y);
        // Whoever takes it next draws to it after this pass is done.
        frame.Images.Give(picture);
        var own = pass.Sea = frame.TakePass();
        own.Target = picture;
        own.Viewport = pass.Viewport;
        own.Clear = pass.Clear;
        (own.View, own.Projection, own.Eye) = (pass.View, pass.Projection, pass.Eye);
        (own.Lighting, own.HasShadows, own.Mask) = (pass.Lighting, pass.HasShadows, pass.Mask);
        own.PixelSize = pass.PixelSize;
        own.Replacement = null;
        return own;
    }

    /// <summary>Piece by piece, from the middle outward and then on to the next spokes. Each has corners of its own.</summary>
    private static Mesh MakeNet()
    {
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        for (var spoke = 0; spoke < Spokes; spoke += Piece)
        for (var ring = 0; ring < Rings; ring += Piece)
        {
            var first = vertices.Count;
            for (var i = 0; i <= Piece; i++)
            for (var j = 0; j <= Piece; j++)
                vertices.Add(
                    new MeshVertex(
                        Corner(ring + i, spoke + j),
                        Vector3.UnitY,
                        Vector2.Zero,
                        uint.MaxValue
                    )
                );
            for (var i = 0; i < Piece; i++)
            for (var j = 0; j < Piece; j++)
            {
                var a = first + i * (Piece + 1) + j;
                var (b, c, d) = (a + 1, a + Piece + 1, a + Piece + 2);
                indices.AddRange(i % 2 == 0 ? [a, c, b, b, c, d] : [a, c, d, a, d, b]);
            }
            var bounds = Bounds.Around(CollectionsMarshal.AsSpan(vertices)[first..]);
            pieces.Add(bounds with { Extents = bounds.Extents + new Vector3(0, MostHeight, 0) });
        }
        return new Mesh("Sea", [.. vertices], [.. indices]);
    }

    private static Vector3 Corner(int ring, int spoke)
    {
        // Every second ring is turned by half a step, which makes even triangles.
        var angle = (spoke % Spokes + ring % 2 * 0.5f) / Spokes * MathF.Tau;
        var far = MathF.Pow(ring / (float)Rings, 2.6f) * Reach;
        return new Vector3(MathF.Sin(angle) * far, 0, MathF.Cos(angle) * far);
    }
}

/// <summary>A round piece of land that the sea breaks on.</summary>
public sealed class Shore(Sea sea, Vector3 center, float radius)
{
    private Vector3 center = center;

    public float Radius => radius;

    /// <summary>Moves with its land.</summary>
    public Vector3 Center
    {
        get => center;
        set
        {
            center = value;
            sea.WriteShores();
        }
    }

    public void Remove() => sea.Remove(this);
}
