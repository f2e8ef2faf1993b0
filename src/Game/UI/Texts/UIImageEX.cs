/*
 * Holds two separate image components. One remembers the name of the sprite its image starts with
 * and swaps in the sprite of that name from the atlas for the chosen language; the other clears
 * its image when disabled and unloads the bundle named after the sprite.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Replaces a picture that holds words by the one for the player's language.</summary>
public sealed class UIImageEX : Component
{
    /// <summary>
    /// The lookup key in each language's atlas, taken from the sprite found by InitImageInfo and
    /// kept after the swap.
    /// </summary>
    private string ImageName = "";
    private Image? image;
    private Sprite? loadSprite;

    /// <summary>Does what happens when the object is made, for pictures that come later.</summary>
    public void InitImageInfo()
    {
        image = Object.Get<Image>();
        if (image == null)
        {
            DebugHelp.LogError("Image Component is Null transformName :{0}", Object.Name);
            return;
        }
        if (image.Sprite == null)
        {
            DebugHelp.LogError("Image sprite is Null transformName :{0}", Object.Name);
            return;
        }
        ImageName = image.Sprite.Name;
        ChooseCurrentSystemLanguage();
    }

    /// <summary>
    /// Needs an InitImageInfo that found an image and a sprite. If the atlas yields nothing, the
    /// present sprite stays and the miss is logged.
    /// </summary>
    public void ChooseCurrentSystemLanguage()
    {
        var language = Localization.Instance.GetLanguageType();
        // Languages without an atlas of their own, Unknown among them, take the English one.
        var atlas = language switch
        {
            SystemLanguage.Chinese or SystemLanguage.ChineseSimplified =>
                AssetFamilyName.ATLAS_CNATLAS,
            SystemLanguage.ChineseTraditional => AssetFamilyName.ATALS_TWATLAS,
            _ => AssetFamilyName.ATLAS_ENATLAS,
        };
        loadSprite = AssetLoader.Instance.LoadSprite(atlas, ImageName);
        if (loadSprite != null)
            image!.Sprite = loadSprite;
        else
            DebugHelp.LogApp(
                "[Error] loadSprite systemLanguage：{0} ImageName:{1}",
                language,
                ImageName
            );
    }

    protected override void OnCreated() => InitImageInfo();
}

/// <summary>Gives a background's bundle back whenever its object goes out of sight.</summary>
public sealed class BackGroundSpriteCtrl : Component
{
    private string backGroundAtlasName = "";

    protected override void OnDisabled()
    {
        if (Object.Get<Image>() is not { Sprite: { } sprite } backGroundImage)
            return;
        // The name is read before the sprite is cleared, and the image lets go of the sprite
        // before its bundle is unloaded. A sprite called "Harbor" leads to "atlas/harbor".
        backGroundAtlasName = sprite.Name;
        backGroundImage.Sprite = null;
        AssetLoader.Instance.UnloadAssetBundle("atlas/" + backGroundAtlasName.ToLowerInvariant());
    }
}
