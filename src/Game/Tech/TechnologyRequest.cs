using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.Tech;

public sealed class TechnologyRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.TECHNOLOGY_GET_INFO, new JsonData());

    /// <summary>Begins with the next level of a technology.</summary>
    public void Research(int type, int id) =>
        Pay(ProtocolRoute.TECHNOLOGY_RESEARCH, Describe(type, id));

    /// <summary>Asks for the end of a research whose time has come.</summary>
    public void Refresh(int type, int id) =>
        Request(ProtocolRoute.TECHNOLOGY_REFRESH, Describe(type, id));

    /// <summary>Ends a research at once.</summary>
    public void DirectUp(int type, int id) =>
        Pay(ProtocolRoute.TECHNOLOGY_DIRECT_UP, Describe(type, id));

    /// <summary>Ends a research at once, and says how much stored time that took.</summary>
    public static void Finish(TechnologyItemData research) =>
        new TechnologyRequest
        {
            OnSuccess = reply => BusyBuilder.TellUsedTime(reply, Language.USE_GOVERNMENT_TIME),
        }.DirectUp(research.iTechnologyType, research.ID);

    private static JsonData Describe(int type, int id) =>
        new() { ["technology_type"] = type, ["technology_id"] = id };
}

/// <summary>Asks the server for the end of the research under way when its time has come.</summary>
public sealed class TechnologyCounDownCenter : BaseCounDownCenter<TechnologyCounDownCenter>
{
    public override void OnEndTimeReach()
    {
        var technologies = DataPool.Instance.technologyDataMgr;
        new TechnologyRequest().Refresh(
            technologies.GetUpgradeingType(),
            technologies.GetUpgradeingID()
        );
    }
}
