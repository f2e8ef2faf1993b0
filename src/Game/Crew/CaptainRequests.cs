using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>Asks for what becomes of captains; the list of captains changes with the server's next push.</summary>
public sealed class CaptainRequest : BaseRequest
{
    /// <summary>Has him keep a skill when he learns others.</summary>
    /// <param name="buffType">The id of the skill.</param>
    public void SetLikedBuff(int captainId, int buffType) =>
        Ask(ProtocolRoute.CAPTAIN_LIKED_BUFF_SET, captainId, buffType);

    /// <inheritdoc cref="SetLikedBuff"/>
    public void RemoveLikedBuff(int captainId, int buffType) =>
        Ask(ProtocolRoute.CAPTAIN_LIKED_BUFF_REMOVE, captainId, buffType);

    /// <summary>Has him learn other skills.</summary>
    public void BuffReset(int captainId) =>
        Pay(ProtocolRoute.CAPTAIN_BUFF_RESET, new JsonData { ["captain_id"] = captainId });

    public void Upgrade(int captainId) =>
        Pay(ProtocolRoute.CAPTAIN_UPGRADE, new JsonData { ["captain_id"] = captainId });

    /// <param name="dismissArray">The ids of the captains.</param>
    public void Dismiss(JsonData dismissArray) =>
        UseOnce(ProtocolRoute.CAPTAIN_SELL, new JsonData { ["captain_id_list"] = dismissArray });

    private void Ask(string route, int id, int skill) =>
        Request(route, new JsonData { ["captain_id"] = id, ["buff_type"] = skill });
}

/// <summary>Promotes a captain, for medals or for chips.</summary>
public sealed class CaptainUpgradeRequest : BaseRequest
{
    public void Upgrade(int captainId) => Ask(ProtocolRoute.CAPTAIN_UPGRADE, captainId);

    public void UpStar(int caotainId) => Ask(ProtocolRoute.CAPTAIN_UPSTAR, caotainId);

    private void Ask(string route, int id) => Pay(route, new JsonData { ["captain_id"] = id });
}

/// <summary>Lets one captain go.</summary>
public sealed class CaptainSellRequest : BaseRequest
{
    public void Sell(int captainId) =>
        Request(ProtocolRoute.CAPTAIN_SELL, new JsonData { ["captain_id"] = captainId });
}

/// <summary>For scripts: the practice server knows no captain whose quality could change.</summary>
public sealed class CaptainChangeQualityRequest : BaseRequest
{
    public void ChangrQuality(int captainId) =>
        Request(ProtocolRoute.CAPTAIN_CHANGE_QUALITY, new JsonData { ["captain_id"] = captainId });
}
