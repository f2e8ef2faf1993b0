using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks for the player's bases, sends fleets out and calls them home.</summary>
public sealed class ExpeditionRequest : BaseRequest
{
    private const string Base = "expedition_base_id";

    public void Info() => RequestExpeditionBaseInfo();

    public void RequestExpeditionBaseInfo() =>
        Request(ProtocolRoute.USER_EXPEDITION_GETINFO, empty_JO);

    /// <param name="iExpeditionBaseId">Here and below the server's number of the base.</param>
    public void RequestGoExpeditent(List<int> listShipIds, int iExpeditionBaseId) =>
        Request(
            ProtocolRoute.USER_EXPEDITION_START,
            new JsonData
            {
                [Base] = iExpeditionBaseId,
                ["ship_id_list"] = JsonData.NewArray(listShipIds.Select(id => (JsonData)id)),
            }
        );

    /// <summary>What the fleet has until now.</summary>
    public void RequestSpoils(int iExpeditionBaseId) =>
        Request(
            ProtocolRoute.USER_EXPEDITION_REWARD_INFO,
            new JsonData { [Base] = iExpeditionBaseId }
        );

    public void RequestFinishExpedition(int iExpeditionBaseId) =>
        Request(ProtocolRoute.USER_EXPEDITION_FINISH, new JsonData { [Base] = iExpeditionBaseId });
}
