namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of a raid: the other player's port. The fleet comes once the player chose where.</summary>
public sealed class PvpFightCommand : FightCommand
{
    public override void InitShips(DataSources dataSources, CommandContext context) =>
        SetUp(dataSources, context, fleetComesLater: true);

    public override void SetPvpMyName(DataSources dataSources, string myName, int lv)
    {
        dataSources.SetMyName(myName);
        dataSources.MyLv = lv;
    }
}
