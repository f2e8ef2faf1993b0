/*
 * Runs a real game server and the game's client in one process and drives both ends' traffic from
 * a hand-made frame loop. SetUp starts the server, points the client at it and steps frames until
 * the entry request is reported; TenThousandRequests then uses that link.
 * CutHundredThousandPackets needs no link: it cuts a byte stream that MakeStream has built once,
 * when the object was created.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Net;
using Saltmere.Practice.Game;
using TesselNet;

namespace Saltmere.Benchmarks;

/// <summary>Requests and replies over loopback as the game makes them, frame by frame; and cutting packets.</summary>
[MemoryDiagnoser]
public class NetBenchmarks : ICallback
{
    private const int Rounds = 10_000;
    private const int InFlight = 100;
    private const int Packets = 100_000;
    private const int Receive = 0x80000;

    private readonly byte[] stream = MakeStream();
    private readonly JsonData body = new();
    private GameServer server = null!;
    private World world = null!;

    [GlobalSetup]
    public void SetUp()
    {
        // Must come first, because the path of the player store below is made from it.
        Device.PersistentPath = Directory.CreateTempSubdirectory("saltmere").FullName;
        world = new World();
        GameSettingCommon.Instance.bEnableTracePkg = false;
        InitGame_Proto.InitGameProto();
        PkgIntervalControl.Instance.AddNoCDPkg((int)luaOpCodesCore.C2M_RPC);
        server = new GameServer(
            new PlayerStore(Path.Combine(Device.PersistentPath, "players")),
            0,
            new ConfigManager()
        );
        // The server was given port 0, so the client has to take the actual number from
        // server.Port.
        var game = GameClient.Instance;
        (game.gameserver_ip, game.gameserver_port) = ("127.0.0.1", server.Port);
        (game.heroInfo.current_aid, game.heroInfo.current_player_id) = (7, 70);
        game.heroInfo.signed_key = server.Keys.Issue(7, 70);
        var isIn = false;
        // Subscribed before InitGameClient, so that the event cannot be missed and leave the loop
        // below waiting.
        game.sendConnectorEntryRequest += _ => isIn = true;
        _ = TesselClient.Instance;
        game.InitGameClient(this);
        while (!isIn)
            Frame();
    }

    [Benchmark]
    public int TenThousandRequests()
    {
        int asked = 0,
            answered = 0;
        while (answered < Rounds)
        {
            // Tops up to 100 open requests per frame. If 30 replies came in the last frame, 30 new
            // requests go out now; near the end the first condition stops the asking at 10,000.
            for (; asked < Rounds && asked - answered < InFlight; asked++)
                TesselClient.Instance.Request(
                    ProtocolRoute.CLI_SYNC_SERVER_TIME,
                    body,
                    _ => answered++,
                    () => throw new TimeoutException()
                );
            Frame();
        }
        return answered;
    }

    [Benchmark]
    public int CutHundredThousandPackets()
    {
        var cut = 0;
        var received = new Octets(Receive);
        for (var at = 0; at < stream.Length; at += Receive)
        {
            received.Append(stream, at, Math.Min(Receive, stream.Length - at));
            // The callback counts the packet and always answers true, as cut starts at 0 and only
            // rises.
            var used = PacketCutter.Cut(
                received.ByteArray.AsSpan(0, received.Count),
                _ => cut++ >= 0
            );
            // Only the used bytes go. A packet split by the end of a piece stays at the front and
            // is completed by the next Append.
            received.Erase(0, used);
        }
        return cut == Packets ? cut : throw new InvalidDataException($"{cut} packets");
    }

    [GlobalCleanup]
    public void CleanUp()
    {
        // The client leaves before its server is disposed, and the folder goes last because the
        // player store lies in it.
        GameClient.Instance.OnAppExit();
        server.Dispose();
        Directory.Delete(Device.PersistentPath, recursive: true);
    }

    public void OnConnected(Link link) { }

    public void OnAbort(Link link) => throw new InvalidOperationException("The link was lost");

    public void OnNotConnectYet(Link link) { }

    private void Frame()
    {
        world.Step();
        world.EndFrame();
        GameClient.Instance.ProcessLoop(0);
    }

    private static byte[] MakeStream()
    {
        var packets = new Octets(1 << 24);
        var text = new OctetsStream().MarshalString("""{"msgtype":3,"route":"onBagChange"}""");
        for (var i = 0; i < Packets; i++)
        {
            // The size counts head and body together, and packTo must run before the head's bytes
            // are taken.
            var head = new PKG_HEAD
            {
                msgSize = PKG_HEAD.PKG_HDR_SIZE + text.Data.Count,
                luaOpCode = (short)luaOpCodesCore.M2C_RPC,
                Cookies3 = i,
            };
            head.packTo();
            packets.Append(head.GetOSProtoBase().Data);
            packets.Append(text.Data);
        }
        return packets.GetBytes();
    }
}
