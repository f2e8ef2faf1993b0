using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The military ports: the ships that lie there and guard the home islands, and those that could.</summary>
public sealed class UIMilitaryPortWindow : UIWindow
{
    private const int useShip = 1;
    private const int noUseShip = 0;

    /// <summary>After a ship has been placed, so long passes until the list is looked at again.</summary>
    private const float BeforeCheck = 0.3f;

    /// <summary>How far the list sinks while it has nothing to show.</summary>
    private const float Sunken = -250;

    /// <summary>The tabs of the ports, tagged from 1.</summary>
    public UICheckBoxControl? MilitaryPortTypeControl;
    public UIMilitaryPortGroupControl? groupControl;
    public UIMilitaryPortTableView? tableView;

    /// <summary>Shown while the player has no ship that could lie here.</summary>
    public SceneObject? emptyPanel;
    public Button? returnBtn;

    public SceneObject? BottomPanel;

    /// <summary>Where the kinds of ships stand.</summary>
    public SceneObject? BottomPanelType;

    private List<BuildItemData> mShipsData = [];
    private bool IsNeedEffect;

    /// <summary>The port that is shown; to be set before the first frame.</summary>
    [Derived]
    public int BuildId { get; set; }

    /// <summary>The kind of building that it is, which the opener says as well; for scripts.</summary>
    [Derived]
    public int BuildType { get; set; }

    public int CurrentTag { get; private set; }

