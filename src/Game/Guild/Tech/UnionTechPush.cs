using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The server changed the guild's technologies.</summary>
public static class UnionTechPush
{
    public static void OnUnionTechPush(JsonData? jsonObject)
    {
        DebugHelp.LogApp("build push :{0}", Secrets.Mask(jsonObject));
        DataPool.Instance.unionTechMgr.InitServerData(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnUnionTechChange);
    }
}
