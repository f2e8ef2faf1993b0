using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks whether the event island is open.</summary>
public sealed class HellDogActivityRequest
{
    public void QueryHellDogActivityOpenState() =>
        NumberedMessages.Send(7272, new protoC2M_HELLDOG_GETSTATE());
}
