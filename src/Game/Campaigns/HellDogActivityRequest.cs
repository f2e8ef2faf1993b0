using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks whether the event island is open.</summary>
public sealed class HellDogActivityRequest
{
    public void QueryHellDogActivityOpenState() =>
        NumberedMessages.Send(C2M_HELL_DOG_STATE_GET, new protoC2M_HELLDOG_GETSTATE());
}
