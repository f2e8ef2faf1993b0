/*
 * Builds the requests for a guild's technologies: reading them, starting research, listing the
 * means to hasten it and paying for that. The methods pack their arguments into JSON and hand it
 * to the base class under a route; hastening goes through Pay, the others through Request.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

public sealed class GuildTechRequest : BaseRequest
{
    public void GetTechInfo() => Request(ProtocolRoute.GUILD_TECHNOLOGY_GET_INFO, empty_JO);

    public void StartResearch(int type, int id) =>
        Request(
            ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH,
            new JsonData { ["technology_type"] = type, ["technology_id"] = id }
        );

    public void GetResearchRes(int id) =>
        Request(
            ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH_ACCELERATE_LIST,
            new JsonData { ["technology_id"] = id }
        );

    /// <summary>
    /// Takes four ints in a row, so swapped arguments still compile. The order here is type before
    /// id, as in StartResearch.
    /// </summary>
    public void AccelerateTech(int type, int id, int restype, int times) =>
        Pay(
            ProtocolRoute.GUILD_TECHNOLOGY_ACCELERATE,
            new JsonData
            {
                ["technology_id"] = id,
                ["technology_type"] = type,
                ["res_type"] = restype,
                ["times"] = times,
            }
        );
}
