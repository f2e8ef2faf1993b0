using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Icons;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Materials;

/// <summary>
/// Draws each SVG picture below "textures" into a texture of its own that repeats, a pixel for each unit unless
/// "data-detail" says otherwise.
/// </summary>
public sealed class TextureKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build) =>
        build
            .Files("textures", ".svg")
            .Select(file => new Addition(
                AssetAddress.Of(typeof(Texture), Path.GetFileNameWithoutExtension(file)).Bundle,
                [file],
                (bundle, making) =>
                {
                    if (VectorPicture.Read(file, making, usualDetail: 1) is { } drawn)
                        bundle.Add(
                            new Texture(drawn.Name, drawn.Width, drawn.Height, drawn.Pixels)
                            {
                                Repeats = true,
                            }
                        );
                }
            ));
}
