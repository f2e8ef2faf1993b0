using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;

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
        var window = UICompleteWindow.Show(GetResultWindowName(fightResult, rewards));
        if (window == null)
            return;
        window.ShowCarbonInfo(
            fightResult,
            result,
            dataSource.MyName,
            dataSource.MyLv,
            dataSource.EnemyName,
            dataSource.EnemyLv
        );
        if (fightResult != FightResult.Success)
            Explain(window);
    }

    /// <summary>Adds to the window of a defeat what helps the player next time.</summary>
    protected virtual void Explain(UICompleteWindow window) { }

    public virtual string GetResultWindowName(
        int fightResult,
        IReadOnlyList<JsonData> rewardList
    ) => fightResult == FightResult.Success ? "UICompleteWindowSuccess" : "UICompleteWindowFail";
}
