using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Game.Crew;

/// <summary>The older name of the panel of an own captain; it hands all on to that one.</summary>
public sealed class UICommandPostAllInfo : Component
{
    public UICommandPostCaptainInfo? panel;

    /// <inheritdoc cref="UICommandPostCaptainInfo.SetCurrentCaptainData"/>
    public void SetCurrentCaptainData(
        CaptainItemData data,
        bool isDisplayBtn,
        Action<int>? equipCaptainAction,
        string? eventName
    ) => panel!.SetCurrentCaptainData(data, isDisplayBtn, equipCaptainAction, eventName);
}

/// <summary>Hands captains to a panel.</summary>
public sealed class UICommandPostCaptain : Component
{
    public UICommandPostCaptainInfo? iconInfo;

    /// <param name="equipCaptain">Gets his id when the panel's button is pressed.</param>
    public void SetCaptainData(CaptainItemData data, Action<int>? equipCaptain) =>
        iconInfo!.SetCurrentCaptainData(data, false, equipCaptain, null);

    /// <summary>Scripts put theirs in the place of these.</summary>
    public void OnCaptain() => CaptainDataChange();

    public void OnSailor() { }

    public void CaptainDataChange() { }

    public void SailorDataChange() { }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSailor, this);
    }
}
