/*
 * Groups the picture files into families and makes each family an addition to a bundle below
 * "atlas/". When the bundle is made, Add reads the pictures, has AtlasPage pack them onto
 * textures, and puts these and their sprites into the bundle.
 */
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Icons;

/// <summary>
/// Draws the SVG pictures of each folder below "icons" into an atlas, a sprite for each. Each file in "backgrounds"
/// gets an atlas of its own.
/// </summary>
public sealed class AtlasKind : IAssetKind
{
    /// <summary>
    /// "icons/items/sword.svg" belongs to the family "items", and "icons/backgrounds/Sea.svg" to
    /// "Sea", in the bundle "atlas/sea". The family keeps its case for the texture's name. Other
    /// files must lie in a folder below "icons", as the slice needs something after "icons/".
    /// </summary>
    public IEnumerable<Addition> Find(Build build) =>
        build
            .Files("icons", ".svg", ".xml")
            .GroupBy(file =>
                Path.GetFileName(Path.GetDirectoryName(file)) == "backgrounds"
                    ? Path.GetFileNameWithoutExtension(file)
                    : build.Relative(Path.GetDirectoryName(file)!)["icons/".Length..]
            )
            .Select(family => new Addition(
                "atlas/" + family.Key.ToLowerInvariant(),
                [.. family],
                (bundle, making) => Add(bundle, making, family.Key, [.. family])
            ));

    private static void Add(BundleWriter bundle, Making making, string family, string[] files)
    {
        var pictures = new List<VectorPicture>();
        foreach (var file in files)
            if (Path.GetExtension(file) == ".xml")
                pictures.AddRange(SpriteList.Read(file, making));
            else if (VectorPicture.Read(file, making) is { } picture)
                pictures.Add(picture);
        var sprites = new List<Sprite>();
        foreach (var (texture, cut) in AtlasPage.Fill(family, pictures))
        {
            bundle.Add(texture);
            sprites.AddRange(cut);
        }
        // Sorted over all pages together, so the order of the sprites doesn't hang on how they
        // were packed. Each names the texture that it was cut from.
        foreach (var sprite in sprites.OrderBy(sprite => sprite.Name, StringComparer.Ordinal))
            bundle.Add(sprite, sprite.Texture.Name);
    }
}
