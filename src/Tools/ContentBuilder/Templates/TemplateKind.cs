using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Models;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>
/// The templates, with their styles and sub-templates put in and their solids made into meshes. A template
/// "ui/uimain/Clock.xml" goes to the bundle "uimain/clock".
/// </summary>
public sealed class TemplateKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build) =>
        SourceTemplates
            .Find(build)
            .Select(found => new Addition(
                found.Bundle,
                [found.File],
                (bundle, making) => Add(bundle, making, found)
            )
            {
                Key = TemplateFormat.Version,
            });

    private static void Add(BundleWriter bundle, Making making, SourceTemplate found)
    {
        if (new SourceTemplates(making).Read(found) is not { } root)
            return;
        root = ModelMeshes.Wrap(root);
        var meshes = new ModelMeshes(root);
        bundle.Add(found.Kind, found.Name, data => TemplateFormat.Write(data, root));
        foreach (var mesh in meshes.Make(making))
            bundle.Add(mesh, found.Name);
    }
}
