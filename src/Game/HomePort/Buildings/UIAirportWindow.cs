using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The airport: planes that defend the port.</summary>
public sealed class UIAirportWindow : StationWindow
{
    public UIAirportPostControl? postControl;
    public UIAirportBottomPanelControl? bottomControl;

    /// <summary>The building; set before the first frame.</summary>
    [Derived]
    public int BuildId
    {
        get => UIAirportManage.Instance.BuildId;
        set => UIAirportManage.Instance.BuildId = value;
    }

    protected override int Kind => BagType.Type.Plane;

    public override void OnExit()
    {
        base.OnExit();
        UIAirportManage.Instance.Object.Destroy();
    }

    public void OnBuild() => postControl!.Init();

    public void OnBag()
    {
        OnBuild();
        CheckPlaneNum();
    }

    /// <summary>Shows a plane in full.</summary>
    /// <param name="isUse">Offers to put it on the airport, not to take it off.</param>
    public void OnCellClick(int cellId, bool isUse)
    {
        if (
            DataPool.Instance.bagDataMgr.GetPlaneItemData(cellId) == null
            || Offer(isUse, () => OnArmsUseClick(cellId, isUse)) is not { } panel
        )
            return;
        panel.SetPlaneId(cellId);
        panel.OnBag();
    }

    public void OnArmsUseClick(int id, bool isUse) =>
        new BuildingSetPlaneRequest().PlaneLoad(BuildId, id, isUse);

    public void CheckPlaneNum() => ShowStore(bottomControl!.Object, GetAllPlaneNum() == 0);

    /// <summary>The free planes of all kinds together, and those of each kind.</summary>
    public int GetAllPlaneNum()
    {
        var free = new List<BagAllItemData>();
        var sum = 0;
        for (var kind = 0; kind <= PlaneType.Scout; kind++)
        {
            DataPool.Instance.bagDataMgr.GetPlaneList(free, kind);
            sum += free.Count;
        }
        return sum;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        postControl!.OnDownPlaneEvent = bottomControl!.OnPlaneAirUseEvent = OnCellClick;
        var store = bottomControl.listControl!;
        StripCarrier.Add(
            store.Object,
            [store.currentTableView!, store.nextTableView!],
            cell =>
                cell is UIAirportListCell { PlaneId: not 0 and var plane, PlaneIcon: { } icon }
                    ? (icon.Object, plane)
                    : null,
            (plane, _) => OnArmsUseClick(plane, true)
        );
        CheckPlaneNum();
    }
}
