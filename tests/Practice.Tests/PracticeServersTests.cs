using System.Net;
using Saltmere.Core.Net;

namespace Saltmere.Practice.Tests;

public sealed class PracticeServersTests
{
    [Fact]
    public void Two_games_never_keep_the_same_players()
    {
        using var app = new TestApp();
        var folder = Path.Combine(app.Core.Folder, "practice");
        using (new PracticeServers(folder))
            Assert.Throws<FolderInUseException>(() => new PracticeServers(folder));
        new PracticeServers(folder).Dispose();
    }

    [Fact]
    public void A_second_game_finds_the_servers_of_the_first()
    {
        using var app = new TestApp();
        var folder = Path.Combine(app.Core.Folder, "practice");
        using var servers = new PracticeServers(folder);
        LocalServers.Set(PracticeServers.GamePort, 1);
        PracticeServers.Join(folder);
        Assert.Equal(
            servers.Game.Port,
            LocalServers.FindPort("127.0.0.1", PracticeServers.GamePort)
        );
    }

    [Fact]
    public async Task Whoever_asks_for_what_nobody_serves_hears_so()
    {
        using var app = new TestApp();
        using var servers = new PracticeServers(Path.Combine(app.Core.Folder, "practice"));
        using var http = new HttpClient();
        var port = LocalServers.FindPort("127.0.0.1", PracticeServers.WebPort);
        foreach (var group in (string[])["", "sdk/", "sdk/pages/", "sdk/help/", "sdk/report/"])
        foreach (var method in (HttpMethod[])[HttpMethod.Get, HttpMethod.Post])
        {
            using var asked = new HttpRequestMessage(
                method,
                $"http://127.0.0.1:{port}/{group}nobody"
            );
            using var answer = await http.SendAsync(asked);
            Assert.Equal(
                (group, method, HttpStatusCode.NotFound),
                (group, method, answer.StatusCode)
            );
        }
    }
}
