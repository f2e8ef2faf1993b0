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
                        foreach (var ask in CodeAsks.Read().Concat(TableAsks(build)))
                            Check(assets, texts, "", ask);
                    else
                        foreach (var (bundle, asks) in records)
                        foreach (var ask in asks)
                            Check(assets, texts, bundle, ask);
                });
            }
        )
        {
            Key = GameCode.Version + asks,
            MakesFile = false,
        };
    }

    private static IEnumerable<Ask> TableAsks(Build build) =>
        build
            .Records.Asks.Where(job => job.Key == TableStep.Output)
            .SelectMany(job => job.Value)
            .Where(ask => !PlaceStep.IsPlace(ask));

    private static void Check(BuiltAssets assets, TextTable texts, string bundle, Ask ask)
    {
        if (ask.Kind == nameof(String))
        {
            if (!(int.TryParse(ask.Path, out var id) ? texts.Has(id) : texts.Has(ask.Path)))
                Log.Error($"{ask.Where}: there is no text {ask.Path}");
            return;
        }
        if (bundle != "" && assets.Has(bundle, ask.Path, ask.Kind))
            return;
        var (home, name) = ask.Address;
        if (!assets.Has(home, name, ask.Kind))
            Log.Error($"{ask.Where}: there is no {ask.Kind.ToLowerInvariant()} {ask.Path}");
    }
}
