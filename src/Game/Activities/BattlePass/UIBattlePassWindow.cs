using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The battle pass: its level and stars, and three pages with rewards, privileges and tasks.</summary>
public sealed class UIBattlePassWindow : UIComponentCollectWindow
{
    private const string Pages = "Window/ListPanel";

    private Label? Text_BattlePassLevel;
    private Label? Text_StarNum;
    private SceneObject? Obj_RewardPanel;
    private SceneObject? Obj_PrivilegePanel;
    private SceneObject? Obj_ActiveTasckPanel;
    private Button? Button_BtnReward;
    private Button? Button_BtnActiveTask;
    private Button? Button_BtnPrivilege;
    private Button? Button_BtnVIP;
    private Label? Text_SesonCutDownTime;
    private Image? Img_Medal;
    private Sprite? yellowBtnbg;
    private Sprite? blueBtnbg;
    private BattlePassActiveTaskTableViewController? battlePassActiveTaskTableViewController;
    private BattlePassRewardTableViewController? rewards;

    /// <summary>The level that was shown last; 0 before the first one.</summary>
    private int OldLevel;

    public static class ButtonType
    {
        public const int Reward = 0;
        public const int Privilege = 1;
        public const int ActiveTask = 2;
    }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public override bool IsHideMainCamera() => true;

    /// <summary>What is left of the season: whole days, and the hours of this one.</summary>
    public static string GetLeftDays(int leftDays) =>
        Localization.Instance.GetStringFormat(
            Language.BATTLEPASS_SEASON_LEFTTIME,
            Math.Max(leftDays - 1, 0),
            24 - Timestamp.Today(TimeSync.Instance.GetServerTime()).Hour
        );

    public void OnBattlePass() => RefreshLevelInfo();

    /// <summary>A task has paid; its chain goes on, whichever page is open.</summary>
    public void OnActivityGotReward(object? data = null) =>
        battlePassActiveTaskTableViewController!.OnActivityGotReward();

    /// <summary>Something was counted, or a new day has begun with no counts at all.</summary>
    public void OnActivityChanged(object? data = null) =>
        battlePassActiveTaskTableViewController!.OnBattlePass();

    public void RefreshLevelInfo()
    {
        var level = Role.BattlePassLevel;
        if (OldLevel != level && OldLevel != 0)
            Text_BattlePassLevel!
                .Object.GetOrAdd<UIFXBlueprintLoad>()
                .SetBlueprintName("FX_BattlePass_Levelup_Level", effect => effect.Destroy(2));
        OldLevel = level;
        Text_BattlePassLevel!.SetValue(level);
        var needed = ConfigBattlePassRewardListService.Instance.GetMaxStartNumByLv(level);
        Text_StarNum!.SetValue($"{Role.BattlePassStar}/{needed}");
        Text_StarNum!
            .Object.Parent!.Find("Bar/Fill")
            ?.Get<Image>()
            ?.Amount = needed == 0 ? 0 : (float)Role.BattlePassStar / needed;
        var hasVip = Role.BattlePassVip != 0;
        Button_BtnVIP!.Object.SetActive(!hasVip);
        Text_SesonCutDownTime!.SetValue(GetLeftDays(Role.BattlePassLeftDays));
        Img_Medal.SetSprite(
            AssetFamilyName.UIBATTLEPASS,
            hasVip ? "IconBattlePassGrade_gold" : "IconBattlePassGrade_Sliver"
        );
    }

    public void OnBtnVIPClick() =>
        UIManager.Instance.PushWindow(
            AssetFamilyName.UIBATTLEPASS,
            nameof(UIBattlePassVIPWindow),
            false
        );

    public void OnBtnRewardCLick() => SethightButton(ButtonType.Reward);

    public void OnBtnPrivilegeClick() => SethightButton(ButtonType.Privilege);

    public void OnBtnActiveTaskClick() => SethightButton(ButtonType.ActiveTask);

