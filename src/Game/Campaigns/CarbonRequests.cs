using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks for the campaigns' state at the login.</summary>
public sealed class CarbonRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_CARBON_INFO, empty_JO);
}

public sealed class CarbonAttackRequest : BaseRequest
{
    /// <param name="attackIndex">The fleet that goes, from 1.</param>
    public void Attack(int carbonId, int attackIndex) =>
        Pay(
            ProtocolRoute.CARBON_ATTACK,
            new JsonData { ["carbon_id"] = carbonId, ["attack_index"] = attackIndex }
        );
}

public sealed class CarbonFinishRequest : BaseRequest
{
    public void TimeOut() => FightRoad.End(this, ProtocolRoute.CARBON_FINISH);

    public void Exit() => FightRoad.End(this, ProtocolRoute.CARBON_EXIT);

    /// <param name="reward_index">A box, from 1 to 4.</param>
    public void GetCarbonReward(int carbon_group, int reward_index) =>
        Claim(
            ProtocolRoute.CARBON_Reward_Get,
            new JsonData { ["carbon_group"] = carbon_group, ["reward_index"] = reward_index }
        );

    public void GetCarbonTopData(int carbonID) =>
        Request(ProtocolRoute.CARBON_TOP, new JsonData { ["carbon_id"] = carbonID });
}
