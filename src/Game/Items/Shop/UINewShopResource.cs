/*
 * Shows one of three shop pages, each with a title, an optional text and the cards of one type.
 * Show picks the page, ShowPage fills the head from the pages table, and ShowRes(int) sets
 * NowType, by which the base class chooses its rows. On the resources' page the player can change
 * that type through tab. Buying peace while some is in force leads to AskForOneMore, which opens
 * UIShopBuyExistTipWindow and hands it the purchase to run on a yes.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The shop's page for all three tabs: what its cards are good for, how long one is still in force, and the cards.</summary>
public sealed class UINewShopResource : UIShopBuyCardWindow
{
    /// <summary>
    /// These numbers are also the indexes of the pages table, so a new one needs a row at the same
    /// place there.
    /// </summary>
    public static class ShopSubType
    {
        public const int Res = 0;
        public const int Protect = 1;
        public const int Weight = 2;
    }

    /// <summary>
    /// The order follows ShopSubType: pages[1] is the page for peace. A null Text means that the
    /// page has only a title, and ShowPage then hides the label below it.
    /// </summary>
    private static readonly (int Card, int Title, int? Text)[] pages =
    [
        (CardType.Gold, Language.GIFT_SHOP_BUY_ZIYAUN_SHOP, null),
        (
            CardType.Protect,
            Language.GIFT_SHOP_BUY_CANNOT_BATTLE_TEXT,
            Language.GIFT_SHOP_CANOT_BEAT_TEXT
        ),
        (
            CardType.DockCost,
            Language.GIFT_SHOP_BUY_ADD_WEIGHT_TITLE_TEXT,
            Language.GIFT_SHOP_ADD_WEIGHT_TEXT
        ),
    ];

    /// <summary>The four resources, which only their own tab shows.</summary>
    public UICheckBoxControl? tab;

    public Label? Text_NewTitle;
    public Label? Text_NewTitleContent;
    public Label? Text_NewTitleBuyTime;

    private int subType;
    private UIShopBuyExistTipWindow? question;

    /// <param name="subType">See <see cref="ShopSubType"/>.</param>
    public void Show(int subType)
    {
        // A number that is not in ShopSubType matches no branch and leaves the present page as it
        // is, so it can't reach the table as a wrong index.
        if (subType == ShopSubType.Weight)
            ShowWeight();
        else if (subType == ShopSubType.Protect)
            ShowProtect();
        else if (subType == ShopSubType.Res)
            ShowRes();
    }

    /// <summary>Cards for peace.</summary>
    public void ShowProtect() => ShowPage(ShopSubType.Protect);

    /// <summary>Cards for heavier fleets.</summary>
    public void ShowWeight() => ShowPage(ShopSubType.Weight);

    private void ShowPage(int page)
    {
        // Kept so that OnStarted shows the page that was asked for before the start.
        subType = page;
        var (card, title, text) = pages[page];
        Text_NewTitle!.Text = Localization.Instance.GetString(title);
        Text_NewTitleContent!.Object.SetActive(text != null);
        if (text is { } id)
            Text_NewTitleContent.Text = Localization.Instance.GetString(id);
        tab!.Object.SetActive(page == ShopSubType.Res);
        // Opening the resources' page puts the choice back on gold, whichever resource was chosen
        // last, in step with the card type that is passed on below.
        tab.SetCheckBoxSelectedClick(card);
        ShowRes(card);
    }

    /// <param name="card">See <see cref="CardType"/>.</param>
    public void ShowRes(int card)
    {
        // Must come before the refill, because InitData reads NowType to find its rows.
        NowType = card;
        InitFromLeft();
    }

    public void ShowRes() => ShowPage(ShopSubType.Res);

    public override void InitData()
    {
        base.InitData();
        // Follows NowType too, so the line about the time left is renewed together with the cards.
        ShowTimeLeft(Text_NewTitleBuyTime!);
        // He would agree to one more without having heard of the last.
        UIManager.Instance.PopWindowIfTop(question.OrNull()?.Object);
    }

    /// <summary>The server tells what lacks.</summary>
    protected override bool IsBuy(int buyId) => true;

    /// <summary>
    /// Resources go by their row's name here, where the base class would spell out the amount. An
    /// unknown id gives an empty name.
    /// </summary>
    protected override string GetCradName(int buyId) =>
        ConfigRoleShopService.Instance.GetInfo(buyId)?.Name ?? "";

    /// <summary>Says how long the present one still lasts.</summary>
    protected override void AskForOneMore(ShopCardItemData card, Action buy)
    {
        var texts = Localization.Instance;
        question = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UIShopTip", false)
            ?.Get<UIShopBuyExistTipWindow>();
        // The time left is worked out once, when the window opens: an EndTime of 5000 at server
        // time 1400 gives 3600, and the text doesn't count down from there.
        question?.DisPlayGoverMentDes(
            texts.GetString(Language.GIFT_SHOP_BUY_CANNOT_BATTLE_TEXT),
            $"{texts.GetString(Language.GIFT_SHOP_BUY_TIPDESONE)} "
                + Timestamp.ToTimeString(card.EndTime - TimeSync.Instance.GetServerTime(), 0)
                + texts.GetString(Language.GIFT_SHOP_BUY_TIPDESTWO),
            texts.GetString(Language.GIFT_SHOP_BUY_TIPDESTTHREE)
        );
        // The purchase hangs on this event alone. If the window could not be opened, question is
        // null and nothing is bought.
        question?.OnConfirmEvent = () =>
        {
            buy();
            UIManager.Instance.PopWindow();
        };
    }

    protected override void OnStarted()
    {
        Show(subType);
        base.OnStarted();
        // Takes the overload with a card type, so a tap on a resource changes the cards but leaves
        // the title and subType alone.
        tab!.OnDataTypeChangeEvent = ShowRes;
    }
}

/// <summary>Asks whether the player wants one more of what is still in force.</summary>
public sealed class UIShopBuyExistTipWindow : UIAnimationWindow
{
    public Label? titleValue;
    public Label? des;
    public Label? stopValue;
    public Button? btnYes;
    public Button? btnNo;
    public Button? btnClose;

    /// <summary>Closes the window itself.</summary>
    [Derived]
    public Action? OnConfirmEvent { get; set; }

    [Derived]
    public Action? OnCanelEvent { get; set; }

    /// <summary>
    /// The parameter des hides the field of that name, hence this.des.
    /// </summary>
    public void DisPlayGoverMentDes(string title, string des, string stopDes) =>
        (titleValue!.Text, this.des!.Text, stopValue!.Text) = (title, des, stopDes);

    /// <summary>
    /// Leaves the window open; closing it is up to the handler, unlike OnBtnNoClick, which closes
    /// it itself.
    /// </summary>
    public void OnBtnYesClick() => OnConfirmEvent?.Invoke();

    public void OnBtnNoClick()
    {
        OnCanelEvent?.Invoke();
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnNo.onClickAddListener(OnBtnNoClick);
        // The close button counts as a no, so OnCanelEvent runs for it as well.
        btnClose.onClickAddListener(OnBtnNoClick);
        btnYes.onClickAddListener(OnBtnYesClick);
    }
}
