using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.UI;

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
        if (fightResult == FightResult.Success)
        {
            Celebrate(window);
            return;
        }
        TellReason(window, dataSource);
        Explain(window);
    }

    /// <summary>Says in the window of a victory what it was for, where no rewards do.</summary>
    protected virtual void Celebrate(UICompleteWindow window) { }

    protected void TellReason(UICompleteWindow window, DataSources sources)
    {
        if (WhyLost(sources) is { } reason)
            window.TellReason(Localization.Instance.GetString(reason));
    }

    /// <summary>The text that says what ended a lost fight.</summary>
    private int? WhyLost(DataSources sources)
    {
        var fight = World.Current.FindFirst<FightReplayManager>();
        if (fight is { HasLeft: true })
            return null;
        if (
            sources.SinkShipIdList.Count > 0
            && !sources.GetShips(false).Exists(ship => !ship.IsFriend)
        )
            return Language.LOST_FLEET;
        return fight?.GetResult() == FightResult.TimeOut ? Language.LOST_TIME : WhyFailed();
    }

    /// <summary>The same for what else the fight was about.</summary>
    protected virtual int? WhyFailed() => null;

    /// <summary>Adds to the window of a defeat what helps the player next time.</summary>
    protected virtual void Explain(UICompleteWindow window) { }

    public virtual string GetResultWindowName(
        int fightResult,
        IReadOnlyList<JsonData> rewardList
    ) => fightResult == FightResult.Success ? "UICompleteWindowSuccess" : "UICompleteWindowFail";
}
