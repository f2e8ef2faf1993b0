using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Engine;
using Saltmere.Game.Net;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>The ways out of the game: what the player is told, and when the login comes back.</summary>
public sealed class LogoutTests : IDisposable
{
    private readonly Client client = new();
    private readonly GameServer server;

    public LogoutTests()
    {
        server = new GameServer(
            new PlayerStore(Path.Combine(client.App.Core.Folder, "players")),
            0,
            new ConfigManager()
        );
        TesselManager.Destroy();
    }

    private static CallBackGameClientSocket Socket => TesselManager.Instance.cbGameClientSocket;

    private int Logouts => client.App.Calls.Count(call => call == "OnPlayerLogout 0");

    private IEnumerable<string> Boxes =>
        client.App.Calls.Where(call => call.StartsWith("ShowSingleButtonBox"));

    /// <summary>Connects as the login does.</summary>
    private void Enter(bool isLoggedIn)
    {
        var game = Client.Game;
        (game.gameserver_ip, game.gameserver_port) = ("127.0.0.1", server.Port);
        (game.heroInfo.current_aid, game.heroInfo.current_player_id) = (7, 70);
        game.heroInfo.signed_key = server.Keys.Issue(7, 70);
        TesselManager.Instance.Connect((code, _) => Assert.Fail($"Connecting answered {code}"));
        client.StepUntil(() => client.ServerTime != 0);
        Socket.OnPrepareLogin();
        if (isLoggedIn)
            Socket.OnLoginOK();
        else
            Socket.OnLoginFailed();
    }

    [Fact]
    public void Before_the_login_a_lost_server_leads_straight_back()
    {
        Enter(isLoggedIn: false);
        server.Dispose();
        client.StepUntil(() => Logouts == 1);
        Assert.Empty(Boxes);
    }

    [Fact]
    public void After_it_the_player_reads_why_first()
    {
        Enter(isLoggedIn: true);
        server.Dispose();
        client.StepUntil(() => Boxes.Any());
        Assert.Equal(
            ["ShowWaitWindow", "CancelWaitWindow", "ShowSingleButtonBox"],
            client.App.Calls.TakeLast(3).Select(call => call.Split(' ')[0])
        );
        Assert.Equal(0, Logouts);
        client.App.BoxButton!(null!);
        Assert.Equal(1, Logouts);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_closing_link_leaves_a_kick_s_reason_open(bool reconnects)
    {
        Enter(isLoggedIn: true);
        Client.Game.EnableAutoReconnect(reconnects, "test");
        server.Find(70)!.SendJson(4440, new() { ["title_id"] = 5 });
        server.Find(70)!.Close();
        client.StepUntil(() => Client.Game.session!.Link!.IsErrorOrClosed());
        for (var i = 0; i < 50; i++)
        {
            client.Step();
            Thread.Sleep(1);
        }
        Assert.DoesNotContain("BE_KICK", Assert.Single(Boxes));
        Assert.Null(server.Find(70));
        Assert.Equal(0, Logouts);
        client.App.BoxButton!(null!);
        Assert.Equal(1, Logouts);
    }

    [Fact]
    public void A_refused_login_is_told()
    {
        Enter(isLoggedIn: true);
        var listener = new SceneObject("listener").Add<Listener>();
        Client.Game.EnableAutoReconnect(true, "test");
        server.Keys.Issue(7, 70);
        server.Find(70)!.Close();
        client.StepUntil(() => Boxes.Any());
        Assert.Equal("LoginRefused", listener.Heard);
        client.App.BoxButton!(null!);
        Assert.Equal(1, Logouts);
    }

    [Fact]
    public void A_server_that_is_not_there_answers_500_after_the_logout()
    {
        server.Dispose();
        (Client.Game.gameserver_ip, Client.Game.gameserver_port) = ("127.0.0.1", 1);
        var order = new List<string>();
        TesselManager.Instance.Connect((code, _) => order.Add($"{code} after {Logouts}"));
        Assert.Empty(order);
        client.StepUntil(() => order.Count > 0);
        Assert.Equal(["500 after 1"], order);
    }

    [Fact]
    public void The_player_s_own_logout_asks_nothing_and_tells_the_windows()
    {
        Enter(isLoggedIn: true);
        var listener = new SceneObject("listener").Add<Listener>();
        Socket.Handle_OnPlayerLogout("LogoutGame", null, false, true);
        Assert.Equal((1, "LogoutGame"), (Logouts, listener.Heard));
        Assert.Empty(Boxes);
    }

    public void Dispose()
    {
        TesselManager.Destroy();
        server.Dispose();
        client.Dispose();
    }

    public sealed class Listener : Component
    {
        public string? Heard { get; private set; }

        protected override void OnCreated() =>
            EventEmitter.Instance.AddEventListener(
                UIEventType.ONPLAYER_LOGOOUT,
                this,
                nameof(Hear)
            );

        protected override void OnDestroyed() =>
            EventEmitter.Instance.RemoveAllListenerByComponent(this);

        public void Hear(string reason) => Heard = reason;
    }
}
