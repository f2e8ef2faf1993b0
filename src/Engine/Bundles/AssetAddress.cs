namespace Saltmere.Engine;

/// <summary>Which bundle holds an asset, and its name there, found from the path by which content and code ask for it.</summary>
public readonly record struct AssetAddress(string Bundle, string Name)
{
    /// <summary>Families whose assets all lie in one bundle.</summary>
    public static IReadOnlySet<string> WholeFamilies { get; } =
        new HashSet<string>
        {
            "config",
            "cg_movie",
            "audios",
            "en-us",
            "zh-cn",
            "transition",
            "font",
        };

    /// <summary>
    /// The address of a path such as "uicommon/BoxBg" (sprite), "ships/Essex" (template) or "Water_hit" (sound).
    /// </summary>
    public static AssetAddress Of(Type kind, string path)
    {
        var slash = path.LastIndexOf('/');
        var family = slash < 0 ? "" : path[..slash].ToLowerInvariant();
        var name = path[(slash + 1)..];
        return kind.Name switch
        {
            nameof(Sprite) => new($"atlas/{family}", name),
            nameof(Font) => Own("fonts"),
            nameof(Texture) => Own("texture"),
            nameof(Material) => Own("material"),
            nameof(Shader) => Own("shader"),
            nameof(SoundBank) => Own("banks"),
            nameof(Sound) when family == "" => new("audios", name),
            // One without a family lies beside what asks for it.
            nameof(Mesh) => new(family, name),
            _ => OfTemplate(family, name),
        };

        AssetAddress Own(string folder) => new($"{folder}/{name.ToLowerInvariant()}", name);
    }

    /// <summary>A template without family is one of the built-in resources.</summary>
    private static AssetAddress OfTemplate(string family, string name) =>
        new(
            family == "" ? "resources"
                : WholeFamilies.Contains(family) ? family
                : $"{family}/{name.ToLowerInvariant()}",
            name
        );
}
