namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of an attack on a resource island.</summary>
public sealed class ResIslandFightCommand : FightCommand
{
    public override void InitShips(DataSources dataSources, CommandContext context) =>
        SetUp(dataSources, context);
}
