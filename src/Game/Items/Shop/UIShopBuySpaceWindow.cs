/*
 * Lists the offers of extra room from the space table and buys the one that the player confirms.
 * The base class calls InitData at the start and at each refill; a cell's confirmation goes to
 * OnBuyConfirmClick, which tests the diamonds through IsBuy and then calls the virtual Buy. The
 * derived pages change just the rows, the request or the step before it.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>More room for the player's ships and for what he stores.</summary>
public class UIShopBuySpaceWindow : UIShopBuyWindowBase
{
    private static ConfigSpaceBuy Offers => ConfigManager.GetInstance().SpaceBuy();

    protected virtual IEnumerable<ConfigItemSpaceBuy> Rows => Offers.GetItems();

    public override void InitData()
    {
        foreach (var row in Rows)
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

    public void OnBuyConfirmClick(int buyId)
    {
        if (IsBuy(buyId))
            Buy(buyId);
    }

    /// <summary>
    /// An id without a row gives an empty text; a row with AddNum 5 gives its title followed by +5.
    /// </summary>
    protected static string Describe(int buyId) =>
        Offers.GetItem(buyId) is { } row ? $"{row.Titel} +{row.AddNum}" : "";

    protected virtual void Buy(int buyId) =>
        new BuildingDockAddStorageRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, Describe(buyId)),
        }.AddStorage(buyId, Offers.GetItem(buyId)?.Type ?? 0);
}

/// <summary>The same from the dock, with a question before each purchase.</summary>
public sealed class UIShopBuyDockSpaceWindow : UIShopBuySpaceWindow
{
    /// <summary>
    /// The diamonds have been tested before the question is shown; the request goes out only from
    /// the callback of the box.
    /// </summary>
    protected override void Buy(int buyId) =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Describe(buyId),
            () => base.Buy(buyId)
        );
}

/// <summary>More room for arms alone. Only scripts open it.</summary>
public sealed class UIShopBuyWarehouseWindow : UIShopBuySpaceWindow
{
    private const int ForShips = 1;

    /// <summary>
    /// Rows of type 1 get no cell here, so the player has nothing to confirm for them.
    /// </summary>
    protected override IEnumerable<ConfigItemSpaceBuy> Rows =>
        base.Rows.Where(row => row.Type != ForShips);

    protected override void Buy(int buyId) =>
        new BagRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, Describe(buyId)),
        }.AddCapacity(buyId);
}