    private BuildItemData? buildData => DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
    }

    /// <summary>The panel of a chosen ship is gone, however it was closed.</summary>
    public override void OnResume()
    {
        base.OnResume();
        tableView!.UnSelectCell();
    }

    public void OnBuild()
    {
        ReadPorts();
        buildData?.ChangeShip();
    }

    /// <summary>A ship that was refitted weighs something else.</summary>
    public void OnShip() => groupControl!.InitUpdate(BuildId);

    /// <summary>Shows the port of a tab.</summary>
    public void OnMilitaryPortTypeSelect(int tag)
    {
        if (mShipsData.ElementAtOrDefault(tag - 1) is not { } port)
            return;
        (CurrentTag, BuildId) = (tag, port.BuildId);
        groupControl!.InitUpdate(BuildId);
    }

    /// <summary>Lists the ships of a kind, a <see cref="ShipType"/>.</summary>
    public void OnTypeSelect(int kind) => tableView!.RefreshData(kind);

    /// <summary>Offers a place to a free ship.</summary>
    public void OnCellClick(int shipId)
    {
        IsNeedEffect = true;
        Show(shipId, Language.MILITARYPORT_STATION, () => OnUseShipClick(shipId));
    }

    /// <summary>Offers to take a ship out.</summary>
    public void OnConfirmClick(int shipId, bool isUse)
    {
        if (shipId == 0)
            return;
        IsNeedEffect = false;
        Show(shipId, Language.SHARE_BTN_DISMOUNT, () => OnNoUseShipClick(shipId));
    }

    public void OnUseShipClick(int shipId)
    {
        tableView!.UnSelectCell();
        if (buildData is not { } port)
            return;
        if (IsOverload(shipId))
        {
            UITipUtil.Show(
                Localization.Instance.GetStringFormat(
                    Language.MILITARYPORT_MESSAGE_TONNAGE_FULL,
                    OverloadWith(shipId)
                )
            );
            return;
        }
        if (DataPool.Instance.shipDataMgr.GetDockShipItemData(shipId)?.IsNotWeapon() != false)
        {
            UITipUtil.ShowEx(Language.UNABLE_TOFIGHT_SHIP_ITEM);
            return;
        }
        var request = new BuildingSetShipRequest { Owner = this };
        if (IsNeedEffect)
        {
            var place = port.ListShip.Count(id => id != 0);
            request.OnSuccess = _ =>
            {
                groupControl!.ShowPowerEffect();
                groupControl.ShowEquipEffect(place);
            };
        }
        request.SetShip(useShip, BuildId, shipId);
        CallLater(nameof(CheckShipNum), BeforeCheck);
    }

    public void OnNoUseShipClick(int shipId)
    {
        // She may lie in another port than the one that is shown.
        if (mShipsData.Find(port => port.ListShip.Contains(shipId)) is { } hers)
            new BuildingSetShipRequest().SetShip(noUseShip, hers.BuildId, shipId);
    }

    /// <summary>Whether the port couldn't carry a further ship.</summary>
    public bool IsOverload(int shipId) => buildData == null || OverloadWith(shipId) > 0;

    private int OverloadWith(int shipId)
    {
        var (load, limit, _) = BerthSums.Of(buildData!);
        return load + ShipDataInfoManager.Instance.GetNowShipLoad(shipId) - limit;
    }

    /// <summary>Without any ship for the list, the way to the yard takes its place.</summary>
    public void CheckShipNum()
    {
        var isEmpty = GetAllShipNum() == 0;
        emptyPanel!.SetActive(isEmpty);
        BottomPanel!.LocalPosition = new(0, isEmpty ? Sunken : 0, 0);
        BottomPanelType!.SetActive(!isEmpty);
    }

    /// <summary>The ships of all kinds that the list can show.</summary>
    public static int GetAllShipNum()
    {
        List<MilitaryPortShipData> ships = [];
        DataPool.Instance.shipDataMgr.GetMilitaryPortShipData(ships, ShipType.All);
        return ships.Count;
    }

    public void OnClickReturnBtn()
    {
        UIManager.Instance.PopWindow();
        UIMainWindow.OpenFactory(FactoryType.ShipFactory);
    }

    /// <summary>Closes the tabs of ports that the player hasn't built.</summary>
    public void ShowUnlockPort()
    {
        foreach (var (place, tab) in MilitaryPortTypeControl!.listData.Index())
        {
            var isOwned = place < mShipsData.Count;
            tab.IsInteractable = isOwned;
            tab.Object.Find("Lock")!.SetActive(!isOwned);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        groupControl!.OnShipDownEvent = tableView!.OnShipDownEvent = OnConfirmClick;
        tableView.SetSelectAction(OnCellClick);
        returnBtn.onClickAddListener(OnClickReturnBtn);

        ReadPorts();
        MilitaryPortTypeControl!.OnDataTypeChangeEvent = OnMilitaryPortTypeSelect;

        // The kind that is chosen there fills the list.
        var kinds = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIFLEET,
            nameof(AllShipTypeTab)
        )!;
        kinds.SetParent(BottomPanelType, keepWorld: false);
        kinds.GetInChildren<CheckBoxControl>()!.onClickAddListener(OnTypeSelect);
        CheckShipNum();
    }

    /// <summary>Keeps the port that is shown, or shows the first one.</summary>
    private void ReadPorts()
    {
        mShipsData =
        [
            .. DataPool
                .Instance.buildDataMgr.GetBuildItemLsit(BUILD_TYPE.MILITARY_AIRPORT)
                .OrderBy(port => port.BuildId),
        ];
        ShowUnlockPort();
        var tag = Math.Max(0, mShipsData.FindIndex(port => port.BuildId == BuildId)) + 1;
        MilitaryPortTypeControl!.SetCheckBoxSelectedClick(tag);
        OnMilitaryPortTypeSelect(tag);
    }

    /// <summary>Shows a ship in full, with what can be done with her here.</summary>
    private void Show(int shipId, int order, Action agreed)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId)
                is not { ShipConfig: { } row } ship
            || UICommandPostDataCtrl.Open() is not { } panel
        )
            return;
        panel.SetButton(
            [Localization.Instance.GetString(order)],
            [
                () =>
                {
                    UIManager.Instance.PopWindow();
                    agreed();
                },
            ]
        );
        panel.ShowShip(row, ship);
        panel.SetEquipId(0);
        panel.ShowInShipOrBuild(0, 0, 0, false);
        panel.SetExitButtonEvent(tableView!.UnSelectCell);
    }
}

/// <summary>The port's top bar.</summary>
public sealed class UIMilitaryPortTopControl : UITopPanelTempBase;
