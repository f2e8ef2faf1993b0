using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Game.Crew;
using Saltmere.Game.Island;
using Saltmere.Game.Items;

namespace Saltmere.Game.HomePort;

/// <summary>The airport: planes that defend the port.</summary>
public sealed class UIAirportWindow : StationWindow
{
    protected override IReadOnlyList<int> Placed => Building?.ListPlane ?? [];

    protected override int PlaceCount => Levels.Max(row => row.PlaneNum);

    protected override int OpenPlaces =>
        ConfigBuildService.Instance.GetBuildLevel(BUILD_TYPE.AIRPORT, Building?.Lv ?? 0)?.PlaneNum
        ?? 0;

    private static IEnumerable<ConfigItemBuildLevel> Levels =>
        ConfigBuildService.Instance.GetBuildLevel(BUILD_TYPE.AIRPORT)?.Values.AsEnumerable() ?? [];

    protected override int OpensAt(int place) =>
        Levels.FirstOrDefault(row => row.PlaneNum > place)?.Level ?? 0;

    protected override GoodsItemBase Describe(int id)
    {
        var goods = GoodsDataManager.Instance.GetGoodType(RewardType.PLANE);
        goods.InitGoodsData(DataPool.Instance.bagDataMgr.GetPlaneType(id), 1, 1);
        return goods;
    }

    protected override void Fill(List<BagAllItemData> free, int kind) =>
        DataPool.Instance.bagDataMgr.GetPlaneList(free, kind);

    protected override void ShowDetails(UICommandPostEquipShipInfoNew panel, int id)
    {
        if (DataPool.Instance.bagDataMgr.GetPlaneItemData(id) is not { PlaneData: { } row } plane)
            return;
        panel.ShowPlane(row);
        panel.SetPlaneId(id);
        panel.SetIsLock(plane.IsLock);
    }

    protected override void Use(int id, bool isUse) =>
        new BuildingSetPlaneRequest().PlaneLoad(BuildId, id, isUse);
}
