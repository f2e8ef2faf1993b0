using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>What concerns the whole port: its menus, its stores, its harvest and its ships.</summary>
public sealed partial class UIMainWindow
{
    private const int Turning = 50;

    public Button? BtnBuild;
    public UIButtonAnimation? btnQueueListHid;
    public Button? btnPopWorkQueue;

    private SceneObject? allBuildParent;
    private SceneObject? BuildDecorationObject;
    private int m_Status;

    public enum MenuStatus
    {
        Expand,
        Collapse,
    }

    /// <summary>Whether the menu of the player's own buildings is open.</summary>
    public bool AllBuildParentActiveEnable
    {
        get => allBuildParent?.IsActive == true;
        set
        {
            allBuildParent ??= BtnBuild!.Object.Find("AllBuildParent");
            ChangeBuildBtnChildIcon(value ? "UIMain_BuildSelect" : "UIMain_Build");
            allBuildParent!.SetActive(value);
        }
    }

    /// <summary>Whether the work queue is open; its button shows it.</summary>
    [Derived]
    public bool IsShowQueue
    {
        get => buildListCounDown!.IsShow;
        set
        {
            if (value == IsShowQueue)
                return;
            if (value)
                buildListCounDown!.Show();
            else
                buildListCounDown!.Hide();
            btnQueueListHid!
                .Object.Find("Icon")!
                .Get<Image>()
                .SetSprite(AssetFamilyName.UIMAIN, value ? "UIMain_QueueSelect" : "UIMain_Queue");
        }
    }

    public int MaxGoldValue => Room(RewardType.GOLD);

    public int MaxOilValue => Room(RewardType.OIL);

    public int MaxSteelValue => Room(RewardType.STEEL);

    public int MaxAluminumValue => Room(RewardType.ALUMINUM);

    public void ChangeBuildBtnChildIcon(string IconName) =>
        BtnBuild!.Object.Find("Icon")!.Get<Image>().SetSprite(AssetFamilyName.UIMAIN, IconName);

    /// <summary>Whether the stores hold no more of what a mine yields.</summary>
    public static bool CheckResFull(int buildType) =>
        MinedResource.OfBuilding(buildType) is { } resource
        && CapacityCalculation.Instance.GetCurrentValueByType(resource.Reward)
            >= Room(resource.Reward);

    /// <summary>Shows or hides the work queue.</summary>
    public void OnBtnQueueListHidClick()
    {
        SelectPanelUnSelect();
        if (!IsShowQueue)
        {
            DisableGestures();
            Object.World.Pointers.NoteEffect();
        }
        IsShowQueue = !IsShowQueue;
    }

    /// <summary>Makes room for a building's panel, or brings the buttons back.</summary>
    public void ToggleCollapsedMenus(int iMenuStatus)
    {
        if (iMenuStatus == m_Status)
            return;
        Play(iMenuStatus == (int)MenuStatus.Collapse ? "MenuHid" : "MenuShow");
        m_Status = iMenuStatus;
    }

    public void OnArrowButtonClicked() => ToggleCollapsedMenus((m_Status + 1) % 2);

    public void SetButtonMenusInteractable(bool enabled)
    {
        foreach (var button in Object.GetAllInChildren<Button>(inactive: true))
            button.IsInteractable = enabled;
        if (!enabled)
            return;
        // What the player's level doesn't open yet stays shut.
        foreach (var shut in Object.GetAllInChildren<UnlockHandler>(inactive: true))
            shut.CheckCondition();
    }

    /// <summary>Collects what all mines have yielded.</summary>
    public void OnOneKeyHarvestButotnClick()
    {
        if (Array.TrueForAll(MinedResource.All, resource => CheckResFull(resource.Building)))
        {
            UITipUtil.ShowEx(Language.RES_FULL);
            return;
        }
        var request = new BuildingBuildRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                int[] gained =
                [
                    .. new[] { "add_gold", "add_oil", "add_steel", "add_aluminum" }.Select(name =>
                        JsonUtil.GetInt32(reply.JsonObject, name, 0)
                    ),
                ];
                if (gained.Sum() == 0)
                {
                    UITipUtil.ShowEx(Language.NO_RES_TO_RECEIVE);
                    return;
                }
                EndGestures();
                UIMessageUtil.ShowHarvestDlg(
                    Localization.Instance.GetString(Language.MAIN_HARVEST),
                    null,
                    null,
                    new HarvestWindowContentData
                    {
                        Gold = gained[0],
                        Oil = gained[1],
                        Steel = gained[2],
                        Alum = gained[3],
                    }
                );
            },
        };
        request.OneKeyHarvest();
    }

    /// <summary>Enters the dock with the first ship.</summary>
    public static void OnButtonBattleshipRepair()
    {
        var ships = DataPool.Instance.shipDataMgr.ListShipItem;
        if (!DataPool.Instance.buildDataMgr.IsBuildExist(BUILD_TYPE.DOCK))
            UITipUtil.ShowEx(Language.DOCK_NOEXIST);
        else if (ships.Count == 0)
            UITipUtil.ShowEx(Language.DOCK_NOT_SHIPS);
        else
            ShipCare.FitOut(
                ships[0].ShipId,
                [.. ships.Select(ship => ship.ShipId)],
                WayBack.Here()
            );
    }

    /// <summary>Opens the list of all ships.</summary>
    public static void OnBtnDockClick()
    {
        if (DataPool.Instance.buildDataMgr.IsBuildExist(BUILD_TYPE.DOCK))
            UINewDockWindow.Open();
        else
            UITipUtil.ShowEx(Language.DOCK_NOEXIST);
    }

    protected override void OnFrame()
    {
        if (BuildDecorationObject != null)
            BuildDecorationObject.LocalEuler += new System.Numerics.Vector3(
                0,
                0,
                Clock.Delta * Turning
            );
    }

    private static int Room(int reward) => CapacityCalculation.Instance.GetMaxValueByType(reward);

    private void ShowShortcuts(bool isShown)
    {
        IsNeedShowBtn = isShown;
        Object.Find("Window/RightButtonPanel")!.SetActive(isShown);
        cmex?.IsDragAndPinchEnabled = isShown;
    }
}
