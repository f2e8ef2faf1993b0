/*
 * Checks a template by building its plan, which logs unknown elements, attributes and values, and
 * then walking the tree of plans without making objects. For each node it follows the paths of its
 * links from the nearest template root, and compares the fields of its components with the
 * attributes given. Complaints go to the log; the caller gets the list of assets and texts the
 * plan gathered.
 */
using System.Reflection;

namespace Saltmere.Engine;

/// <summary>
/// Looks a template over without making an instance: logs what doesn't fit the code, and tells what the template
/// needs from elsewhere.
/// </summary>
public static class TemplateCheck
{
    /// <summary>
    /// Caches what it learns and isn't made for several threads at once, so each use takes a lock
    /// on it.
    /// </summary>
    private static readonly NullabilityInfoContext Nullability = new();

    public static IReadOnlyList<TemplateAsk> Run(TemplateNode root, ITemplateSource source)
    {
        var plan = new TemplatePlan(root, source);
        Visit(plan, plan);
        return [.. plan.AllAsks()];
    }

    private static void Visit(TemplatePlan at, TemplatePlan root)
    {
        // Paths start at the nearest root: a sub-template's own links are looked up inside it, not
        // in the template that uses it.
        foreach (var link in at.Links)
            CheckLink(link, at.Node.IsRoot ? at : root);
        // A component of unknown type is passed over here, since building the plan has logged it.
        foreach (var component in at.Node.Children)
            if (component.IsComponent && ComponentTypes.Find(component.Tag) is { } type)
                CheckFields(component, type);
        foreach (var child in at.Children)
            Visit(child, child.Node.IsRoot ? child : root);
    }

    private static void CheckLink(Link link, TemplatePlan root)
    {
        foreach (var path in link.Paths)
            if (Find(root, path) is not { } found)
                Log.Error($"{link.Where}: {link.Name} asks for {path}, which isn't there");
            else if (!found.Has(link.Element))
                Log.Error($"{link.Where}: {path} has no {link.Element.Name} for {link.Name}");
    }

    private static TemplatePlan? Find(TemplatePlan root, string path)
    {
        // The stack holds the way down from the root, so ".." can step back: "Panel/../Bar" pushes
        // Panel, pops it and ends on the root's Bar.
        var way = new Stack<TemplatePlan>([root]);
        foreach (var name in path.Split('/'))
            if (name == "..")
            {
                // What lies above the template is known only when it is used.
                if (way.Count == 1)
                    return root;
                way.Pop();
            }
            else if (name is not ("." or ""))
            {
                if (way.Peek().Children.Find(child => child.Name == name) is not { } next)
                    return null;
                way.Push(next);
            }
        return way.Peek();
    }

    /// <summary>A field for another object that may not be null has to be set by the template.</summary>
    private static void CheckFields(TemplateNode component, Type type)
    {
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            // Init-only fields are left out, as are those that don't hold a single link.
            if (!Link.IsSingle(field.FieldType) || field.IsInitOnly)
                continue;
            lock (Nullability)
                if (Nullability.Create(field).WriteState != NullabilityState.NotNull)
                    continue;
            // Only the presence of the attribute counts, whatever its case; whether its path leads
            // anywhere is CheckLink's part.
            if (
                !component.Attributes.Keys.Any(name =>
                    string.Equals(name, field.Name, StringComparison.OrdinalIgnoreCase)
                )
            )
                Log.Error(
                    $"{component.Where}: {component.Tag} needs {field.Name}, {field.FieldType.Name}"
                );
        }
    }
}
