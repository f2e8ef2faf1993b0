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

    /// <summary>Of the last alarm about a fleet that carries too much: 1 tells a reason, 2 an amount.</summary>
    public int msgType { get; private set; }

    /// <summary>Which fleet: 1 a military port's, 2 an island's, 3 the arena's; 0 without an alarm.</summary>
    public int fleetType { get; private set; }

    /// <summary>Its port or island.</summary>
    public int objectId { get; private set; }

    public int eventId { get; private set; }

    public int mailStrId { get; private set; }

    /// <summary>The place, and the reason or the amount.</summary>
    public List<int> togParamList { get; } = [];

    public void GetFleetTogInfo(
        int msgType,
        int fleetType,
        int objectId,
        int eventId,
        int mailStrId,
        JsonData? paramList
    )
    {
        (this.msgType, this.fleetType, this.objectId) = (msgType, fleetType, objectId);
        (this.eventId, this.mailStrId) = (eventId, mailStrId);
        togParamList.Clear();
        foreach (var value in paramList?.Items ?? [])
            togParamList.Add(int.Parse(value.ToString(), CultureInfo.InvariantCulture));
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnFleetTog);
    }

    /// <summary>The alarm was seen to.</summary>
    public void ClearFleetTogInfo() => GetFleetTogInfo(0, 0, 0, 0, 0, null);
}
