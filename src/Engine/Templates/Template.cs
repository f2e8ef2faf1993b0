namespace Saltmere.Engine;

/// <summary>A window, cell or object that content describes; each instance is a new tree of objects.</summary>
public sealed class Template : Asset
{
    private readonly TemplatePlan plan;

    private Template(string name, TemplatePlan plan)
    {
        Name = name;
        this.plan = plan;
    }

    /// <summary>Where templates come from unless a caller says otherwise; the program sets it when it starts.</summary>
    public static ITemplateSource? Source { get; set; }

    public static Template? Load(string name) =>
        Source == null
            ? throw new InvalidOperationException(
                $"Template {name} can't be read: there is no source yet"
            )
            : Load(name, Source);

    /// <summary>Reads a template with its sub-templates; null when it is missing or damaged, which is logged.</summary>
    public static Template? Load(string name, ITemplateSource source)
    {
        var root = new TemplateReader(source).Read(name);
        return root == null ? null : new Template(name, new TemplatePlan(root, source));
    }

    /// <summary>Makes an instance, named like the template's root with "(Clone)" behind.</summary>
    public SceneObject Create(SceneObject? parent = null)
    {
        SceneObject made = null!;
        World.Current.Build(() => made = plan.Make(parent));
        made.Name += "(Clone)";
        return made;
    }
}
