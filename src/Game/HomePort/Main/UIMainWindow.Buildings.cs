using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A building that the player has chosen: moved, raised, entered.</summary>
public sealed partial class UIMainWindow
{
    private const string Institute = "UITechnologyCenter";

    private BuildObject? m_SelectedBuildObject;
    private bool IsShow = true;

    /// <summary>False while the information panel has the screen.</summary>
    private bool IsNeedShowBtn = true;

    public bool IsSelectBuild() => m_SelectedBuildObject != null;

    private BuildObject? Chosen => MoveBuildGestures?.GetBuild();

    /// <summary>Opens a window, or says that it isn't open yet.</summary>
    public static SceneObject? Open(string family, string window) =>
        IsInContent(family, window) ? UIManager.Instance.PushWindow(family, window) : NotOpenYet();

    /// <param name="type">See <see cref="FactoryType"/>.</param>
    public static SceneObject? OpenFactory(int type)
    {
        var window = Open(AssetFamilyName.UIFACTORY, "UIFactory");
        window?.Get<UIFactoryWindow>()!.NowType = type;
        return window;
    }

    /// <summary>Whether the window is there in which a queue of <see cref="BuildQueueType"/> gets its work.</summary>
    public static bool HasWorkshop(int queue) =>
        queue != BuildQueueType.Skill || IsInContent(AssetFamilyName.UITACTICALCENTER, Institute);

    /// <summary>Whether a building of a type has a window behind its door.</summary>
    public static bool HasInside(int type) =>
        type switch
        {
            BUILD_TYPE.ARSENAL => IsInContent(AssetFamilyName.UIWAREHOUSE, "UIWarehouse"),
            BUILD_TYPE.COMMAND_POST => IsInContent(AssetFamilyName.UICOMMAND, "UICommandPost"),
            BUILD_TYPE.AIRPORT => true,
            _ => BUILD_TYPE.IsDock(type) || BUILD_TYPE.IsGunPlatform(type),
        };

    /// <summary>Chooses a building as a pick from a list does.</summary>
    public void SetSelectBuild(BuildObject buildObject, bool isShowGrid) =>
        MoveBuildGestures?.SetSelecBuildByBuildListBtn(buildObject, isShowGrid);

    /// <summary>The tutorial wants a building raised.</summary>
    public void AutoLockBuildingAndOpenLevelWindow(object? data)
    {
        if (
            data is not int type
            || BuildLoader?.GetBuildByType(type).MaxBy(each => each.Lv) is not { } building
        )
            return;
        MoveBuildGestures!.SelectBuild(building, default, true);
        CallLater(nameof(AutoSelectBuildUpgrade), 0.3f);
    }

    public void OnBuildSelect(BuildObject buildObject)
    {
        m_SelectedBuildObject = buildObject;
        IsShowQueue = false;
        SelectBuildPanel!.IsActive = true;
        SelectBuildPanel.BackBtnAction = () =>
        {
            OnBuildUnSelect();
            AllBuildParentActiveEnable = false;
        };
        ActiveBuildSelect();
        BuildSigns.Show(false, buildObject.BuildSceneObject);
        ToggleCollapsedMenus((int)MenuStatus.Collapse);
    }

    public void OnBuildUnSelect()
    {
        // The gesture calls back, and must find nothing chosen then.
        m_SelectedBuildObject = null;
        BuildSigns.Show(true);
        MoveBuildGestures?.UnSelectBuild(false);
        if (!IsShow)
            Play("InfoShow");
        IsShow = true;
        SelectBuildPanel?.IsActive = false;
        SelectBuildPanel?.SetTarget(null);
        input!.IsInteractable = true;
        BuildLoader?.OnUnSelectBlueprintReload();
        if (IsNeedShowBtn && !GetCreateBuildActive())
            ToggleCollapsedMenus((int)MenuStatus.Expand);
    }

    public void OnBtnSelectBuildEdit()
    {
        AllBuildParentActiveEnable = false;
        if (Chosen is not { } building)
            return;
        MoveBuildGestures!.ShowBuildVisibleGrid();
        IsShow = false;
        SelectBuildPanel!.OnEditMode();
        SelectBuildPanel.AutoSetBGWidth();
        SelectBuildPanel.ShowSelectMoveBtn(true);
        MoveBuildGestures.IsEditMode = true;
        MoveBuildGestures.CheckPath();
        building.SetActiveSelectArrow(true);
        building.FloatInTheAirWithAnimation();
        building.IsShowWave(false);
        cmex?.IsDragAndPinchEnabled = true;
        LookDown(WorkingView);
    }

    public void OnBtnSelectMoveOk()
    {
        MoveBuildGestures!.SelectMoveOk();
        LookDown(RestingView);
    }

