using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Tech;

/// <summary>The server changed the tactics.</summary>
public static class SkillPush
{
    public static void OnSkill(JsonData? jsonObject)
    {
        DebugHelp.LogApp("skill push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.skillDataMgr.Init(jsonObject);
    }
}
