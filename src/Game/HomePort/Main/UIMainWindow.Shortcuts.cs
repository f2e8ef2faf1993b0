using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guild;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The buttons that lead elsewhere. One whose window or scene the content doesn't have stays away.</summary>
public sealed partial class UIMainWindow
{
    private const int GuildUnlock = 4;
    private const int ArenaUnlock = 5;
    private const int BattlePassUnlock = 7;

    public Button? btnArena;
    public Button? btnShop;
    public Button? btnTimeShop;
    public Label? btnTimeShopText;
    public Button? NewsBtn;
    public Button? btnChangeMode;
    public Button? btnResIsland;
    public Button? btnDock;
    public Button? btnMail;
    public Button? btnMission;
    public Button? btnGuild;
    public Button? FleetTogAlarmBtn;
    public Button? btnBattlePass;
    public Button? btnOneKeyHarvest;
    public Button? btnSetting;
    public Button? btnRank;
    public Button? BuildBtn;
    public Button? btnDailyTasks;

    private bool isBattlePassResume;

    /// <summary>Opens the shop for new buildings.</summary>
    public void GetCreateBuildBtn()
    {
        IsShowQueue = false;
        var shop = UIManager
            .Instance.PushWindow(AssetFamilyName.UISHOP, "UICreateBuilding", false)
            ?.Get<UICreateBuildingWindow>();
        shop?.OnBuildAction = OnShopBuild;
    }

    public void GotoBuildPanel() => GetCreateBuildBtn();

    private void BindFeatures()
    {
        BtnBuild.onClickAddListener(() =>
        {
            SelectPanelUnSelect();
            AllBuildParentActiveEnable = !AllBuildParentActiveEnable;
            if (AllBuildParentActiveEnable)
                Object.World.Pointers.NoteEffect();
        });
        Leads(
            btnBattlePass,
            AssetFamilyName.UIBATTLEPASS,
            "UIBattlePassWindow",
            () => isBattlePassResume = true
        );
        Leads(btnShop, AssetFamilyName.UISHOP, "UIShop");
        btnTimeShop.onClickAddListener(UINewShopGiftWindow.Open);
        OnTimeGiftBtn();
        if (Has(btnArena, AssetFamilyName.UICOMPETITION, "UICompetitionWindow"))
            btnArena.onClickAddListener(OnButtonArenaClick);
        if (
            Has(btnGuild, AssetFamilyName.UIUNION, "UIGuildSearch")
            && HasScene(btnGuild, AssetFamilyName.SCENE_SOCIATY)
        )
        {
            btnGuild.onClickAddListener(OnButtonGuildClick);
            btnGuild!.Object.GetOrAdd<PressArea>().Pressed = () =>
                AllBuildParentActiveEnable = false;
        }
        Unlocks(btnGuild, GuildUnlock);
        Unlocks(btnArena, ArenaUnlock);
        Unlocks(btnBattlePass, BattlePassUnlock);
    }

