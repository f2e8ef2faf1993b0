using Saltmere.Core.Json;

namespace Saltmere.Game.Tech;

/// <summary>The server changed the technologies.</summary>
public static class TechnologyPush
{
    public static void OnTechnology(JsonData? jsonObject) =>
        DataPool.Instance.technologyDataMgr.Init(jsonObject);
}
