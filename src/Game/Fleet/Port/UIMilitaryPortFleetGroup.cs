using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A berth of a port with all the values of the ship that lies there.</summary>
public sealed class UIMilitaryPortFleetGroup : Component
{
    /// <summary>Shown while nobody lies here.</summary>
    public SceneObject? randkBg;

    public UIMilitaryPortFleetGroupInfo? infoControl;

    /// <summary>0 for nobody; shown by <see cref="Init"/>.</summary>
    [Derived]
    public int ShipId { get; set; }

    /// <summary>Comes with the ship that was tapped and false.</summary>
    [Derived]
    public Action<int, bool>? OnFleetGroupUnloadEvent { get; set; }

    public void Init()
    {
        InitNull();
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(ShipId)
            is not { ShipConfig: { } row } ship
        )
            return;
        randkBg!.SetActive(false);
        infoControl!.IsShow = true;
        infoControl.Show(ship, row);
    }

    public void InitNull()
    {
        randkBg!.SetActive(true);
        infoControl!.IsShow = false;
    }

    public void OnClick() => OnFleetGroupUnloadEvent?.Invoke(ShipId, false);

    protected override void OnStarted() => Object.Get<Button>().onClickAddListener(OnClick);
}
