namespace Saltmere.Engine;

/// <summary>
/// What a lower-case element makes: components, and attributes of its own beside the members of those
/// components. New elements are added where their components stand.
/// </summary>
public sealed class TemplateTag(string name, params Type[] components)
{
    private static readonly Dictionary<string, TemplateTag> Known = [];

    private readonly Dictionary<string, Action<SceneObject, string, TemplateContext>> attributes =
    [];

    static TemplateTag() => StandardTags.Register();

    public string Name => name;

    public IReadOnlyList<Type> Components => components;

    /// <summary>Runs once the element with all its children is made.</summary>
    public Action<SceneObject>? Finish { get; init; }

    public static IReadOnlyDictionary<string, TemplateTag> All => Known;

    public static TemplateTag? Find(string name) => Known.GetValueOrDefault(name);

    public static void Add(TemplateTag tag) => Known[tag.Name] = tag;

    /// <summary>Adds an attribute that isn't a member of one of the components.</summary>
    public TemplateTag With(string attribute, Action<SceneObject, string, TemplateContext> apply)
    {
        attributes[attribute] = apply;
        return this;
    }

    internal bool TryFind(
        string attribute,
        out Action<SceneObject, string, TemplateContext>? apply
    ) => attributes.TryGetValue(attribute, out apply);
}

/// <summary>What the making of an element can ask for.</summary>
public sealed class TemplateContext(ITemplateSource source, string where)
{
    public ITemplateSource Source => source;

    /// <summary>File and line of the element.</summary>
    public string Where => where;

    /// <summary>The same for another element.</summary>
    public TemplateContext At(TemplateNode node) => new(source, node.Where);

    /// <summary>The value that a text stands for; one that can't be read is logged and gives the type's default.</summary>
    public T Read<T>(string text)
        where T : struct
    {
        if (TextValues.TryParse(typeof(T), text, out var value))
            return (T)value!;
        Log.Error($"{where}: can't read \"{text}\"");
        return default;
    }

    /// <summary>An asset by path; a missing one is logged with its place, and shows as a placeholder.</summary>
    public T? Asset<T>(string path)
        where T : Asset
    {
        var found = source.FindAsset(typeof(T), path);
        if (found is not T)
            Log.Error($"{where}: there is no {typeof(T).Name.ToLowerInvariant()} {path}");
        return found as T ?? Placeholder.For(typeof(T)) as T;
    }
}
