/*
 * Fills a shop card part by part, using the labels, pictures and button that it inherits from
 * UIShopBuyListCell. A setter changes just its own part, so what a card showed before stays until
 * that part is set again or hidden. SetNumber and SetPrice turn numbers into text and hand them on
 * to the setters that take strings.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A card in the shop. Scripts that sell something of their own fill it part by part.</summary>
public sealed class UINewShopItem : UIShopBuyListCell
{
    public Image? icon_price;
    public Image? icon_rewardType;

    /// <summary>Holds the mark of a reduced price.</summary>
    public SceneObject? discount;

    public Label? text_discount;

    public void SetIconBig(Sprite? sprite) => buyIcon.SetSprite(sprite);

    public void SetIconPrice(Sprite? sprite) => icon_price.SetSprite(sprite);

    public void SetIconSmall(Sprite? sprite)
    {
        // A null sprite hides the picture, so no empty frame is left beside the amount.
        ResIcon!.Object.SetActive(sprite != null);
        ResIcon.Sprite = sprite;
    }

    public void SetNumber(string? text)
    {
        // The label's parent is switched, so whatever stands around the number goes with it. Null
        // and "" hide it, but SetNumber(0) passes "0" and still shows.
        buyNum!.Object.Parent!.SetActive(!string.IsNullOrEmpty(text));
        buyNum.Text = text ?? "";
    }

    public void SetNumber(int number) => SetNumber($"{number}");

    public void SetPrice(float price) => SetPriceByStr(Spelling.Fill("{0}", price));

    public void SetPriceByStr(string price) => costValue!.Text = price;

    /// <param name="icon">Among the shop's pictures.</param>
    public void SetRewardType(string icon)
    {
        icon_rewardType!.Object.SetActive(true);
        icon_rewardType.SetSprite(AssetFamilyName.UISHOP, icon);
    }

    public void ShowDiscount(string text)
    {
        discount!.SetActive(true);
        text_discount!.Text = text;
    }

    public void HideDiscount() => discount!.SetActive(false);

    public void ShowTextDesShow(string text) => buyDes!.Text = text;

    public void SetBuyClickCallback(Action action)
    {
        // Clearing drops the click that the base class adds in OnStarted, as well as an earlier
        // callback, so that a tap runs this action alone. Call it after the card has started, or
        // the base adds its own click behind this one.
        Button!.Clicked.Clear();
        Button.onClickAddListener(action);
    }
}
