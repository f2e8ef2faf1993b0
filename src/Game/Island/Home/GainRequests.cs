/*
 * Asks for the yield of one building. A caller gets the request from For by the building's kind,
 * then calls Gain with that building's id. The subclasses differ only in the route they hand to
 * the base constructor.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Island;

/// <summary>Collects what a mine has made.</summary>
public abstract class GainRequest(string route) : BaseRequest
{
    /// <summary>The request for a kind of mine; null for other buildings.</summary>
    public static GainRequest? For(int buildType) =>
        buildType switch
        {
            BUILD_TYPE.WELL => new BuildingWellRequest(),
            BUILD_TYPE.GOLD_MINE => new BuildingGoldmineRequest(),
            BUILD_TYPE.STEEL_MINE => new BuildingSteelmineRequest(),
            BUILD_TYPE.ALUMINUM_MINE => new BuildingAluminummineRequest(),
            _ => null,
        };

    /// <summary>
    /// Takes the id of the single building, not the kind that For takes; the route already settles
    /// the kind.
    /// </summary>
    public void Gain(int buildId) => Request(route, new JsonData { ["build_id"] = buildId });
}

public sealed class BuildingWellRequest() : GainRequest(ProtocolRoute.BUILDING_WELL_GAIN);

public sealed class BuildingGoldmineRequest() : GainRequest(ProtocolRoute.BUILDING_GOLDMINE_GAIN);

public sealed class BuildingSteelmineRequest() : GainRequest(ProtocolRoute.BUILDING_STEELMINE_GAIN);

public sealed class BuildingAluminummineRequest()
    : GainRequest(ProtocolRoute.BUILDING_ALUMINUMMINE_GAIN);