    private void BindPort()
    {
        if (HasScene(btnResIsland, AssetFamilyName.SCENE_RESISLAND))
            btnResIsland.onClickAddListener(GoToSea);
        Leads(
            btnMail,
            AssetFamilyName.UIMAIL,
            "UIMail",
            () =>
            {
                DisableGestures();
                BuildLoader?.HideBuildVisibleGrid();
            }
        );
        Leads(btnMission, AssetFamilyName.UISIGNIN, "UISign");
        m_Achievement!
            .GetInChildren<Button>()
            .onClickAddListener(() =>
            {
                DisableGestures();
                BuildLoader?.HideBuildVisibleGrid();
                Open(AssetFamilyName.UITASK, "UIAchievement");
            });
        btnDailyTasks.onClickAddListener(() =>
        {
            SelectPanelUnSelect();
            var tasks = UIDailyMissionWindow.Open();
            tasks?.OnShopBuild = OnShopBuild;
            tasks?.OnOpenResIslandScene = GoToSea;
        });
        btnDock.onClickAddListener(() =>
        {
            SelectPanelUnSelect();
            OnBtnDockClick();
        });
        btnChangeMode.onClickAddListener(OnBuildEnterMoveIsland);
        Leads(btnSetting, AssetFamilyName.UIPLAYERSYSTEM, "UIPlayerSystem", hidesMain: false);
        if (Has(btnRank, AssetFamilyName.UIRANK, "UIRankList"))
            btnRank.onClickAddListener(() =>
            {
                SelectPanelUnSelect();
                PlayExitWithCallBack(() => Open(AssetFamilyName.UIRANK, "UIRankList"));
            });
        BuildBtn.onClickAddListener(() =>
        {
            SelectPanelUnSelect();
            SoundManager.PlaySoundEffect(Object, default, "UI_building_menu", 1, 1, false);
            GetCreateBuildBtn();
        });
        btnOneKeyHarvest.onClickAddListener(OnOneKeyHarvestButotnClick);
        btnPopWorkQueue!.Object.GetTriggerOnDown(_ => OnBtnQueueListHidClick());
        if (Has(NewsBtn, AssetFamilyName.UINEWS, "UINewsWindows"))
            NewsBtn.onClickAddListener(() => Open(AssetFamilyName.UINEWS, "UINewsWindows"));
        if (Has(FleetTogAlarmBtn, AssetFamilyName.UIFLEET, "UIFleetTonnageOverflow"))
            FleetTogAlarmBtn.onClickAddListener(OnBtnFleetTogAlarmClick);
    }

    private void GoToSea()
    {
        DisableGestures();
        WayBack.Go(AssetFamilyName.SCENE_RESISLAND, null);
    }

    private void Leads(
        Button? button,
        string family,
        string window,
        Action? before = null,
        bool hidesMain = true
    )
    {
        if (Has(button, family, window))
            button.onClickAddListener(() =>
            {
                SelectPanelUnSelect();
                before?.Invoke();
                UIManager.Instance.PushWindow(family, window, hidesMain);
            });
    }

    private static bool Has(Button? button, string family, string window) =>
        IsThere(button, $"{family}/{window.ToLowerInvariant()}");

    private static bool HasScene(Button? button, string family) => IsThere(button, family);

    private static bool IsThere(Button? button, string bundle)
    {
        var isThere = AssetCache.Instance.HasBundle(bundle);
        if (!isThere)
            button?.Object.SetActive(false);
        return isThere;
    }

    private static void Unlocks(Button? button, int unlockId)
    {
        // The lock would show again what leads nowhere.
        if (button?.Object.IsActive == true)
            UnlockHandler.AddUnlockHandler(button.Object, unlockId);
    }

    private void OnButtonArenaClick()
    {
        SelectPanelUnSelect();
        UICompetitionWindow.Open();
    }

    public static void EnterGuild() => WayBack.Go(AssetFamilyName.SCENE_SOCIATY, WayBack.Here());

    private static void OnButtonGuildClick()
    {
        var guild = DataPool.Instance.guildDataMgr;
        if (DataPool.Instance.roleDataMgr.GuildID == 0)
        {
            Open(AssetFamilyName.UIUNION, "UIGuildSearch");
            return;
        }
        // A push may have come ahead, with a part of it only.
        if (guild is { IsGetInfo: true, DicBuilds.Count: > 0 })
            EnterGuild();
        else
            GuildEntry.Load(EnterGuild);
    }

    private static void OnBtnFleetTogAlarmClick()
    {
        if (
            Open(AssetFamilyName.UIFLEET, "UIFleetTonnageOverflow")?.Get<FleetTogOverWindow>()
            is not { } window
        )
            return;
        window.SetDesc(PlayerMainSceneParams.Instance.togParamList);
        var alarm = PlayerMainSceneParams.Instance;
        new GuildFleetRequest().ReadAlarmMsg(alarm.msgType, alarm.fleetType, alarm.eventId);
    }
}
