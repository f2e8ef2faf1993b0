using System.Net.Sockets;
using System.Threading.Channels;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Practice.Game.Features.Activities;
using Saltmere.Practice.Game.Features.World;
using TesselNet;

namespace Saltmere.Practice.Game;

/// <summary>A client's connection: cuts its packets, lets the login steps and then the requests through, and answers.</summary>
public sealed class PlayerConnection(GameServer server, Socket socket)
{
    /// <summary>Seconds that a client may stay away and come back without a new login.</summary>
    private const int ReconnectSeconds = 300;

    /// <summary>Clients ping every ten seconds. One that is silent for longer than this isn't played: its machine sleeps.</summary>
    private const int LongestSilence = 120;

    /// <summary>Bytes that may wait for a client; one that leaves more unread is cut off.</summary>
    private const int MostWaiting = PacketCutter.HardLimit;

    /// <summary>Bytes that somebody may send before he has said who he is.</summary>
    private const int MostOfStranger = 16 << 10;

    /// <summary>Bytes that are read at once, from strangers and from players.</summary>
    private const int SmallBlock = 4 << 10;
    private const int Block = 64 << 10;

    /// <summary>With this the log tells of a request that no game should send.</summary>
    internal const string Senseless = "Practice server, senseless";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly Login login = new(server);
    private readonly Channel<Octets> outgoing = Channel.CreateUnbounded<Octets>();
    private readonly Lock sending = new();
    private volatile int answered;
    private volatile int sent;
    private int waiting;
    private volatile bool isClosing;

    /// <summary>Who plays here, once the login is through.</summary>
    public Player? Player => login.Player;

    internal int Account => login.Account;

    /// <summary>The numbers of the client's last packet that was dealt with and of the last one that went to him.</summary>
    internal (int Answered, int Sent) Last => (answered, sent);

    /// <summary>From here on, the time that its player is in the game isn't kept yet.</summary>
    internal long CountedFrom { get; set; } = ServerTime.Now;

    /// <summary>What goes to the client once it is sent; tests read it in his place.</summary>
    internal ChannelReader<Octets> Waiting => outgoing.Reader;

    internal long SecondsToKeep => SecondsUntil(ServerTime.Now);

    internal long SecondsUntil(long time) => Math.Clamp(time - CountedFrom, 0, LongestSilence);

    /// <summary>Tells the client at once what another player or the time has changed; a request has <see cref="Changes"/>.</summary>
    public void Push(string name, JsonData payload)
    {
        var message = new JsonData { ["msgtype"] = (int)MessageType.MSG_PUSH, ["route"] = name };
        foreach (var (key, value) in payload.Members)
            message[key] = value;
        SendJson((int)luaOpCodesCore.M2C_RPC, message);
    }

    public void KickForOtherLogin()
    {
        SendBinary((int)opCodesCpp.S2C_CLIENT_KICKPLAYER, 0, new OctetsStream());
        Close();
    }

    /// <summary>Leads the client back to its login.</summary>
    public void Kick()
    {
        SendBinary((int)opCodesCpp.CLIENT_KICKPLAYER_II, 0, new OctetsStream().MarshalInt(0));
        Close();
    }

    /// <summary>He plays, and stays however many others connect.</summary>
    internal void Admit() => server.Strangers.Remove(socket);

    /// <summary>
    /// Hears nothing more, and lets the client read to the end: a socket that is closed over unread bytes takes back
    /// what it sent last.
    /// </summary>
    public void Close()
    {
        isClosing = true;
        lock (server.Turn)
        {
            if (!outgoing.Writer.TryComplete())
                return;
            _ = Task.Delay(Patience).ContinueWith(_ => socket.Dispose(), TaskScheduler.Default);
            if (Player != null)
                NoteLeaving(Player);
            server.Forget(this);
        }
    }

