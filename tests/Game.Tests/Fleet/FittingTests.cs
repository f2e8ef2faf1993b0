using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Fleet;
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

    private static JsonData OneOfEach(IEnumerable<ConfigItem> rows, string id) =>
        JsonData.NewArray(rows.Select(row => new JsonData { [id] = row.Id, ["type"] = row.Id }));
}
