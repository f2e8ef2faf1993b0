using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Island;

public sealed class WorldMapTests
{
    [Fact]
    public void The_index_and_the_chart_show_what_the_open_seas_hold()
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        // What other tests have seen is nothing to this one.
        ResIslandParams.Destroy();
        CarbonManager.Destroy();
        MapGallery.Fill(3);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        // Bundles come in their own time.
        for (var i = 0; i < 5000 && game.World.FindFirst<UIResIslandMainWindow>() == null; i++)
        {
            game.Core.Step();
            Thread.Sleep(1);
        }
        game.Run(2);
        var map = game.World.FindFirst<UIResIslandMainWindow>()!;
        var index = map.window!;

        game.Click(map.btnBattle);
        Assert.Equal(3, Rows(index.m_TVForBattle!));
        // The hard form of the third island waits for its own stages.
        game.Click(index.btnHard);
        Assert.Equal(2, Rows(index.m_TVForBattle!));
        game.Click(map.btnResIsland);
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        Assert.Equal(islands.Count(island => !island.IsMine) + 1, Rows(index.m_TVForIsland!));
        game.Click(map.btnResIsland);
        Assert.False(index.Object.IsActive);

        game.Click(map.btnMap);
        game.Run(0.5);
        var seas = game.World.FindFirst<UIResIslandMapWindow>()!.MapBg!;
        Assert.Equal(2, seas.Find("Area3/Islands")!.Children.Count);
        Assert.True(seas.Find("Area4/ImageLock")!.IsActive);
        game.Click(seas.Find("Area3")!.Get<Button>());
        game.Run(0.5);
        Assert.Equal("3", map.currentArea);
        Assert.Null(game.World.FindFirst<UIResIslandMapWindow>());
    }

    [Fact]
    public void Cargo_ships_go_around_the_islands()
    {
        var (port, island, between) = (
            Vector3.Zero,
            new Vector3(3000, 0, 0),
            new Vector3(1500, 0, 20)
        );
        Assert.Equal(0, CargoRoute.Find(port, island, [port, island])[1].Z);
        var way = CargoRoute.Find(port, island, [port, island, between]);
        Assert.True(Vector3.Distance(way[1], between) > 260);
    }

    [Fact]
    public void A_cancelled_raid_leaves_the_alarm_about_a_fleet()
    {
        var scene = PlayerMainSceneParams.Instance;
        scene.GetFleetTogInfo(1, 2, 3, 4, 5, JsonData.NewArray(7, 8));
        (scene.IslandId, scene.Name) = (6, "Halcyon");
        scene.ClearRaid();
        Assert.Equal((0, ""), (scene.IslandId, scene.Name));
        Assert.Equal(2, scene.FleetAlarm.FleetType);
        PlayerMainSceneParams.Destroy();
    }

    private static int Rows(TableView list) => list.dataSource!.GetNumberOfRowsForTableView(list);
}
