using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Building;

/// <summary>Writes the list of all bundles with what each needs, itself the bundle "data".</summary>
public sealed class ManifestStep : IStep
{
    public IEnumerable<Job> Plan(Build build)
    {
        var bundles = build
            .Records.References.Where(record => record.Key.StartsWith(BundleStep.Folder))
            .Select(record =>
                KeyValuePair.Create(record.Key[BundleStep.Folder.Length..], record.Value)
            )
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
            Key = string.Join('\n', bundles.Select(b => $"{b.Key}: {string.Join(' ', b.Value)}")),
        };
    }
}