    private void NoteLeaving(Player player)
    {
        try
        {
            player.Change(() =>
            {
                NightRaids.Note(player);
                OnlineGifts.Keep(player, this);
                return Reply.Ok();
            });
        }
        // Nothing may keep him from leaving, and so from coming back.
        catch (Exception failure)
        {
            Log.Warning($"Practice server, player {player.Id} leaves: {Log.Describe(failure)}");
        }
    }

    public void SendJson(int luaOpCode, JsonData body) =>
        Send(
            0,
            luaOpCode,
            ENCODE_METHOD.ENCODE_JSON,
            new OctetsStream().MarshalString(body.ToJson())
        );

    internal void SendBinary(int opCode, int luaOpCode, OctetsStream body) =>
        Send(opCode, luaOpCode, ENCODE_METHOD.ENCODE_BINARY, body);

    internal async Task Run()
    {
        var answering = SendWaiting();
        _ = Task.Delay(server.TimeToRegister)
            .ContinueWith(_ => EndStranger(), TaskScheduler.Default);
        try
        {
            socket.NoDelay = true;
            await Receive().ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException) { }
        catch (InvalidDataException failure)
        {
            Log.Warning($"Practice server closes a connection: {Log.Describe(failure)}");
        }
        finally
        {
            Close();
            await answering.ConfigureAwait(false);
            socket.Dispose();
            server.Strangers.Remove(socket);
        }
    }

    private async Task Receive()
    {
        var received = new Octets(SmallBlock);
        var input = new byte[SmallBlock];
        while (await socket.ReceiveAsync(input).ConfigureAwait(false) is > 0 and var count)
        {
            if (isClosing)
                continue;
            received.Append(input.AsSpan(0, count));
            if (!login.HasRegistered && received.Count > MostOfStranger)
                throw new InvalidDataException("A stranger says too much");
            var used = PacketCutter.Cut(received.ByteArray.AsSpan(0, received.Count), Handle);
            received.Erase(0, used);
            if (login.HasRegistered && input.Length < Block)
                input = new byte[Block];
        }
    }

    private void EndStranger()
    {
        if (!login.HasRegistered)
            Close();
    }

    private bool Handle(PkgInfo package)
    {
        lock (server.Turn)
        {
            // It may have been thrown out while it waited for its turn.
            if (isClosing)
                return false;
            try
            {
                if (package.pkg.luaOpCode == (int)luaOpCodesCore.C2M_RPC)
                    Answer(JsonData.Parse(package.os.Unread));
                else if (login.HasEntered && server.Routes.Find(package.pkg.luaOpCode) is { } act)
                {
                    var request = new Request(Player!, "", Body(package), this, server);
                    try
                    {
                        act(request);
                    }
                    finally
                    {
                        // Of several changes, those before a failure stand.
                        request.Changes.Send(this);
                    }
                }
                else if (
                    package.pkg.opCode
                    is (int)opCodesCpp.C2S_CLIENT_PING
                        or (int)opCodesCpp.C2S_CLIENT_PING_EX
                )
                    HearPing(package.pkg.opCode);
                else if (!login.Handle(this, package.pkg, package.os, ReconnectSeconds))
                    Close();
                return !isClosing;
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Practice server, message {package.pkg.DispatchId}");
                // A player may go on; who is on the way in can't, and has to hear it.
                if (!login.HasEntered)
                {
                    SendBinary((int)opCodesCpp.S2C_CLIENT_INIT_DATA_ERROR, 0, new OctetsStream());
                    Close();
                }
                return !isClosing;
            }
            finally
            {
                answered = package.pkg.Cookies3;
            }
        }
    }

    /// <summary>
    /// Tells what the login brought, ahead of the first change: behind it, that would bring back what it took away.
    /// </summary>
    internal void TellMissed() => login.TakeMissed()?.Send(this);

