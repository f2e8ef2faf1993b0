using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Fleet;

/// <summary>What the dock offers for a ship, by the shipped tables.</summary>
public sealed class FittingTests : IDisposable
{
    private readonly WindowGame game = new();

    public FittingTests() => WindowGame.LoadTables();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_paint_that_another_ship_wears_is_asked_for()
    {
        var row = Tables.Ship().GetItems().First(each => each.ShipSkin is { Count: > 0 });
        var paint = row.ShipSkin![0]!;
        var (bag, ships) = (DataPool.Instance.bagDataMgr, DataPool.Instance.shipDataMgr);
        bag.Init(
            JsonData.Parse($$"""{"ship_skin_list":[{"skin_id":{{paint}},"type":{{paint}}}]}""")
        );
        ships.Init(
            JsonData.Parse(
                $$"""
                {"ship_list":[
                  {"ship_id":1,"type":{{row.Id}},"skin_list":[{"type":{{paint}}}]},
                  {"ship_id":2,"type":{{row.Id}},"name":"Tern","skin_list":[]}
                ]}
                """
            )
        );
        game.Core.StepUntil(() => bag.IsInit && ships.GetShipItemData(2) != null);
        var window = WindowGame
            .Windows.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                nameof(UIShipDispositionSkinWindow)
            )!
            .Get<UIShipDispositionSkinWindow>()!;
        window.SetShip(ships.GetShipItemData(2)!);
        game.Run(0.5);
        var cell = window.Object.GetAllInChildren<UIShipDispositionSkinCell>()[1];
        var wearer = ships.GetShipItemData(1)!.FullName;
        Assert.Equal($"On {wearer}", cell.UseStatue!.Text);
        game.Click(cell.BgButton);
        game.Click(window.UseBtn);
        Assert.StartsWith(wearer, WholeGame.Box!.MessageContent, StringComparison.Ordinal);
    }

    [Fact]
    public void Scripts_can_show_a_value_with_its_share()
    {
        var (bar, value) = (
            new SceneObject("Bar").Add<Image>(),
            new SceneObject("Num").Add<Label>()
        );
        var row = new SceneObject("Row").Add<UIShipDispositionInfoItem>();
        (row.Bar, row.Num) = (bar, value);
        row.SetInfo(2.5f, 10);
        Assert.Equal(("3", 0.25f), (value.Text, bar.Amount));
    }

    [Fact]
    public void Each_gun_plane_and_piece_is_offered_where_the_server_fits_it()
    {
        var bag = new JsonData
        {
            ["gun_list"] = OneOfEach(Tables.Gun().GetItems(), "gun_id"),
            ["plane_list"] = OneOfEach(Tables.Plane().GetItems(), "plane_id"),
            ["equip_list"] = OneOfEach(Tables.Equip().GetItems(), "equip_id"),
        };
        var things = DataPool.Instance.bagDataMgr;
        things.Init(bag);
        while (!things.IsInit)
            game.Core.Step();

        (FittingKind Kind, ShipPlaces Places, string List)[] kinds =
        [
            (FittingKind.MainGuns, ShipPlaces.MainGuns, "gun_list"),
            (FittingKind.SecondaryGuns, ShipPlaces.SecondaryGuns, "gun_list"),
            (FittingKind.Torpedoes, ShipPlaces.Torpedoes, "gun_list"),
            (FittingKind.Planes, ShipPlaces.Planes, "plane_list"),
            (FittingKind.Equipment, ShipPlaces.Equipment, "equip_list"),
        ];
        var offered = new HashSet<(string, int)>();
        foreach (var row in Tables.Ship().GetItems())
        foreach (var (kind, places, list) in kinds)
        {
            var ship = new JsonData { ["equip_num"] = row.EquipNum };
            if (places.Count(ship, row, new ShipAdditionData()) == 0)
                continue;
            var shown = kind.TabsFor(row)
                .Select(tab => tab.Tag)
                .DefaultIfEmpty()
                .SelectMany(tab => kind.Free(row, tab))
                .Select(thing => thing.Id)
                .ToHashSet();
            var fitting = bag[list]!
                .Items.Select(thing => thing["type"]!.ToInt32())
                .Where(type => places.Fits(Tables, row, type))
                .ToHashSet();
            Assert.True(fitting.SetEquals(shown), $"{row.ShipName}: {list} {places.List}");
            offered.UnionWith(shown.Select(id => (list, id)));
        }
        Assert.Equal(
            Tables.Gun().GetItems().Count()
                + Tables.Plane().GetItems().Count()
                + Tables.Equip().GetItems().Count(),
            offered.Count
        );
    }

    /// <summary>Through what scripts use, which follows the ship that is being fitted out.</summary>
    [Fact]
    public void A_ship_gets_no_more_than_she_can_carry_and_has_places_for()
    {
        var hull = Tables.Ship().GetItems().First(row => row.EquipNum >= 2);
        var pieces = Tables.Equip().GetItems().Where(row => row.Load == 0).ToList();
        var light = pieces.MinBy(row => row.Weight)!;
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["equip_list"] = JsonData.NewArray(
                    Enumerable
                        .Range(1, 3)
                        .Select(id => new JsonData { ["equip_id"] = id, ["type"] = light.Id })
                ),
            }
        );
        while (!DataPool.Instance.bagDataMgr.IsInit)
            game.Core.Step();
        DataPool.Instance.shipDataMgr.Init(
            new JsonData { ["ship_list"] = JsonData.NewArray(Ship(1, 2), Ship(2, 1)) }
        );
        var manager = UIAssembleManager.Instance;
        var places = manager.EquipBox;
        manager.ShipId = 1;
        places.SetEquip(1);
        places.SetEquip(1);
        Assert.Equal([1], places.iterData!.EquipList);
        Assert.False(places.IsEquip(places.ShipSumLoad - places.NowShipLoad + 1));
        Assert.True(places.IsEquip(places.ShipSumLoad - places.NowShipLoad));

        manager.ShipId = 2;
        places.SetEquip(2);
        places.SetEquip(3);
        Assert.Equal([2], places.iterData!.EquipList);

        JsonData Ship(int id, int count) =>
            new()
            {
                ["ship_id"] = id,
                ["type"] = hull.Id,
                ["equip_num"] = count,
            };
    }

    private static JsonData OneOfEach(IEnumerable<ConfigItem> rows, string id) =>
        JsonData.NewArray(rows.Select(row => new JsonData { [id] = row.Id, ["type"] = row.Id }));
}
