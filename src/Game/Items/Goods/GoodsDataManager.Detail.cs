using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Tells more of goods that the player taps.</content>
public sealed partial class GoodsDataManager
{
    /// <summary>Opens a view of goods.</summary>
    /// <param name="parentTransform">What was tapped; null for none.</param>
    /// <param name="isShowPreview">Whether chests and packages show what may be in them.</param>
    public SceneObject? DisplayGoodDetail(
        GoodsItemBase goodsItemBase,
        SceneObject? parentTransform,
        bool isShowPreview
    )
    {
        var text = goodsItemBase.GoodsEffectDes;
        UITipUtil.Show(text == "" ? goodsItemBase.GoodsName : $"{goodsItemBase.GoodsName}: {text}");
        return null;
    }
}
