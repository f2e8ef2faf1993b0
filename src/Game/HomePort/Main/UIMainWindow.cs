using System.Collections;
using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// The screen over the home port: who the player is, what he has and what is being built, the ways to everything
/// else, and the modes in which he works on buildings and islands.
/// </summary>
public sealed partial class UIMainWindow : UIAnimationWindow
{
    private const int StageMilliseconds = 10;

    public SceneObject? TrophyBtn;
    public Label? playerName;

    private UIMainBuildInfoControl? buildInfoControl;
    private SceneObject? buildInfoPanelBg;
    private Group? input;
    private CameraManagerEx? cmex;

    /// <summary>The island scene's loader; there is none where the window is shown by itself.</summary>
    public BuildLoader? BuildLoader { get; private set; }

    public bool GetBuildInfoCtrlSelfActive() => buildInfoPanelBg?.IsActive == true;

    public override bool IsCollide() => false;

    public override void OnEnter()
    {
        base.OnEnter();
        foreach (
            var feature in new[]
            {
                ProtocolFeature.OnBuild,
                ProtocolFeature.OnRole,
                ProtocolFeature.OnSkill,
                ProtocolFeature.OnMail,
                ProtocolFeature.OnBag,
                ProtocolFeature.OnShip,
                ProtocolFeature.OnTechnologyChange,
                ProtocolFeature.OnDailyTask,
            }
        )
            PushEventNotifyCenter.Instance.AddNotification(feature, this);
        Listen(GuideEventType.kLockBuildAndOpenUpgrade, nameof(AutoLockBuildingAndOpenLevelWindow));
        Listen(UIEventType.ACHIEVEMENT_DATA_FINISH, nameof(OnUpdateMainAchievement));
        Listen(UIEventType.ACHIEVEMENT_DATA_CHANGED, nameof(OnUpdateMainAchievement));
        Listen(UIEventType.ACTIVITY_CHANGED, nameof(OnUpdateMainAchievement));
        Listen(UIEventType.ACTIVITY_GOT_REWARD, nameof(OnUpdateMainAchievement));
        Listen(UIEventType.UIMIAN_BATTLEPASS_TIP, nameof(OnBattlePassTipUpdate));
        OnUpdateMainAchievement();
        OnDailyTask();
        OnBattlePassTipUpdate();
    }

    /// <summary>The window lies on top again.</summary>
    public override void OnResume()
    {
        base.OnResume();
        if (HideState)
            Play("OnEnter");
        OnBattlePassTipUpdate();
        isBattlePassResume = false;
        OnRole();
        CheckCanBuildNum();
        OnMail();
        InitProdQueueNum();
        // Rewards open by themselves, also over a building that he places.
        if (IsClearSelectBuild && IsNeedShowBtn && !GetCreateBuildActive())
            DisableGestures();
        BuildLoader?.HideBuildVisibleGrid();
        if (IsNeedShowBtn)
            ShowShortcuts(true);
        if (IsSelectBuild() && IsNeedShowBtn)
            ShowSelectBuildPanel();
    }

    protected override void OnCreated()
    {
        m_bDontDestroySelf = true;
        base.OnCreated();
        input = Object.GetOrAdd<Group>();
        Listen(UIEventType.SHOP_GIFT_NOTI, nameof(ShowGiftIfNeed));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Timed("warning !!!!startone:{0}>10ms filepath:{1}", "One", true, StartPanels);
        Timed("warning !!!!two:{0}>10ms filepath:{1}", "two", true, BindFeatures);
        Timed("warning !!!!three:{0}>10ms filepath:{1}", "three", false, BindPort);
        Timed(
            "warning !!!!DataPool.Instance.buildDataMgr:{0}>10ms filepath:{1}",
            "DataPool.Instance.buildDataMgr",
            false,
            StartIsland
        );
        Timed("warning !!!!five:{0}>10ms filepath:{1}", "five", false, StartNews);
    }

    /// <summary>Runs a stage of the start and tells how long it took, where that isn't always told when it was long.</summary>
    private static void Timed(string text, string tag, bool isAlwaysTold, Action stage)
    {
        var begin = Stopwatch.GetTimestamp();
        stage();
        var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (isAlwaysTold)
            DebugHelp.LogErrorNoStack(text, milliseconds, tag);
        else if (milliseconds > StageMilliseconds)
            DebugHelp.LogApp(text, milliseconds, tag);
    }

    private void StartPanels()
    {
        btnTimeShop?.Object.SetActive(false);
        UITacticalCenterManager.Instance.NowSceneType = TacticalCenterSceneType.MainScene;
        UIManager.Instance.SetScalarMatch(Object, false);
        Listen(UIEventType.ACHIVEMENT_NOTIFICATION, nameof(OnUpdateMainAchievement));
        btnQueueListHid!.onEndAnimationEvent.Add(OnBtnQueueListHidClick);
        BuildDecorationObject = BuildBtn!.Object.Parent!.Find("DecorationIcon0/DecorationIcon01");
        buildInfoPanelBg = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            "BuildInfoPanelBg"
        );
        buildInfoPanelBg?.SetParent(Object.Find("Window"), keepWorld: false);
        buildInfoControl = buildInfoPanelBg?.GetInChildren<UIMainBuildInfoControl>(inactive: true);
        buildInfoPanelBg?.SetActive(false);
        buildInfoControl?.OnAutoUpgradeCommondBuild = OnAutoUpgradeCommondBuild;
        TrophyBtn!.GetOrAdd<ButtonItem>().SetOnClickAction(ExplainPrize);
    }

    private void ExplainPrize()
    {
        var prize = GoodsDataManager.Instance.GetGoodType(RewardType.PRIZE);
        prize.InitGoodsData(0, 1, 0);
        GoodsDataManager.Instance.DisplayGoodDetail(prize, TrophyBtn, true);
    }

    private void StartIsland()
    {
        var port = Object.World.Find("Programer/Programer_Building");
        BuildLoader = port?.Get<BuildLoader>();
        var records = DataPool.Instance.buildDataMgr;
        if (BuildLoader != null)
            App.Instance!.StartRoutineEx("InitIslandInfo", Fill(BuildLoader, records));
        InitGesturesAction(port);
        InitCanCreateIslandNum();
        DisableGestures();
        InitProdQueueNum();
        OnUpdateMainAchievement();
        ChangeNameOver();
    }

    /// <summary>Leaves the window's first frame to its buttons.</summary>
    private static IEnumerator Fill(BuildLoader port, BuildDataManager records)
    {
        yield return null;
        yield return port.InitMain(records.ListIslandItem, records.ListBuildItem);
    }

    private void StartNews()
    {
        cmex = Object.World.FindFirst<CameraManagerEx>();
        Listen(UIEventType.RefaeshIslandSelectPanel, nameof(RefaeshIslandSelectPanel));
        Listen(UIEventType.CHANGE_NAME_OVER, nameof(ChangeNameOver));
        CheckCanBuildNum();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnFleetTog, this);
        Listen(UIEventType.SHOP_GIFTTIME_REFRESH, nameof(OnTimeGiftBtn));
        OnFleetTog();
        if (BuildLoader == null)
            return;
        new SailorRecruitRequest
        {
            OnSuccess = DataPool.Instance.captainDataMgr.SetRefreshTime,
        }.CheckRefreshTime();
        ShowStarRating();
        StartRoutine(TellOfDamage());
    }

    private void Listen(int uiEvent, string method) =>
        EventEmitter.Instance.AddEventListener(uiEvent, this, method);
}
