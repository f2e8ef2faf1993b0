using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The ships of a military port with all their values, for scripts.</summary>
public sealed class UIMilitaryPortFleetGroupControl : Component
{
    public Label? fleetNum;
    public Label? costValue;
    public Label? powerValue;
    public UIMilitaryPortFleetGroup[] listData = [];

    [Derived]
    public int BuildId { get; set; }

    /// <summary>A ship was tapped, and is to leave.</summary>
    [Derived]
    public Action<int, bool>? OnFleetGroupEvent { get; set; }

    public void OnBuild() => InitUpdate();

    public void InitUpdate()
    {
        var port = DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);
        foreach (var (place, group) in listData.Index())
            group.Show(port?.ListShip.ElementAtOrDefault(place) ?? 0);
        var sums = port == null ? default : PortSums.Of(port);
        if (port != null)
            costValue!.Text = string.Create(
                CultureInfo.InvariantCulture,
                $"{sums.Load} / {sums.Limit}"
            );
        powerValue!.Text = sums.Power.ToString(CultureInfo.InvariantCulture);
        fleetNum!.Text = $"{port?.ListShip.Count ?? 0} / {listData.Length}";
    }

    protected override void OnStarted()
    {
        foreach (var group in listData)
            group.OnFleetGroupUnloadEvent = (ship, isIn) => OnFleetGroupEvent?.Invoke(ship, isIn);
        InitUpdate();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
}

/// <summary>A ship of the port with her values.</summary>
public sealed class UIMilitaryPortFleetGroup : ShipTile
{
    /// <summary>In the order of the template's rows.</summary>
    private static readonly Func<int, int>[] values =
    [
        Values.GetShipHp,
        Values.GetShipDef,
        Values.GetOnlySeaAttack,
        Values.GetAirAttack,
        Values.GetTorpedoPower,
        Values.GetRadar,
        Values.GetSpeed,
        Values.GetNowShipLoad,
    ];

    /// <summary>Shown while nobody lies here.</summary>
    public SceneObject? randkBg;
    public Button? button;
    public SceneObject? attributes;

    [Derived]
    public Action<int, bool>? OnFleetGroupUnloadEvent { get; set; }

    protected override string RepairTime => "";

    private static ShipDataInfoManager Values => ShipDataInfoManager.Instance;

    /// <param name="shipId">0 for nobody.</param>
    public void Show(int shipId)
    {
        var isTaken = DataPool.Instance.shipDataMgr.GetShipItemData(shipId) != null;
        IsShow = isTaken;
        randkBg!.SetActive(!isTaken);
        Init(shipId);
    }

    public override void LoadData(ShipItemData data)
    {
        base.LoadData(data);
        Write("ShipName", data.ShipConfig?.ShipName ?? "");
        foreach (var (row, get) in attributes!.Children.Zip(values))
            row.Find("Value")!.Get<Label>()!.Text = get(data.ShipId)
                .ToString("n0", CultureInfo.InvariantCulture);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        button.onClickAddListener(() => OnFleetGroupUnloadEvent?.Invoke(ShipId, false));
    }

    protected override string HpColor(float share) => share < 1 ? "7A252F" : "189E97";

    protected override void ShowState(ShipItemData data) { }

    protected override void ShowRepairState(bool isRepair) { }
}
