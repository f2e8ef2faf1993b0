using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>One open bundle and how many hold it.</summary>
public sealed class LoadedAssetBundle(Bundle assetBundle)
{
    public Bundle assetBundle { get; } = assetBundle;

    public int referenceCount { get; set; } = 1;
}
