using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>
/// The conditions of the month card. While the player has one: how long it still lasts, and the gift of the day.
/// </summary>
public sealed class UINewShopMonthCard : Component
{
    public SceneObject? panel;
    public Button? getDaily;

    /// <summary>Says that today's gift was taken.</summary>
    public SceneObject? got;

    public Label? Text_time;

    /// <summary>The first card's own conditions.</summary>
    public Label? Text_tip;

    /// <summary>The day on which it was.</summary>
    private DateTime taken;

    public void Init()
    {
        var card = DataPool.Instance.roleDataMgr.GetInUseMonthCardItemData();
        panel!.SetActive(card != null);
        if (card == null)
            return;
        UITimeCountDownCommon.Count(Text_time!, card.EndTime, Init);
        ShowGift(card.CanReceive);
    }

    public void OnMonthCard() => Init();

    protected override void OnStarted()
    {
        getDaily.onClickAddListener(() =>
            new UserRequest
            {
                Owner = this,
                OnSuccess = _ => ShowGift(false),
            }.GetMonthCardDailyReward()
        );
        Text_tip!.Text =
            ConfigManager.GetInstance().MonthlyCard().GetItemByIndex(0)?.AppleLawDes ?? "";
        Init();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMonthCard, this);
    }

    /// <summary>The next day has come while the page was open.</summary>
    protected override void OnFrame()
    {
        if (
            got!.IsActive
            && DataPool.Instance.roleDataMgr.GetInUseMonthCardItemData() is { CanReceive: true }
            && TimeSync.Instance.GetServerDay() != taken
        )
            ShowGift(true);
    }

    private void ShowGift(bool isThere)
    {
        // The news of a gift come behind its answer.
        taken = isThere ? default : TimeSync.Instance.GetServerDay();
        getDaily!.Object.SetActive(isThere);
        got!.SetActive(!isThere);
    }
}
