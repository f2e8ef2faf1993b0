using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Calls planes to the ship, which go on flying from her while it lasts.</summary>
public sealed class ChaseAfterVictoryBuff : CaptainBuffBase
{
    private JsonData planes = JsonData.NewArray();

    public PlaneCommand? PlaneCommand { get; private set; }

    public override void InitConfig(
        ConfigItemCaptainBuff configBuff,
        CommandContext context,
        ShipBase ownerShip
    )
    {
        base.InitConfig(configBuff, context, ownerShip);
        var items = new FightItems(ConfigManager.GetInstance());
        planes = FightItems.List(
            (SummonPlane?.Items ?? []).Select(
                (entry, place) => items.Plane(JsonUtil.GetInt32(entry, "id", 0), place)
            )
        );
    }

    public override void HandleBuffStart(ShipBase ship, CommandContext context)
    {
        if (!IsFor(ship))
            return;
        PlaneCommand = new PlaneCommand(
            ship,
            ship.ShipData.Reload,
            ship.IsEnemy,
            ship.IsEnemy ? 2 : 1
        );
        PlaneCommand.InitPlaneData(planes, true);
        PlaneCommand.IsCanTakeOff = true;
        ship.ShipTeam.AddSquadron(PlaneCommand);
    }

    /// <summary>Nobody leaves any more; who is in the air finishes his flight.</summary>
    public override void HandleBuffFinish(ShipBase ship, CommandContext context)
    {
        PlaneCommand?.Close();
        PlaneCommand = null;
    }
}
