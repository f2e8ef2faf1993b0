using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The triangles of a mesh, met from both sides; for what stands still, such as islands.</summary>
public sealed class MeshCollider : Collider
{
    private Mesh? mesh;
    private MeshTree? tree;
    private Matrix4x4 toLocal;

    public Mesh? Mesh
    {
        get => mesh;
        set => Change(ref mesh, value);
    }

    public override Bounds Bounds
    {
        get
        {
            var local = mesh?.Bounds ?? default;
            return (local with { Center = local.Center + Center }).Transform(Object.ToWorld);
        }
    }

    internal override void Settle()
    {
        toLocal = Object.ToLocal;
        tree = null;
    }

    /// <summary>Sorts its triangles when the first ray comes near; most meshes never see one.</summary>
    internal override bool Meets(in Ray ray, ref float distance) =>
        mesh != null
        && (tree ??= MeshTree.Of(mesh)).Meets(
            Vector3.Transform(ray.Origin, toLocal) - Center,
            Vector3.TransformNormal(ray.Direction, toLocal),
            ref distance
        );
}