    public void SethightButton(int type)
    {
        if (type is < ButtonType.Reward or > ButtonType.ActiveTask)
            return;
        Choose(ButtonType.Reward, Obj_RewardPanel, Button_BtnReward);
        Choose(ButtonType.Privilege, Obj_PrivilegePanel, Button_BtnPrivilege);
        Choose(ButtonType.ActiveTask, Obj_ActiveTasckPanel, Button_BtnActiveTask);
        if (type == ButtonType.Reward)
            rewards!.RefreshData();
        Object
            .GetInChildren<UIBattlePassTopControl>()
            ?.SetDisplayUIDetailIndex(type == ButtonType.ActiveTask ? 1 : 0);

        void Choose(int own, SceneObject? page, Button? tab)
        {
            page!.SetActive(own == type);
            tab!.Object.Get<Image>().SetSprite(own == type ? yellowBtnbg : blueBtnbg);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Text_BattlePassLevel = GetTargetUIComponent<Label>(nameof(Text_BattlePassLevel));
        Text_StarNum = GetTargetUIComponent<Label>(nameof(Text_StarNum));
        Button_BtnReward = GetTargetUIComponent<Button>(nameof(Button_BtnReward));
        Button_BtnActiveTask = GetTargetUIComponent<Button>(nameof(Button_BtnActiveTask));
        Button_BtnPrivilege = GetTargetUIComponent<Button>(nameof(Button_BtnPrivilege));
        Button_BtnVIP = GetTargetUIComponent<Button>(nameof(Button_BtnVIP));
        Text_SesonCutDownTime = GetTargetUIComponent<Label>(nameof(Text_SesonCutDownTime));
        Obj_RewardPanel = Object.Find($"{Pages}/{nameof(Obj_RewardPanel)}");
        Obj_PrivilegePanel = Object.Find($"{Pages}/{nameof(Obj_PrivilegePanel)}");
        Obj_ActiveTasckPanel = Object.Find($"{Pages}/{nameof(Obj_ActiveTasckPanel)}");
        Img_Medal = Object.Find("Window/TypePanel/MedalPanel/Img_Medal")!.Get<Image>();
        battlePassActiveTaskTableViewController = Obj_ActiveTasckPanel!
            .Find("ListBg/ListPanel")!
            .Get<BattlePassActiveTaskTableViewController>();
        rewards = Obj_RewardPanel!
            .Find("RewardListPanel/ListBg/ListPanel")!
            .Get<BattlePassRewardTableViewController>();
        EventEmitter.Instance.AddEventListener(
            UIEventType.ACTIVITY_GOT_REWARD,
            this,
            nameof(OnActivityGotReward)
        );
        EventEmitter.Instance.AddEventListener(
            UIEventType.ACTIVITY_CHANGED,
            this,
            nameof(OnActivityChanged)
        );
        // What the tasks have brought since then counts at once.
        battlePassActiveTaskTableViewController!.GetActiveTaskListData();
        yellowBtnbg = AssetLoader.Instance.LoadSprite(
            AssetFamilyName.UIBATTLEPASS,
            "Button002Yellow"
        );
        blueBtnbg = AssetLoader.Instance.LoadSprite(AssetFamilyName.UIBATTLEPASS, "Button002Blue");
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshLevelInfo();
        Button_BtnReward.onClickAddListener(OnBtnRewardCLick);
        Button_BtnActiveTask.onClickAddListener(OnBtnActiveTaskClick);
        Button_BtnPrivilege.onClickAddListener(OnBtnPrivilegeClick);
        Button_BtnVIP.onClickAddListener(OnBtnVIPClick);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBattlePass, this);
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.OneByOne;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Rewards from elsewhere show as they did before.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
    }
}

/// <summary>The battle pass's top bar.</summary>
public sealed class UIBattlePassTopControl : UITopPanelTempBase
{
    protected override int[] Counters =>
        [
            RES_TYPE.GOLD,
            RES_TYPE.OIL,
            RES_TYPE.STEEL,
            RES_TYPE.ALUMINUM,
            RES_TYPE.DIAMOND,
            RES_TYPE.ticket,
        ];
}
