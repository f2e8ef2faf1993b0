using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Island;

namespace Saltmere.Game.Battle.Ships;

/// <summary>Ships that lie at the buildings of an island when the fight begins.</summary>
public partial class ShipTeamCommand
{
    /// <summary>A ship lies at the third of her berth's cells.</summary>
    private const int Middle = 2;

    public void InitBuildShip(
        IReadOnlyList<JsonData> shipList,
        CommandContext context,
        IslandObject island,
        JsonData? fixBuff,
        bool isEnemy,
        int bloodType
    )
    {
        if (shipList.Count == 0)
            return;
        var row = ConfigIslandService.Instance.GetIslandInfo(island.IslandType);
        JsonData?[] berths = [row?.ShipPos1, row?.ShipPos2, row?.ShipPos3];
        var group = new SceneObject("ShipTeam");
        foreach (var json in shipList)
        {
            var ship = ShipFactory.CreateShip(
                this,
                json,
                fixBuff,
                isEnemy,
                context,
                group,
                bloodType
            );
            if (ship == null)
                continue;
            // Another port of the island may have its ships there already.
            var berth = berths.FirstOrDefault(each =>
                each is { Count: > Middle } && IsFree(Moor(island, each).At)
            );
            var (at, yaw) = Moor(island, berth);
            ship.Position = at;
            ship.EulerAngles = new Vector3(0, yaw, 0);
            Enlist(ship, context, 0);
            context.fightReplayDetail?.AddHp(ship.ShipData.Hp, ship.ShipData.TotalHp, isEnemy);
            AddShowShip(ship);
        }
        InitShowShip(context);

        bool IsFree(Vector3 place) =>
            !context
                .dataSources.GetShips(isEnemy)
                .Exists(ship => ship.GetDistance(place) < BuildPositionUtil.WidthOneCell);
    }

    /// <summary>Where a ship lies and which way she looks. Who finds no berth lies off the island.</summary>
    private static (Vector3 At, float Yaw) Moor(IslandObject island, JsonData? berth)
    {
        var root = island.IslandSceneObject;
        if (berth is not { Count: > Middle })
        {
            var at = root.Position with { Y = 0 };
            return (
                PathGrid.Main?.TryFindNearest(at, out var open) == true ? open : at,
                QuarterTurn
            );
        }
        var cells = berth.Items.Select(cell => cell.ToInt32()).Order().ToList();
        var half = new Vector3(0.5f, 0, 0.5f) * BuildPositionUtil.WidthOneCell;
        var corner = BuildPositionUtil.CellToLocalPos(cells[Middle], island.GetSize(), 0);
        var yaw = cells[1] == cells[0] + 1 ? QuarterTurn : 0;
        return (root.PointToWorld(corner + half) with { Y = 0 }, yaw + root.Euler.Y);
    }
}