    /// <summary>Clients ping every ten seconds; so the player hears soon what time has brought him.</summary>
    private void HearPing(int opcode)
    {
        if (opcode == (int)opCodesCpp.C2S_CLIENT_PING_EX)
            SendBinary((int)opCodesCpp.S2C_CLIENT_PING_EX, 0, new OctetsStream());
        if (!login.HasEntered)
            return;
        TellMissed();
        var request = new Request(Player!, "", new JsonData(), this, server);
        Routes.Change(
            request,
            _ =>
            {
                NightRaids.NoteHourly(request.Player);
                return Reply.Ok();
            }
        );
        request.Changes.Send(this);
    }

    private void Answer(JsonData message)
    {
        var route = JsonUtil.GetString(message, "route", "")!;
        var data = JsonUtil.GetJsonObject(message, "data") ?? new JsonData();
        var request = new Request(Player!, route, data, this, server);
        var reply = Texts.AreFit(data) ? Answer(request) : Reply.Refuse("length");
        // Whoever plays can do nothing about it: his game asks wrongly.
        if (reply.Code == (int)Refusal.Failed)
            Log.Warning($"{Senseless} {route}: {reply.Error}");
        if (message.Int("msgtype") != (int)MessageType.MSG_NOTIFY)
            Send(route, JsonUtil.GetInt64(message, "id_seq", 0), reply);
        if (reply.IsOk)
            request.Changes.Send(this);
    }

    private void Send(string route, long id, Reply reply) =>
        SendJson(
            (int)luaOpCodesCore.M2C_RPC,
            new JsonData
            {
                ["msgtype"] = (int)MessageType.MSG_RESPONSE,
                ["route"] = route,
                ["id_seq"] = id,
                ["code"] = reply.Code,
                ["result"] = reply.Result ?? new JsonData(),
                ["err_msg"] = reply.Error,
            }
        );

    private static JsonData Body(PkgInfo package)
    {
        var body = package.os.Remaining == 0 ? new JsonData() : JsonData.Parse(package.os.Unread);
        return Texts.AreFit(body) ? body : throw new InvalidDataException("A text is too long");
    }

    private Reply Answer(Request request)
    {
        var route = request.Route;
        if (route == ProtocolRouteBase.CONNECTOR_ENTRY)
            return login.Enter(request.Data);
        if (Player == null || !login.HasEntered)
            return Reply.Refuse("not logged in");
        if (server.Routes.Find(route) is not { } answer)
        {
            Log.Warning($"Practice server: nothing answers {route}");
            return Reply.Refuse(Refusal.NotOpenYet, "unknown route");
        }
        try
        {
            return answer(request);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Practice server, route {route}");
            return Reply.Refuse("server error");
        }
    }

    private void Send(int opCode, int luaOpCode, ENCODE_METHOD method, OctetsStream body)
    {
        var head = new PKG_HEAD
        {
            msgSize = PKG_HEAD.PKG_HDR_SIZE + body.Data.Count,
            opCode = (short)(opCode == 0 ? (int)opCodesCpp.CLIENT_DISPATCH : opCode),
            luaOpCode = (short)luaOpCode,
            byEncodeMethod = (byte)method,
        };
        lock (sending)
        {
            head.Cookies3 = ++sent;
            head.packTo();
            var packet = head.GetOSProtoBase().Data;
            packet.Append(body.Data);
            if (Interlocked.Add(ref waiting, packet.Count) > MostWaiting)
                socket.Dispose();
            else
                outgoing.Writer.TryWrite(packet);
        }
    }

    /// <summary>Sends beside the handling of messages, so that a client that reads slowly holds up nobody else.</summary>
    private async Task SendWaiting()
    {
        try
        {
            await foreach (var packet in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                for (var at = 0; at < packet.Count; )
                    at += await socket
                        .SendAsync(packet.ByteArray.AsMemory(at, packet.Count - at))
                        .ConfigureAwait(false);
                Interlocked.Add(ref waiting, -packet.Count);
            }
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            socket.Dispose();
        }
    }
}
