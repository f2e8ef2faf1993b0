using System.Diagnostics.CodeAnalysis;

namespace Saltmere.Engine;

/// <summary>A window, cell or object that content describes; each instance is a new tree of objects.</summary>
public sealed class Template : Asset
{
    private static ITemplateSource? source;

    private readonly TemplatePlan plan;

    internal Template(string name, TemplateNode root, ITemplateSource source)
    {
        Name = name;
        plan = new TemplatePlan(root, source);
    }

    /// <summary>Gives the text in the player's language for an id name; the game sets it once it knows one.</summary>
    public static Func<string, string> FindText { get; set; } = idName => idName;

    /// <summary>Where templates come from unless a caller says otherwise: the shipped content, or what was set.</summary>
    [AllowNull]
    public static ITemplateSource Source
    {
        get => source ?? ContentFolder.Shipped;
        set => source = value;
    }

    public static Template? Load(string name) => Load(name, Source);

    /// <summary>Reads a template with its sub-templates; null when it is missing or damaged, which is logged.</summary>
    public static Template? Load(string name, ITemplateSource source)
    {
        if (source.FindAsset(typeof(Template), name) is Template built)
            return built;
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
