/*
 * Sets up a campaign fight from the data in Params: first the names, then the island, fleets and
 * buildings of both sides. Each fleet is given a start index taken from the other side, so the
 * order in InitShips matters.
 */
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of a campaign fight.</summary>
public sealed class CarbonFightCommand : FightCommand
{
    public override void InitPlayerName(DataSources dataSources)
    {
        base.InitPlayerName(dataSources);
        // The base has set the names by now; without a row for the stage they stay.
        if (ConfigCarbonService.Instance.GetCarbonStage(Params.CarbonID, 1) is { } stage)
            dataSources.SetName(dataSources.MyName, stage.FleetName);
    }

    public override void InitShips(DataSources dataSources, CommandContext context)
    {
        var (own, enemy) = (Params.JsonAttacker, Params.JsonDefener);
        InitIsland(Params.JsonIsland, dataSources, context);
        EnemyTeam.InitCarbon(dataSources, enemy, true, context, GetStartIndex(own), EnemyBlood);
        var post = EnemyBuildCommand.Init(dataSources, enemy, true, EnemyTeam, context, EnemyBlood);
        // The enemy's own start index wins unless it is 0; then the value from setting up his
        // buildings is used. That is why his buildings come before the player's fleet.
        var foe = GetStartIndex(enemy) is not 0 and var start ? start : post;
        MyTeam.InitCarbon(dataSources, own, false, context, foe, OwnBlood);
        MyBuildCommand.Init(dataSources, own, false, MyTeam, context, OwnBlood);
    }
}
