using Saltmere.Core.Data;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.UI;

public sealed class EveryWindowTests : IClassFixture<EveryWindowTests.ShippedTables>
{
    /// <summary>Other tests leave rows of their own in the tables.</summary>
    public sealed class ShippedTables
    {
        public ShippedTables()
        {
            using var game = new WindowGame();
            ConfigManagerBase.Instance.LoadAllConfigJson();
        }
    }

    public static TheoryData<string> Names =>
        [.. WindowScene.Names.Select(path => path[(path.LastIndexOf('/') + 1)..])];

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_with_practice_data_and_runs_without_an_error(string window)
    {
        using var game = new WindowGame("LoginScene");
        using var pages =
            window == "uiwebviewwindow"
                ? new PracticeServers(Path.Combine(game.Core.Folder, "practice"))
                : null;
        WindowScene.FindWindow(window)!.Open();
        // Some wait until the practice data are read.
        game.Run(0.4);
        // The news line is always there.
        Assert.True(
            WindowGame.Windows.GetCurrentCanvas()!.Object.ChildCount > 1
                || PermanentUIManager.Instance.GetCurrentCanvas()!.Object.ChildCount > 0
                || window == "runlight"
        );
        game.Run(2);
        Assert.DoesNotContain(game.Core.Errors, error => !NoServer.IsMeant(error));
    }
}
