using System.Net.Sockets;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using TesselNet;

namespace Saltmere.Core.Net;

public enum State
{
    Connecting = 0,
    Connected = 1,
    Error = 2,
    Closed = 3,
}

/// <summary>
/// One connection to the game server. Connecting, receiving and sending run beside the main thread, which handles
/// the packets. One receive is outstanding at a time, and the next begins only when the packets of the last one are
/// handled, so that what a server says before it closes is still heard.
/// </summary>
public sealed partial class Link : ITransporter
{
    private readonly Builder _builder;
    private readonly Lock _lock = new();
    private readonly byte[] _input = new byte[0x80000];
    private readonly OctetsStream osReceive = new();
    private Socket? _socket;
    private State _state = State.Closed;
    private int attempt;
    private int arrivals;

    public bool m_bPingEchoExpired;
    public bool m_bKickedbyGM;
    public bool m_bKickedDuplicatedLogin;

    public Link(Builder builder)
    {
        _builder = builder;
        _outputBuffer = new Octets(builder.sendBufferSize);
    }

    public ConcurrentQueue<PkgInfo> m_listMessage { get; } = new();

    /// <summary>The numbers of the last packet that went out and of the last one that was handled.</summary>
    internal (int Sent, int Handled) Last { get; private set; }

    /// <summary>How often the main thread was handed what had come in.</summary>
    internal int Arrivals => Volatile.Read(ref arrivals);

    public bool Connected
    {
        get
        {
            lock (_lock)
                return _state == State.Connected && _socket is { Connected: true };
        }
    }

    public bool IsErrorOrClosed()
    {
        lock (_lock)
            return _state is State.Error or State.Closed;
    }

    public bool IsKicked() => m_bKickedbyGM || m_bKickedDuplicatedLogin;

    public void OnPingEchoExpired() => m_bPingEchoExpired = true;

    /// <summary>Begins to connect and answers true; the session hears how it ended, on the main thread.</summary>
    public bool Connect(bool bEx)
    {
        DebugHelp.LogApp("link Connect");
        m_bKickedDuplicatedLogin = false;
        if (!bEx)
            Close();
        int mine;
        lock (_lock)
        {
            DebugHelp.LogApp("connection host:{0}({1}) bEx:{2}", _builder.host, _builder.port, bEx);
            _state = State.Connecting;
            mine = ++attempt;
            ReleaseSocket();
        }
        lock (_sendLock)
            _outputBuffer.Clear();
        var world = World.Current;
        _ = SideWork.Follow(
            Task.Run(async () =>
            {
                Socket? socket = null;
                var reason = "Connect failed.";
                try
                {
                    socket = await SocketCreator.Connect(_builder.host, _builder.port);
                }
                catch (Exception failure)
                {
                    DebugHelp.LogException(failure, "network link");
                    reason = "connect error.";
                }
                world.Post(() => OnConnectEnded(mine, socket, bEx, reason));
            })
        );
        return true;
    }

    /// <summary>Answers whether there was something to close.</summary>
    public bool Close()
    {
        m_listMessage.Clear();
        m_bPingEchoExpired = false;
        lock (_lock)
        {
            if (_state is State.Error or State.Closed)
                return false;
            DebugHelp.LogApp("Link Closing.{0}:{1}", _builder.host, _builder.port);
            _state = State.Closed;
            attempt++;
            ReleaseSocket();
        }
        lock (_sendLock)
            _outputBuffer.Clear();
        DebugHelp.LogApp("link close.{0}:{1}", _builder.host, _builder.port);
        m_listMessage.Clear();
        return true;
    }

    public void CloseSocketNow() => Fail(_socket);

    /// <summary>For scripts; there is nothing to update.</summary>
    public void UpdateNextCheckSocketErrorTime() { }

    private void OnConnectEnded(int mine, Socket? socket, bool bEx, string reason)
    {
        lock (_lock)
        {
            if (mine != attempt || _state != State.Connecting)
            {
                socket?.Dispose();
                return;
            }
            DebugHelp.LogApp("link Connect _socket:{0}", socket != null);
            _socket = socket;
            _state = socket == null ? State.Error : State.Connected;
        }
        if (socket == null)
        {
            _builder.session.OnAbort(reason);
            return;
        }
        try
        {
            socket.SendBufferSize = _builder.sendBufferSize;
            socket.ReceiveBufferSize = _builder.recvBufferSize;
            socket.NoDelay = true;
            DebugHelp.LogApp("link Connecting socket:{0}", socket.RemoteEndPoint);
            _builder.session.OnConnected();
            GameClient.Instance.SendReqRegister(bEx);
            BeginReceive();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "NETWORK_DISCONNECTED connect BeginReceive");
            Fail(socket, "receive exception");
        }
    }

    /// <summary>
    /// Gives up a socket that failed; one that was replaced meanwhile changes nothing. What had arrived before is
    /// still handled: the last packet often tells why the server closed.
    /// </summary>
    private void Fail(Socket? socket, string reason = "OnDisconnect")
    {
        lock (_lock)
        {
            if (socket == null || socket != _socket)
                return;
            _state = State.Error;
            ReleaseSocket();
        }
        m_bPingEchoExpired = false;
        _builder.session.OnAbort(reason);
    }

    private void ReleaseSocket()
    {
        _socket?.Dispose();
        _socket = null;
        osReceive.ResetDS();
    }

    /// <summary>Where to connect, for whom, and with which buffers.</summary>
    public sealed class Builder
    {
        public required Session session;
        public string host = "";
        public int port;
        public int inputBufferSize;
        public int outputBufferSize;
        public int recvBufferSize;
        public int sendBufferSize;
    }
}
