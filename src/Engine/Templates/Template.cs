namespace Saltmere.Engine;

/// <summary>A window, cell or object that content describes; each instance is a new tree of objects.</summary>
public sealed class Template : Asset
{
    private readonly TemplatePlan plan;

    internal Template(string name, TemplateNode root, ITemplateSource source)
    {
        Name = name;
        plan = new TemplatePlan(root, source);
    }

    /// <summary>Gives the text in the player's language for an id name; the game sets it once it knows one.</summary>
    public static Func<string, string> FindText { get; set; } = idName => idName;

    /// <summary>A template of the shipped content; null when it is missing or damaged, which is logged.</summary>
    public static Template? Load(string name) => ContentFolder.Shipped.Load<Template>(name);

    /// <summary>Reads a template with its sub-templates from their texts; a missing or damaged one is logged and gives null.</summary>
    public static Template? Load(string name, ITemplateSource source)
    {
        var root = new TemplateReader(source).Read(name);
        return root == null ? null : new Template(name, root, source);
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
