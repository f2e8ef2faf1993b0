using Saltmere.Core.Data;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of a wave on the event island. The player defends, so the sides' names are turned round here.</summary>
public sealed class HellDogFightCommand : FightCommand
{
    public override void InitShips(DataSources dataSources, CommandContext context) =>
        SetUp(dataSources, context, playerDefends: true);

    public override void InitPlayerName(DataSources dataSources)
    {
        var wave = ConfigManager
            .GetInstance()
            .MonsterSiege()
            .GetItem(DataPool.Instance.hellDogDataMgr.currentWaveIndex + 1);
        dataSources.SetName(
            NameOf(Params.JsonDefener),
            wave?.FleetName ?? NameOf(Params.JsonAttacker)
        );
        dataSources.InitLv(LevelOf(Params.JsonDefener), LevelOf(Params.JsonAttacker));
    }
}
