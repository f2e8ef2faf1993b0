/*
 * Sells peace by length of time, one cell for each row of the ProtectTimeBuy table. A tap goes
 * through IsBuy and then sends a UserBuyProtectTimeRequest. The cell's title and the tip after the
 * purchase both come from ToProtectTimeDes, so they word the time alike.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Peace by the hour, which begins at once. Only scripts open it.</summary>
public sealed class UIShopBuyProtectWindow : UIShopBuyWindowBase
{
    public override void InitData()
    {
        foreach (var row in ConfigManager.GetInstance().ProtectTimeBuy().GetItems())
        {
            var cell = GetBuyCell<UIShopBuyListCell>();
            cell.BuyId = row.Id;
            cell.titleDes!.Text = ToProtectTimeDes(row.BuyTime);
            cell.buyDes!.Text = row.Des;
            cell.buyNum!.Text = "";
            cell.BuyIconName = row.Icon;
            cell.costValue!.Text = row.DiamondCost.ToCurrencyFormat();
            cell.OnBuyConfirmEvent = OnBuyConfirmClick;
        }
    }

    public void OnBuyConfirmClick(int buyId)
    {
        // Stops here when IsBuy refuses, before a request is made.
        if (!IsBuy(buyId))
            return;
        var minutes = ConfigProtectTimeBuyService.Instance.GetInfo(buyId)?.BuyTime ?? 0;
        new UserBuyProtectTimeRequest
        {
            OnSuccess = Tell(Language.STORE_MESSAGE_BUY_OK, ToProtectTimeDes(minutes)),
        }.BuyProtectTime(buyId);
    }

    /// <summary>
    /// Tells the base class the price from this page's own table, or 0 when no row has the id.
    /// </summary>
    protected override int GetBuyDiamondCost(int buyId) =>
        ConfigProtectTimeBuyService.Instance.GetInfo(buyId)?.DiamondCost ?? 0;

    public static string ToProtectTimeDes(int minutes)
    {
        // The size in minutes picks the unit, and whole division drops the rest: 90 stays 90
        // minutes, 480 and 500 both give 8 hours, and 4320 gives 3 days.
        var (text, time) = minutes switch
        {
            < 100 => (Language.STORE_DEFEND_LIST_MINUTE, minutes),
            < 1000 => (Language.STORE_DEFEND_LIST_HOUR, minutes / 60),
            _ => (Language.STORE_DEFEND_LIST_DAY, minutes / 1440),
        };
        return Localization.Instance.GetStringFormat(text, time);
    }
}
