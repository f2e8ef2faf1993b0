/*
 * Fills the cell from one goods item and keeps that item, so that OnItemClick can pass it to the
 * action set through SetCellClickAction. A click before Show, or without an action, does nothing.
 */
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>One reward in a strip: picture, frame, name and count.</summary>
public sealed class UIMailRewardGoodsItemCell : HorizontalTabelViewCell
{
    public Image? itemTypeIcon;
    public Image? qualityIcon;
    public Image? itemIcon;
    public Image? qualityStarLevel;
    public Image? itemLevel;
    public Label? itemNumber;
    public Label? goodName;

    private Action<GoodsItemBase>? CellClickAction;

    [Derived]
    public GoodsItemBase? GoodsItemBase { get; private set; }

    public void Show(GoodsItemBase goods)
    {
        GoodsItemBase = goods;
        itemIcon!.Sprite = goods.GoodsIconSprite;
        goodName!.Text = goods.GoodsName;
        itemNumber!.Text = goods.GoodsRewardNum;
        // A count of "" or "0" is hidden, while "5" is shown. It is set both ways, so a cell
        // filled again doesn't keep the state of its former goods.
        itemNumber.Object.SetActive(goods.GoodsRewardNum is not ("" or "0"));
        qualityIcon!.Sprite = goods.GoodsQualitySprite;
        // Goods without a frame picture switch the frame off.
        qualityIcon.Object.SetActive(goods.GoodsQualitySprite != null);
    }

    public void SetCellClickAction(Action<GoodsItemBase>? action) => CellClickAction = action;

    public void SetBtnClick(bool enable) { }

    /// <summary>For templates whose cell has a button of its own.</summary>
    public void OnItemClick()
    {
        if (GoodsItemBase != null)
            CellClickAction?.Invoke(GoodsItemBase);
    }
}
