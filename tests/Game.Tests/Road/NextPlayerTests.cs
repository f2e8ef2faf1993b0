/*
 * Compares what a player sees after Anna has played in the same process with what the same player
 * sees after a new start. The first game settles the players, lets Anna look and act at random,
 * copies the saved folder and plays the next player. The second game starts from that copy and
 * plays the same player. Saved state, clock and dice are alike in both, so a difference points to
 * something left in memory from Anna's session.
 */
using System.Text.RegularExpressions;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>Anna looks at everything, does this and that, and logs out. Somebody logs in after her.</summary>
public sealed partial class NextPlayerTests
{
    /// <summary>What she does by chance.</summary>
    private const int Acts = 40;

    private const int Level = 30;

    [Theory]
    [InlineData("Ben")]
    [InlineData("Anna")]
    public void He_sees_what_he_would_after_a_new_start_of_the_game(string next)
    {
        // Outlives the first game, whose folder the second one is filled from.
        using var kept = new TempFolder();
        TimeProvider still;
        List<string> seen;
        using (var game = new WholeGame("direct"))
        {
            // The set settles Anna once when she is also the next player.
            foreach (var name in new HashSet<string> { next, "Anna" })
                Settle(game, name);
            game.LogIn("Anna");
            LookAround(game);
            var hand = new StrayHand(game, new Random(1));
            while (hand.Acts < Acts)
                hand.Act();
            LogOut(game);
            // The copy is taken while no server runs, after Anna's deeds and before the next
            // login.
            game.StopServers();
            TempFolder.CopyAll(game.Core.Folder, kept.Path);
            game.StartServers();
            still = game.Core.StopClock();
            seen = Play(game);
        }
        using (
            var game = new WholeGame(
                "direct",
                bring: folder => TempFolder.CopyAll(kept.Path, folder)
            )
        )
        {
            game.AwaitLogin();
            // Brings the second game forward to the moment at which the first one's clock was
            // stopped.
            game.Run((still.GetUtcNow() - game.Core.Clock.GetUtcNow()).TotalSeconds);
            var fresh = Play(game);
            // The order counts too: the same sights in another order fail.
            if (!seen.SequenceEqual(fresh))
                Assert.Fail(string.Join('\n', Kept.Differ([.. fresh], [.. seen])));
        }

        // Resets both dice and fixes the clocks before the login, so that neither chance nor speed
        // tells the two runs apart.
        List<string> Play(WholeGame game)
        {
            (ServerDice.Shared, Dice.Shared) = (TestCore.NewDice(), TestCore.NewDice());
            // Mines would yield more on a slow machine.
            TimeSync.DeviceClock = ServerTime.Clock = still;
            game.LogIn(next);
            return LookAround(game);
        }
    }

    /// <summary>Makes a player into one who has long played.</summary>
    private static void Settle(WholeGame game, string name)
    {
        game.LogIn(name);
        game.AwaitPort();
        var server = game.Servers.Game;
        var player = server.Players.Get((int)DataPool.Instance.roleDataMgr.Cid);
        // The server's turn lock is held while the player is changed from the test's thread.
        lock (server.Turn)
            player.Change(() =>
            {
                player["role"]["nick"] = name;
                return Reply.Ok();
            });
        new Settlers(server).Settle(player, Level);
        Settlers.Unite(server, [player]);
        LogOut(game);
    }

    private static void LogOut(WholeGame game)
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == GameScenes.Login, "the login");
    }

    /// <summary>All that is to be seen in the port, and after a tap on anything there.</summary>
    private static List<string> LookAround(WholeGame game)
    {
        // Looks at the port first, then taps each free thing, notes the result and goes home
        // before the next.
        var (world, seen) = (game.Core.World, new List<string>());
        game.AwaitPort();
        game.Run(4);
        Look("port");
        // Paths are gathered once, as a tap can replace the objects; each is sought anew and
        // skipped if it is gone or covered.
        foreach (var path in StrayHand.FindFree(world).Select(each => each.Object.Path).Distinct())
        {
            if (StrayHand.FindFree(world).Find(each => each.Object.Path == path) is not { } thing)
                continue;
            new Hand(game).Tap(thing);
            game.Await(() => !SceneManagerEx.Instance.IsLoading, "the way there");
            // Other scenes fill bit by bit.
            game.Run(game.Scene == GameScenes.Home ? 2 : 10);
            Look(path);
            GoHome(game);
        }
        return seen;

        // Notes scene, top window, sights and model counts under the place's name.
        void Look(string place) =>
            seen.AddRange([
                $"{place}: {game.Scene} {UIManager.Instance.GetTopWndName()}",
                .. Sight
                    .FindAll(world)
                    .Select(sight => Clocks().Replace($"{sight.What}{sight.Look}", "time")),
                .. KeptScenesTests.CountModels(world),
            ]);
    }

    private static void GoHome(WholeGame game)
    {
        var world = game.Core.World;
        if (game.Scene != GameScenes.Home)
        {
            SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);
            game.AwaitPort();
        }
        UIManager.Instance.PopToTopWindow();
        game.Run(1);
        // Presses back until nothing covers the dock button, as popping windows may not close
        // everything.
        while (!StrayHand.IsFree(world, world.FindFirst<UIMainWindow>()!.btnDock!))
        {
            game.PressBack();
            game.Run(1);
        }
    }

    /// <summary>
    /// Running times such as 1:05 or 01:02:03 become "time", so a countdown makes no difference.
    /// </summary>
    [GeneratedRegex(@"\d+:\d\d(:\d\d)?")]
    private static partial Regex Clocks();
}
