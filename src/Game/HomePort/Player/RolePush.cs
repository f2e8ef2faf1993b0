using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.HomePort;

/// <summary>The server changed the player's character.</summary>
public static class RolePush
{
    public static void OnRole(JsonData? jsonObject)
    {
        DebugHelp.LogDebug("role push : {0}", Secrets.Mask(jsonObject));
        DataPool.Instance.roleDataMgr.Init(jsonObject);
    }

    public static void OnMonthCard(JsonData? jsonObject)
    {
        DebugHelp.LogDebug("month_card push :{0} ", Secrets.Mask(jsonObject));
        DataPool.Instance.roleDataMgr.InitMonthCardJson(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnMonthCard);
    }
}
