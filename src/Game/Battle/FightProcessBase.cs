using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle;

/// <summary>What the end of a fight leads to; each type of fight has its own.</summary>
public class FightProcessBase
{
    /// <summary>The player left.</summary>
    public virtual void ExitBattle() { }

    public virtual void BattleTimeOut() => ExitBattle();

    public virtual void ShowReward(int fightResult, JsonData? result, DataSources dataSource)
    {
        var rewards = JsonUtil.GetValues(result, "reward_list");
        Screen
            .UICompleteWindow.Show(GetResultWindowName(fightResult, rewards))
            ?.ShowCarbonInfo(
                fightResult,
                result,
                dataSource.MyName,
                dataSource.MyLv,
                dataSource.EnemyName,
                dataSource.EnemyLv
            );
    }

    public virtual string GetResultWindowName(
        int fightResult,
        IReadOnlyList<JsonData> rewardList
    ) => fightResult == FightResult.Success ? "UICompleteWindowSuccess" : "UICompleteWindowFail";
}
