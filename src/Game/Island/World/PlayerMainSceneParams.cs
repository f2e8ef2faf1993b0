using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Island;

/// <summary>What the visited island's scene is told from outside.</summary>
public sealed partial class PlayerMainSceneParams : Singleton<PlayerMainSceneParams>
{
    private PlayerMainSceneParams() { }

    /// <summary>The last alarm about a fleet that carries too much.</summary>
    public (int MsgType, int FleetType, int ObjectId, int EventId, int MailStrId) FleetAlarm
    {
        get;
        private set;
    }

    public List<int> FleetAlarmValues { get; } = [];

    public void GetFleetTogInfo(
        int msgType,
        int fleetType,
        int objectId,
        int eventId,
        int mailStrId,
        JsonData? paramList
    )
    {
        FleetAlarm = (msgType, fleetType, objectId, eventId, mailStrId);
        FleetAlarmValues.Clear();
        foreach (var value in paramList?.Items ?? [])
            FleetAlarmValues.Add(int.Parse(value.ToString(), CultureInfo.InvariantCulture));
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnFleetTog);
    }

    /// <summary>The alarm was seen to.</summary>
    public void ClearFleetTogInfo() => GetFleetTogInfo(0, 0, 0, 0, 0, null);
}
