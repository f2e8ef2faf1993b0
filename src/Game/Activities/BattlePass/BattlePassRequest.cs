using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Activities;

/// <summary>Asks about the battle pass, buys the higher one, and takes its rewards. The new state comes by a push.</summary>
public sealed class BattlePassRequest : BaseRequest
{
    /// <summary>The kinds of rewards.</summary>
    public const int Free = 1;
    public const int Higher = 2;

    public void Info() => Request(ProtocolRoute.BATTLE_PASS_GETINFO, new JsonData());

    public void BuyVip() => Request(ProtocolRoute.BATTLE_PASS_BUY_VIP, new JsonData());

    /// <param name="reward_id">The level's row.</param>
    /// <param name="reward_type">Both rewards of the higher pass go together.</param>
    public void GetReward(int reward_id, int reward_type) =>
        Claim(
            ProtocolRoute.BATTLE_PASS_GET_REWARD,
            new JsonData { ["reward_id"] = reward_id, ["reward_type"] = reward_type }
        );
}
