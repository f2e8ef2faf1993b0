using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;

namespace Saltmere.Game.Campaigns;

/// <summary>What the end of an arena fight leads to. Leaving and the end of the time are a defeat.</summary>
public sealed class ArenaProcess : FightProcessBase
{
    public override void ExitBattle() => new ArenaRequest().ArenaFinish();

    public override void ShowReward(int fightResult, JsonData? result, DataSources dataSource)
    {
        if (UICompleteWindow.Show(GetResultWindowName(fightResult, [])) is not { } window)
            return;
        window.ShowArenaResult(
            fightResult,
            result,
            dataSource.MyName,
            dataSource.MyLv,
            dataSource.EnemyName,
            dataSource.EnemyLv
        );
        if (fightResult != FightResult.Success)
            TellReason(window, dataSource);
    }

    public override string GetResultWindowName(
        int fightResult,
        IReadOnlyList<JsonData> rewardList
    ) => fightResult == FightResult.Success ? "UIArenaCompleteWindow" : "UICompleteWindowFail";
}
