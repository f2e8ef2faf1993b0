using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Crew;

/// <summary>The server changed the captains.</summary>
public static class CaptainPush
{
    public static void OnCaptain(JsonData? jsonObject)
    {
        DebugHelp.LogApp("captain push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.captainDataMgr.Init(jsonObject);
    }
}
