/*
 * Compares what is asked for with what was built, and logs an error for what is missing. Plan
 * makes a single job, which either goes through the needs recorded for the bundles or, with
 * ofCode, through those of the tables and the game's code. Both ways end in Check, which leaves
 * the decision to Has and its look-up in BuiltAssets and TextTable. The bundles, texts and tables
 * are named as inputs of the job, as it reads finished output.
 */
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.ContentBuilder.Templates;
using Saltmere.ContentBuilder.Texts;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Lint;

/// <summary>
/// Names every asset and text that the content lacks: those that bundles ask for, or those that the game's code and
/// tables do.
/// </summary>
public sealed class LintStep(bool ofCode) : IStep
{
    public IEnumerable<Job> Plan(Build build)
    {
        var records = BundleNeeds.Find(build);
        var files = records.Keys.ToDictionary(
            bundle => bundle,
            bundle => Path.Combine(build.Output, BundleStep.Folder + bundle)
        );
        var asks = string.Concat(records.Values.Select(asks => asks.Count));
        string[] tables = ofCode ? [Path.Combine(build.Output, TableStep.Output)] : [];
        yield return new Job(
            ofCode ? "lint of the code" : "lint",
            [.. files.Values, .. TextTable.Files(build), .. tables],
            making =>
            {
                var assets = new BuiltAssets(files);
                var texts = TextTable.Read(build);
                making.Check(() =>
                {
                    if (ofCode)
                    {
                        // To know where in the code one stands takes longer than all else.
                        var isWhole = CodeAsks
                            .Read(withPlaces: false)
                            .All(ask => Has(assets, texts, "", ask));
                        foreach (
                            var ask in TableAsks(build)
                                .Concat(isWhole ? [] : CodeAsks.Read(withPlaces: true))
                        )
                            Check(assets, texts, "", ask);
                    }
                    else
                        foreach (var (bundle, asks) in records)
                        foreach (var ask in asks)
                            Check(assets, texts, bundle, ask);
                });
            }
        )
        {
            // The assembly that CodeAsks reads isn't among the inputs above, so the version of the
            // code goes into the key instead.
            Key = ofCode ? GameCode.Version + asks : asks,
            MakesFile = false,
        };
    }

    /// <summary>
    /// Takes the asks recorded for the job that makes the tables, without those that PlaceStep
    /// counts as places.
    /// </summary>
    private static IEnumerable<Ask> TableAsks(Build build) =>
        build
            .Records.Asks.Where(job => job.Key == TableStep.Output)
            .SelectMany(job => job.Value)
            .Where(ask => !PlaceStep.IsPlace(ask));

    private static bool Has(BuiltAssets assets, TextTable texts, string bundle, Ask ask)
    {
        // A path that is a number, as CodeAsks writes it, is looked up as a text's id, other paths
        // as its name.
        if (ask.Kind == nameof(String))
            return int.TryParse(ask.Path, out var id) ? texts.Has(id) : texts.Has(ask.Path);
        var (home, name) = ask.Address;
        // An asset may lie in the asking bundle itself, under its full path, or in its home bundle
        // under its short name. Code and tables have no bundle and pass "", so for them the home
        // alone counts.
        return bundle != "" && assets.Has(bundle, ask.Path, ask.Kind)
            || assets.Has(home, name, ask.Kind);
    }

    private static void Check(BuiltAssets assets, TextTable texts, string bundle, Ask ask)
    {
        if (!Has(assets, texts, bundle, ask))
            Log.Error(
                $"{ask.Where}: there is no {(ask.Kind == nameof(String) ? "text" : ask.Kind.ToLowerInvariant())} {ask.Path}"
            );
    }
}
