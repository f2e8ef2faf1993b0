/*
 * Checks when the waiting cover comes and goes for callers who ask for it by a key: a key that
 * already waits is refused, and the cover lifts about a second after a cancel.
 */
using Saltmere.Game.UI;
using static Saltmere.Game.Tests.UI.WindowGame;

namespace Saltmere.Game.Tests.UI;

public sealed class UIWaitLoadingTests : IDisposable
{
    private readonly WindowGame game = new();

    private static bool IsShown => Windows.CheckWindowDic("uiwaitingwindow");

    public void Dispose()
    {
        // The waiting keys are static and would otherwise refuse the same key in the next test.
        UIWaitLoading.ProcessOnPlayerLogout();
        game.Dispose();
    }

    [Fact]
    public void The_first_who_is_done_uncovers_the_game_a_moment_later()
    {
        Assert.True(UIWaitLoading.ShowWaitWindow("a"));
        Assert.False(UIWaitLoading.ShowWaitWindow("a"));
        Assert.True(UIWaitLoading.ShowWaitWindow("b"));
        UIWaitLoading.CancelWaitWindow("a");
        game.Run(0.9);
        Assert.True(IsShown);
        game.Run(0.2);
        Assert.False(IsShown);
        // The cover under which "b" waits has gone, which must not keep it from waiting again.
        Assert.True(UIWaitLoading.ShowWaitWindow("b"));
        Assert.True(IsShown);
    }

    [Fact]
    public void It_stays_while_the_player_is_elsewhere()
    {
        UIWaitLoading.ShowWaitWindow("a");
        game.World.NoteFocus(false);
        UIWaitLoading.CancelWaitWindow("a");
        game.Run(2);
        Assert.True(IsShown);
        game.World.NoteFocus(true);
        // The second has long passed while the player was away, so one frame after the return is
        // enough.
        game.Core.Step();
        Assert.False(IsShown);
    }
}
