/*
 * Stores the pushed state in HellDogDataManager before firing the change event, because
 * HellDogWindos redraws from that store when notified.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Campaigns;

/// <summary>The server changed the event island.</summary>
public static class HellDogPush
{
    public static void OnHellDog(JsonData? jsonObject)
    {
        DataPool.Instance.hellDogDataMgr.Init(jsonObject);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnHellDogChange);
    }
}
