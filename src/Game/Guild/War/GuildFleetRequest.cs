using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>Puts the player's guild fleets together and sends them about.</summary>
public sealed class GuildFleetRequest : BaseRequest
{
    /// <summary>What the server calls the guild's military port here.</summary>
    private const int Port = 14000001;

    public void GetMilitaryInfo() =>
        Request(ProtocolRoute.UNION_GETSHIPHANDLER_GETINFO, new JsonData { ["build_id"] = Port });

    public void SetMilitaryInfo(int fleet_index) =>
        Request(
            ProtocolRoute.UNION_GETSHIPHANDLER_GETINFO,
            new JsonData { ["fleet_index"] = fleet_index, ["build_id"] = Port }
        );

    public void Info() => Request(ProtocolRoute.UNION_FLEET_INFO, empty_JO);

    public void SetFleet(int index, JsonData fleetArray) =>
        Request(
            ProtocolRoute.UNION_FLEET_SET,
            new JsonData { ["fleet_index"] = index, ["fleet_ship_list"] = fleetArray }
        );

    public void ExitCorps(int fleetIndex) =>
        Send(ProtocolRoute.UNION_CORPSHANDLER_QUIT_CORPS, fleetIndex);

    public void SetDef(int fleetIndex) => Send(ProtocolRoute.UNION_FLEET_SET_DEF, fleetIndex);

    public void BackCapital(int fleetIndex) =>
        Send(ProtocolRoute.UNION_FLEET_BACK_CAPITAL, fleetIndex);

    /// <summary>Answers a corps' call.</summary>
    public void BeginCall(int fleetIndex, int corpsId) =>
        Request(
            ProtocolRoute.UNION_FLEET_BEGIN_CALL,
            new JsonData { ["fleet_index"] = fleetIndex, ["corps_id"] = corpsId }
        );

    public void Move(int fleetIndex, int strongholdId) =>
        Sail(ProtocolRoute.UNION_FLEET_MOVE, fleetIndex, strongholdId);

    public void RefreshMove(int fleetIndex) =>
        Send(ProtocolRoute.UNION_FLEET_REFRESH_MOVE, fleetIndex);

    public void RefreshCall(int fleetIndex) =>
        Send(ProtocolRoute.UNION_FLEET_REFRESH_CALL, fleetIndex);

    public void RefreshSupport(int fleetIndex) =>
        Send(ProtocolRoute.UNION_FLEET_REFRESH_SUPPORT, fleetIndex);

    public void Support(int fleetIndex, int end_pos) =>
        Sail(ProtocolRoute.UNION_FLEET_SUPPORT, fleetIndex, end_pos);

    public void QuitCorps(int fleetIndex) => Send(ProtocolRoute.UNION_FLEET_QUIT_CORPS, fleetIndex);

    public void QuitDef(int fleetIndex) => Send(ProtocolRoute.UNION_FLEET_QUIT_DEF, fleetIndex);

    public void Repair(JsonData unionFleetShipRepairObj) =>
        Pay(ProtocolRoute.UNION_FLEET_REPAIR, unionFleetShipRepairObj);

    public void ReadAlarmMsg(int msgType, int fleetType, int eventId) =>
        Request(
            ProtocolRoute.FLEET_READ_ALARM_MSG,
            new JsonData
            {
                ["msg_type"] = msgType,
                ["fleet_type"] = fleetType,
                ["event_id"] = eventId,
            }
        );

    private void Send(string route, int fleetIndex) =>
        Request(route, new JsonData { ["fleet_index"] = fleetIndex });

    private void Sail(string route, int fleetIndex, int stronghold) =>
        Request(route, new JsonData { ["fleet_index"] = fleetIndex, ["end_pos"] = stronghold });
}
