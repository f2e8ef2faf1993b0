using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The activity centre: the present for the first purchase, the sign-ins of the month, and gifts for time in the game.</summary>
public sealed partial class UIActivityWindowNew : Component
{
    private const string Panels = "Window/Container_Right";

    /// <summary>The toggles and their panels, in this order; also their rows in the table of activities.</summary>
    public enum ActivityEnum
    {
        FirstPay = 1,
        Sign = 2,
        OnlineReward = 3,
    }

    public Button? btn_Close;

    private readonly Dictionary<Toggle, SceneObject> toggleDic = [];
    private Toggle[] toggles = [];
    private SceneObject? group;

    /// <summary>Opens one of the panels.</summary>
    public void Choose(int activity)
    {
        if (toggles.ElementAtOrDefault(activity - 1) is { Object.IsActive: true } toggle)
            toggle.IsOn = true;
    }

    protected override void OnCreated()
    {
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.UIACTIVITY_ONLINE_REWARD, this, nameof(SetButtonIndex));
        events.AddEventListener(
            UIEventType.ACHIEVEMENT_DATA_FINISH,
            this,
            nameof(RefreshFirstPayToggle)
        );
        events.AddEventListener(
            UIEventType.ACHIEVEMENT_GOT_REWARD,
            this,
            nameof(RefreshFirstPayToggle)
        );
        FindFirstPurchase();
        group = Object.Find("Window/Container_Left/ToggleGroup")!;
        toggles = [.. group.GetAllInChildren<Toggle>()];
        var panels = Object.Find(Panels)!.Children;
        for (var i = 0; i < toggles.Length; i++)
        {
            var panel = toggleDic[toggles[i]] = panels[i];
            toggles[i].Changed.Add(panel.SetActive);
        }
        RefreshFirstPayToggle();
        foreach (var (toggle, panel) in toggleDic)
            panel.SetActive(toggle.IsOn);
        new DailyActivityRequest().GetOnlineReward();
    }

    protected override void OnStarted()
    {
        ShowFirstShopRewardItems();
        _btnGetReward.onClickAddListener(PayButtonClickEvent);
        btn_Close.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSignChange, this);
        new SignRequest
        {
            Owner = this,
            Always = reply => DataPool.Instance.signDataMgr.Init(reply.JsonObject),
            OnSuccess = _ => InitInfo(),
        }.GetInfoSend();
        SetOnlineRewardItems();
    }
}
