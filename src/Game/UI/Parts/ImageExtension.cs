using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Puts sprites on images by name; an image whose sprite is missing can't be seen.</summary>
public static class ImageExtension
{
    private static Material? s_Material_Gray;

    /// <summary>Draws without colours.</summary>
    public static Material GrayMaterial
    {
        get
        {
            if (s_Material_Gray == null)
            {
                s_Material_Gray = new Material("gray", "ui");
                s_Material_Gray.Properties.SetKeyword("GREY", true);
            }
            return s_Material_Gray;
        }
    }

    public static void SetSprite(this Image? imgObj, Sprite? sprite)
    {
        if (imgObj == null)
            return;
        imgObj.Color = Color.White.WithAlpha(sprite == null ? 0 : 1);
        imgObj.Sprite = sprite;
    }

    /// <summary>A sprite of the atlas of a family.</summary>
    public static void SetSprite(this Image? imgObj, string family, string imgName)
    {
        if (IsThere(imgObj, "imgObj failed SetSprite family:{0} imgName:{1}", family, imgName))
            imgObj.SetSprite(
                ScriptLogicBase.Instance.GetAssetLoader()?.LoadSprite(family, imgName)
            );
    }

    /// <summary>A background, which has an atlas of its own.</summary>
    public static void SetBigSprite(this Image? imgObj, string imgName)
    {
        if (IsThere(imgObj, "imgObj failed SetBigSprite imgName:{0}", imgName))
            imgObj.SetSprite(
                ScriptLogicBase.Instance.GetAssetLoader()?.LoadBackGroundSprite(imgName)
            );
    }

    /// <summary>Takes the colours out of an image.</summary>
    public static void SetGrayMaterial(this Image? imgObj)
    {
        if (IsThere(imgObj, "imgObj failed SetGrayMaterial"))
            imgObj!.Material = GrayMaterial;
    }

    private static bool IsThere(Image? image, string complaint, params object?[] args)
    {
        if (image == null)
            OrbekCore.Instance.GetAppInstance().ShowError(complaint, args);
        return image != null;
    }
}
