/*
 * Sends the event island's requests. The open state goes out as a numbered message, the rest as
 * routes with JSON arguments. A caller sets reply handlers such as OnSuccess on the instance
 * first, then calls one method.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Net.Messages;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks about the event island, and for its waves and rewards.</summary>
public sealed class HellDogActivityRequest : BaseRequest
{
    public void QueryHellDogActivityOpenState() =>
        NumberedMessages.Send(C2M_HELL_DOG_STATE_GET, new protoC2M_HELLDOG_GETSTATE());

    /// <summary>
    /// HellDogWindos feeds the reply into HellDogDataManager through its Always handler.
    /// </summary>
    public void GetHellInfo() => Request(ProtocolRoute.HELLDOGINFO, empty_JO);

    /// <param name="rewad_Index">From 1.</param>
    public void GetRewardBtn(int rewad_Index) =>
        Request(ProtocolRoute.HELLDOGGETREWARD, new JsonData { ["reward_index"] = rewad_Index });

    /// <param name="waveIndex">The wave to fight, from 1.</param>
    public void BeginHellDogActivity(int waveIndex) =>
        Request(ProtocolRoute.USERHELLDOGATTACK, new JsonData { ["helldog_id"] = waveIndex });

    /// <summary>
    /// HellDogProcessBase sends this when the battle time runs out, and HellDogFightExit when the
    /// player leaves.
    /// </summary>
    public void HellDogFightFinish() => FightRoad.End(this, ProtocolRoute.USERHELLDOGFINNISH);

    public void HellDogFightExit() => FightRoad.End(this, ProtocolRoute.HELLDOG_EXIT);
}
