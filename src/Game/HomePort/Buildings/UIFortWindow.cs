using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A battery: guns at the shore.</summary>
public sealed class UIFortWindow : StationWindow
{
    protected override IReadOnlyList<int> Placed => Building?.GunList ?? [];

    protected override int PlaceCount =>
        ConfigBuildService.Instance.GetBuildInfo(Building?.Type ?? 0)?.GunNum ?? 0;

    protected override int OpenPlaces => PlaceCount;

    protected override int OpensAt(int place) => 0;

    protected override GoodsItemBase Describe(int id)
    {
        var goods = GoodsDataManager.Instance.GetGoodType(RewardType.GUNS);
        goods.InitGoodsData(DataPool.Instance.bagDataMgr.GetGunType(id), 1, 1);
        return goods;
    }

    protected override void Fill(List<BagAllItemData> free, int kind) =>
        DataPool.Instance.bagDataMgr.GetFortGunList(free, kind);

    protected override void ShowDetails(UICommandPostEquipShipInfoNew panel, int id)
    {
        if (DataPool.Instance.bagDataMgr.GetGunItemData(id) is not { gunData: { } row } gun)
            return;
        panel.ShowGun(row);
        panel.SetGunId(id);
        panel.SetIsLock(gun.IsLock);
    }

    protected override void Use(int id, bool isUse)
    {
        var request = new BuildingSetGunRequest
        {
            OnSuccess = _ =>
                UITipUtil.ShowEx(
                    isUse ? Language.GUN_SET_SUCCESS : Language.COAST_ARTILLERY_UNINSTALL_SUC
                ),
        };
        if (isUse)
            request.SetGun(BuildId, id);
        else
            request.RemoveGun(BuildId, id);
    }
}
