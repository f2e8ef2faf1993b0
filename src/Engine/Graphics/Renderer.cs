using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A component that cameras see.</summary>
public abstract class Renderer : Component
{
    internal bool WasSeen;

    /// <summary>Among blended things and canvases, lower ones are drawn first.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Its box in the world; cameras that don't see it pass it over.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Adds what it shows to a pass.</summary>
    protected internal abstract void Draw(Pass pass, FrameData frame, Camera camera);

    protected override void OnEnabled() => Object.World.Drawing.Add(this);

    protected override void OnDisabled() => Object.World.Drawing.Remove(this);
}

/// <summary>
/// Shows a mesh with a material for each of its parts. Further materials draw the last part once more, as a layer over
/// it.
/// </summary>
public class MeshRenderer : Renderer
{
    private Material[] materials = [];
    private bool ownsMaterials;
    private Bounds bounds;
    private int boundsPlace = -1;
    private Mesh? boundsMesh;

    public Mesh? Mesh { get; set; }

    public Color Tint { get; set; } = Color.White;

    public bool ThrowsShadow { get; set; } = true;

    /// <summary>The materials as content gave them; a change shows on everything that shares them.</summary>
    public IReadOnlyList<Material> SharedMaterials
    {
        get => materials;
        set
        {
            materials = [.. value];
            ownsMaterials = false;
        }
    }

    /// <summary>Materials of its own, copied on first use.</summary>
    [Derived]
    public IReadOnlyList<Material> Materials
    {
        get
        {
            if (!ownsMaterials)
                materials = [.. materials.Select(material => new Material(material))];
            ownsMaterials = true;
            return materials;
        }
        set
        {
            materials = [.. value];
            ownsMaterials = true;
        }
    }

    [Derived]
    public Material? Material
    {
        get => Materials.FirstOrDefault();
        set => Materials = value == null ? [] : [value];
    }

    public override Bounds Bounds
    {
        get
        {
            var toWorld = Object.ToWorld;
            if (boundsPlace != Object.PlaceVersion || boundsMesh != Mesh)
            {
                boundsPlace = Object.PlaceVersion;
                boundsMesh = Mesh;
                bounds =
                    Mesh?.Bounds.Transform(toWorld)
                    ?? new Bounds(toWorld.Translation, Vector3.Zero);
            }
            return bounds;
        }
    }

    protected override void OnCopied(Component original)
    {
        var other = (MeshRenderer)original;
        SharedMaterials = other.materials;
        if (other.ownsMaterials)
            _ = Materials;
    }

    protected internal override void Draw(Pass pass, FrameData frame, Camera camera)
    {
        if (Mesh == null)
            return;
        var shown =
            Mesh.IsUnloaded ? Placeholder.Mesh
            : Mesh.Coarser == null ? Mesh
            : Mesh.Fitting(pass.PixelAt(Bounds), Object.ToWorld);
        for (var i = 0; i < Math.Max(shown.Parts.Count, materials.Length); i++)
        {
            var part = shown.Parts[Math.Min(i, shown.Parts.Count - 1)];
            var material =
                materials.Length == 0 ? null : materials[Math.Min(i, materials.Length - 1)];
            if (Tint.A < 1)
                material = (material ?? Material.Plain).SeeThrough;
            pass.Draws.Add(
                new DrawItem
                {
                    Mesh = shown,
                    Material = material,
                    First = part.First,
                    Count = part.Count,
                    World = Object.ToWorld,
                    Tint = Tint,
                    IsShadowless = !ThrowsShadow,
                    SortKey = DrawOrder.Of(this, material, pass.Eye, shown),
                }
            );
        }
    }
}
