using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Island;

/// <summary>What the end of a fight for a resource island leads to.</summary>
public sealed class ResIslandProcess : FightProcessBase
{
    public override void ExitBattle() => new ResIslandRequest().Finish();

    public override void ShowReward(int fightResult, JsonData? result, DataSources dataSource)
    {
        new FightRequest().FightEndRefreshHp(dataSource);
        base.ShowReward(fightResult, result, dataSource);
    }
}
