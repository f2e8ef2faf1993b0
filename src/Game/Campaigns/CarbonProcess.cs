using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.UI;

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

    /// <summary>Who has lost learns whether his fleet was strong enough for the stage.</summary>
    protected override void Explain(UICompleteWindow window)
    {
        var fight = FightSceneParams.Instance;
        // Its fleet was lent, and it isn't fought again.
        if (fight.CarbonID == CampaignFight.Prologue)
            return;
        var power = JsonUtil
            .GetValues(fight.JsonAttacker, "ship_list")
            .SelectMany(group => JsonUtil.GetValues(group, "ships"))
            .Sum(ship => JsonUtil.GetInt32(ship, "fight_power", 0));
        var needed =
            ConfigManager.GetInstance().CarbonIsland().GetItem(fight.CarbonID)?.RecommendPower ?? 0;
        window.Advise(
            Localization.Instance.GetStringFormat(
                power < needed ? Language.FIGHT_LOST_WEAK : Language.FIGHT_LOST_STRONG,
                power,
                needed
            )
        );
    }
}
