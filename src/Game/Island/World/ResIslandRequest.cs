using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Island;

/// <summary>Asks about the islands that yield resources, and sends fleets there. An island is named by its row's id.</summary>
public sealed class ResIslandRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.RES_ISLAND_GET_INFO, empty_JO);

    public void GetResIslandFleetInfo(int islandType) =>
        Ask(ProtocolRoute.RES_ISLAND_FLEET_GET_INFO, islandType);

    public void SetResIslandDefFleet(JsonData defFleetJsonObj) =>
        Request(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, defFleetJsonObj);

    public void ChangeEnemy(int islandType) =>
        Ask(ProtocolRoute.RES_ISLAND_CHANGE_ENEMY, islandType);

    /// <param name="attackFleetIndex">The fleet that goes, from 1.</param>
    public void Attack(int islandType, int attackFleetIndex) =>
        Pay(
            ProtocolRoute.RES_ISLAND_ATTACK,
            new JsonData { ["island_id"] = islandType, ["attack_index"] = attackFleetIndex }
        );

    public void Finish() => FightRoad.End(this, ProtocolRoute.RES_ISLAND_FINISH);

    public void ReceiveRes(int resType) =>
        Request(ProtocolRoute.RES_ISLAND_RES_RECEIVE, new JsonData { ["res_type"] = resType });

    private void Ask(string route, int islandType) =>
        Request(route, new JsonData { ["island_id"] = islandType });
}
