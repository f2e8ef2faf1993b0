/*
 * Drives the game's shared client objects against a server inside a test. The constructor sets the
 * clocks, dice and static state and hooks two events; Connect fills in who logs in and opens the
 * session; LogIn then waits for the character and sends the entry request. Nothing moves by
 * itself: Step, StepUntil and Ask run the frames. Because the state is static, Dispose has to
 * unhook it before another test makes its own client.
 */
using Microsoft.Extensions.Time.Testing;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Game;
using Saltmere.Game.Net;
using TesselNet;

namespace Saltmere.Practice.Tests.Game;

/// <summary>The game's own network client, with notes of what the connection told it.</summary>
public sealed class Client : ICallback, IDisposable
{
    /// <summary>The day and time for client and server stand still, however long a busy machine takes.</summary>
    private readonly FakeTimeProvider calendar;

    /// <summary>
    /// Kept in a field because Dispose must take off the very delegate that was added; the same
    /// lambda written again wouldn't match.
    /// </summary>
    private readonly Action<int> onCharacter;
    private readonly Action<string> onRefused;

    public Client()
    {
        calendar = new FakeTimeProvider(App.Core.Clock.GetUtcNow());
        calendar.SetLocalTimeZone(TimeZoneInfo.Local);
        TimeSync.DeviceClock = Practice.ServerTime.Clock = calendar;
        ServerDice.Shared = TestCore.NewDice();
        GameSettingCommon.Instance.bEnableTracePkg = false;
        GameSettingCommon.Instance.bEnableAutoReConnect = true;
        DataPool.Destroy();
        PushManager.Instance.Init();
        InitGame_Proto.InitGameProto();
        Requests.OnAppExit();
        PkgIntervalControl.Instance.OnPlayerLogout();
        onCharacter = time => ServerTime = time;
        onRefused = Refusals.Add;
        Game.sendConnectorEntryRequest += onCharacter;
        LoginRefusal.Refused += onRefused;
    }

    public static GameClient Game => GameClient.Instance;

    public static TesselClient Requests => TesselClient.Instance;

    /// <summary>
    /// Made before the constructor's body runs, which already reads its clock.
    /// </summary>
    public TestApp App { get; } = new();

    /// <summary>What the session told, in order.</summary>
    public List<string> Told { get; } = [];

    public List<string> Refusals { get; } = [];

    /// <summary>Comes with the character, which ends the login; 0 before.</summary>
    public int ServerTime { get; set; }

    /// <summary>
    /// Only begins the connection: the callbacks and the login need frames afterwards.
    /// </summary>
    public void Connect(int port, int account = 7, int player = 70, string key = "")
    {
        Game.gameserver_ip = "127.0.0.1";
        Game.gameserver_port = port;
        Game.heroInfo.current_aid = account;
        Game.heroInfo.current_player_id = player;
        Game.heroInfo.signed_key = key;
        Assert.True(Game.InitGameClient(this));
    }

    /// <summary>Connects and goes through all steps of the login.</summary>
    public void LogIn(Practice.Game.GameServer server, int player = 70)
    {
        var key = server.Keys.Issue(7, player);
        Connect(server.Port, 7, player, key);
        // The entry request has to wait until the character is there.
        StepUntil(() => ServerTime != 0);
        Ask(ProtocolRouteBase.CONNECTOR_ENTRY, new JsonData { ["signed_key"] = key });
    }

    public void Leave()
    {
        // LogIn waits for a value other than 0, so an old one would let the next login run ahead
        // of its character.
        ServerTime = 0;
        Game.OnPlayerLogout();
    }

    /// <summary>Runs frames until the reply is there.</summary>
    public RequestData Ask(string route, JsonData? data = null)
    {
        RequestData? reply = null;
        Requests.Request(
            route,
            data ?? new JsonData(),
            got => reply = got,
            () => Assert.Fail($"{route} got no reply")
        );
        // The callback that sets the reply needs these frames to run.
        StepUntil(() => reply != null);
        return reply!;
    }

    public void Step()
    {
        App.Step();
        Game.ProcessLoop(0);
    }

    public void StepUntil(Func<bool> condition) =>
        App.Core.StepUntil(condition, () => Game.ProcessLoop(0));

    public void OnConnected(Link link) => Told.Add("connected");

    public void OnAbort(Link link) => Told.Add("aborted");

    public void OnNotConnectYet(Link link) => Told.Add("not connected");

    public void Dispose()
    {
        // Handlers go first, so that the logout below can't reach this object any more.
        Game.sendConnectorEntryRequest -= onCharacter;
        LoginRefusal.Refused -= onRefused;
        Game.OnPlayerLogout();
        Game.session = null;
        App.Dispose();
        Practice.ServerTime.Clock = TestCore.StandingClock;
    }
}
