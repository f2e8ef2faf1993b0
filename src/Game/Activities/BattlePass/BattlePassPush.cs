using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Activities;

/// <summary>The server changed the battle pass.</summary>
public static class BattlePassPush
{
    public static void OnBattlePassInfo(JsonData? jsonObject)
    {
        DebugHelp.LogDebug("BattlePassInfo push ");
        DataPool.Instance.roleDataMgr.InitBattlePassInfo(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBattlePass);
    }
}
