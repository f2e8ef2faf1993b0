using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The server changed the guild's corps, whole or by the ids of those that need to be read again.</summary>
public static class CorpsPush
{
    private static DataPool Pool => DataPool.Instance;

    public static void OnCorps(JsonData? jsonObj)
    {
        DebugHelp.LogApp("OnCorps : {0}", Secrets.Mask(jsonObj));
        Pool.guildCorpsDataMgr.Init(jsonObj);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnCorps);
    }

    public static void OnCorpsOwnFleet(JsonData? jsonObj)
    {
        DebugHelp.LogApp("OnCorpsOwnFleet : {0}", Secrets.Mask(jsonObj));
        if (!Corps(jsonObj).Contains(Pool.guildCorpsDataMgr.ID))
            return;
        var request = new GuildCorpsRequest();
        request.OnSuccess = reply =>
        {
            Pool.guildCorpsDataMgr.Init(reply.JsonObject);
            PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnCorpsOwnFleet);
        };
        request.Info();
    }

    public static void OnUnionCorpsMoveStatusChange(JsonData? jsonObj)
    {
        DebugHelp.LogApp("OnUnionCorpsMoveStatusChange : {0}", Secrets.Mask(jsonObj));
        if (!Corps(jsonObj).Overlaps(Pool.guildFleetDataMgr.GetCorpsIds()))
            return;
        var request = new GuildFleetRequest();
        request.OnSuccess = reply =>
            Pool.guildFleetDataMgr.Init(JsonUtil.GetJsonObject(reply.JsonObject, "union_fleet"));
        request.Info();
    }

    private static HashSet<int> Corps(JsonData? jsonObj) =>
        [
            .. JsonUtil
                .GetValues(jsonObj, "corps_list")
                .Select(id => int.TryParse(id.ToString(), out var corps) ? corps : 0),
        ];
}
