using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The screen over the world map: it shows the player where he was, and leads to all that lies on the map.</summary>
public sealed class UIResIslandMainWindow : UIAnimationWindow
{
    private const float Far = 4000;
    private const float Near = 3000;

    public Button? btnBack;

    /// <summary>An arrow for those who don't know yet how to come home from their first victory.</summary>
    public SceneObject? WayHome;

    /// <summary>An arrow over the first campaign island, for those who lost there.</summary>
    public UIFollow? WayToStage;

    public Button? btnSetting;
    public Button? btnDock;
    public Button? btnPlayer;
    public Button? btnResIsland;
    public Button? btnBattle;
    public Button? btnExpedition;
    public Button? btnMap;
    public UIMainRolePanelControl? topControl;
    public UIResIslandIndexWindow? window;

    private SceneObject? m_TargetIsland;
    private int m_NewOpenedFogID;

    /// <summary>The sea to which the view was sent last, as on the chart.</summary>
    public string currentArea { get; set; } = "1";

    private CameraManagerEx? View => Object.World.FindFirst<CameraManagerEx>();

    private SceneObject? Fog => Object.World.Find("Ocean/PVE_Fog");

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    /// <summary>The arrow goes with its island, so it doesn't leave the screen with the window.</summary>
    public override void Hide()
    {
        base.Hide();
        WayToStage?.Object.SetActive(false);
    }

    public override void Show()
    {
        base.Show();
        WayToStage?.Object.SetActive(WayToStage.TargetObject != null);
    }

    public void OnRole()
    {
        topControl?.InitInfoUpdate();
        UIMainResInfoManager.Instance.OnResume();
    }

    /// <summary>Flies to a thing on the map.</summary>
    /// <param name="path">From the scene's root.</param>
    public void FlyTo(string path, float seconds, Vector3 aside = default)
    {
        if (Object.World.Find(path) is { } target)
            View?.SetTarget(target.Position + aside, Near, Vector3.Zero, seconds);
    }

    /// <summary>Flies to a sea.</summary>
    public void FlyToSea(string number, float seconds) =>
        FlyTo($"Ocean/fanwei/fw{number}", seconds, new Vector3(15, 0, -800));

