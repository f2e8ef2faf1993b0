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
    /// <summary>One of <see cref="CardType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    protected static RoleShopDataManager Cards => DataPool.Instance.roleShopDataMgr;

    public override void InitData()
    {
        RemoveChildAll();
        foreach (var row in ConfigRoleShopService.Instance.GetListInfo(NowType))
        {
            var cell = GetBuyCell<UIShopBuyListCell>();
            cell.BuyId = row.Id;
            cell.BuyIconName = row.Icon;
            cell.costValue!.Text = row.DiamondCost.ToCurrencyFormat();
            cell.OnBuyConfirmEvent = OnBuyConfirmClick;
            cell.OnUseCardConfirmEvent = OnUseCardConfirmClick;
            cell.IsCardUse = Cards.IsYesUseCrad(row.Id);
            Describe(cell, row);
        }
    }

    public virtual void OnBuyConfirmClick(int buyId) =>
        UIMessageUtil.Spend(GetCradName(buyId), GetBuyDiamondCost(buyId), () => Buy(buyId));

    public void OnUseCardConfirmClick(int buyId) =>
        new RoleShopRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_USE_OK, GetCradName(buyId)),
        }.UseCard(buyId);

    protected abstract void Describe(UIShopBuyListCell cell, ConfigItemRoleShop row);

    /// <summary>What tips call a card.</summary>
    protected abstract string GetCradName(int buyId);

    protected void Buy(int buyId) =>
        new RoleShopRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, GetCradName(buyId)),
        }.BuyCard(buyId);
}

/// <summary>Gold, oil, steel and aluminium, a tab for each.</summary>
public sealed class UIShopBuyResWindow : UIShopBuyCardWindow
{
    private static readonly (string Key, string Icon, int Title)[] resources =
    [
        ("gold", "MainResourceIconGold", Language.STORE_RES_LIST_NAME_GOLD),
        ("oil", "MainResourceIconOil", Language.STORE_RES_LIST_NAME_OIL),
        ("steel", "MainResourceIconSteel", Language.STORE_RES_LIST_NAME_STEEL),
        ("aluminum", "MainResourceIconAluminum", Language.STORE_RES_LIST_NAME_ALUMINUM),
    ];

    public UICheckBoxControl? typeControl;

    private (string Key, string Icon, int Title) Resource => resources[NowType - 1];

    public void OnBuyTypeChangeClick(int type)
    {
        NowType = type;
        InitData();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.SetCheckBoxSelectedClick(NowType);
        typeControl.OnDataTypeChangeEvent = OnBuyTypeChangeClick;
    }

    protected override void Describe(UIShopBuyListCell cell, ConfigItemRoleShop row)
    {
        cell.titleDes!.Text = row.Decp;
        cell.buyNum!.Text = GetBuyNum(row.Id);
        cell.ResIconName = Resource.Icon;
    }

    protected override string GetCradName(int buyId) =>
        Localization.Instance.GetStringFormat(Resource.Title, GetBuyNum(buyId));

    private string GetBuyNum(int buyId) =>
        DetailParts.Grouped(ConfigRoleShopService.Instance.GetAddResNum(buyId, Resource.Key));
}

/// <summary>Peace, or heavier fleets.</summary>
public sealed class UIShopBuyRoleBuffWindow : UIShopBuyCardWindow
{
    /// <summary>How long what such cards give is still in force.</summary>
    public Label? leftTime;

    public override void InitData()
    {
        base.InitData();
        var buff = FunctionBuff.Of(
            NowType == CardType.Protect
                ? FunctionBuff.BuffType.Protect
                : FunctionBuff.BuffType.WeightControl
        );
        if (buff != null)
        {
            UITimeCountDownCommon.Count(
                leftTime!,
                buff.EndTime,
                InitData,
                Localization.Instance.GetString(Language.STORE_DEFEND_CHECK_INFOR)
            );
            return;
        }
        UITimeCountDownCommon.Remove(leftTime!);
        leftTime!.Text = Localization.Instance.GetString(Language.GIFT_SHOP_BUY_NOW);
    }

    /// <summary>Asks before it sells a second card for peace.</summary>
    public override void OnBuyConfirmClick(int buyId)
    {
        if (NowType == CardType.DockCost || !Cards.IsInUseCrad(NowType))
            base.OnBuyConfirmClick(buyId);
        else if (IsBuy(buyId))
            UIMessageUtil.ShowMsgBox(
                Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
                Localization.Instance.GetString(Language.STORE_BUFF_CHECK_PROTECT),
                () => Buy(buyId)
            );
    }

    protected override void Describe(UIShopBuyListCell cell, ConfigItemRoleShop row)
    {
        var held = Cards.GetCradNum(row.Id);
        cell.titleDes!.Text = row.Name;
        cell.buyDes!.Text = row.Des;
        cell.buyNum!.Text = held == 0 ? "" : $"x{held}";
    }

    protected override string GetCradName(int buyId) =>
        ConfigRoleShopService.Instance.GetInfo(buyId)?.Name ?? "";
}
