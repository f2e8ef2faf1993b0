/*
 * Closes a fight for a resource island: leaving sends the finishing request, the celebration
 * window names the island with its yield and goods, and the reward step refreshes hit points
 * before the base class takes over.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>What the end of a fight for a resource island leads to.</summary>
public sealed class ResIslandProcess : FightProcessBase
{
    public override void ExitBattle() => new ResIslandRequest().Finish();

    protected override void Celebrate(UICompleteWindow window)
    {
        var id = FightSceneParams.Instance.ResislandType;
        // An island type without a table row leaves the window without a reason; nothing else
        // depends on it.
        if (ConfigManager.GetInstance().ResIsland().GetItem(id) is { } island)
            window.TellReason(Describe(island));
    }

    /// <summary>What the player has won with an island.</summary>
    public static string Describe(ConfigItemResIsland island) =>
        Localization.Instance.GetStringFormat(
            Language.ISLAND_IS_YOURS,
            island.Name,
            PortWorth.Now.GetYield(island).ToCurrencyFormat(),
            GoodsDataManager.Instance.Make(island.ResType, 0, 1, 1).GoodsName
        );

    public override void ShowReward(int fightResult, JsonData? result, DataSources dataSource)
    {
        // Comes before the base call, so the refresh has been started when the reward is shown.
        new FightRequest().FightEndRefreshHp(dataSource);
        base.ShowReward(fightResult, result, dataSource);
    }
}
