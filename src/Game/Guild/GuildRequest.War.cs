using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>Strongholds, corps, fleets and attacks.</summary>
public sealed partial class GuildRequest
{
    public void GetStrongholdList(JsonData strongholdList) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_LIST,
            new JsonData { ["stronghold_list"] = strongholdList }
        );

    public void GetMyStrongholdList(int guildId) =>
        Request(
            ProtocolRoute.GUILD_GET_MY_STRONGHOLD_LIST,
            new JsonData { ["union_id"] = guildId }
        );

    public void GetStronggoldRes() => Request(ProtocolRoute.GUILD_GET_STRONGHOLD_RES, empty_JO);

    public void ReceiveStrongholdRes() =>
        Request(ProtocolRoute.GUILD_RECEIVE_STRONGHOLD_RES, empty_JO);

    public void ReceiveResource(int resType) =>
        Request(ProtocolRoute.GUILD_RECEIVE_RES, new JsonData { ["res_type"] = resType });

    public void CreateStrongholdBuilding(int strongholdId, int buildType) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_BUILD,
            new JsonData { ["stronghold_id"] = strongholdId, ["build_type"] = buildType }
        );

    public void ChangeStrongholdBuilding(int strongholdId, int buildType) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_BUILD_CHANGE,
            new JsonData { ["stronghold_id"] = strongholdId, ["new_build_type"] = buildType }
        );

    public void ChangeStrongholdBuild(int strongholdid, int newBuildType) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_CHANGE_BUILD,
            new JsonData { ["stronghold_id"] = strongholdid, ["new_build_type"] = newBuildType }
        );

    public void StrongholdBuildingUpgrade(int strongholdId) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_BUILD_UPGRADE,
            new JsonData { ["stronghold_id"] = strongholdId }
        );

    public void StrongholdBuildingAccelerate(int strongholdId) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_BUILDING_ACCELERATE,
            new JsonData { ["stronghold_id"] = strongholdId }
        );

    public void StrongholdBuildingTimeRefresh(int strongholdId) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_BUILDING_TIME_REFRESH,
            new JsonData { ["stronghold_id"] = strongholdId }
        );

    public void SetStrongholdFormation(int stronghold, int fortType) =>
        Request(
            ProtocolRoute.GUILD_STRONGHOLD_FORMATION_SET,
            new JsonData { ["stronghold_id"] = stronghold, ["formation_type"] = fortType }
        );

    public void GetAttackCorps(int strongholdid) =>
        Request(
            ProtocolRoute.GUILD_GET_ATTACK_CORPS,
            new JsonData { ["stronghold_id"] = strongholdid }
        );

    public void CancelAttack(int corpsid) =>
        Request(ProtocolRoute.GUILD_CANCEL_ATTACK, new JsonData { ["corps_id"] = corpsid });

    public void CorpsMove(int strongholdSrc, int strongholdTarget, int corpsId) =>
        Request(
            ProtocolRoute.GUILD_CORPS_MOVE,
            new JsonData
            {
                ["stronghold_now"] = strongholdSrc,
                ["stronghold_target"] = strongholdTarget,
                ["corps_id"] = corpsId,
            }
        );

    public void SupportCorps(int fleetIndex, int corpsId, int strongholdTarget) =>
        Request(
            ProtocolRoute.GUILD_SUPPORT_CORPS,
            new JsonData
            {
                ["fleet_index"] = fleetIndex,
                ["corps_id"] = corpsId,
                ["stronghold_target"] = strongholdTarget,
            }
        );

    public void HasCorps() => Request(ProtocolRoute.GUILD_HAS_CORPS, empty_JO);

    public void CreateCorps(int fleetIndex) =>
        Request(ProtocolRoute.GUILD_CREATE_CORPS, new JsonData { ["fleet_index"] = fleetIndex });

    public void DismissCorps(int corpsId) =>
        Request(ProtocolRoute.GUILD_DISMISS_CORPS, new JsonData { ["corps_id"] = corpsId });

    public void RemoveFleetFromCorps(JsonData removeFleetList, int corpsId) =>
        Request(
            ProtocolRoute.GUILD_REMOVE_FLEET_FROM_CORPS,
            new JsonData { ["corps_id"] = corpsId, ["remove_fleet_list"] = removeFleetList }
        );

    public void GetCorpsFleetList(long uid) =>
        Request(ProtocolRoute.GUILD_GET_CORPS_LIST, new JsonData { ["corps_uid"] = uid });

    public void SaveFormation(int corpsId, int formationIndex) =>
        Request(
            ProtocolRoute.GUILD_CORPS_SET_FORMATION,
            new JsonData { ["corps_id"] = corpsId, ["formation"] = formationIndex }
        );

    public void AttackStronghold(int src, int target, int minutes, int formationType) =>
        Request(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, new JsonData { ["attack_pos"] = src });

    public void RefreshAttack(int corpsId) =>
        Request(ProtocolRoute.GUILD_REFRESH_ATTACK, new JsonData { ["corps_id"] = corpsId });

    public void RefreshCorpsMoving(int corpsId) =>
        Request(ProtocolRoute.GUILD_REFRESH_CORPS_MOVING, new JsonData { ["corps_id"] = corpsId });

    public void GetAttackInformation(int guildId, int selfOrEnemy) =>
        Request(
            ProtocolRoute.GUILD_GET_ATTACK_INFORMATION,
            new JsonData { ["union_id"] = guildId, ["get_attack_info"] = selfOrEnemy }
        );

    public void GetAttackNumber() => Request(ProtocolRoute.GUILD_GET_ATTACK_NUM, empty_JO);

    public void MovingFleet(int fleetIndex, int target) =>
        Request(
            ProtocolRoute.GUILD_MOVING_FLEET,
            new JsonData { ["fleet_index"] = fleetIndex, ["stronghold_target"] = target }
        );

    public void SetFleetDef(int fleetIndex, int strongholdTarget) =>
        Request(
            ProtocolRoute.GUILD_FLEET_MOVE_DEF,
            new JsonData { ["fleet_index"] = fleetIndex, ["stronghold_target"] = strongholdTarget }
        );

    public void RefreshFleetMoving(int uid, int fleetIndex) =>
        Request(
            ProtocolRoute.GUILD_REFRESH_FLEET_MOVING,
            new JsonData { ["uid"] = uid, ["fleet_index"] = fleetIndex }
        );

    public void RefreshFleetMovingDef(int uid, int fleetIndex) =>
        Request(
            ProtocolRoute.GUILD_REFRESH_FLEET_MOVING_DEF,
            new JsonData { ["uid"] = uid, ["fleet_index"] = fleetIndex }
        );

    public void GetFleetStrongholdPos(int uid) =>
        Request(ProtocolRoute.GUILD_FLEET_STRONGHOLD_POS, new JsonData { ["user_id"] = uid });
}
