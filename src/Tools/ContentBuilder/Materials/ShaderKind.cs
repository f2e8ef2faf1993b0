using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Materials;

/// <summary>Hands on the shaders below "shaders" as they are written; the renderer compiles them.</summary>
public sealed class ShaderKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build)
    {
        foreach (var file in build.Files("shaders", ".glsl"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            yield return new Addition(
                AssetAddress.Of(typeof(Shader), name).Bundle,
                [file],
                (bundle, _) => bundle.Add(new Shader(name, File.ReadAllText(file)))
            );
        }
    }
}