    public void OnBtnSelectMoveCancel()
    {
        MoveBuildGestures!.UnSelectBuild(true);
        LookDown(RestingView);
    }

    public void OnBtnSelectBuildRotate()
    {
        AllBuildParentActiveEnable = false;
        MoveBuildGestures!.RotateSelectBuild();
    }

    public void OnBtnSelectBuildUpgrade()
    {
        AllBuildParentActiveEnable = false;
        OnBuildUpgrade(Chosen);
    }

    /// <summary>Shows what the next level brings, and raises the building if the player agrees.</summary>
    public void OnBuildUpgrade(BuildObject? updagradeBuild)
    {
        if (updagradeBuild == null || buildInfoControl == null)
            return;
        if (
            updagradeBuild.BuildType == BUILD_TYPE.TECHNOLOGY_CENTER
            && DataPool.Instance.skillDataMgr.IsInDeveloping()
        )
        {
            UITipUtil.ShowEx(Language.SKILL_IN_DEVELOPMENT);
            return;
        }
        ShowShortcuts(false);
        // Whoever was led here wants to raise the building, not to move it.
        BuildLoader?.HideBuildVisibleGrid();
        buildInfoPanelBg!.SetActive(true);
        buildInfoControl.BuildType = updagradeBuild.BuildType;
        buildInfoControl.BuildId = updagradeBuild.BuildId;
        buildInfoControl.InitBuildInfo();
        LookBeside(updagradeBuild);
        cmex?.IsDragAndPinchEnabled = false;
        buildInfoControl.OnBuildInfoBackEvent = () => CloseBuildInfoWindow(true);
        buildInfoControl.OnBuildInfoConfirmUpEvent = () =>
            Raise(updagradeBuild, buildInfoControl.AgreedLevel);
    }

    /// <summary>
    /// Orders a level once the builders are free. An earlier tap may have brought it meanwhile: the next one has another price.
    /// </summary>
    private void Raise(BuildObject building, int level)
    {
        if (IsNext())
            BusyBuilder.FreeThen(() =>
            {
                if (IsNext())
                    Upgrade(building);
            });

        bool IsNext() =>
            DataPool.Instance.buildDataMgr.GetBuildItemById(building.BuildId)
                is { UpEndTime: 0 } record
            && record.Lv + 1 == level;
    }

    /// <summary>Shortens or ends the work on a building, with stored time at once.</summary>
    public void OnBtnSelectBuildFastUpClick(int buildId)
    {
        if (DataPool.Instance.roleDataMgr.GovernmentAccelerateTime == 0)
        {
            OfferToFinish(buildId);
            return;
        }
        AllBuildParentActiveEnable = false;
        Finish(buildId);
    }

