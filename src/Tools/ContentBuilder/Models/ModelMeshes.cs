using System.Numerics;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// Finds the solids of a template and puts a mesh in their place: all that stand directly in an element become one
/// mesh, which the element then shows.
/// </summary>
public sealed class ModelMeshes(Making making)
{
    private readonly HashSet<string> names = [];

    public List<Mesh> Meshes { get; } = [];

    public void Replace(TemplateNode node)
    {
        var solids = node.Children.Where(child => Solids.Find(child.Tag) != null).ToList();
        if (solids.Count > 0)
        {
            node.Children.RemoveAll(solids.Contains);
            var shape = new Shape();
            foreach (var solid in solids)
                SolidPlace.Add(shape, solid, making);
            var mesh = ShapeMesh.Make(NameFor(node), shape);
            Meshes.Add(mesh);
            var shown = new TemplateNode { Tag = nameof(MeshRenderer), Where = node.Where };
            shown.Attributes["Mesh"] = mesh.Name;
            node.Children.Insert(0, shown);
        }
        foreach (var child in node.Children)
            if (!child.IsComponent)
                Replace(child);
    }

    /// <summary>A part that is made of solids alone, looked at by itself, is an object with a mesh.</summary>
    public static TemplateNode Wrap(TemplateNode root)
    {
        if (Solids.Find(root.Tag) == null)
            return root;
        var holder = new TemplateNode
        {
            Tag = "object",
            Where = root.Where,
            IsRoot = true,
        };
        if (root["name"] is { } name)
            holder.Attributes["name"] = name;
        holder.Children.Add(root);
        return holder;
    }

    private string NameFor(TemplateNode node)
    {
        var name = node["name"] ?? node.Tag;
        var free = name;
        for (var number = 2; !names.Add(free); number++)
            free = $"{name}-{number}";
        return free;
    }
}
