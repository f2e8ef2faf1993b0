/*
 * Both ways first fill the shared UIShipFleetManager with the fleet type and the island, then
 * Leave marks the island in SceneState and goes to the fleet scene, handing over the present place
 * as the way back.
 */
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>The ways from a resource island to the fleet that takes or guards it, and back to the map.</summary>
public static class ResIslandRoad
{
    public static void Attack(int islandId)
    {
        var screen = UIShipFleetManager.Instance;
        screen.NowShipFleetType = ShipFleetType.ResIslandAttack;
        screen.CurrentCarboneAttackId = islandId;
        // The attack needs the island's type besides its id; an id without island data gives type
        // 0.
        screen.CurrentAttackResIslandId =
            DataPool.Instance.resIslandDataMgr.GetResIslandItemData(islandId)?.Type ?? 0;
        FleetPlan.ChooseFleetAtHome();
        Leave(islandId);
    }

    public static void Guard(int islandId)
    {
        var screen = UIShipFleetManager.Instance;
        screen.NowShipFleetType = ShipFleetType.ResIslandDefend;
        screen.ConfigDefendIslandId = islandId;
        screen.Defend_Ship_List = DataPool.Instance.resIslandDataMgr.DefendShips;
        Leave(islandId);
    }

    private static void Leave(int islandId)
    {
        SceneState.Instance.LookAt(RES_TARGET_TYPE.ResIsland, islandId);
        WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here());
    }
}
