using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Crew;

/// <summary>The server changed the sailors.</summary>
public static class SailorPush
{
    public static void OnSailor(JsonData? jsonObject)
    {
        DebugHelp.LogApp("sailor push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.sailorDataMgr.Init(jsonObject);
    }
}
