/*
 * Shows the month cards of the configuration in a fixed set of cells and sends the purchase when
 * one is tapped. Init hands the rows to the cells in order, and each cell then shows either its
 * buy button or the time left. The control registers for news of month cards when it starts, and
 * OnMonthCard fills the same cells again.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The month cards: those in force with the time that is left, the others with their price.</summary>
public sealed class UIShopBuyMonthCardControl : Component
{
    /// <summary>More cards than these are not shown.</summary>
    public UIShopBuyMonthCardCell[] listCell = [];

    public void Init()
    {
        var rows = ConfigManager.GetInstance().MonthlyCard().GetItems().ToArray();
        // With three cells and two rows, the third cell is hidden. The check is made again on each
        // call, so a hidden cell comes back when a row exists for it.
        for (var i = 0; i < listCell.Length; i++)
        {
            listCell[i].Object.SetActive(i < rows.Length);
            if (i < rows.Length)
                listCell[i].Init(rows[i]);
        }
    }

    public void OnMonthCard() => Init();

    /// <summary>
    /// Success only shows a tip here; the switch from price to time left is made in Init.
    /// </summary>
    public void OnBuyConfirmClick(int cellId) =>
        new UserRequest
        {
            OnSuccess = _ => UITipUtil.ShowEx(Language.MONTH_CARD_BUY_SUC),
        }.BuyMonthCard(cellId);

    protected override void OnStarted()
    {
        foreach (var cell in listCell)
            cell.OnBuyConfirmEvent = OnBuyConfirmClick;
        Init();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMonthCard, this);
    }
}

/// <summary>
/// One month card. Its buy button and its time left share the place, and IsInUse turns one on as it
/// turns the other off.
/// </summary>
public sealed class UIShopBuyMonthCardCell : Component
{
    public Label? titleValue;
    public Label? buyDes;
    public Label? costValue;
    public Label? endTime;
    public Button? BtnBuy;

    /// <summary>The Id of the card's row.</summary>
    [Derived]
    public int CellId { get; set; }

    [Derived]
    public Action<int>? OnBuyConfirmEvent { get; set; }

    [Derived]
    public bool IsInUse
    {
        set
        {
            BtnBuy!.Object.SetActive(!value);
            endTime!.Object.SetActive(value);
        }
    }

    public void Init(ConfigItemMonthlyCard row)
    {
        var role = DataPool.Instance.roleDataMgr;
        // Set before the lookups below, which ask for the card by CellId.
        CellId = row.Id;
        titleValue!.Text = row.Name;
        buyDes!.Text = row.Des;
        costValue!.Text = row.Cost.ToCurrencyFormat();
        // The card's data is read only when the card is in use, which is why it is taken as not
        // null. When the time runs out, the callback brings the buy button back without waiting
        // for another Init.
        IsInUse = role.IsInUseMonthCard(CellId);
        if (role.IsInUseMonthCard(CellId))
            UITimeCountDownCommon.Count(
                endTime!,
                role.GetMonthCardItemData(CellId)!.EndTime,
                () => IsInUse = false
            );
    }

    protected override void OnStarted() =>
        BtnBuy.onClickAddListener(() =>
        {
            SoundManager.PlaySoundEffect(Object, default, "Buyitem", 1, 1, false);
            OnBuyConfirmEvent?.Invoke(CellId);
        });
}
