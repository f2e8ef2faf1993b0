/*
 * Ends a raid in two steps: ShowReward picks the result window by the stars in the battle's data,
 * and ExitBattle later sends the finish request that fits a revenge or an ordinary raid.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>What the end of a raid leads to: its stars decide.</summary>
public sealed class PvpProcess : FightProcessBase
{
    public override void ExitBattle()
    {
        // PlayerMainSceneParams.ClearRaid sets IsRevenge to 0, so clearing the raid earlier would
        // finish a revenge as an ordinary raid.
        if (PlayerMainSceneParams.Instance.IsRevenge == 1)
            new PvpFinishRequest().PvpRevengrFinish();
        else
            new PvpFinishRequest().Finish();
    }

    protected override void Explain(UICompleteWindow window) =>
        window.Advise(Localization.Instance.GetString(Language.RAID_LOST));

    public override void ShowReward(int fightResult, JsonData? result, DataSources dataSource)
    {
        new FightRequest().FightEndRefreshHp(dataSource);
        var stars = dataSource.GetStar();
        // The stars decide and fightResult isn't read: none means lost, one or more opens the
        // success window.
        if (stars == 0)
            base.ShowReward(FightResult.Continue, result, dataSource);
        else
            UICompleteWindow
                .Show("UICompleteWindowSuccess")
                ?.ShowPvpStarInfo(
                    result,
                    stars,
                    dataSource.MyName,
                    dataSource.MyLv,
                    dataSource.EnemyName,
                    dataSource.EnemyLv
                );
    }
}
