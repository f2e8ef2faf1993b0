using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>More room, for the player's store first and then for his ships.</summary>
public class UIShopBuySpaceWindow : UIShopBuyWindowBase
{
    private const int ForShips = 1;

    private static ConfigSpaceBuy Offers => ConfigManager.GetInstance().SpaceBuy();

    protected virtual bool IsForShips => false;

    public override void InitData()
    {
        foreach (var row in Offers.GetItems().OrderBy(row => row.Type == ForShips != IsForShips))
        {
            var cell = GetBuyCell<UIShopBuyListCell>();
            cell.BuyId = row.Id;
            cell.titleDes!.Text = row.Titel;
            cell.buyDes!.Text = row.Decp;
            cell.buyNum!.Text = $"+{row.AddNum}";
            cell.BuyIconName = row.Icon;
            cell.costValue!.Text = row.DiamondCost.ToCurrencyFormat();
            cell.OnBuyConfirmEvent = OnBuyConfirmClick;
        }
    }

    public virtual void OnBuyConfirmClick(int buyId)
    {
        if (IsBuy(buyId))
            Buy(buyId);
    }

    protected static string Describe(int buyId) =>
        Offers.GetItem(buyId) is { } row ? $"{row.Titel} +{row.AddNum}" : "";

    protected static void Buy(int buyId) =>
        new BuildingDockAddStorageRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, Describe(buyId)),
        }.AddStorage(buyId, Offers.GetItem(buyId)?.Type ?? 0);
}

/// <summary>More room, for ships first; asks before it buys.</summary>
public sealed class UIShopBuyDockSpaceWindow : UIShopBuySpaceWindow
{
    protected override bool IsForShips => true;

    public override void OnBuyConfirmClick(int buyId)
    {
        if (IsBuy(buyId))
            UIMessageUtil.ShowMsgBox(
                Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
                Describe(buyId),
                () => Buy(buyId)
            );
    }
}
