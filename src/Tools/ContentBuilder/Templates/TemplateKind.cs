using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Models;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>
/// The templates, with their styles and sub-templates put in. A template "ui/uimain/Clock.xml" goes to the
/// bundle "uimain/clock".
/// </summary>
public sealed class TemplateKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build)
    {
        var code = GameCode.Version;
        foreach (var folder in SourceTemplates.Folders)
        foreach (var file in build.Files(folder, ".xml"))
        {
            var path = Path.ChangeExtension(build.Relative(file), null)[(folder.Length + 1)..];
            if (!path.Contains('/'))
                continue;
            yield return new Addition(
                AssetAddress.Of(typeof(Template), path).Bundle,
                [file],
                (bundle, making) => Add(bundle, making, path)
            )
            {
                Key = code,
            };
        }
    }

    private static void Add(BundleWriter bundle, Making making, string path)
    {
        GameCode.Load();
        if (new TemplateReader(new SourceTemplates(making)).Read(path) is not { } root)
            return;
        var name = path[(path.LastIndexOf('/') + 1)..];
        root = ModelMeshes.Wrap(root);
        var meshes = new ModelMeshes(making);
        meshes.Replace(root);
        bundle.Add(typeof(Template), name, data => TemplateFormat.Write(data, root));
        foreach (var mesh in meshes.Meshes)
            bundle.Add(mesh, name);
    }
}
