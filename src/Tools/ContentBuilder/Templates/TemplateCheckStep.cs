/*
 * Plans a job for each bundle, which reads the bundle's templates and runs TemplateCheck on them.
 * The jobs make no file: what remains of them is the errors and the asks for assets, each with the
 * place that names it.
 */
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Models;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>Holds each template against the game's code, anew with every change of either.</summary>
public sealed class TemplateCheckStep : IStep
{
    public IEnumerable<Job> Plan(Build build) =>
        SourceTemplates
            .Find(build)
            .GroupBy(found => found.Bundle)
            .Select(bundle => new Job(
                BundleNeeds.CheckPrefix + bundle.Key,
                [.. bundle.Select(found => found.File)],
                making =>
                    making.Check(() =>
                    {
                        foreach (var found in bundle)
                            Check(making, found);
                    })
            )
            {
                // Surface leaves out the bodies of the game's methods, so changing only those
                // doesn't call for a new check.
                Key = GameCode.Surface,
                MakesFile = false,
            });

    private static void Check(Making making, SourceTemplate found)
    {
        GameCode.Load();
        var source = new SourceTemplates(making);
        if (source.Read(found) is not { } root)
            return;
        root = ModelMeshes.Wrap(root);
        // Only the constructor's work is wanted here; TemplateKind goes on to make meshes from the
        // same object.
        _ = new ModelMeshes(root);
        foreach (var ask in TemplateCheck.Run(root, source))
            making.Asks.Add(new Ask(ask.Kind.Name, ask.Path, ask.Where));
    }
}
