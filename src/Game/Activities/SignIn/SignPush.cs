using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Activities;

/// <summary>The server changed the daily check-ins.</summary>
public static class SignPush
{
    public static void OnSignPush(JsonData? jsonObject)
    {
        DebugHelp.LogApp("OnSignPush:{0}", Secrets.Mask(jsonObject));
        DataPool.Instance.signDataMgr.Init(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnSignChange);
    }
}
