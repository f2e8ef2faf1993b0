using System.Net;
using System.Net.Sockets;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Arenas;
using Saltmere.Practice.Game.Guilds;
using Saltmere.Practice.Game.GuildWar;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Game;

/// <summary>
/// The game server of one machine: speaks the game's protocol on loopback and keeps the players' state. All
/// requests run one after another.
/// </summary>
public sealed class GameServer : IDisposable
{
    private const int MostStrangers = 300;

    private readonly TcpListener listener;
    private readonly HashSet<PlayerConnection> connections = [];
    private readonly CancellationTokenSource closing = new();

    /// <param name="port">0 takes a free one.</param>
    /// <param name="tables">Null takes the installed game's.</param>
    public GameServer(PlayerStore players, int port = 0, ConfigManager? tables = null)
    {
        Tables = tables ?? new ConfigManager();
        IsOpen = tables != null;
        Players = players;
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        _ = Strangers.Accept(listener, Welcome, closing.Token);
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public LoginKeys Keys { get; } = new();

    public PlayerStore Players { get; }

    /// <summary>How long a new connection may wait before it says who it is.</summary>
    internal TimeSpan TimeToRegister { get; set; } = TimeSpan.FromSeconds(30);

    internal Routes Routes { get; } = new();

    /// <summary>The game's data, in a registry of the server's own: it runs on other threads than the client.</summary>
    internal ConfigManager Tables { get; private set; }

    /// <summary>
    /// Whether players can come: at a first start the game still brings its files, and a table that is read too early stays
    /// empty.
    /// </summary>
    internal bool IsOpen
    {
        get
        {
            if (field)
                return true;
            var tables = new ConfigManager();
            if (field = NewPlayer.CanSettle(tables))
                Tables = tables;
            return field;
        }
        private set;
    }

    internal Rivals Rivals => field ??= new Rivals(Tables);

    internal GuildBook Guilds => field ??= new GuildBook(this, Players.PathOf("guilds"));

    internal WarShips WarShips => field ??= new WarShips(this);

    internal Captains Captains => field ??= new Captains(Tables, Rivals);

    internal ArenaLadder Arena => field ??= new ArenaLadder(this);

    /// <summary>Whoever has connected, but doesn't play yet.</summary>
    internal Crowd Strangers { get; } = new(MostStrangers);

    /// <summary>Held while a message is handled.</summary>
    internal Lock Turn { get; } = new();

    /// <summary>The connection of a player who is in the game.</summary>
    public PlayerConnection? Find(int player)
    {
        lock (connections)
            return connections.FirstOrDefault(connection => connection.Player?.Id == player);
    }

    /// <summary>Whether a client's last packet is answered, and he has handled all that went to him.</summary>
    internal bool HasAnswered((int Sent, int Handled) client)
    {
        lock (connections)
            return connections.Any(connection => connection.Last == client);
    }

    /// <summary>Lets everybody in the game fetch the service's news.</summary>
    public void TellNotice(string id)
    {
        PlayerConnection[] playing;
        lock (connections)
            playing = [.. connections.Where(connection => connection.Player != null)];
        foreach (var connection in playing)
            connection.SendJson(
                (int)enumLuaOpCodeGame.B2C_NEW_NOTICE,
                new JsonData { ["notice_id"] = id }
            );
    }

    public void Dispose()
    {
        closing.Cancel();
        listener.Stop();
        PlayerConnection[] open;
        lock (connections)
            open = [.. connections];
        foreach (var connection in open)
            connection.Close();
        // Whoever takes over the players' folder finds the last change complete.
        lock (Turn) { }
    }

    internal void Forget(PlayerConnection connection)
    {
        lock (connections)
            connections.Remove(connection);
    }

    private Task Welcome(Socket socket)
    {
        var connection = new PlayerConnection(this, socket);
        lock (connections)
            connections.Add(connection);
        return connection.Run();
    }
}
