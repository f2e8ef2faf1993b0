/*
 * Plans a single job that writes the manifest, naming for each bundle the other bundles it takes
 * assets from. The names come from the asks on record, read while planning, so the jobs that make
 * and check bundles must have run and been noted before Plan is enumerated.
 */
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Building;

/// <summary>Writes the list of all bundles with what each needs, itself the bundle "data".</summary>
public sealed class ManifestStep : IStep
{
    public IEnumerable<Job> Plan(Build build)
    {
        var bundles = BundleNeeds
            .Find(build)
            .Select(bundle => KeyValuePair.Create(bundle.Key, Others(bundle.Key, bundle.Value)))
            .ToList();
        yield return new Job(
            BundleStep.Folder + "data",
            [],
            making =>
            {
                var writer = new BundleWriter("data");
                writer.Add(new BundleManifest("AssetBundleManifest", bundles));
                making.Write(writer);
            }
        )
        {
            // The job has no inputs, so only this text can show that the needs have changed.
            Key = string.Join('\n', bundles.Select(b => $"{b.Key}: {string.Join(' ', b.Value)}")),
        };
    }

    /// <summary>
    /// If "ui" asks for assets in "ui", "", "atlas/", "fonts" and "fonts" again, the result is just
    /// "fonts". The ordinal order keeps the key steady from build to build.
    /// </summary>
    private static string[] Others(string bundle, List<Ask> asks) =>
        [
            .. asks.Where(ask => ask.Kind != nameof(String))
                .Select(ask => ask.Address.Bundle)
                // A plain name stands for something in the bundle itself.
                .Where(other => other != bundle && other != "" && !other.EndsWith('/'))
                .Distinct()
                .Order(StringComparer.Ordinal),
        ];
}
