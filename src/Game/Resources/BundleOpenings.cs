using System.Collections;
using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>The bundles that a cache is opening over several frames, each once, however many ask for it.</summary>
internal sealed class BundleOpenings
{
    private readonly Dictionary<string, BundleOpening> underway = [];

    public int Count => underway.Count;

    /// <summary>Waits until a bundle is open, and hands it over once. One that can't be opened isn't handed over.</summary>
    public IEnumerator Open(string name, Action<Bundle> enter)
    {
        if (!underway.TryGetValue(name, out var request))
        {
            request = AssetBundleProxy.LoadFromFileAsync(name);
            if (request == null)
                yield break;
            underway[name] = request;
        }
        yield return request;
        // Whoever comes first takes it: the routine that began may have been stopped meanwhile.
        if (underway.Remove(name) && request.Bundle is { } bundle)
            enter(bundle);
    }
}
