using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Building;

/// <summary>A kind of asset: finds its files and says to which bundles they go.</summary>
public interface IAssetKind
{
    IEnumerable<Addition> Find(Build build);
}

/// <summary>Something that goes into a bundle, with the files that it is made from.</summary>
public sealed record Addition(
    string Bundle,
    IReadOnlyList<string> Inputs,
    Action<BundleWriter, Making> Add
)
{
    public string Key { get; init; } = "";
}

/// <summary>Packs the bundles. Where several kinds share one, it holds them in the order given here.</summary>
public sealed class BundleStep(params IAssetKind[] kinds) : IStep
{
    public const string Folder = "streaming/data/";

    public IEnumerable<Job> Plan(Build build)
    {
        var bundles = kinds
            .SelectMany(kind => kind.Find(build))
            .GroupBy(addition => addition.Bundle);
        foreach (var bundle in bundles)
        {
            var additions = bundle.ToList();
            yield return new Job(
                Folder + bundle.Key,
                [.. additions.SelectMany(addition => addition.Inputs)],
                making =>
                {
                    var writer = new BundleWriter(bundle.Key);
                    foreach (var addition in additions)
                        addition.Add(writer, making);
                    making.Write(writer);
                }
            )
            {
                Key = string.Concat(additions.Select(addition => addition.Key)),
            };
        }
    }
}
