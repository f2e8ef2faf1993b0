using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Campaigns;

/// <summary>The server changed the campaigns.</summary>
public static class CarbonPush
{
    public static void OnCarbon(JsonData? jsonObject)
    {
        DebugHelp.LogApp("carbon push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.carbonDataMgr.Init(jsonObject);
    }
}
