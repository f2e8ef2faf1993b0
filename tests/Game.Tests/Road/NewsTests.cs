using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Road;

public sealed class NewsTests : IDisposable
{
    public void Dispose() => ServerTime.Ahead = 0;

    [Fact]
    public void What_the_service_announces_runs_over_the_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        File.WriteAllText(
            Path.Combine(game.Core.Folder, "practice", "service", "notice.json"),
            """{ "title": "Harbour", "content": "Fog tonight." }"""
        );
        var line = UIManager.Instance.RunLight!;
        game.Await(() => line.IsActiveInTree, "the news");
        Assert.Equal("Harbour:Fog tonight.", line.Get<UIMainRunLightControl>()!.NoticeText!.Text);
    }

    [Fact]
    public void Whoever_comes_back_hears_what_his_mines_have_for_him()
    {
        using var game = new WholeGame("direct");
        game.LogIn("Drake");
        game.AwaitPort();
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        ServerTime.Ahead += 9 * 3600;
        game.LogIn("Drake");
        var role = DataPool.Instance.roleDataMgr;
        game.Await(() => WholeGame.Box != null, "the words");
        var gold = role.Gold;
        game.Await(() => Bubbles() > 0, "the bubbles over the mines");
        game.Answer(box => box.btnOk);
        game.Await(() => role.Gold > gold, "the gold");
        game.Await(() => Bubbles() == 0, "the bubbles' end");

        int Bubbles() => game.Core.World.FindAll<GainRes>().Count(each => each.Object.IsActive);
    }
}
