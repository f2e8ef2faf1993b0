using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// Takes the solids out of a template and has a mesh shown in their place: all that stand directly in an element
/// become one mesh.
/// </summary>
public sealed class ModelMeshes
{
    private readonly HashSet<string> names = [];

    private readonly List<(string Name, List<TemplateNode> Solids)> found = [];

    public ModelMeshes(TemplateNode root) => Replace(root);

    public IEnumerable<Mesh> Make(Making making)
    {
        foreach (var (name, solids) in found)
            yield return ShapeMesh.Make(name, error => Join(solids, making, error));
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

    private static Shape Join(List<TemplateNode> solids, Making making, float error)
    {
        var shape = new Shape();
        foreach (var solid in solids)
            SolidPlace.Add(shape, solid, making, error);
        return shape;
    }

    private void Replace(TemplateNode node)
    {
        var solids = node.Children.Where(child => Solids.Find(child.Tag) != null).ToList();
        if (solids.Count > 0)
        {
            node.Children.RemoveAll(solids.Contains);
            var shown = new TemplateNode { Tag = nameof(MeshRenderer), Where = node.Where };
            shown.Attributes["Mesh"] = NameFor(node);
            if (solids.TrueForAll(IsLight))
                shown.Attributes["ThrowsShadow"] = "no";
            node.Children.Insert(0, shown);
            found.Add((shown.Attributes["Mesh"], solids));
        }
        foreach (var child in node.Children)
            if (!child.IsComponent)
                Replace(child);
    }

    /// <summary>What shines by itself throws no shadow.</summary>
    private static bool IsLight(TemplateNode solid) =>
        solid["glow"] is { } glow
            ? float.TryParse(glow, System.Globalization.CultureInfo.InvariantCulture, out var light)
                && light >= 0.5f
            : solid.Tag == "group"
                && solid.Children.Count > 0
                && solid.Children.TrueForAll(IsLight);

    private string NameFor(TemplateNode node)
    {
        var name = node["name"] ?? node.Tag;
        var free = name;
        for (var number = 2; !names.Add(free); number++)
            free = $"{name}-{number}";
        return free;
    }
}
