using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Draws the bubbles of near buildings over those of far ones.</summary>
public sealed class GainBtnOrderController : Component
{
    public void OnBuild() => BubblingOrder();

    public void BubblingOrder()
    {
        Object.MoveToFront();
        foreach (
            var bubble in Object
                .GetAllInChildren<UIFollow>()
                .OrderByDescending(bubble => bubble.TargetZPosition)
        )
            bubble.Object.MoveToFront();
    }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        EventEmitter.Instance.AddEventListener(
            UIEventType.GainBtnChange,
            this,
            nameof(BubblingOrder)
        );
    }
}
