using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Island;

/// <summary>The server changed the resource islands.</summary>
public static class ResIslandPush
{
    public static void OnResIsland(JsonData? jsonObject)
    {
        DebugHelp.LogApp("res island push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.resIslandDataMgr.Init(jsonObject);
    }
}
