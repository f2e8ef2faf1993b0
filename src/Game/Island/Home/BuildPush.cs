using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Island;

/// <summary>The server changed the buildings.</summary>
public static class BuildPush
{
    public static void OnBuild(JsonData? jsonObject)
    {
        DebugHelp.LogApp("build push :{0}", Secrets.Mask(jsonObject));
        DataPool.Instance.buildDataMgr.Init(jsonObject);
    }
}
