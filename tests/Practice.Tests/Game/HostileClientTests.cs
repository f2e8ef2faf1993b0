using System.Net;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Data;
using Saltmere.Core.Net;
using Saltmere.Practice.Game;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Tests.Game;

/// <summary>What clients can do to the practice server that ours never does, and how the others fare meanwhile.</summary>
public sealed class HostileClientTests : IDisposable
{
    private const string Ask =
        """{"msgtype":0,"route":"user.roleHandler.getInfo","id_seq":1,"data":{}}""";

    private readonly TestCore core = new();
    private readonly ConfigManager tables = new();
    private readonly GameServer server;

    public HostileClientTests() => server = new GameServer(new PlayerStore(core.Folder), 0, tables);

    [Fact]
    public void Who_never_reads_holds_up_nobody_and_is_cut_off()
    {
        using var deaf = Enter(71);
        using var other = Enter(72);
        var flood = Enumerable.Repeat(RawServer.Json(7171, Ask), 1000).SelectMany(each => each);
        byte[] requests = [.. flood];
        Assert.ThrowsAny<Exception>(() =>
        {
            for (var i = 0; i < 1000; i++)
            {
                deaf.Send(requests);
                if (i % 10 == 0)
                    Assert.Contains("\"code\":200", AskRole(other));
            }
        });
        Assert.Contains("\"code\":200", AskRole(other));
    }

    [Fact]
    public void Who_never_says_who_it_is_is_let_go_and_a_player_stays()
    {
        // The player's time runs out first, and is long enough for him on a slow machine.
        server.TimeToRegister = TimeSpan.FromSeconds(5);
        using var player = Enter(71);
        using var silent = new RawClient(server.Port);
        Assert.True(silent.IsClosed());
        Assert.Contains("\"code\":200", AskRole(player));
    }

    [Fact]
    public void Many_who_say_nothing_make_room_for_each_other_and_for_players()
    {
        using var player = Enter(71);
        using var web = new WebServer(context => context.WriteText("here", "text/plain"));
        foreach (var port in new[] { server.Port, new Uri(web.Address).Port })
        {
            var silent = Enumerable.Range(0, 600).Select(_ => new RawClient(port)).ToList();
            Assert.True(silent[0].IsClosed());
            using (var other = Enter(72))
                Assert.Contains("\"code\":200", AskRole(other));
            using var browser = new HttpClient();
            using var page = browser.Send(new HttpRequestMessage(HttpMethod.Get, web.Address));
            Assert.True(page.IsSuccessStatusCode);
            silent.ForEach(each => each.Dispose());
        }
        Assert.Contains("\"code\":200", AskRole(player));
    }

    [Fact]
    public void Who_connects_counts_before_anybody_serves_him()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var end = new CancellationTokenSource();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = new Crowd(2).Accept(listener, _ => Task.CompletedTask, end.Token);
        var all = Enumerable.Range(0, 5).Select(_ => new RawClient(port)).ToList();
        Assert.All(all.Take(3), each => Assert.True(each.IsClosed()));
        end.Cancel();
        all.ForEach(each => each.Dispose());
    }

    [Fact]
    public async Task Who_has_left_gets_no_answer_worked_out()
    {
        const int atWork = 16;
        var answered = 0;
        using var gate = new ManualResetEventSlim();
        using var web = new WebServer(context =>
        {
            Interlocked.Increment(ref answered);
            gate.Wait();
            context.WriteText("here", "text/plain");
        });
        var busy = Enumerable.Range(0, atWork).Select(_ => Request()).ToList();
        Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref answered) == atWork, 60_000));
        for (var i = 0; i < 50; i++)
            Request().Dispose();
        using var browser = new HttpClient();
        var page = browser.GetAsync(new Uri(web.Address));
        gate.Set();
        Assert.True((await page).IsSuccessStatusCode);
        Assert.Equal(atWork + 1, answered);
        busy.ForEach(each => each.Dispose());

        RawClient Request()
        {
            var address = new Uri(web.Address);
            var client = new RawClient(address.Port);
            client.Send(
                Encoding.ASCII.GetBytes($"GET / HTTP/1.1\r\nHost: {address.Authority}\r\n\r\n")
            );
            return client;
        }
    }

    [Fact]
    public void A_wrong_key_at_the_entry_ends_the_stay()
    {
        using var client = Enter(71);
        client.Send(
            RawServer.Json(
                7171,
                """{"route":"connector.entryHandler.entry","id_seq":1,"data":{"signed_key":"x"}}"""
            )
        );
        Assert.Contains("wrong key", client.ReadText());
        Assert.Contains("not logged in", AskRole(client));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[1,2]")]
    [InlineData("""{"route":7,"id_seq":"x"}""")]
    [InlineData("""{"route":"user.roleHandler.getInfo","data":[]}""")]
    public void Nonsense_of_a_player_changes_nothing(string text)
    {
        using var client = Enter(71);
        var before = AskRole(client);
        client.Send(RawServer.Json(7171, text));
        client.Send(RawServer.Json(7171, new string('[', 1_000_000)));
        client.Send(RawServer.Binary(20000, 7171, 1, 2, 3));
        client.Send(RawServer.Json(7171, Ask.Replace("1,", "99,", StringComparison.Ordinal)));
        while (client.ReadText() is var reply && !reply.Contains("\"id_seq\":99"))
            Assert.NotEqual("", reply);
        Assert.Equal(before, AskRole(client));
    }

    [Fact]
    public void A_character_gets_no_name_or_portrait_that_the_game_does_not_allow()
    {
        var endless = new string('x', 60_000);
        using var client = Enter(71, $$"""{"nick":"{{endless}}","head":99}""");
        var role = server.Players.Get(71)["role"];
        Assert.Equal("Admiral 71", $"{role["nick"]}");
        Assert.NotEqual("99", $"{role["head"]}");
    }

    private RawClient Enter(int player, string character = "{}") =>
        RawClient.Enter(server, player, character);

    private static string AskRole(RawClient client)
    {
        client.Send(RawServer.Json(7171, Ask));
        // The server may have news for the player before it.
        string reply;
        do
        {
            reply = client.ReadText();
            Assert.NotEqual("", reply);
        } while (!reply.Contains("getInfo"));
        return reply[PKG_HEAD.PKG_HDR_SIZE..];
    }

    public void Dispose()
    {
        server.Dispose();
        core.Dispose();
    }
}
