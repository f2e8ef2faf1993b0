using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The news: all activities that are open. Some have a page here, the others stand in the activity centre.</summary>
public sealed class UINewActivityWindow : Component
{
    public Button? btn_Close;

    /// <summary>Joins the activity that is shown; it stands there only while it can.</summary>
    public Button? btnBuyVip;

    /// <summary>Opens the news page.</summary>
    public Button? btnOperat;
    public ActivityBtnController? Entries;
    public ActivityCumController? Goals;
    public ActivityGroupController? Steps;
    public Label? Title;
    public Label? Words;

    /// <summary>For scripts that have buttons of their own here, and the chosen one of them.</summary>
    public List<SceneObject> ButtonListObj { get; } = [];

    [Derived]
    public int Index { get; set; }

    /// <summary>The activity whose page is open.</summary>
    private ConfigItemActivityMenu? shown;

    /// <summary>Has places for the game's id and the key of the login.</summary>
    public static string ActivityUrl =>
        $"{SdkSetting.Instance.sdk_service}/news?game_id={{0}}&token={{1}}";

    /// <summary>The states have come, or one has changed.</summary>
    public void BuySuccess(object? data = null)
    {
        btnBuyVip!.Object.SetActive(false);
        ReloadBtn();
    }

    public void RequestMenu()
    {
        new ActivityRequest().RequestMenuState();
        new DailyActivityRequest().GetOnlineReward();
    }

    public static string AddressOf(string game, string key) =>
        ActivityUrl
            .Replace("{0}", Uri.EscapeDataString(game))
            .Replace("{1}", Uri.EscapeDataString(key));

    public void OnBtnOperatClick()
    {
        var game = OrbekSDK.shareInstance().getGameId() ?? "";
        // The key stays out of the log.
        DebugHelp.LogApp("Activity URL=:{0}", AddressOf(game, ""));
        App.Instance!.OpenBrowser(
            AddressOf(game, GameClient.Instance.heroInfo.signed_key ?? ""),
            false
        );
    }

    public void OnBtnBuyVipClick()
    {
        if (shown is { } activity && ActivityGoals.IsToJoin(activity))
            new ActivityRequest().BuyGrowth(activity.Id);
    }

    /// <summary>Opens another page when the one that is shown has closed.</summary>
    public void ReloadBtn()
    {
        Entries!.RefreshData();
        if (shown == null || ActivityGoals.StateOf(shown.Id) == 0)
            InitInfo();
        else
            Show(shown);
    }

    /// <summary>A click on an entry of the list.</summary>
    public void BtnFunction(int id)
    {
        if (ConfigManager.GetInstance().ActivityMenu().GetItem(id) is not { } activity)
            return;
        if (IsInCentre(activity))
            FirstPenal(id);
        else
            Show(activity);
    }

    /// <summary>Opens the first activity that has a page here, the one of this week if there is one.</summary>
    public void InitInfo()
    {
        var pages = ActivityGoals.Open.Where(row => !IsInCentre(row)).ToList();
        if ((pages.Find(row => row.Time > 0) ?? pages.FirstOrDefault()) is { } first)
            Show(first);
    }

    /// <summary>Opens the activity centre at one of its panels.</summary>
    public void FirstPenal(int activityId) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UINEWS, nameof(UIActivityWindowNew), false)
            ?.Get<UIActivityWindowNew>()
            ?.Choose(activityId);

    public void SignClick() => FirstPenal((int)UIActivityWindowNew.ActivityEnum.Sign);

    /// <summary>For scripts that show the sign-ins here, too: fills the cell of a day.</summary>
    public void InitCellInfo(SceneObject trans, int day_index, SignRewardItemData rewardData) { }

    /// <summary>The same: marks the next day once today is signed.</summary>
    public void moveGroup() { }

    public void SetOnlineRewardItems() =>
        FirstPenal((int)UIActivityWindowNew.ActivityEnum.OnlineReward);

    /// <summary>The page of an activity that adds up what the player does.</summary>
    public void ShowCumulativeInfo()
    {
        Goals!.ActivityId = shown!.Id;
        Goals.Object.SetActive(true);
        Steps!.Object.SetActive(false);
        Goals.RefreshData();
    }

    /// <summary>The page of an activity that the player joins.</summary>
    public void ShowGrowth()
    {
        Steps!.ActivityId = shown!.Id;
        Steps.Object.SetActive(true);
        Goals!.Object.SetActive(false);
        Steps.RefreshData();
    }

    protected override void OnCreated()
    {
        EventEmitter.Instance.AddEventListener(
            UIEventType.UIACTIVITY_GTOUP_BUY,
            this,
            nameof(BuySuccess)
        );
        RequestMenu();
    }

    protected override void OnStarted()
    {
        btnBuyVip.onClickAddListener(OnBtnBuyVipClick);
        btn_Close.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        btnOperat.onClickAddListener(OnBtnOperatClick);
    }

    private static bool IsInCentre(ConfigItemActivityMenu activity) =>
        activity.FunctionEvent
            is ActivityGoals.FirstPurchase
                or ActivityGoals.SignIn
                or ActivityGoals.Gifts;

    private void Show(ConfigItemActivityMenu activity)
    {
        shown = activity;
        var row = Entries!.ActivityBtnList.FindIndex(entry => entry.activityId == activity.Id);
        Entries.SetIndex(row, activity.Id);
        Title!.SetValue(activity.Name);
        var isToJoin = ActivityGoals.IsToJoin(activity);
        btnBuyVip!.Object.SetActive(isToJoin);
        btnBuyVip.Object.Find("Text")!.Get<Label>()!.SetValue(activity.Cost);
        Words!.SetValue(
            Localization.Instance.GetString(
                isToJoin ? Language.ACTIVITY_JOIN
                : activity.Cost > 0 ? Language.ACTIVITY_JOINED
                : ActivityGoals.IsOnlyPaying(activity.Id) ? Language.ACTIVITY_LAST_DAY
                : Language.ACTIVITY_UNTIL_SATURDAY
            )
        );
        if (activity.FunctionEvent == ActivityGoals.Growth)
            ShowGrowth();
        else
            ShowCumulativeInfo();
    }
}
