using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Building;

/// <summary>An asset that a part of the content needs: its kind, its path, and who asks for it where.</summary>
public sealed record Ask(string Kind, string Path, string Where)
{
    private static readonly Type[] Kinds =
    [
        typeof(Sprite),
        typeof(Template),
        typeof(Texture),
        typeof(Material),
        typeof(Shader),
        typeof(Font),
        typeof(Sound),
        typeof(SoundBank),
        typeof(Mesh),
        typeof(TextAsset),
    ];

    public AssetAddress Address =>
        AssetAddress.Of(Array.Find(Kinds, kind => kind.Name == Kind) ?? typeof(Asset), Path);
}
