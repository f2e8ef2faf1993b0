/*
 * Plays the game without a window and checks that leaving a scene brings the player to the scene,
 * and where one is named the window, from which he set out. Both tests build a WholeGame, wait for
 * the home port and then work through buttons, windows and scene changes. WayBack.Here() takes
 * down the present place before a visit, and the back key or a closing button later leads there.
 * The long test is one journey: each part starts where the last one ended, so its parts can't be
 * moved or dropped singly.
 */
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class WayBackTests : IDisposable
{
    /// <summary>
    /// The long test moves the day with GoToSaturday. xUnit calls this after each test, even a
    /// failed one, so the day doesn't stay moved for others.
    /// </summary>
    public void Dispose() => EventRoadTests.GoToToday();

    [Fact]
    public void A_back_key_that_comes_too_early_counts_once_the_scene_stands()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        game.Run(1);
        ShipCare.FitOut(DataPool.Instance.shipDataMgr.ListShipItem[0].ShipId, null, WayBack.Here());
        // So little time leaves the load unfinished. The assertion below guards that premise, for
        // a press in a standing scene would prove nothing here.
        game.Run(0.1);
        Assert.True(SceneManagerEx.Instance.IsLoading);
        game.PressBack();
        // The dock has to come first and the port after it, without a second press: the early key
        // neither stops the load nor gets lost.
        game.Await(() => game.Scene == "DockScene", "the dock");
        game.AwaitPort();
    }

    [Fact]
    public void Every_way_leads_back_to_where_it_began()
    {
        using var game = new WholeGame();
        EventRoadTests.GoToSaturday();
        game.AwaitPort();
        var ships = DataPool.Instance.shipDataMgr.ListShipItem;

        // Port, list of ships, ship, fleets, another ship, and the same way back.
        UINewDockWindow.Open();
        FitOut(0);
        Find<UIShipDisposition>()!.FormationBtn!.Click();
        Arrive("FleetScene");
        ShipCare.FitOutOfFleet(ships[1].ShipId, WayBack.Here());
        Arrive("DockScene");
        // The trail is now port, dock, fleets, dock. As the dock is in it twice, the second visit
        // must not overwrite the way that the first one took down.
        GoBack("FleetScene");
        GoBack("DockScene");
        GoBack("MainScene", "uidock");

        // Another player's ship, seen right after one of a fleet.
        var mail = UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail")!;
        // The mail lies over the list of ships here, so its window is handed to Here(), and the
        // way back must end at uimail, not at uidock.
        ForeignShip.Visit(
            DataPool.Instance.roleDataMgr.Cid,
            ships[0].ShipId,
            WayBack.Here(mail.Get<UIWindow>())
        );
        Arrive("DockScene");
        GoBack("MainScene", "uimail");

        // A recorded fight, from the mail.
        var recording = new ReplayResult();
        recording.ReplayInfoData.TotalFrame = 5000;
        ReplayFile.Write(FightRecordManager.PlaceOf("watched")!, recording);
        // The second tap comes while the first one's recording is read.
        for (var taps = 0; taps < 2; taps++)
            FightRecordManager.Instance.DownloadFightRecord(
                "watched.dat",
                WayBack.Here(UIManager.Instance.GetTopWindowSceneObject()!.Get<UIWindow>())
            );
        game.Await(() => Find<ReplayManager>() is { lastFrame: > 0 }, "the replay");
        // One skip must be enough to reach the mail, although the recording was asked for twice.
        Find<ReplayManager>()!.SkipBtn!.Click();
        Arrive("MainScene", "uimail");

        // The list of ships over the map, where ships can be repaired, too.
        WayBack.Go(AssetFamilyName.SCENE_RESISLAND, null);
        Arrive("ResIslandScene");
        UINewDockWindow.Open();
        Assert.Equal(UIDockManger.OpenScene.Main, UIDockManger.Instance.NowOpScene);
        FitOut(0);
        GoBack("ResIslandScene", "uidock");
        // The list came back together with the map. It is closed so that the next visits start
        // from the map itself.
        UIManager.Instance.PopWindow();

        // The works of an island, and another player's port.
        WayBack.Go(AssetFamilyName.SCENE_RESISLANDPREVIEW, WayBack.Here());
        Arrive("ResIslandPreviewScene");
        GoBack("ResIslandScene");
        WayBack.Go(AssetFamilyName.SCENE_PLAYERMAIN, WayBack.Here());
        Arrive("PlayerMainScene");
        GoBack("ResIslandScene");

        // A wave of the event island, which the player leaves.
        EventRoadTests.AddBattery(game);
        // ChangePlayer alters only what the server holds; Init gives the same role to the game,
        // which would otherwise keep the old level.
        DataPool.Instance.roleDataMgr.Init(
            game.ChangePlayer(player => player["role"]["level"] = 6)["role"]
        );
        UIManager.Instance.PushWindow(AssetFamilyName.UIHELLDOG, "HellDogWindows", false);
        game.Run(0.5);
        Find<HellDogWindos>()!.singleAttackBtn!.Click();
        // The scene's name alone isn't enough: the fight must exist before it can be left.
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the wave");
        game.Run(1);
        Find<FightReplayManager>()!.SendExitFightRequest();
        game.Await(() => Find<UICompleteWindow>() != null, "the result");
        game.Run(0.5);
        Find<UICompleteWindow>()!.BackBtn!.Click();
        Arrive("ResIslandScene", "helldogwindows");
        var island = game.Core.World.Find($"Ocean/Building/{HellDogLoader.Island}")!.Position;
        var seen = Camera.Main!.WorldToScreen(island);
        // The camera must look at the island again: on a picture 1000 wide, its middle may lie
        // from 300 to 700. Only the width is checked.
        Assert.InRange(seen.X / game.Core.World.Drawing.ScreenSize.X, 0.3f, 0.7f);

        void FitOut(int ship)
        {
            game.Await(() => Find<UINewDockListCell>() != null, "the list of ships");
            game.Run(0.5);
            // The parameter is a place in the list, not a ShipId. Single fails if no tile, or more
            // than one, shows that ship.
            var tile = game
                .Core.World.FindAll<UINewDockListCell>()
                .Single(cell => cell.ShipId == ships[ship].ShipId);
            tile.OnCellClick();
            game.Run(0.2);
            Find<UINewDockTabControl>()!.infoBtn!.Click();
            Arrive("DockScene");
        }

        void GoBack(string scene, string window = "")
        {
            game.PressBack();
            Arrive(scene, window);
        }

        void Arrive(string scene, string window = "")
        {
            // Scene and window must be right in the same picture; an empty window name leaves only
            // the scene to check.
            game.Await(
                () =>
                    game.Scene == scene
                    && (window == "" || UIManager.Instance.GetTopWndName() == window),
                $"{scene} {window}"
            );
            game.Run(1.5);
        }
    }

    /// <summary>
    /// Gives null if the world holds no such component, so a caller that uses the result with "!"
    /// fails on the spot.
    /// </summary>
    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();
}
