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

    protected override void OnStarted() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);

    // The bubbles go while a building has a panel, and come back.
    protected override void OnEnabled() =>
        EventEmitter.Instance.AddEventListener(
            UIEventType.GainBtnChange,
            this,
            nameof(BubblingOrder)
        );

    protected override void OnDisabled() =>
        EventEmitter.Instance.RemoveAllListenerByComponent(this);

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
}
