using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// A component beside a camera that changes its finished picture. Several work one after another, in the order in
/// which they were added.
/// </summary>
public interface IImageEffect
{
    /// <summary>
    /// The size at which it wants the picture, as a share of the camera's own. What makes it small anyway needs no
    /// large one drawn.
    /// </summary>
    float Share => 1;

    /// <summary>Whether it would change anything; else the picture goes straight to its place.</summary>
    bool HasWork => true;

    /// <param name="target">Where the changed picture goes; null is the window.</param>
    void Apply(Texture source, TargetTexture? target, Images images);
}

/// <summary>Sends pictures through materials while a frame is put together, and lends pictures for the time between.</summary>
public sealed class Images
{
    private static readonly Mesh Sheet = new(
        "Sheet",
        [
            new(new Vector3(-1, -1, 0), -Vector3.UnitZ, new Vector2(0, 1), uint.MaxValue),
            new(new Vector3(-1, 1, 0), -Vector3.UnitZ, new Vector2(0, 0), uint.MaxValue),
            new(new Vector3(1, 1, 0), -Vector3.UnitZ, new Vector2(1, 0), uint.MaxValue),
            new(new Vector3(1, -1, 0), -Vector3.UnitZ, new Vector2(1, 1), uint.MaxValue),
        ],
        [0, 1, 2, 0, 2, 3]
    );

    /// <summary>Pictures that nobody has asked for again by then are let go.</summary>
    private const int MostIdleFrames = 60;

    private static readonly Material Copy = new("Copy", "copy");

    private readonly FrameData frame;
    private readonly List<(TargetTexture Image, int Since)> free = [];
    private readonly List<Material> materials = [];
    private int usedMaterials;

    internal Images(FrameData frame) => this.frame = frame;

    /// <summary>Lends a picture; what is in it is undefined until something is drawn to it.</summary>
    public TargetTexture Take(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        for (var i = 0; i < free.Count; i++)
        {
            var image = free[i].Image;
            if (image.Width != width || image.Height != height)
                continue;
            free.RemoveAt(i);
            return image;
        }
        return new TargetTexture("Image", width, height);
    }

    /// <summary>Takes a lent picture back; draws that use it may still be waiting.</summary>
    public void Give(TargetTexture image) => free.Add((image, frame.Number));

    /// <summary>Draws a picture over the whole of another, through a material as it is now.</summary>
    /// <param name="target">Null is the window.</param>
    /// <param name="step">Which of its steps a shader with several of them takes.</param>
    public void Draw(
        Texture source,
        TargetTexture? target,
        Material? through = null,
        int step = 0
    ) => Draw(source, target, new Vector4(0, 0, 1, 1), through, step);

    internal void Draw(
        Texture source,
        TargetTexture? target,
        Vector4 viewport,
        Material? through = null,
        int step = 0
    )
    {
        var pass = frame.AddPass();
        pass.Target = target;
        pass.Viewport = viewport;
        pass.Clear = ClearKind.Nothing;
        pass.View = pass.Projection = Matrix4x4.Identity;
        pass.Replacement = null;
        pass.TakesScreen = source == Texture.Screen;
        pass.Draws.Add(
            new DrawItem
            {
                Mesh = Sheet,
                Count = 6,
                Material = Freeze(through ?? Copy),
                Texture = source,
                ShaderStep = step,
                World = Matrix4x4.Identity,
                Tint = Color.White,
            }
        );
        pass.Sort();
    }

    internal void Begin()
    {
        // Those that the last frame had no use for would only hold on to their textures.
        materials.RemoveRange(usedMaterials, materials.Count - usedMaterials);
        usedMaterials = 0;
        for (var i = free.Count - 1; i >= 0; i--)
            if (frame.Number - free[i].Since > MostIdleFrames)
                free.RemoveAt(i);
    }

    /// <summary>A material may be changed again before the frame is drawn.</summary>
    internal Material Freeze(Material material)
    {
        if (material == Copy)
            return material;
        if (usedMaterials == materials.Count)
            materials.Add(new Material(material));
        var frozen = materials[usedMaterials++];
        frozen.Shader = material.Shader;
        frozen.Properties.Become(material.Properties);
        return frozen;
    }
}
