/*
 * Checks the world map scene and the windows around it, from the index and chart to expeditions,
 * rivals, island strength and cargo routes. Most tests go through OpenMap, which loads the tables,
 * fills in a player, lets the caller prepare the scene state, loads the scene and runs it until
 * the view has settled. They then change the shared data managers, step the game and read the
 * scene objects back. The managers are reached through static instances, so a test disposes one
 * game before it opens the next.
 */
using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Fleet;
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
        using var game = OpenMap();
        var map = game.World.FindFirst<UIResIslandMainWindow>()!;
        var index = map.window!;

        game.Click(map.btnBattle);
        Assert.Equal(3, Rows(index.m_TVForBattle!));
        index.MoveTo("CarbonIsland2");
        // The view travels to the island over time, so its position can be judged only after the
        // game has run.
        game.Run(2.5);
        Assert.Equal("CarbonIsland2", NearestToView(game));
        // The hard form of the third island waits for its own stages.
        game.Click(index.btnHard);
        Assert.Equal(2, Rows(index.m_TVForBattle!));
        game.Click(map.btnResIsland);
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        Assert.Equal(islands.Count(island => !island.IsMine) + 1, Rows(index.m_TVForIsland!));
        // A second click on the button of the open list closes the index instead of filling it
        // again.
        game.Click(map.btnResIsland);
        Assert.False(index.Object.IsActive);

        game.Click(map.btnMap);
        game.Run(0.5);
        var seas = game.World.FindFirst<UIResIslandMapWindow>()!.MapBg!;
        Assert.Equal(2, seas.Find("Area3/Islands")!.Children.Count);
        Assert.True(seas.Find("Area4/ImageLock")!.IsActive);
        game.Click(seas.Find("Area3")!.Get<Button>());
        game.Run(0.5);
        // Choosing a sea on the chart does two things: it sets the map's current area and closes
        // the chart.
        Assert.Equal("3", map.currentArea);
        Assert.Null(game.World.FindFirst<UIResIslandMapWindow>());
    }

    [Fact]
    public void Fleets_that_come_home_are_marked_and_no_window_is_left_for_them()
    {
        using var game = OpenMap();
        var map = game.World.FindFirst<UIResIslandMainWindow>()!;
        var (mark, now) = (
            map.btnExpedition!.Object.Find("MisionTipUI")!,
            TimeSync.Instance.GetServerTime()
        );
        // The fleet is due in 60 seconds, so the mark stays off until the server time is moved to
        // that moment and the game has run on.
        Tell(now + 60);
        Assert.False(mark.IsActive);
        TimeSync.Instance.SyncServerTime(now + 60);
        game.Run(1.5);
        Assert.True(mark.IsActive);

        // The list leads to the fleet, unless the player opens something else on the way.
        game.Click(map.btnExpedition);
        // This starts the way to the fleet, but opening the chart right after must call it off:
        // three seconds later the chart is still there and no scene is loading.
        map.window!.OnExpeditionItemButtonClicked(0);
        game.Click(map.btnMap);
        game.Run(3);
        Assert.NotNull(game.World.FindFirst<UIResIslandMapWindow>());
        Assert.False(SceneManagerEx.Instance.IsLoading);
        UIManager.Instance.PopWindow();
        TimeSync.Instance.SyncServerTime(now);
        // A finish time of 0 means no fleet is back, although 0 lies before the present time.
        Tell(0);
        Assert.False(mark.IsActive);

        Tell(now);
        map.window.MoveTo("ResIsland11");
        map.window.OnExpeditionItemButtonClicked(0);
        // With nothing else opened, the same click does end in a scene change, even though a move
        // to another island was asked for just before.
        game.Core.StepUntil(() => SceneManagerEx.Instance.IsLoading);

        // Replaces the data of expedition 101 and runs the game for 1.5 seconds, so that the mark
        // has caught up before it is read.
        void Tell(int finish)
        {
            DataPool.Instance.expeditionDataMgr.Init(
                new JsonData
                {
                    ["101"] = new JsonData { ["base_type"] = 1, ["finish_time"] = finish },
                }
            );
            game.Run(1.5);
        }
    }

    [Fact]
    public void Islands_that_scripts_place_lie_in_the_seas_and_answer_taps()
    {
        using var game = OpenMap();
        var loader = game.World.FindFirst<ResIslandPlayerLoader>()!;
        // Column and row are both about 200, packed into one cell number by the map's width. The
        // position must come out well inside the seas on both axes.
        loader.AddPlayerIsland(200 + 200 * Core.Data.Const.MAP_WIDTH);
        var island = loader.Object.Children.Single();
        Assert.InRange(island.Position.X, 5500, 14_000);
        Assert.InRange(island.Position.Z, 5500, 14_000);
        game.World.FindFirst<ResIslandLoaderManager>()!
            .CameraManagerEx!.SetPosition(island.Position, 3000);
        game.Run(0.1);
        // The island's place is projected to the screen and a ray is sent back through that point,
        // as a tap would do. The "is var" pattern matches whatever comes and only gives the point
        // a name, so the default is never used.
        var ray = Camera.Main!.ScreenRay(
            Camera.Main.WorldToScreen(island.Position) is var at ? new(at.X, at.Y) : default
        );
        Assert.True(Physics.Cast(ray, out var hit, 10_000, Layers.Mask("Build")));
        // The hit has to be on the island's root object itself, not on a child of it.
        Assert.Same(island, hit.Collider.Object);
    }

    [Fact]
    public void The_view_returns_to_where_a_look_began_and_without_one_to_the_port()
    {
        using (var game = OpenMap(state => state.LookAt(RES_TARGET_TYPE.ResIsland, 11)))
            Assert.Equal("ResIsland11", NearestToView(game));
        // With no kind of target the id 11 is ignored and the view goes to the player's own slot.
        using (var game = OpenMap(state => state.LookAt(RES_TARGET_TYPE.None, 11)))
            Assert.Equal(ResIslandMyLoader.Slot, NearestToView(game));
        // An attacked island comes before it.
        using (var game = OpenMap(Attack))
            Assert.Equal("ResIsland12", NearestToView(game));
        // After the attacked island has been shown, its id and the reset flag are back at their
        // initial values, so a later visit isn't drawn there again.
        Assert.Equal(0, UIShipFleetManager.Instance.CurrentAttackResIslandId);
        Assert.False(SceneState.Instance.RES_Reset);

        static void Attack(SceneState state)
        {
            state.LookAt(RES_TARGET_TYPE.ResIsland, 11);
            UIShipFleetManager.Instance.CurrentAttackResIslandId = 12;
        }
    }

    [Theory]
    [InlineData(3, "150")]
    [InlineData(6, "250")]
    public void Each_further_rival_costs_more_up_to_a_limit(int changes, string price)
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        MapGallery.Fill(3);
        // Twice the changes don't cost twice as much: three give 150, six only 250. The price is
        // read from the window that OnRefresh brings up.
        DataPool.Instance.pvpIslandDataMgr.RefreshManualTime(changes);
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIPvpPlayerInfoWindow", false)!
            .Get<UIPvpPlayerInfoWindow>()!
            .OnRefresh();
        Assert.Equal(price, game.World.FindFirst<UIOneKeyHarvestWindow>()!.gemTxt!.Text);
    }

    [Fact]
    public void A_guarded_islands_label_shows_the_players_own_level()
    {
        using var game = OpenMap();
        DataPool.Instance.roleDataMgr.Init(new JsonData { ["level"] = 14 });
        var loader = game.World.FindFirst<ResIslandLoader>()!;
        // The level was changed after the map had opened, so the labels have to be refreshed
        // before they can show 14.
        loader.UpdateIslands();
        var free = DataPool.Instance.resIslandDataMgr.ListResIslandItem.First(island =>
            island.OccupantId == 0 && island.Row != null
        );
        Assert.Equal(
            "14",
            loader
                .Object.Find(free.Row!.Model)!
                .Get<ResourceIslandInfo>()!
                .ResInfoSceneObject!.Find("Background/Image/Text")!
                .Get<Label>()!
                .Text
        );
    }

    [Fact]
    public void What_is_in_view_loads_and_a_rival_who_comes_shows_his_own_name()
    {
        using var game = OpenMap();
        var frame = new FrameData();
        var wild = game.World.Find("zhuangshi")!.Children;
        // Drawing is part of each step here because islands load by what is in view; without it
        // there would be nothing to start their loading.
        game.Core.StepUntil(() => wild.Any(island => island.Children.Count > 0), Draw);
        for (var i = 0; i < 200; i++)
        {
            Draw();
            game.Core.Step();
        }
        // Even 200 frames later some islands are still empty, which shows that loading follows the
        // view and doesn't simply work through the list.
        Assert.Contains(wild, island => island.Children.Count == 0);

        var rival = DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem[0];
        rival.Init(new JsonData { ["enemy_name"] = "Petrel", ["enemy_lv"] = 31 });
        // Adding the rival again after Init makes the island's name plate take over his new name.
        game.World.FindFirst<ResIslandPvpLoader>()!.AddResIsland(rival);
        Assert.Contains(game.World.FindAll<MyIslandName>(), plate => plate.GetName() == "Petrel");

        void Draw() => game.World.Drawing.Draw(frame);
    }

    /// <param name="defenders">Whether the ships count for the defence, or else the guns alone.</param>
    /// <param name="garrison">
    /// Whether it has to be beaten, with the guns: what the server tells are its hulls without arms.
    /// </param>
    [Theory]
    [InlineData("mine", true, null)]
    [InlineData("a rival's", true, false)]
    [InlineData("nobody's", false, true)]
    public void An_island_tells_how_strong_it_is(string holder, bool defenders, bool? garrison)
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        MapGallery.Fill(10);
        var island = DataPool.Instance.resIslandDataMgr.ListResIslandItem.First(each =>
            holder
            == (
                each.IsMine ? "mine"
                : each.OccupantId == 0 ? "nobody's"
                : "a rival's"
            )
        );
        // Passes 1000 as the strength of the ships. The defence shown is 1000 plus the guns' power
        // for a held island and the guns' power alone for one that nobody holds.
        ResIslandLoader.ShowResislandInfo(island, 1000, 0);
        var window = game.World.FindFirst<UIResIslandInfoWindow>()!;
        var group = window.GetGroupItem(island.Row!.ResGroup)!;
        var power = group.BuildPower;
        // Were the guns' power zero, the sums below couldn't tell whether it had been added.
        Assert.NotEqual(0, power);
        Assert.Equal(
            ((defenders ? 1000 : 0) + power).ToCurrencyFormat(),
            window.m_DefPowerText!.Text
        );
        var asked = window.m_RecommandPowerText!;
        // Null means the second figure is hidden, as on the player's own island. False expects the
        // ships' 1000 alone, true the recommended power plus the guns.
        Assert.Equal(garrison != null, asked.Object.IsActiveInTree);
        if (garrison is { } isThere)
            Assert.Equal(
                (isThere ? group.RecommendPower + power : 1000).ToCurrencyFormat(),
                asked.Text
            );
    }

    [Fact]
    public void Cargo_ships_go_around_the_islands()
    {
        var (port, island, between) = (
            Vector3.Zero,
            new Vector3(3000, 0, 0),
            new Vector3(1500, 0, 20)
        );
        // Port and island are in the list of obstacles too, but as ends of the route they must not
        // bend it, so the second point stays on the straight line.
        Assert.Equal(0, CargoRoute.Find(port, island, [port, island])[1].Z);
        var way = CargoRoute.Find(port, island, [port, island, between]);
        // The third island lies only 20 off the middle of that line, so the route has to swing out
        // more than 260 from its centre.
        Assert.True(Vector3.Distance(way[1], between) > 260);
    }

    [Fact]
    public void A_cancelled_raid_leaves_the_alarm_about_a_fleet()
    {
        var scene = PlayerMainSceneParams.Instance;
        scene.GetFleetTogInfo(1, 2, 3, 4, 5, JsonData.NewArray(7, 8));
        (scene.IslandId, scene.Name) = (6, "Halcyon");
        // Clears only what belongs to the raid, the island and its name; the fleet type 2 set by
        // GetFleetTogInfo has to survive.
        scene.ClearRaid();
        Assert.Equal((0, ""), (scene.IslandId, scene.Name));
        Assert.Equal(2, scene.fleetType);
        PlayerMainSceneParams.Destroy();
    }

    /// <summary>The map of a player with three open seas.</summary>
    private static WindowGame OpenMap(Action<SceneState>? choose = null)
    {
        // The order matters: the tables come before the player's data, and choose runs before the
        // scene loads, because the scene reads its first target while it starts.
        var game = new WindowGame();
        WindowGame.LoadTables();
        MapGallery.Fill(3);
        choose?.Invoke(SceneState.Instance);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Core.StepUntil(() => game.World.FindFirst<UIResIslandMainWindow>() != null);
        game.Run(2);
        return game;
    }

    private static string NearestToView(WindowGame game)
    {
        var camera = Camera.Main!.Object;
        // Follows the camera's direction to the sea at height 0. From height 3000 with a forward Y
        // of -0.5 the factor is -6000, so the point lies 6000 along the view. The camera must not
        // look level, or this divides by zero.
        var seen = camera.Position - camera.Forward * (camera.Position.Y / camera.Forward.Y);
        return game
            .World.Find("Ocean/Building")!
            .Children.MinBy(slot => Vector3.Distance(slot.Position, seen))!
            .Name;
    }

    /// <summary>
    /// Asks the data source, so rows that are scrolled out of view count as well.
    /// </summary>
    private static int Rows(TableView list) => list.dataSource!.GetNumberOfRowsForTableView(list);
}
