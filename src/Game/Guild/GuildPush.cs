using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The server changed the guild.</summary>
public static class GuildPush
{
    public static void OnGuildChanged(JsonData? jsonObject)
    {
        DebugHelp.LogApp("guild push :{0} ", Secrets.Mask(jsonObject));
        DataPool.Instance.guildDataMgr.Init(jsonObject);
    }

    public static void OnGuildGroupChanged(JsonData? jsonObject)
    {
        DebugHelp.LogApp("guild group push :{0} ", Secrets.Mask(jsonObject));
        DataPool.Instance.guildDataMgr.InitBaseInfo(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnGuildGroup);
    }

    public static void OnGuildBuildChanged(JsonData? jsonObject)
    {
        DataPool.Instance.guildDataMgr.UpdateBuild(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnGuildBuild);
    }

    public static void OnUnionShopChange(JsonData? jsonObject) =>
        DataPool.Instance.unionShopDataMgr.Init(jsonObject);

    public static void OnUnionFleetChange(JsonData? jsonObject)
    {
        DebugHelp.LogApp("guild fleet push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.guildFleetDataMgr.InitUpdate(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnGuildFleet);
    }

    public static void OnGuildAttackInfoChanged(JsonData? jsonObject)
    {
        DebugHelp.LogApp("guild attackinfo push : {0}", Secrets.Mask(jsonObject));
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnAttackInfo);
    }
}
