/*
 * Checks that a notice written into the practice service's folder while the port is open appears
 * in the running line, with title and content joined by a colon.
 */
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class NewsTests
{
    [Fact]
    public void What_the_service_announces_runs_over_the_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        // Written only once the port stands, so the game has to pick the notice up during play.
        File.WriteAllText(
            Path.Combine(game.Core.Folder, "practice", "service", "notice.json"),
            """{ "title": "Harbour", "content": "Fog tonight." }"""
        );
        var line = UIManager.Instance.RunLight!;
        game.Await(() => line.IsActiveInTree, "the news");
        Assert.Equal("Harbour:Fog tonight.", line.Get<UIMainRunLightControl>()!.NoticeText!.Text);
    }
}
