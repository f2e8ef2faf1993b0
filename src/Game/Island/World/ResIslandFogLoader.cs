using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;

namespace Saltmere.Game.Island;

/// <summary>
/// Takes the darkness off the seas that are open. A sea that has just opened keeps it, so that it clears before the
/// player's eyes.
/// </summary>
public sealed class ResIslandFogLoader : Component
{
    public void InitFog()
    {
        foreach (var area in CarbonManager.Instance.GetOpenedFogIDList)
            if (area < Object.Children.Count)
                Object.Children[area].SetActive(false);
    }

    public void OnCarbon() => InitFog();

    protected override void OnStarted()
    {
        InitFog();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCarbon, this);
    }
}
