using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>Asks for what becomes of captains; the list of captains changes with the server's next push.</summary>
public sealed class CaptainRequest : BaseRequest
{
    /// <param name="dismissArray">The ids of the captains.</param>
    public void Dismiss(JsonData dismissArray) =>
        Request(ProtocolRoute.CAPTAIN_SELL, new JsonData { ["captain_id_list"] = dismissArray });
}

/// <summary>Promotes a captain, for medals or for chips.</summary>
public sealed class CaptainUpgradeRequest : BaseRequest
{
    public void Upgrade(int captainId) => Ask(ProtocolRoute.CAPTAIN_UPGRADE, captainId);

    public void UpStar(int caotainId) => Ask(ProtocolRoute.CAPTAIN_UPSTAR, caotainId);

    private void Ask(string route, int id) => Request(route, new JsonData { ["captain_id"] = id });
}
