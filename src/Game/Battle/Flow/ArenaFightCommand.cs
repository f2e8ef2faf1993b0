namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of an arena fight: two fleets on the open sea.</summary>
public sealed class ArenaFightCommand : FightCommand
{
    public override void InitShips(DataSources dataSources, CommandContext context) =>
        SetUp(dataSources, context);
}
