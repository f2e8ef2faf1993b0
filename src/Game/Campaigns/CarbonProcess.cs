using Saltmere.Core.Json;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Campaigns;

/// <summary>What the end of a campaign fight leads to. The server answers both ways out with a result.</summary>
public sealed class CarbonProcess : FightProcessBase
{
    public override void ExitBattle() => new CarbonFinishRequest().Exit();

    public override void BattleTimeOut() => new CarbonFinishRequest().TimeOut();

    /// <summary>A victory that brings nothing has a window without rewards.</summary>
    public override string GetResultWindowName(
        int fightResult,
        IReadOnlyList<JsonData> rewardList
    ) =>
        fightResult == FightResult.Success && rewardList.Count == 0
            ? "UIArenaCompleteWindow"
            : base.GetResultWindowName(fightResult, rewardList);
}
