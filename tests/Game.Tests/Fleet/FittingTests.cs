using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Fleet;

/// <summary>What the dock offers for a ship, by the shipped tables.</summary>
public sealed class FittingTests : IDisposable
{
    private readonly WindowGame game = new();

    public FittingTests() => WindowGame.LoadTables();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    private string Tip => game.World.FindFirst<UITipWindow>()!.TipText;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(ShipType.BattleShip, 0, Language.SHIP_EDIT_MESSAGE_EQUIP_FULL)]
    [InlineData(ShipType.BattleShip, 1, Language.CAN_NOT_LOAD_PLANE)]
    [InlineData(ShipType.AircraftCarrier, 0, Language.CAN_NOT_LOAD_PLANE)]
    public void Who_has_no_planes_hears_first_what_matters_for_the_ship(
        int kind,
        int places,
        int text
    )
    {
        var (added, tips) = (0, new Queue<string>());
        new OneKeyManager().GetPlane(kind, places, 0, 1000, 0, ref added, ref tips);
        Assert.Equal(Localization.Instance.GetString(text), Tip);
    }

    [Theory]
    [InlineData(2, Language.NOT_CAPTAION)]
    [InlineData(0, Language.SHIP_EDIT_MESSAGE_EQUIP_FULL)]
    public void Filling_her_places_leaves_a_ship_her_captain(int shipOfOther, int text)
    {
        var hull = Tables.Ship().GetItemByIndex(0)!.Id;
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse($$"""{"ship_list":[{"ship_id":1,"type":{{hull}},"captain":7}]}""")
        );
        DataPool.Instance.captainDataMgr.ListCaptainItem.AddRange([
            new() { CaptainId = 7, ShipID = 1 },
            new() { CaptainId = 8, ShipID = shipOfOther },
        ]);
        new OneKeyCaptain().SendRequest(1);
        Assert.Equal(Localization.Instance.GetString(text), Tip);
    }

    [Theory]
    [InlineData(ShipQuality.Green, Language.MODIFY_NOMATERIAL_DES)]
    [InlineData(ShipQuality.Orange, Language.IMPROVED_FULLY)]
    public void At_the_last_level_only_the_best_form_of_a_class_takes_nothing(int quality, int text)
    {
        var row = Tables.Ship().GetItems().First(each => each.Quality == quality);
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse(
                $$$"""
                {"ship_list":[
                  {"ship_id":1,"type":{{{row.Id}}},"transform":{"lv":{{{row.StrengthenBuffId!.Count}}}}}
                ]}
                """
            )
        );
        UIAllModifyWindow.Open(BagType.Type.Ship, 1);
        game.World.FindFirst<UIAllModifyWindow>()!.Bottom!.OnModifyClick();
        Assert.Equal(Localization.Instance.GetString(text), Tip);
    }

    [Fact]
    public void Only_levels_that_were_reached_flash()
    {
        var hull = Tables.Ship().GetItems().First(row => row.StrengthenBuffId!.Count > 8).Id;
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse($$"""{"ship_list":[{"ship_id":1,"type":{{hull}}}]}""")
        );
        UIAllModifyWindow.Open(BagType.Type.Ship, 1);
        game.Run(0.1);
        var levels = game.World.FindFirst<UIAllModifyWindow>()!.Bottom!.Levels!;
        levels.RefreshData(4);
        game.Run(0.1);
        var flashing = levels
            .Object.GetAllInChildren<UIAllEquipModifyAtrrListCell>()
            .Where(row => row.Object.Get<Animation>()!.IsPlaying)
            .Select(row => row.Text_Index!.Text);
        Assert.Equal(["4"], flashing);
    }

    [Theory]
    [InlineData(BagType.Type.Gun, 12002)]
    [InlineData(BagType.Type.Equip, 7001)]
    [InlineData(BagType.Type.Plane, 11002)]
    public void Arms_that_are_not_in_the_bag_have_a_word_in_place_of_values(int kind, int code)
    {
        WindowGame
            .Windows.PushWindow(AssetFamilyName.UIWAREHOUSE, "UIArmsInfoCommon")!
            .Get<UIArmsInfoCommonWindow>()!
            .NowBagType = kind;
        game.Run(0.1);
        Assert.Equal(Tables.Code().GetItem(code)!.Dscp, Tip);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(15, 5)]
    [InlineData(16, 6)]
    [InlineData(18, 7)]
    public void Scripts_get_a_row_more_than_the_lit_places_fill(int lit, int rows)
    {
        WindowGame.Windows.PushWindow(AssetFamilyName.UIALLEQUIPMODIFY, "UIShipModifyCells");
        var list = game.World.FindFirst<ShipModifyCellListCtrl>()!;
        list.Init_Cell_Num = lit;
        Assert.Equal(rows, list.GetNumberOfRowsForTableView(list.tableView!));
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
    public void Each_gun_plane_and_piece_is_offered_for_the_places_that_take_it()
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
        foreach (var (kind, places, list) in kinds)
        {
            var shown = kind
                .Tabs.Select(tab => tab.Tag)
                .DefaultIfEmpty()
                .SelectMany(kind.Offer)
                .Select(thing => thing.Id)
                .ToHashSet();
            var fitting = bag[list]!
                .Items.Select(thing => thing["type"]!.ToInt32())
                .Where(type => Tables.Ship().GetItems().Any(row => places.Fits(Tables, row, type)));
            Assert.True(shown.SetEquals(fitting), places.List);
        }

        // Guns stand as they do in the bag, all else by its power.
        var guns = FittingKind.SecondaryGuns.Offer(0);
        Assert.Equal(
            things.GetGunIdList(BagType.GunPosition.SecondGun),
            guns.Select(gun => gun.Id)
        );
        var planes = FittingKind.Planes.Offer(0).ConvertAll(plane => plane.FightCapacity);
        Assert.Equal(planes.OrderDescending(), planes);
        Assert.NotEqual(
            planes,
            things.ListPlaneItem.Select(plane => plane.PlaneData!.FightCapacity)
        );
    }

    [Fact]
    public void What_a_turbine_lets_her_carry_counts_where_she_is_fitted_out()
    {
        var hull = Tables.Ship().GetItemByIndex(0)!;
        var turbine = Tables.Equip().GetItems().First(row => row.Load > 0);
        var bag = DataPool.Instance.bagDataMgr;
        bag.Init(JsonData.Parse($$"""{"equip_list":[{"equip_id":7,"type":{{turbine.Id}}}]}"""));
        game.Core.StepUntil(() => bag.IsInit);
        var ships = DataPool.Instance.shipDataMgr;
        ships.Init(
            JsonData.Parse(
                $$"""{"ship_list":[{"ship_id":1,"type":{{hull.Id}},"equip_id_list":[7]}]}"""
            )
        );
        var dock = WindowGame
            .Windows.PushWindow(AssetFamilyName.UISHIPDISPOSITION, nameof(UIShipDisposition))!
            .Get<UIShipDisposition>()!;
        dock.ShowShip(ships.GetShipItemData(1));
        var page = UIShipDispositionDetail.Open(1, FittingKind.Equipment)!;
        var carried = hull.Weight + turbine.Weight;
        Assert.Equal($"{carried:n0}/{hull.Cost:n0}", dock.TonnagerText!.Text);
        Assert.Equal($"{carried:n0}/{hull.Cost + turbine.Load:n0}", page.TonnageValue!.Text);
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
