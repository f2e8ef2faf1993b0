using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Says on the text beside it by how much the player may still shorten buildings and research; nothing without any.</summary>
public sealed class StoredBuildingTime : Component
{
    public void OnRole()
    {
        var stored = DataPool.Instance.roleDataMgr.GovernmentAccelerateTime;
        Object.Get<Label>()!.Text =
            stored > 0
                ? Localization.Instance.GetStringFormat(
                    Language.STORED_BUILDING_TIME,
                    Timestamp.AccelerateTimeToString(stored)
                )
                : "";
    }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        OnRole();
    }
}
