using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

/// <summary>An island of the enemy's, with what each test puts on it.</summary>
public sealed class BuildingTests : IDisposable
{
    private const int IslandType = 2001;
    private const int MapSize = 160;

    private readonly WindowGame game = new();
    private readonly FleetFight battle;
    private readonly FightShips made = new(ConfigManager.GetInstance());
    private readonly BuildLoader loader;

    public BuildingTests()
    {
        WindowGame.LoadTables();
        FightSceneParams.Instance.defendBuild_list.Clear();
        BuildPositionUtil.SetMapSize(MapSize);
        battle = new FleetFight(3);
        loader = new SceneObject("Islands").Add<BuildLoader>();
        Sources.AddIsland(loader.AddIsland(0, IslandType, Cell(70, 80), 0, 0));
        Sources.SetBuildLoader(loader);
        battle.CutSea(MapSize);
    }

    private DataSources Sources => battle.Fight.DataSources;

    public void Dispose()
    {
        FightSceneParams.Instance.defendBuild_list.Clear();
        BuildPositionUtil.ResetMapSize();
        battle.Fight.End();
        game.Dispose();
    }

    [Fact]
    public void Battery_fires_at_ships_and_falls_to_their_guns()
    {
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, Cell(73, 83), hp: 3000);
        Begin();
        var battery = Assert.Single(Sources.GetBuildings(true));
        var gun = Assert.Single(battery.GunList);
        var at = battery.Position with { Y = 0 };
        battle.AddFleet(false, at + new Vector3(0, 0, -1300), at, 3011, 3011, 3011, 3011);
        var hp = Sources.GetShips(false).Sum(ship => ship.Hp);

        for (var step = 0; step < 50 * 240 && !battery.IsBreakDown; step++)
            battle.Fight.Step();

