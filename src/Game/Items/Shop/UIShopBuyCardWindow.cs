/*
 * Lists the shop's cards of the type in NowType and lets the player buy or use them. InitData
 * empties the list, makes a cell for each row and ties its events to OnBuyConfirmClick and
 * OnUseCardConfirmClick, which end in a RoleShopRequest. Rows, amounts, names and the countdown
 * all depend on NowType, so a page sets it first and refills afterwards. UIShopBuyResWindow and
 * UIShopBuyRoleBuffWindow add little more than the choice of type and, for the latter, the time
 * left.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the pages with cards of one kind. Who has bought one uses it when he likes.</summary>
public abstract class UIShopBuyCardWindow : UIShopBuyWindowBase
{
    /// <summary>
    /// Read at NowType - 1, so the rows must keep the order of the card types, counted from 1: a
    /// NowType of 2 reads index 1, which is oil.
    /// </summary>
    private static readonly (string Key, string Icon, int Title)[] resources =
    [
        ("gold", "MainResourceIconGold", Language.STORE_RES_LIST_NAME_GOLD),
        ("oil", "MainResourceIconOil", Language.STORE_RES_LIST_NAME_OIL),
        ("steel", "MainResourceIconSteel", Language.STORE_RES_LIST_NAME_STEEL),
        ("aluminum", "MainResourceIconAluminum", Language.STORE_RES_LIST_NAME_ALUMINUM),
    ];

    /// <summary>One of <see cref="CardType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    protected static RoleShopDataManager Cards => DataPool.Instance.roleShopDataMgr;

    /// <summary>
    /// Guards each use of the resources table, since another type has no row there. The range works
    /// only while the four resource types have consecutive numbers.
    /// </summary>
    private bool IsForResources => NowType is >= CardType.Gold and <= CardType.Aluminum;

    public override void InitData()
    {
        // InitData also runs again on the same page, for instance when a countdown ends, and
        // without this the cards would pile up.
        RemoveChildAll();
        foreach (var row in ConfigRoleShopService.Instance.GetListInfo(NowType))
        {
            var cell = GetBuyCell<UIShopBuyListCell>();
            cell.BuyId = row.Id;
            cell.BuyIconName = row.Icon;
            cell.costValue!.Text = row.DiamondCost.ToCurrencyFormat();
            cell.OnBuyConfirmEvent = OnBuyConfirmClick;
            cell.OnUseCardConfirmEvent = OnUseCardConfirmClick;
            // Swaps the two buttons: a card that can be used shows the one for using it in place
            // of the one for buying.
            cell.IsCardUse = Cards.IsYesUseCrad(row.Id);
            Describe(cell, row);
        }
    }

    /// <summary>Asks before it sells a second card for peace.</summary>
    public void OnBuyConfirmClick(int buyId)
    {
        if (!IsBuy(buyId))
            return;
        // Only peace is asked about, and only while a card of it is in force. The purchase goes
        // along as a callback, so nothing is sent until the player agrees; other types are bought
        // at once.
        if (NowType == CardType.Protect && Cards.GetNowUseCradItemData(NowType) is { } card)
            AskForOneMore(card, () => Buy(buyId));
        else
            Buy(buyId);
    }

    /// <summary>
    /// GetCradName runs before the request goes out, so the tip names the right card even if
    /// NowType changes before the answer comes.
    /// </summary>
    public void OnUseCardConfirmClick(int buyId) =>
        new RoleShopRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_USE_OK, GetCradName(buyId)),
        }.UseCard(buyId);

    /// <param name="card">The one that is in force.</param>
    protected virtual void AskForOneMore(ShopCardItemData card, Action buy) =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_PROTECT),
            buy
        );

    /// <summary>Counts down what such cards give.</summary>
    protected void ShowTimeLeft(Label text)
    {
        // Resources are used up at once and have no buff, so they get null and end with the fixed
        // text below, as does a buff that is not in force.
        var buff = NowType switch
        {
            CardType.Protect => FunctionBuff.Of(FunctionBuff.BuffType.Protect),
            CardType.DockCost => FunctionBuff.Of(FunctionBuff.BuffType.WeightControl),
            _ => null,
        };
        if (buff != null)
        {
            // InitData is what runs when the time is up, so the cards and this label are then
            // filled anew.
            UITimeCountDownCommon.Count(
                text,
                buff.EndTime,
                InitData,
                Localization.Instance.GetString(Language.STORE_DEFEND_CHECK_INFOR)
            );
            return;
        }
        // The label may still be counting for the type shown before. That countdown has to go
        // first, or it would write over the fixed text.
        UITimeCountDownCommon.Remove(text);
        text.Text = Localization.Instance.GetString(Language.GIFT_SHOP_BUY_NOW);
    }

    /// <summary>What tips call a card.</summary>
    protected virtual string GetCradName(int buyId) =>
        IsForResources
            ? Localization.Instance.GetStringFormat(
                resources[NowType - 1].Title,
                GetBuyNum(buyId).ToCurrencyFormat()
            )
            : ConfigRoleShopService.Instance.GetInfo(buyId)?.Name ?? "";

    private void Buy(int buyId) =>
        new RoleShopRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, GetCradName(buyId)),
        }.BuyCard(buyId);

    private void Describe(UIShopBuyListCell cell, ConfigItemRoleShop row)
    {
        // Resources show their amount and icon, and the player's own stock is not told. Setting
        // ResIconName also makes the icon visible; other cards leave it untouched.
        if (IsForResources)
        {
            cell.titleDes!.Text = row.Decp;
            cell.buyNum!.Text = GetBuyNum(row.Id).ToCurrencyFormat();
            cell.ResIconName = resources[NowType - 1].Icon;
            return;
        }
        var held = Cards.GetCradNum(row.Id);
        cell.titleDes!.Text = row.Name;
        cell.buyDes!.Text = row.Des;
        // The player's stock of this card: 3 shows as "x3", and none leaves the label empty rather
        // than "x0".
        cell.buyNum!.Text = held == 0 ? "" : $"x{held}";
    }

    /// <summary>
    /// Only for resource types, because it reads the table at NowType - 1. Callers check
    /// IsForResources first.
    /// </summary>
    private int GetBuyNum(int buyId) =>
        ConfigRoleShopService.Instance.GetAddResNum(buyId, resources[NowType - 1].Key);
}

/// <summary>Gold, oil, steel and aluminium, a tab for each.</summary>
public sealed class UIShopBuyResWindow : UIShopBuyCardWindow
{
    public UICheckBoxControl? typeControl;

    public void OnBuyTypeChangeClick(int type)
    {
        NowType = type;
        InitFromLeft();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        // Marks the type that was set before the page started, so that the tab and the cards
        // agree.
        typeControl!.SetCheckBoxSelectedClick(NowType);
        typeControl.OnDataTypeChangeEvent = OnBuyTypeChangeClick;
    }
}

/// <summary>Peace, or heavier fleets.</summary>
public sealed class UIShopBuyRoleBuffWindow : UIShopBuyCardWindow
{
    /// <summary>How long what such cards give is still in force.</summary>
    public Label? leftTime;

    /// <summary>Whoever opens the page names the kind of its cards by this.</summary>
    [Derived]
    public int NowBuyType
    {
        // Another name for NowType with no value of its own. Setting it doesn't refill the cards;
        // OnTypeChangeClick does both.
        get => NowType;
        set => NowType = value;
    }

    public void OnTypeChangeClick(int typeId)
    {
        NowType = typeId;
        InitFromLeft();
    }

    public override void InitData()
    {
        base.InitData();
        ShowTimeLeft(leftTime!);
    }
}
