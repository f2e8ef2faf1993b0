using Saltmere.Core.Json;

namespace Saltmere.Game.Guild;

/// <summary>The one way into the guild: whoever shows it first needs to know it and its buildings.</summary>
public static class GuildEntry
{
    /// <summary>Asks for both, and goes on once they are there.</summary>
    public static void Load(Action known) =>
        new GuildRequest
        {
            OnSuccess = info =>
            {
                DataPool.Instance.guildDataMgr.InitBaseInfo(
                    JsonUtil.GetJsonObject(info.JsonObject, "union")
                );
                new GuildRequest
                {
                    OnSuccess = list =>
                    {
                        DataPool.Instance.guildDataMgr.UpdateBuild(list.JsonObject);
                        known();
                    },
                }.GetBuildListInfo();
            },
        }.Info();
}
