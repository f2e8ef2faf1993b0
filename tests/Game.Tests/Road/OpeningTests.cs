/*
 * Checks that a fresh game plays the opening before the first port, whether skipped or left to run
 * out, and that a login after logging out shows the gulls with no skip button.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Road;

public sealed class OpeningTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_login_waits_for_the_opening_which_shows_once(bool isSkipped)
    {
        using var game = new WholeGame(isFresh: true);
        var skip = AwaitLogin().JumpBtn!.Object;
        game.Await(() => skip.IsActiveInTree, "the opening");
        game.Run(6);
        // Sounds up to the sixth second are the baseline, so only a later one counts as the horn.
        var heard = game.Core.World.Sounds.Count;
        game.Await(() => game.Core.World.Sounds.Count > heard, "the ship's horn");
        Assert.Equal("LoginScene", game.Scene);
        Assert.NotNull(game.Core.World.Find("Video/Opening(Clone)"));
        if (isSkipped)
            skip.Get<Button>()!.Click();
        game.AwaitPort();

        LoginGame.Instance.LogoutGame(true);
        // Fetched again, because the second login has its own window.
        skip = AwaitLogin().JumpBtn!.Object;
        game.Await(() => game.Core.World.Find("Video/Gulls(Clone)") != null, "the gulls");
        Assert.False(skip.IsActiveInTree);
        game.AwaitPort();

        UILoginWindow AwaitLogin()
        {
            UILoginWindow? found = null;
            // Waits for the scene as well as the window and keeps the window found by the last
            // check.
            game.Await(
                () =>
                    game.Scene == "LoginScene"
                    && (found = game.Core.World.FindFirst<UILoginWindow>()) != null,
                "the login"
            );
            return found!;
        }
    }
}
