using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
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

    /// <summary>Who has lost learns that his fleet was too weak for the stage, or which orders help there.</summary>
    protected override void Explain(UICompleteWindow window)
    {
        var fight = FightSceneParams.Instance;
        // Its fleet was lent, and it isn't fought again.
        if (fight.CarbonID == CampaignFight.Prologue)
            return;
        var power = JsonUtil
            .GetValues(fight.JsonAttacker, "ship_list")
            .SelectMany(group => JsonUtil.GetValues(group, "ships"))
            .Sum(PowerOf);
        var needed =
            ConfigManager.GetInstance().CarbonIsland().GetItem(fight.CarbonID)?.RecommendPower ?? 0;
        window.Advise(
            power < needed
                ? Localization.Instance.GetStringFormat(Language.FIGHT_LOST_WEAK, power, needed)
                : Localization.Instance.GetString(AdviceFor(fight.CarbonID))
        );
    }

    protected override int? WhyFailed() =>
        MissionOf(FightSceneParams.Instance.CarbonID) switch
        {
            FightConditionType.LimitTimeToArrival => Language.LOST_CONVOY,
            FightConditionType.LimitTimeToPreventEscape => Language.LOST_RUNNERS,
            FightConditionType.LimitTimeToProtectBuilding => Language.LOST_BATTERY,
            _ => null,
        };

    /// <summary>A ship counts with what was left of her hull when she sailed, as where the player chooses the stage.</summary>
    private static int PowerOf(JsonData ship) =>
        (int)(
            JsonUtil.GetInt64(ship, "fight_power", 0)
            * JsonUtil.GetInt64(ship, "remain_hp", 0)
            / Math.Max(1, JsonUtil.GetInt64(ship, "hp", 0))
        );

    private static int? MissionOf(int campaign) =>
        ConfigManager
            .GetInstance()
            .CarbonStage()
            .GetListItem(campaign)
            ?.Values.FirstOrDefault()
            ?.DescCondition?[0]?.ToInt32();

    private static int AdviceFor(int campaign) =>
        MissionOf(campaign) switch
        {
            FightConditionType.LimitTimeToDestroy => Language.FIGHT_LOST_HUNT,
            FightConditionType.LimitTimeToArrival => Language.FIGHT_LOST_ESCORT,
            FightConditionType.LimitTimeToDestroyBuilding => Language.FIGHT_LOST_STORM,
            FightConditionType.LimitTimeToPreventEscape => Language.FIGHT_LOST_STOP,
            FightConditionType.LimitTimeToProtectBuilding => Language.FIGHT_LOST_GUARD,
            _ => Language.FIGHT_LOST_STRONG,
        };
}
