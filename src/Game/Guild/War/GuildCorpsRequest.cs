using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>Calls a corps together and leads it.</summary>
public sealed class GuildCorpsRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.GUILD_CORPS_INFO, empty_JO);

    public void GetInfo(long corpsUid) =>
        Request(ProtocolRoute.GUILD_CORPS_INFO, new JsonData { ["corps_uid"] = corpsUid });

    /// <param name="callType">1 to 3, for 5, 15 or 30 minutes.</param>
    public void Create(int fleetIndex, int callType) =>
        Request(
            ProtocolRoute.GUILD_CREATE_CORPS,
            new JsonData { ["fleet_index"] = fleetIndex, ["call_type"] = callType }
        );

    public void Dismiss() => Request(ProtocolRoute.GUILD_CORPS_DISMISS, empty_JO);

    public void Remove(long uid, int fleetIndex) =>
        Request(
            ProtocolRoute.GUILD_CORPS_REMOVE_FLEET,
            new JsonData { ["remove_uid"] = uid, ["fleet_index"] = fleetIndex }
        );

    public void CancelCall() => Request(ProtocolRoute.GUILD_CORPS_CANCEL_CALL, empty_JO);

    public void Quit(int fleetIndex) =>
        Request(ProtocolRoute.GUILD_CORPS_QUIT, new JsonData { ["fleet_index"] = fleetIndex });

    public void Convene(int callType) =>
        Request(ProtocolRoute.GUILD_CORPS_CONVENE, new JsonData { ["call_type"] = callType });

    public void Attack(int strongholdId) =>
        Request(
            ProtocolRoute.GUILD_ATTACK_STRONGHOLD,
            new JsonData { ["attack_pos"] = strongholdId }
        );

    public void RefreshAttack(int corpsId) => Refresh(ProtocolRoute.GUILD_REFRESH_ATTACK, corpsId);

    public void Move(int endPos) =>
        Request(ProtocolRoute.GUILD_CORPS_MOVES, new JsonData { ["end_pos"] = endPos });

    public void RefreshCall(int corpsId) =>
        Refresh(ProtocolRoute.GUILD_CORPS_REFRESH_CALL, corpsId);

    public void RefreshMove(int corpsId) =>
        Refresh(ProtocolRoute.GUILD_CORPS_REFRESH_MOVE, corpsId);

    public void SpeedUpAattack(int speedUpType) =>
        Pay(
            ProtocolRoute.GUILD_CORPS_SPRRD_UP_ATTACK,
            new JsonData { ["speed_up_type"] = speedUpType }
        );

    private void Refresh(string route, int corpsId) =>
        Request(route, new JsonData { ["corps_id"] = corpsId });
}