        Assert.NotEqual(-99999, gun.LastAttackTime);
        Assert.True(Sources.GetShips(false).Sum(ship => ship.Hp) < hp);
        Assert.True(battery.IsBreakDown);
        Assert.Empty(Sources.GetBuildings(true));
        Assert.True(gun.IsRemove);
    }

    [Fact]
    public void Batteries_reach_farther_after_their_owner_s_research()
    {
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, Cell(73, 83), hp: 3000);
        Begin();
        var trees = ConfigManager.GetInstance().TechnologyGovernment().GetConfig();
        var range = trees.First(levels =>
            levels.Value.Values.Any(row => row.AdditionType == TechnologyAdditionType.ShoreGunRange)
        );
        battle.EnemyTeam.TechnologyAddition.Init(
            new JsonData
            {
                ["technology_government"] = new JsonData
                {
                    [$"{range.Key}"] = new JsonData { ["lv"] = 5 },
                },
            }
        );
        FightSceneParams.Instance.defendBuild_list.Clear();
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, Cell(77, 83), hp: 3000);
        Begin();
        var reach = Sources
            .GetBuildings(true)
            .Select(battery => battery.GunList[0].ArtilleryData.AttackRange)
            .ToList();
        Assert.True(reach[1] > reach[0]);
    }

    [Fact]
    public void Mine_takes_the_first_ship_that_comes_near_and_ends()
    {
        Add(
            BUILD_TYPE.WATER_MINE,
            Cell(71, 81),
            hp: 1,
            (JsonData mine) => (mine["radar"], mine["power"]) = (200, 150)
        );
        Begin();
        var mine = Assert.Single(Sources.GetNavalMines(true));
        battle.AddFleet(false, mine.Position + new Vector3(0, 0, -900), mine.Position, 4011, 4011);
        var ships = Sources.GetShips(false).ToList();
        battle.Fight.Step();
        Assert.False(mine.IsBreakDown);

        foreach (var ship in ships)
            ship.Position = mine.Position + new Vector3(0, 0, -150);
        battle.Fight.Step();

        Assert.True(mine.IsBreakDown);
        Assert.Equal([150, 0], ships.Select(ship => ship.ShipData.TotalHp - ship.Hp));
    }

    [Fact]
    public void Building_off_the_islands_is_left_out_and_the_rest_stands()
    {
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, Cell(5, 5), hp: 100);
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, -1, hp: 100);
        // Destroyed before: it only stands there.
        Add(BUILD_TYPE.CARBON_GUN_PLATFORM, Cell(77, 83), hp: 0);
        Add(BUILD_TYPE.COMMAND_POST, Cell(73, 83), hp: 100);

        Assert.Equal(Cell(73, 83), Begin());
        Assert.Equal(BUILD_TYPE.COMMAND_POST, Assert.Single(Sources.GetBuildings(true)).BuildType);
        Assert.Equal(2, loader.GetBuildList().Count);
    }

    [Fact]
    public void Who_defends_the_event_island_sees_his_command_post()
    {
        var screen = new View();
        battle.Fight.Context.screen = screen;
        Add(BUILD_TYPE.COMMAND_POST, Cell(73, 83), hp: 100);
        var usual = FightSceneParams.Instance.iFightType;
        FightSceneParams.Instance.iFightType = FightType.HellDog;
        battle.EnemyBuildCommand.Init(
            Sources,
            new JsonData(),
            false,
            battle.EnemyTeam,
            battle.Fight.Context,
            1
        );
        FightSceneParams.Instance.iFightType = usual;
        Assert.Equal([Assert.Single(Sources.GetBuildings(false)).Position], screen.Seen);
    }

    [Fact]
    public void Ships_lie_at_their_berths_and_put_to_sea()
    {
        Add(
            BUILD_TYPE.COMMAND_POST,
            Cell(73, 83),
            hp: 5000,
            build =>
                build["ship_list"] = JsonData.NewArray(
                    Enumerable.Range(0, 4).Select(_ => made.Make(4011))
                )
        );
        Begin();
        var ships = Sources.GetShips(true).ToList();
        Assert.Equal(4, ships.Count);
        var berths = ships.ConvertAll(ship => ship.Position);
        battle.AddFleet(false, new Vector3(3600, 0, 900), berths[0], 4011);

        for (var step = 0; step < 50 * 40; step++)
            battle.Fight.Step();

        for (var i = 0; i < ships.Count; i++)
            Assert.True(ships[i].IsSink || ships[i].GetDistance(berths[i]) > 300);
    }

    /// <summary>From the usual distance and from the farthest that the fight chooses itself.</summary>
    [Theory]
    [InlineData(1554)]
    [InlineData(2269)]
    public void Finger_finds_the_building_that_is_seen_there(float distance)
    {
        Add(BUILD_TYPE.COMMAND_POST, Cell(72, 82), hp: 3000);
        Add(BUILD_TYPE.GUN_PLATFORM, Cell(77, 82), hp: 3000);
        Add(BUILD_TYPE.WELL, Cell(72, 87), hp: 3000);
        Add(BUILD_TYPE.ARSENAL, Cell(77, 87), hp: 3000);
        Begin();
        var buildings = Sources.GetBuildings(true);
        Assert.Equal(4, buildings.Count);
        var middle = buildings.Aggregate(Vector3.Zero, (sum, each) => sum + each.Position) / 4;
        battle.AddFleet(false, middle + new Vector3(0, 0, -1300), middle, 4011);
        var ship = Assert.Single(Sources.GetShips(false));
        new SceneObject("Sea") { Layer = Layers.Find("Sea") }.Add<SeaCollider>();
        var orders = new SceneObject("FightManager").Add<ShipSelectManager>();
        var camera = Camera.Main!;
        var turn = Angles.ToRotation(31, -15, 0);
        camera.Object.PlaceAt(middle - Vector3.Transform(Vector3.UnitZ, turn) * distance, turn);
        (camera.FieldOfView, camera.Far) = (40, 6000);
        game.Core.Step();

        var seen = Look(camera, buildings);
        foreach (var building in buildings)
        {
            var points = seen[building].ToList();
            Assert.True(points.Count > 10, $"{building.BuildType} is hidden");
            // Further down, what stands before it takes some of the taps.
            Assert.Equal(building, Order(points.MaxBy(at => at.Y)));
            // Nobody takes its bar for another one's.
            var bar = BarOf(building);
            Assert.Equal(
                building,
                buildings.MinBy(each => seen[each].Min(at => Vector2.Distance(at, bar)))
            );
        }

        // The land beside its walls leads to the nearest water.
        var beside = buildings[1].Position + new Vector3(80, 10, 0);
        Assert.True(Coast.IsLand(beside));
        Assert.Null(Order(OnScreen(beside)));
        Assert.True(ship.MoveCommand!.IsUserControl);

        Vector2 OnScreen(Vector3 place) =>
            camera.WorldToScreen(place) is var at ? new(at.X, at.Y) : default;

        Vector2 BarOf(BuildingBase building)
        {
            var bar = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "BuildBlood")!;
            bar.Get<Blood>()!.Init(WindowGame.Windows.GetCurrentCanvas()!.Object, 1);
            bar.Get<Blood>()!.SetTarget(building.SceneObject!);
            game.Core.Step();
            var at = bar.Position;
            bar.DestroyNow();
            return new(at.X, at.Y);
        }

        CommandTransform? Order(Vector2 at)
        {
            ship.SelectControl!.HideSelect();
            orders.SelectAllShip();
            game.World.Pointers.Press(0, at);
            game.Core.Step();
            game.World.Pointers.Release(0, at);
            game.Run(0.4);
            return ship.SelectControl.AttackTarget;
        }
    }

    /// <summary>The points of the screen at which each building shows, by the triangles that are drawn.</summary>
    private static ILookup<BuildingBase?, Vector2> Look(Camera camera, List<BuildingBase> buildings)
    {
        const string Drawn = "BuildRange";
        var shapes = new List<MeshCollider>();
        foreach (var building in buildings)
        foreach (var part in building.SceneObject!.GetAllInChildren<MeshRenderer>())
        {
            part.Object.Layer = Layers.Find(Drawn);
            shapes.Add(part.Object.Add<MeshCollider>());
            shapes[^1].Mesh = part.Mesh;
        }
        var points = new List<(BuildingBase? Building, Vector2 At)>();
        for (var x = 2; x < Screen.Size.X; x += 3)
        for (var y = 2; y < Screen.Size.Y; y += 3)
            if (
                Physics.Cast(
                    camera.ScreenRay(new(x, y)),
                    out var hit,
                    layers: Layers.Mask(Drawn, "Island", "Sea")
                )
                && hit.Object.Layer == Layers.Find(Drawn)
            )
                points.Add((CommandUpdate.Find<BuildingBase>(hit.Object), new(x, y)));
        foreach (var shape in shapes)
            shape.Enabled = false;
        return points.ToLookup(point => point.Building, point => point.At);
    }

    private sealed class View : IFightScreen
    {
        public List<Vector3> Seen { get; } = [];

        public void AddHp(int hp, int totalHp, bool isEnemy) { }

        public void ChangeHp(int change, bool isEnemy) { }

        public void AddShip(ShipBase ship) { }

        public void RefreshCondition(bool isEnemy, int stage, int target) { }

        public void LookAt(Vector3 place) => Seen.Add(place);
    }

    private static int Cell(int x, int y) => x + y * MapSize + 1;

    private void Add(int type, int cell, int hp, Action<JsonData>? change = null)
    {
        var gun = ConfigManager.GetInstance().Ship().GetItem(3011)!.InitMainGun![0]!["gun_type"]!;
        var json = made.Building(type, 1, cell, 0, [gun.ToInt32()], [])!;
        json["hp"] = Math.Max(1, hp);
        json["remain_hp"] = hp;
        change?.Invoke(json);
        FightSceneParams.Instance.defendBuild_list.Add(json);
    }

    private int Begin() =>
        battle.EnemyBuildCommand.Init(
            Sources,
            new JsonData(),
            true,
            battle.EnemyTeam,
            battle.Fight.Context,
            2
        );
}
