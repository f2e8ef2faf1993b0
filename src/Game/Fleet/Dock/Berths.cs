using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Factory;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The berths of the player's ships: those that his docks have, and those that he has bought beside them.</summary>
public static class Berths
{
    public static int Count => Bought + Built;

    public static int Taken => DataPool.Instance.shipDataMgr.ListShipItem.Count;

    /// <summary>Whether he may buy more.</summary>
    public static bool AreOnSale => Bought + Const.SHIP_DOCK_ADD_NUM <= Const.SHIP_DOCK_MAXLIMIT;

    private static BuildDataManager Port => DataPool.Instance.buildDataMgr;

    private static int Bought => Port.BuyDockStorage;

    private static int Built =>
        Port.GetBuildItemLsit(BUILD_TYPE.DOCK)
            .Sum(dock =>
                ConfigBuildLevelService.Instance.GetBuildLvInfo(BUILD_TYPE.DOCK, dock.Lv)?.ShipNum
                ?? 0
            );

    /// <summary>Offers as many as are missing, in the steps in which they are sold.</summary>
    public static void Offer(int missing)
    {
        if (!AreOnSale)
        {
            UITipUtil.ShowEx(Language.MAX_DOCK_BUY_NUM);
            return;
        }
        var places = Math.Min(missing, Const.SHIP_DOCK_MAXLIMIT - Bought);
        var steps = (places + Const.SHIP_DOCK_ADD_NUM - 1) / Const.SHIP_DOCK_ADD_NUM;
        SpaceOffer.Show(
            Language.BUY_DOCK_WAREHOUSE_SPACE,
            steps * Const.SHIP_DOCK_ADD_NUM,
            steps * Const.SHIP_DOCK_ADD_COST,
            () => new BuildingDockAddStorageRequest().AddDockSpace(steps)
        );
    }
}
