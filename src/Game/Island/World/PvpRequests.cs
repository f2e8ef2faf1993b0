using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Island;

public sealed class PvpSearchRequest : BaseRequest
{
    public void Search() => Request(ProtocolRoute.PVP_SEARCH, empty_JO);
}

/// <summary>Asks which rivals lie within reach, and for others.</summary>
public sealed class PvpIslandRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.PVP_ISLAND, empty_JO);

    public void RefreshAll(int id) => Request(ProtocolRoute.PVP_REFRESH, Describe(id, 1));

    public void RefreshIsland(int id) => Pay(ProtocolRoute.PVP_REFRESH, Describe(id, 0));

    private static JsonData Describe(int id, int all) =>
        new() { ["island_id"] = id, ["is_refresh_all"] = all };
}

/// <summary>Scouts a rival's port.</summary>
public sealed class PvpDetectRequest : BaseRequest
{
    public void Detect(int islandId) =>
        Request(ProtocolRoute.PVP_DETECT, new JsonData { ["pvp_island_id"] = islandId });
}

/// <summary>Asks what a raid would bring, or claims it.</summary>
public sealed class PvpPlunderResRequest : BaseRequest
{
    public void Preview(int id) =>
        Request(ProtocolRoute.PVP_RES_PREVIEW, new JsonData { ["pvp_island_id"] = id });

    public void GetRes(int PvpIslandId) =>
        Request(ProtocolRoute.PVP_PLUNDER_RES, new JsonData { ["pvp_island_id"] = PvpIslandId });

    /// <param name="def_id">The player who raided this one.</param>
    public void PvpRevengeGetRes(long def_id) =>
        Request(ProtocolRoute.PVP_REVENGE_GETRES, new JsonData { ["def_id"] = def_id });
}

/// <summary>Lands a fleet, counted from 1, at a cell of the map.</summary>
public sealed class PvpAttackRequest : BaseRequest
{
    public void Attack(int islandId, int attackIndex, int selecltCell) =>
        Request(
            ProtocolRoute.PVP_ATTACK,
            new JsonData
            {
                ["pvp_island_id"] = islandId,
                ["attack_index"] = attackIndex,
                ["attack_position"] = selecltCell,
            }
        );

    /// <param name="revengeMail_id">The report that tells of the raid.</param>
    public void PvpRevengeAttack(
        long def_id,
        int attackIndex,
        int selecltCell,
        int revengeMail_id
    ) =>
        Request(
            ProtocolRoute.PVP_REVENGR_ATTACK,
            new JsonData
            {
                ["def_id"] = def_id,
                ["attack_index"] = attackIndex,
                ["attack_position"] = selecltCell,
                ["mail_id"] = revengeMail_id,
            }
        );
}

public sealed class PvpFinishRequest : BaseRequest
{
    public void Finish() => FightRoad.End(this, ProtocolRoute.PVP_FINISH);

    public void PvpRevengrFinish() => FightRoad.End(this, ProtocolRoute.PVP_REVENGR_FINISH);

    /// <summary>Gives up a raid that was claimed but not begun.</summary>
    public void PvpCancel() =>
        FightRoad.Send(
            enumLuaOpCodeGame.CM_MSG_PVP_ISLAND_FIGHT_CANCEL,
            new protoC2M_PVP_BATTLE_CANCEL()
        );
}