    /// <summary>The same with a question, for whoever hasn't seen what it takes.</summary>
    internal void OfferToFinish(int buildId)
    {
        AllBuildParentActiveEnable = false;
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(buildId) is not { } record)
            return;
        var title = Spelling.Fill(
            ConfigQueueService.Instance.GetInfo(BuildQueueType.Build, 0)?.WorkName ?? "{0}",
            ConfigBuildService.Instance.GetBuildName(record.Type),
            record.Lv,
            record.Lv + 1
        );
        UIMainQueueRepidWindow.Open(
            title,
            record.UpEndTime,
            StoredTime.Building,
            () => Finish(buildId)
        );
    }

    private void Finish(int buildId) =>
        BusyBuilder.Finish(
            buildId,
            this.WhileHere(() =>
            {
                EndGestures();
                ShowSelectBuildPanel();
            })
        );

    public void OnBtnSelectBuildEnter()
    {
        AllBuildParentActiveEnable = false;
        if (Chosen is { } building)
            Enter(building.BuildType, building.BuildId);
    }

    /// <summary>Opens the window behind a building's door.</summary>
    public static void Enter(int type, int id)
    {
        switch (type)
        {
            case BUILD_TYPE.DOCK:
                OnButtonBattleshipRepair();
                break;
            case BUILD_TYPE.AIRPORT:
                Open(AssetFamilyName.UIAIRPORT, "UIAirport")?.Get<UIAirportWindow>()!.BuildId = id;
                break;
            case BUILD_TYPE.ARSENAL:
                Open(AssetFamilyName.UIWAREHOUSE, "UIWarehouse");
                break;
            case BUILD_TYPE.COMMAND_POST:
                Open(AssetFamilyName.UICOMMAND, "UICommandPost");
                break;
            case BUILD_TYPE.MILITARY_AIRPORT:
                if (
                    Open(AssetFamilyName.UIMILITARYPORT, "UIMilitaryPort")
                        ?.Get<Fleet.UIMilitaryPortWindow>() is
                    { } port
                )
                    (port.BuildId, port.BuildType) = (id, type);
                break;
            default:
                if (BUILD_TYPE.IsGunPlatform(type))
                    Open(AssetFamilyName.UIFORT, "UIFort")?.Get<UIFortWindow>()!.BuildId = id;
                break;
        }
    }

    public void OnBtnSelectBuildResearch()
    {
        AllBuildParentActiveEnable = false;
        switch (Chosen?.BuildType)
        {
            case BUILD_TYPE.DOCK:
                Leave(
                    AssetFamilyName.UIFACTORY,
                    "UIFactory",
                    () => OpenFactory(FactoryType.ShipFactory)
                );
                break;
            case BUILD_TYPE.ARSENAL:
                Leave(
                    AssetFamilyName.UIFACTORY,
                    "UIFactory",
                    () => OpenFactory(FactoryType.ArmsFactory)
                );
                break;
            case BUILD_TYPE.TECHNOLOGY_CENTER:
                Leave(
                    AssetFamilyName.UITACTICALCENTER,
                    Institute,
                    () => Open(AssetFamilyName.UITACTICALCENTER, Institute)
                );
                break;
        }
    }

    private static bool IsInContent(string family, string window) =>
        AssetCache.Instance.HasBundle($"{family}/{window.ToLowerInvariant()}");

    /// <summary>Fades the port's buttons out before another window comes.</summary>
    private void Leave(string family, string window, Action open)
    {
        if (IsInContent(family, window))
            PlayExitWithCallBack(open);
        else
            NotOpenYet();
    }

    private static SceneObject? NotOpenYet()
    {
        UITipUtil.ShowEx(Language.code_22);
        return null;
    }

    private void AutoSelectBuildUpgrade() => SelectBuildPanel!.OnBtnSelectBuildUpClick();

    /// <summary>Closes the panel over the chosen building, for something else that the player opens.</summary>
    private void SelectPanelUnSelect()
    {
        if (SelectBuildPanel?.Object.IsActive == true)
            OnBuildUnSelect();
    }

    /// <summary>Shows the panel for the chosen building as it is now.</summary>
    private void ActiveBuildSelect()
    {
        if (m_SelectedBuildObject is not { } building || !IsNeedShowBtn)
            return;
        SelectBuildPanel!.BuildId = building.BuildId;
        SelectBuildPanel.BuildType = building.BuildType;
        SelectBuildPanel.SetTarget(building.BuildSceneObject);
    }

    private void ShowSelectBuildPanel()
    {
        // The server's answer may come after the player has let the building go.
        if (!IsSelectBuild())
            return;
        SelectBuildPanel!.IsActive = true;
        ActiveBuildSelect();
    }

    /// <summary>Keeps the building in view beside the panel on the right.</summary>
    private void LookBeside(BuildObject building)
    {
        if (cmex == null)
            return;
        cmex.IsDragAndPinchEnabled = true;
        var aside = cmex.Object.Right * cmex.m_TargetDistance * 0.16f;
        cmex.SetTarget(building.BuildSceneObject.Position + aside, 0, default, 0.5f);
    }

    private void CloseBuildInfoWindow(bool activeSelectedBuild)
    {
        buildInfoPanelBg!.SetActive(false);
        ShowShortcuts(true);
        if (!activeSelectedBuild)
            return;
        ShowSelectBuildPanel();
        // A talk may have let the building go meanwhile, when the buttons couldn't come back yet.
        if (!IsSelectBuild() && !GetCreateBuildActive())
            ToggleCollapsedMenus((int)MenuStatus.Expand);
    }

    private void Upgrade(BuildObject building) =>
        new BuildingUpgradeRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // One that was made anew since shows it by itself.
                if (!building.BuildSceneObject.IsGone())
                    building.UpEndTime = JsonUtil.GetInt32(
                        JsonUtil.GetJsonObject(reply.JsonObject, "build_info"),
                        "up_end_time",
                        building.UpEndTime
                    );
                CloseBuildInfoWindow(true);
            },
        }.Upgrade(building.BuildId);

    /// <summary>The command post has to rise first: shows that one instead.</summary>
    private void OnAutoUpgradeCommondBuild()
    {
        if (BuildLoader?.GetBuildByType(BUILD_TYPE.COMMAND_POST).FirstOrDefault() is not { } post)
        {
            UIMessageUtil.ShowErrorEx("current not find command_post");
            return;
        }
        CloseBuildInfoWindow(false);
        SetSelectBuild(post, true);
        OnBuildUpgrade(post);
    }
}