    /// <summary>Looks at where the player was. To an island that he attacked, or else to his port, the view glides.</summary>
    public void CameraFocus()
    {
        try
        {
            var (fleets, state) = (UIShipFleetManager.Instance, SceneState.Instance);
            var (attacked, comesBack) = (fleets.CurrentAttackResIslandId, state.RES_Reset);
            (fleets.CurrentAttackResIslandId, state.RES_Reset) = (0, false);
            if (attacked != 0)
                state.iRES_TargetType = RES_TARGET_TYPE.None;
            else if (comesBack && ResetSceneState())
                return;
            // An attacked island may still be hidden, as all are until their data are read.
            m_TargetIsland = Object
                .World.Find("Ocean/Building")
                ?.Find(
                    ConfigManager.GetInstance().ResIsland().GetItem(attacked)?.Model
                        ?? ResIslandMyLoader.Slot
                );
            if (m_TargetIsland == null || View is not { } view)
                return;
            view.SetPosition(m_TargetIsland.Position, Far);
            CallLater(nameof(ZoomInAnimation), 0.2f);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "CameraFocus ex");
        }
    }

    public void ZoomInAnimation()
    {
        if (!m_TargetIsland.IsGone())
            View?.SetTarget(m_TargetIsland.Position, Near, Vector3.Zero, 2);
    }

    /// <summary>Takes the view back to where a fight or a preview began; false when that is nowhere on the map.</summary>
    public bool ResetSceneState()
    {
        var state = SceneState.Instance;
        var tables = ConfigManager.GetInstance();
        var name = state.iRES_TargetType switch
        {
            RES_TARGET_TYPE.PVE => tables.Carbon().GetItem(state.RES_IslandType)?.Model,
            RES_TARGET_TYPE.ResIsland => tables.ResIsland().GetItem(state.RES_IslandType)?.Model,
            RES_TARGET_TYPE.Rival => tables.PvpIsland().GetItem(state.RES_IslandType)?.Model,
            RES_TARGET_TYPE.Event => HellDogLoader.Island,
            RES_TARGET_TYPE.Expedition => tables.Expedition().GetItem(state.RES_IslandType)?.Model,
            _ => null,
        };
        // The next way from here may lead to another island, or to none.
        state.iRES_TargetType = RES_TARGET_TYPE.None;
        if (name == null || Object.World.Find("Ocean/Building")?.Find(name) is not { } island)
            return false;
        View?.SetPosition(island.Position, Near);
        // A preview has told the island's level; its window opens again as if the island were tapped.
        if (state.RES_IslandLv != 0)
            OpenAgain(state.RES_IslandType);
        state.RES_IslandLv = 0;
        return true;
    }

    private void OpenAgain(int type)
    {
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        if (islands.Find(island => island.Type == type) is { } seen)
            Object.World.FindFirst<ResIslandLoader>()?.Ask(seen);
    }

    /// <summary>Tells of a sea that has opened, and shows it.</summary>
    public void UpdateFogState()
    {
        m_NewOpenedFogID = 0;
        CarbonManager.Instance.Update();
        if (CarbonManager.Instance.NewOpenedFogID is not (not 0 and var opened))
            return;
        Log.Info("Open Fog~~~");
        StartRoutine(TellOfSea(opened));
    }

    private IEnumerator TellOfSea(int opened)
    {
        // The first frames bring the news of a risen level.
        yield return Wait.Seconds(0.5f);
        yield return Wait.Until(() => !UICommonManager.Instance.IsTellingLevel);
        var texts = Localization.Instance;
        UIMessageUtil.ShowSingleButtonBox(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            texts.GetString(Language.RES_TIP_NEW_REGION),
            _ =>
            {
                FlyToSea($"{opened}", 5);
                m_NewOpenedFogID = opened;
                CallLater(nameof(PlayFogAnimation), 2);
            }
        );
    }

    public void PlayFogAnimation()
    {
        if (m_NewOpenedFogID == 0)
            return;
        Clear(m_NewOpenedFogID);
        ShowWaysToOthers(true);
    }

    public void InitFogStatu()
    {
        var open = CarbonManager.Instance.GetOpenedFogIDList;
        Clear(0);
        foreach (var sea in open)
            Clear(sea);
        ShowWaysToOthers(open.Length > 0);
    }

    /// <summary>Rivals and their islands lie in the seas that open later.</summary>
    private void ShowWaysToOthers(bool areOpen)
    {
        btnPlayer?.Object.SetActive(areOpen);
        btnResIsland?.Object.SetActive(areOpen);
        Mark(btnPlayer, DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem.Count > 0);
        Mark(
            btnResIsland,
            DataPool.Instance.resIslandDataMgr.ListResIslandItem.Exists(island => !island.IsMine)
        );
    }

    /// <summary>Marks the expeditions while a fleet is back and waits for the player.</summary>
    public void ShowExpeditionIcon()
    {
        btnExpedition?.Object.SetActive(UIExpeditionManager.IsExpeditionoOpen());
        Mark(btnExpedition, UIExpeditionManager.IsAnyFleetBack());
    }

    /// <summary>Closes the list at the side, or else leads home.</summary>
    public override bool StepBack()
    {
        if (window is { Object.IsActive: true } list)
            list.Object.SetActive(false);
        else
            OnButtonCloseClick();
        return true;
    }

    public void OnButtonCloseClick()
    {
        ResIslandScene.BtnBackMainWindow = null;
        WayBack.Go(AssetFamilyName.SCENE_MAIN, null);
    }

    /// <summary>Opens the index, or closes it when it shows that page already; true when it is open now.</summary>
    public bool CheckIsSamebutton(int tabType)
    {
        var isSame = window!.GetMCurTab == tabType && window.Object.IsActive;
        window.Object.SetActive(!isSame);
        if (!isSame)
            Object.World.Pointers.NoteEffect();
        return !isSame;
    }

    public void OnButtonBattleClick()
    {
        if (CheckIsSamebutton(UIResIslandIndexWindow.TabType.BATTLE))
            window!.OnTabBattleButtonClicked();
    }

    public void OnButtonResIslandClick()
    {
        if (CheckIsSamebutton(UIResIslandIndexWindow.TabType.ISLAND))
            window!.OnTabIslandButtonClicked();
    }

    public void OnButtonPlayerClick()
    {
        if (CheckIsSamebutton(UIResIslandIndexWindow.TabType.PVP))
            window!.OnTabPvPButtonClicked();
    }

    public void OnButtonExpeditionClick()
    {
        if (CheckIsSamebutton(UIResIslandIndexWindow.TabType.EXPEDITION))
            window!.OnTabExpeditionButtonClicked();
    }

    public void OnButtonMapClick() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandMapWindow");

    public void OnButtonDockClick()
    {
        if (!DataPool.Instance.buildDataMgr.IsBuildExist(BUILD_TYPE.DOCK))
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.DOCK_NOEXIST));
            return;
        }
        UINewDockWindow.Open();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UIManager.Instance.SetScalarMatch(Object, false);
        ResIslandScene.BtnBackMainWindow = btnBack;
        btnBack.onClickAddListener(OnButtonCloseClick);
        btnDock.onClickAddListener(OnButtonDockClick);
        btnBattle.onClickAddListener(OnButtonBattleClick);
        btnResIsland.onClickAddListener(OnButtonResIslandClick);
        btnPlayer.onClickAddListener(OnButtonPlayerClick);
        btnMap.onClickAddListener(OnButtonMapClick);
        btnExpedition.onClickAddListener(OnButtonExpeditionClick);
        btnSetting.onClickAddListener(() =>
            UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIPlayerSystem", false)
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        CameraFocus();
        UpdateFogState();
        InitFogStatu();
        ShowExpeditionIcon();
        // After a fight the campaign's window comes first.
        CallLater(nameof(ShowWayHome), 2);
        if (GuideDataManager.Instance.IsFirstStageLeft)
            PointAtStage();
    }

    private void ShowWayHome() =>
        WayHome?.SetActive(GuideDataManager.Instance.IsAwaitedAfterFirstVictory);

    private void PointAtStage()
    {
        var islands = Object.World.FindFirst<ResIslandCarbonLoader>()?.DictCarbon.Values;
        if (islands?.FirstOrDefault(island => island.Object.IsActive) is not { } first)
            return;
        WayToStage?.SetTarget(first.Object);
        WayToStage?.SetOffset(0, MyIslandName.Height, 0);
        WayToStage?.Object.SetActive(true);
    }

    private static void Mark(Button? button, bool hasNews) =>
        button?.Object.Find("MisionTipUI")?.SetActive(hasNews);

    private void Clear(int sea) =>
        Fog?.Find($"FxDarkArea_{sea}")?.Get<DarkAreaControllor>()?.TurnToBrite();
}
