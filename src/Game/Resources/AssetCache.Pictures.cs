using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>The sprites taken from each atlas so far, and the font of each font bundle.</summary>
public sealed partial class AssetCache
{
    private readonly Dictionary<string, SpriteAtlasInfo> all_Sprite_List = [];
    private readonly Dictionary<string, Font?> all_Font_List = [];

    /// <summary>The sprites of one atlas, and the scene in which the first was asked for.</summary>
    private sealed record SpriteAtlasInfo(string loadAtlasSceneName)
    {
        public HashSet<Sprite> sprite_list { get; } = [];
    }

    /// <summary>
    /// A sprite that was taken from the atlas before. Outside the scene that took the first one, each look-up
    /// holds the atlas once more, so that it stays open for that scene too.
    /// </summary>
    /// <param name="assetName">In lower case.</param>
    public Sprite? GetAtlasAssetBundleList(string AssetbundleName, string assetName)
    {
        try
        {
            var scene = World.Current.Scenes.Active.Name;
            if (!all_Sprite_List.TryGetValue(AssetbundleName, out var atlas))
            {
                all_Sprite_List[AssetbundleName] = new SpriteAtlasInfo(scene);
                return null;
            }
            // A scene that is entered again within a scan's time finds the atlas open still, but given back.
            if (
                atlas.loadAtlasSceneName != scene
                || !SceneBundleListManager.Instance.isContainSceneBund(AssetbundleName)
            )
                LoadAsset(AssetbundleName, assetName, typeof(Sprite));
            foreach (var sprite in atlas.sprite_list)
            {
                if (sprite.IsUnloaded)
                {
                    DebugHelp.LogError(
                        "GetAtlasAssetBundleList error.Atlas is Error Cantain Null Sprite:{0} {1}",
                        AssetbundleName,
                        assetName
                    );
                    return null;
                }
                if (sprite.Name.ToLowerInvariant() == assetName)
                    return sprite;
            }
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                " Sprite AssetName Is Nil. AssetbundleName:{0}___AssetName:{1}",
                AssetbundleName,
                assetName
            );
        }
        return null;
    }

    /// <summary>Keeps a sprite for later look-ups; false without one, or when nobody has asked for its atlas.</summary>
    public bool AddAtlasAssetbundleName(string AssetbundleName, Sprite? targetSprite)
    {
        if (targetSprite == null || !all_Sprite_List.TryGetValue(AssetbundleName, out var atlas))
            return false;
        atlas.sprite_list.Add(targetSprite);
        return true;
    }

    public int GetAtlasSpriteCount() => all_Sprite_List.Count;

    public Font? GetFontAssetBundleList(string Assetbundlename) =>
        all_Font_List.GetValueOrDefault(Assetbundlename);

    /// <summary>Keeps the first font of a bundle, an empty one included.</summary>
    public void AddFontAssetBundleList(string Assetbundlename, Font? font) =>
        all_Font_List.TryAdd(Assetbundlename, font);
}
