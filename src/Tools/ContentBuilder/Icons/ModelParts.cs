/*
 * Collects what has to be drawn of a model: meshes paired with the matrix that takes them to the
 * scene. Add reads the template's tree for the places and the built bundle for the meshes, and
 * Visit walks the tree and joins the two by mesh name. Where a node is a mount, Visit calls Add
 * again for the model standing on it, and the results gather in the same list.
 */
using System.Numerics;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Models;
using Saltmere.ContentBuilder.Templates;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>The meshes of a built model with their places, and those of others on its mounts.</summary>
public sealed class ModelParts(Making making)
{
    public List<(Mesh Mesh, Matrix4x4 Place)> Parts { get; } = [];

    /// <summary>Adds a model; what hangs on mounts whose names begin like a key is another model.</summary>
    public void Add(string path, Matrix4x4 place, IReadOnlyDictionary<string, string> mounted)
    {
        if (new TemplateReader(new SourceTemplates(making)).Read(path) is not { } root)
            return;
        root = ModelMeshes.Wrap(root);
        // The object isn't kept; what counts is the work of its constructor on the tree, before
        // Visit looks for mesh names.
        _ = new ModelMeshes(root);
        Visit(root, place, ReadMeshes(path), mounted);
    }

    private void Visit(
        TemplateNode node,
        Matrix4x4 above,
        Dictionary<string, Mesh> meshes,
        IReadOnlyDictionary<string, string> mounted
    )
    {
        var read = new SolidReader(node, making);
        // Vectors are rows here, so a node's own matrix stands left of its parent's and is applied
        // first.
        var place = SolidPlace.Matrix(read) * above;
        foreach (var child in node.Children)
            if (!child.IsComponent)
                Visit(child, place, meshes, mounted);
            else if (
                child.Tag == nameof(MeshRenderer)
                && child["Mesh"] is { } name
                && meshes.TryGetValue(name, out var mesh)
            )
                Parts.Add((mesh, place));
        // The key "MainGun" fits "MainGun2" too. The mounted model gets an empty list of its own,
        // so nothing is put on its mounts and the recursion ends there.
        foreach (var (mount, model) in mounted)
            if (node["name"]?.StartsWith(mount, StringComparison.Ordinal) == true)
                Add(model, place, new Dictionary<string, string>());
    }

    private Dictionary<string, Mesh> ReadMeshes(string path)
    {
        var file = Path.Combine(
            making.Build.Output,
            BundleStep.Folder + AssetAddress.Of(typeof(Template), path).Bundle
        );
        // Noted before the check, so that a bundle that doesn't exist yet counts as an input too.
        // Without it there are no meshes, and the caller finds an empty list.
        making.FoundInputs.Add(file);
        if (!File.Exists(file))
            return [];
        var data = new BundleData(File.ReadAllBytes(file));
        var meshes = new Dictionary<string, Mesh>();
        foreach (var entry in data.Entries)
            if (entry.Kind == nameof(Mesh))
            {
                using var reader = data.Open(entry);
                meshes[entry.Name] = MeshFormat.Read(reader, entry.Name, null);
            }
        return meshes;
    }
}
