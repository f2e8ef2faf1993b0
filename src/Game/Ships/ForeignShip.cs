using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>The way to a ship of another player: the dock shows her, but nothing on her can be changed.</summary>
public static class ForeignShip
{
    /// <param name="shipId">0 when he has none of the kind.</param>
    public static void Visit(long uid, int shipId, ChangeSceneData from)
    {
        if (shipId < 1)
        {
            UITipUtil.ShowEx(Language.NO_SUCH_KIND_OF_WARSHIP);
            return;
        }
        var request = new ShipRequest
        {
            OnSuccess = reply => Show(reply.JsonObject!, shipId, from),
        };
        request.GetShipViewInfo(uid, shipId);
    }

    private static void Show(JsonData seen, int shipId, ChangeSceneData from)
    {
        if (JsonUtil.GetJsonObject(seen, "ship_info") is not { } ship)
            return;
        TechnologyCalculationManager.Instance.InitTechnologyCalculationManager();
        DataPool.Instance.technologyDataMgr.InitEnmey(seen);
        var dock = DockSceneParams.Instance;
        dock.isEnemy = dock.isEnemyHideButton = true;
        DataPool.Instance.shipDataMgr.SetListEnemyShipItem(ship);
        (dock.ShipID, dock.DataList) = (shipId, [shipId]);
        WayBack.Go(AssetFamilyName.SCENE_DOCK, from);
    }
}
