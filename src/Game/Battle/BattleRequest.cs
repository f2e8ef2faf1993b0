using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Battle;

/// <summary>What a fight asks of the game server beside its judge.</summary>
public sealed class BattleRequest : BaseRequest
{
    /// <summary>Tells where a fight's recording is stored.</summary>
    public void SetReplayUrl(int sceneID, string url, string? replayID)
    {
        var body = new JsonData { ["scene_id"] = sceneID, ["url"] = url };
        if (!string.IsNullOrEmpty(replayID))
            body["replay_id"] = replayID;
        Request(ProtocolRoute.BATTLE_REPLAY_SET, body);
    }
}
