/*
 * Checks that the scenes, windows and elements named in table cells exist among the source
 * templates. Plan gathers the asks recorded for the tables and makes a single job of them, or none
 * if there are no such asks. The job looks up each ask with Has and logs an error, with the cell's
 * place, for those it can't find; it writes no file.
 */
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>Looks for the scenes, windows and elements that tables name.</summary>
public sealed class PlaceStep : IStep
{
    public const string Scene = "Scene";
    public const string Window = "Window";

    /// <summary>A scene's name, and the path of an element below its canvas.</summary>
    public const string Element = "Element";

    /// <summary>Ends the names of what is made from a template while the game runs.</summary>
    private const string Made = "(Clone)";

    public static bool IsPlace(Ask ask) => ask.Kind is Scene or Window or Element;

    public IEnumerable<Job> Plan(Build build)
    {
        // Plan is an iterator, so the asks are read when its result is enumerated; the tables'
        // asks must be recorded by then.
        var asks = build
            .Records.Asks.Where(job => job.Key == TableStep.Output)
            .SelectMany(job => job.Value)
            .Where(IsPlace)
            .ToList();
        if (asks.Count == 0)
            yield break;
        yield return new Job(
            "places that tables name",
            [.. SourceTemplates.Find(build).Select(template => template.File)],
            making =>
                making.Check(() =>
                {
                    var source = new SourceTemplates(making);
                    var templates = SourceTemplates.Find(build).ToList();
                    foreach (var ask in asks)
                        if (!Has(source, templates, ask))
                            Log.Error(
                                $"{ask.Where}: there is no {ask.Kind.ToLowerInvariant()} {ask.Path}"
                            );
                })
        )
        {
            // The job's inputs are only the templates' files, so what the tables ask for has to
            // enter through the key.
            Key = string.Concat(asks),
            MakesFile = false,
        };
    }

    private static bool Has(SourceTemplates source, List<SourceTemplate> templates, Ask ask)
    {
        if (ask.Kind != Element)
            return Find(ask.Path, ask.Kind == Scene) != null;
        var names = ask.Path.Split('/');
        var at = Find(names[0], isScene: true);
        // "Main/Shop(Clone)/Buy" finds the scene Main, goes over to the root of the template Shop,
        // then looks for its child Buy. A missing child makes the rest null, until a later clone
        // starts anew.
        foreach (var name in names[1..])
            at = name.EndsWith(Made, StringComparison.Ordinal)
                ? Find(name[..^Made.Length], isScene: false)
                : at?.Children.Find(child => (child["name"] ?? child.Tag) == name);
        return at != null;

        // Compares the last part of a template's path, ignoring case, and takes the first match;
        // one that can't be read counts as missing.
        TemplateNode? Find(string name, bool isScene) =>
            templates.Find(each =>
                each.IsScene == isScene
                && each.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
            )
                is { } found
                ? source.Read(found)
                : null;
    }
}
