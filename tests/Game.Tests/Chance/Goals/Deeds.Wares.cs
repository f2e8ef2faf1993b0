using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>What is made in factories, and made better with others of its class.</summary>
internal sealed partial class Deeds
{
    private static readonly Ware[] wares =
    [
        new(
            BagType.Type.Equip,
            "equip",
            Inventory.Equip,
            () => Tables.Equip().GetItems().First(row => row.ProductTime > 0).Id,
            request => request.SendEquipLevelUp
        )
        {
            Order = request => request.EquipProduct,
            Begin = request => request.BeginEquipProduct,
            Hurry = request => request.EquipDirectProduct,
            Take = request => request.EquipReceive,
        },
        new(
            BagType.Type.Gun,
            "gun",
            Inventory.Gun,
            () => Tables.Gun().GetItems().First(row => row.ProductTime > 0).Id,
            request => request.SendGunLevelUp
        )
        {
            Order = request => request.GunProduct,
            Begin = request => request.GunBeginProduct,
            Hurry = request => request.GunDirectReceive,
            Take = request => request.GunReceive,
        },
        new(
            BagType.Type.Plane,
            "plane",
            Inventory.Plane,
            () => Tables.Plane().GetItems().First(row => row.ProductTime > 0).Id,
            request => request.SendPlaneLevelUp
        )
        {
            Order = request => request.PlaneProduct,
            Begin = request => request.PlaneBeginProduct,
            Hurry = request => request.PlaneDirectProduct,
            Take = request => request.PlaneReceive,
        },
        new(
            BagType.Type.Ship,
            "ship",
            Inventory.Ship,
            () => Tables.Ship().GetItems().First(row => row.ProductTime > 0).Id,
            request => request.SendShipLevelUp
        ),
    ];

    private bool MakeArm(int type)
    {
        if (LevelOf(BUILD_TYPE.ARSENAL) == 0 && !Raise(BUILD_TYPE.ARSENAL))
            return false;
        var ware = wares.First(each => each.Type == type);
        var order = new JsonData { ["product_type"] = type, ["product_index"] = 1 };
        if (Ask<BagRequest>(request => ware.Order!(request)(order)) == null)
            return false;
        var id = Player["bag"][$"{ware.Name}_schedule_list"]![0].Int($"{ware.Name}_id");
        var begin = new JsonData { [$"{ware.Name}_schedule_id"] = id };
        Ask<BagRequest>(request => ware.Begin!(request)(0, begin));
        Ask<BagRequest>(request => ware.Hurry!(request)(id));
        if (Ask<BagRequest>(request => ware.Take!(request)(id)) == null)
            return false;
        Tell(Act.Arm, type);
        return true;
    }

    /// <summary>Gives up others of its class until it has its next level.</summary>
    private bool Improve(int type)
    {
        var ware = wares.First(each => each.Type == type);
        var (model, ids) = (ware.FindModel(), new List<JsonData>());
        game.ChangePlayer(player =>
        {
            var yard = new Shipyard(game.Servers.Game.Tables);
            while (ids.Count < 8)
                ids.Add(
                    (
                        type == BagType.Type.Ship
                            ? yard.Build(player, model)!
                            : Inventory.Add(player, ware.Kind, model)
                    )[ware.Kind.Id]!
                );
        });
        foreach (var spare in ids.Skip(1))
        {
            var order = new JsonData
            {
                [$"main_{ware.Name}_id"] = ids[0],
                [$"mix_{ware.Name}_id_list"] = JsonData.NewArray(spare),
            };
            Ask<ShipRequest>(request => ware.Improve(request)(order));
            var gained = Inventory.Find(Player, ware.Kind, ids[0])!["transform"].Int("lv");
            if (gained == 0)
                continue;
            Tell(Act.Improved, type, times: gained);
            return true;
        }
        return false;
    }

    /// <param name="FindModel">One that can be made.</param>
    private sealed record Ware(
        int Type,
        string Name,
        Kind Kind,
        Func<int> FindModel,
        Func<ShipRequest, Action<JsonData>> Improve
    )
    {
        // Ships have requests of their own.
        public Func<BagRequest, Action<JsonData>>? Order { get; init; }
        public Func<BagRequest, Action<int, JsonData>>? Begin { get; init; }
        public Func<BagRequest, Action<int>>? Hurry { get; init; }
        public Func<BagRequest, Action<int>>? Take { get; init; }
    }
}
