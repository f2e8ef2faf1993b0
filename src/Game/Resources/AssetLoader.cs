/*
 * Turns a family and an asset name into a bundle path and asks AssetCache for the asset there. The
 * typed loads go through the private Load, which casts the cache's answer; templates go on to
 * Create, while sprites and fonts are first looked up among those the cache has kept and are added
 * to them after a load. Scene changes, releases and persister calls are handed on to AssetCache
 * and SceneBundleListManager. Initialize has to run before LoadSceneObject, since it fills the set
 * of families that lie whole in one bundle.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>
/// The one door to assets for the compiled game: a family and a name in, the asset out, or none. Each load holds
/// the bundle once more; the caller releases it.
/// </summary>
public sealed partial class AssetLoader : IAssetLoader
{
    /// <summary>
    /// Names are compared with their case, and LoadSceneObject looks a family up exactly as it was
    /// given.
    /// </summary>
    private readonly HashSet<string> family_asset_always_bombine_as_one_bundle = [];

    private AssetLoader() { }

    public static AssetLoader Instance { get; } = new();

    public void Initialize()
    {
        Log.Info("asset loader Initialize Begin.");
        AssetCache.Instance.Initialize();
        // UnionWith skips names that are already held, so a second call adds no duplicates. While
        // the set is empty, every family is taken to have one bundle for each template.
        family_asset_always_bombine_as_one_bundle.UnionWith(AssetAddress.WholeFamilies);
        Log.Info("asset loader Initialize end.");
    }

    /// <summary>A new instance of a stored template, at the root of the active scene.</summary>
    public SceneObject? LoadSceneObject(string familyName, string assetName)
    {
        var name = assetName.ToLowerInvariant();
        // A family in the set is itself the bundle; otherwise "npc" and "Wolf" give the bundle
        // "npc/wolf". The asset is sought as "wolf" either way, while the family keeps its case.
        var bundle = family_asset_always_bombine_as_one_bundle.Contains(familyName)
            ? familyName
            : $"{familyName}/{name}";
        try
        {
            // A missing template skips Create and gives null without a log here. An exception from
            // the load or from Create is logged below and gives null too, so callers test for null
            // and need no catch.
            return Load<Template>(bundle, name)?.Create();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "LoadSceneObject assetbundlePath:{0}", bundle);
            return null;
        }
    }

    public SceneObject? LoadSceneObjectByName(string familyName, string assetname) =>
        LoadSceneObject(familyName, assetname);

    /// <summary>The same, or an instance of the template that is listed to stand in for a missing one.</summary>
    public SceneObject? LoadSceneObjectWithAlternative(string familyName, string assetName)
    {
        var alternative = AlternativeModel.Instance.GetAlternativeModel(familyName, assetName);
        var made = LoadSceneObject(familyName, assetName);
        // Without a listed alternative the first result is final, even when it is null. The
        // alternative is sought in the same family, so it has to lie there too.
        if (made != null || alternative == null)
            return made;
        made = LoadSceneObject(familyName, alternative);
        if (made == null)
            DebugHelp.LogError(
                "error LoadSceneObjectWithAlternative.alternativeModel:{0} familyName:{1} assetName:{2}.",
                alternative,
                familyName,
                assetName
            );
        return made;
    }

    /// <summary>The template itself, not an instance.</summary>
    public Template? LoadSceneObjectForEditor(string familyName, string assetName) =>
        Load<Template>(familyName, assetName);

    public Sprite? LoadSprite(string family, string assetName) =>
        LoadFromAtlas("atlas/" + family, assetName.ToLowerInvariant());

    /// <summary>A background picture, which lies in an atlas of its own name.</summary>
    public Sprite? LoadBackGroundSprite(string bakcgroundName)
    {
        var name = bakcgroundName.ToLowerInvariant();
        // The one lowered name serves twice: "Harbour" is the sprite "harbour" in "atlas/harbour".
        return LoadFromAtlas("atlas/" + name, name);
    }

    /// <summary>
    /// Goes by way of the sprite, so the result is the texture that the sprite refers to, or null
    /// when there is no sprite.
    /// </summary>
    public Texture? LoadTextureByAtals(string family, string assetName) =>
        LoadSprite(family, assetName)?.Texture;

    public Font? LoadFont(string assetName)
    {
        var name = assetName.ToLowerInvariant();
        var bundle = "fonts/" + name;
        // A kept font is reused while it is still loaded. Null or an unloaded font doesn't match
        // the pattern and leads to a fresh load.
        if (AssetCache.Instance.GetFontAssetBundleList(bundle) is { IsUnloaded: false } cached)
            return cached;
        var font = Load<Font>(bundle, name);
        AssetCache.Instance.AddFontAssetBundleList(bundle, font);
        return font;
    }

    public TextAsset? LoadTextAsset(string familyName, string assetName) =>
        Load<TextAsset>(familyName, assetName);

    public Texture? LoadTexture2D(string family, string assetName) =>
        Load<Texture>(family, assetName);

    public Sound? LoadAudioClip(string family, string assetName) => Load<Sound>(family, assetName);

    /// <summary>
    /// The bundle name is lowered but the asset name isn't: "Ice" is sought as "Ice" in
    /// "material/ice". LoadTexture and LoadShader build their names the same way.
    /// </summary>
    public Material? LoadMaterial(string assetName) =>
        Load<Material>("material/" + assetName.ToLowerInvariant(), assetName);

    public Texture? LoadTexture(string assetName) =>
        Load<Texture>("texture/" + assetName.ToLowerInvariant(), assetName);

    public Shader? LoadShader(string assetName) =>
        Load<Shader>("shader/" + assetName.ToLowerInvariant(), assetName);

    /// <summary>Replaces the loaded scenes by one whose bundle is open.</summary>
    public void LoadScene(string family, string assetName)
    {
        SceneChangeBeginFlag(family, assetName);
        AssetCache.Instance.LoadScene(family, assetName, false);
    }

    /// <summary>Lets the next scan of the cache release the bundles of the scenes that are left.</summary>
    public void SceneChangeBeginFlag(string family, string assetName) =>
        SceneBundleListManager.Instance.SceneChangeEnable(family, assetName);

    public void LoadAssetBundle(string assetBundleName) =>
        AssetCache.Instance.LoadAssetBundle(assetBundleName, null);

    public void UnloadAssetBundle(string assetBundleName) =>
        AssetCache.Instance.UnloadAssetBundle(assetBundleName);

    public void UnloadAssetBundle(string assetBundleName, LoadedAssetBundle? loadedAssetBundle) =>
        AssetCache.Instance.UnloadAssetBundle(assetBundleName, loadedAssetBundle);

    public void SetTemporaryPersisterObject(string ObjectBundleName) =>
        AssetCache.Instance.AddTemporaryPersisterObject(ObjectBundleName);

    public void RemoveTemporaryPersisterObject(string ObjectBundleName) =>
        AssetCache.Instance.RemoveTemporaryPersisterObject(ObjectBundleName);

    public void ClearAllBundleList() => AssetCache.Instance.ClearAllAssetBundleList();

    /// <summary>
    /// The cache is told the wanted type, and the cast with "as" turns an answer of another type
    /// into null instead of an exception.
    /// </summary>
    private static T? Load<T>(string bundle, string asset)
        where T : class => AssetCache.Instance.LoadAsset(bundle, asset, typeof(T)) as T;

    private static Sprite? LoadFromAtlas(string atlas, string name)
    {
        // A kept sprite is returned without going through Load, so the cache isn't asked to load
        // the atlas again.
        if (AssetCache.Instance.GetAtlasAssetBundleList(atlas, name) is { } cached)
            return cached;
        var sprite = Load<Sprite>(atlas, name);
        AssetCache.Instance.AddAtlasAssetbundleName(atlas, sprite);
        return sprite;
    }
}
