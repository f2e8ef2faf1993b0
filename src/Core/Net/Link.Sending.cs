/*
 * Turns messages, texts and raw bodies into numbered packets and sends them in the order they were
 * queued. The public methods end in Pack, which puts the header before the body, and Queue, which
 * appends the packet to _outputBuffer under _sendLock. A packet that lands in an empty buffer
 * starts Send, whose loop also takes what is appended while it runs. Packets are dropped, not kept
 * for later, when the link is kicked or not connected or when the interval check refuses them.
 */
using System.Net.Sockets;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Net;

public sealed partial class Link
{
    /// <summary>
    /// The last number given out; the first packet gets 1. With several links in use, the numbers
    /// on one of them have gaps.
    /// </summary>
    private static int s_pkgSeq;

    /// <summary>Never held while the link's own lock is taken, or the other way round.</summary>
    private readonly Lock _sendLock = new();

    /// <summary>What waits to be sent; the bytes of the send in flight are at its front until they are gone.</summary>
    private readonly Octets _outputBuffer;

    /// <summary>Counts the packets of the process, over all links.</summary>
    public static int GetPkgSeq() => ++s_pkgSeq;

    /// <summary>
    /// The array can be longer than its content, so the count goes along with it.
    /// </summary>
    public void SendPkg(int opCode, byte byEncodeMethod, OctetsStream os, int luaOpCode) =>
        SendPkg(opCode, byEncodeMethod, os.Data.ByteArray, os.Data.Count, luaOpCode);

    /// <summary>
    /// A null body sends the header alone, whatever bodyLen says; otherwise bodyLen must not exceed
    /// the array, or AsSpan throws.
    /// </summary>
    public void SendPkg(int opCode, byte byEncodeMethod, byte[]? body, int bodyLen, int luaOpCode)
    {
        // The interval check goes by the script's opcode if there is one, else by opCode. The
        // caller isn't told of a refusal.
        if (!MaySend(luaOpCode != 0 ? luaOpCode : opCode))
            return;
        if (Setting.bEnableTracePkg)
            DebugHelp.LogDebug(
                "SendPkg.bodyLen:{0},opCode:{1} s_pkgSeq:{2}",
                bodyLen,
                luaOpCode,
                s_pkgSeq + 1
            );
        // The limit applies to the body without its header, while the check on receiving uses
        // msgSize, which includes it.
        DebugHelp.DebugAssertNoException(
            bodyLen < Setting.MAX_PKG_OCTETS_SIZE_C2S,
            "SendPkg error.too big pkg.bodyLen:{0},opCode:{1}",
            bodyLen,
            luaOpCode
        );
        var packet = Pack(
            opCode,
            luaOpCode,
            byEncodeMethod,
            body.AsSpan(0, body == null ? 0 : bodyLen)
        );
        if (Setting.bEnableTracePkg)
            TraceHead("[Link] SendPkg", packet);
        Queue(packet, "SendPkg failed.not Connected yet.");
    }

    public void SendTxt(int luaOpCode, string txt)
    {
        if (!MaySend(luaOpCode))
            return;
        if (Setting.bEnableTracePkg)
            DebugHelp.LogDebug(
                "SendTxt.bodyLen:{0},opCode:{1} s_pkgSeq:{2}",
                txt.Length,
                luaOpCode,
                s_pkgSeq
            );
        // The size is checked on the marshalled bytes, since txt.Length counts characters and not
        // bytes.
        var body = new OctetsStream().MarshalString(txt).Data;
        DebugHelp.DebugAssertNoException(
            body.Count < Setting.MAX_PKG_OCTETS_SIZE_C2S,
            "SendTxt error.too big pkg.bodyLen:{0},opCode:{1}",
            body.Count,
            luaOpCode
        );
        var packet = Pack(
            0,
            luaOpCode,
            (byte)ENCODE_METHOD.ENCODE_BINARY,
            body.ByteArray.AsSpan(0, body.Count)
        );
        if (Setting.bEnableTracePkg)
            TraceHead("[Link] SendTxt", packet);
        // Queue answers 0 if the packet was dropped. Otherwise the count equals msgSize just when
        // nothing else was waiting.
        if (Queue(packet, "SendTxt failed.not Connected yet.") is var waiting and > 0)
            DebugHelp.LogDebug(
                "SendTxt BeginSendData Count:{0} isEmpty:{1}.",
                waiting,
                waiting == packet.msgSize
            );
    }

    /// <summary>
    /// Sends a message under a script opcode, and null as a packet without a body.
    /// </summary>
    public override void SendPkgLuaCode(int luaOpcode, ProtoBase? pb)
    {
        var name = Setting.bEnableTracePkg ? code_str.Instance.luaOpcode2str(luaOpcode) : "";
        if (pb == null)
        {
            if (Setting.bEnableTracePkg)
                DebugHelp.LogDebug("SendPkgLuaCode------->luaOpCode:{0}({1}) ", luaOpcode, name);
            SendPkg(0, (byte)ENCODE_METHOD.ENCODE_BINARY, null, 0, luaOpcode);
            return;
        }
        // Has to run before the encoding, the bytes and their count are read below. If it fails,
        // nothing is sent and no packet number is used up.
        if (!pb.packTo())
            return;
        TracePacked(
            "SendPkgLuaCode------->luaOpCode:{0}({1}） bBinOp:{2} pb.jo==null:{3}",
            luaOpcode,
            name,
            pb
        );
        SendPkg(0, EncodingOf(pb), pb.GetPackByteArray(), pb.GetPackDataCount(), luaOpcode);
    }

    /// <summary>
    /// Like SendPkgLuaCode, but the number travels as opCode with luaOpCode 0, and a failed packTo
    /// is logged.
    /// </summary>
    public override void SendPkgOpCode(int opcode, ProtoBase? pb)
    {
        if (pb != null && !pb.packTo())
        {
            DebugHelp.LogError("!packTo opcode:{0}", (opCodesCpp)opcode);
            return;
        }
        if (pb == null)
        {
            SendPkg(opcode, (byte)ENCODE_METHOD.ENCODE_BINARY, null, 0, 0);
            return;
        }
        var name = Setting.bEnableTracePkg ? code_str.Instance.opcode2str(opcode) : "";
        TracePacked(
            "SendPkgOpCode------->OpCode:{0}({1}） bBinOp:{2} pb.jo==null:{3}",
            opcode,
            name,
            pb
        );
        SendPkg(opcode, EncodingOf(pb), pb.GetPackByteArray(), pb.GetPackDataCount(), 0);
    }

    public void SendPkgJson(string route, long idSeq, JsonData? msg) =>
        SendRpc(
            new protoC2M_RPC
            {
                route = route,
                id_seq = idSeq,
                data = msg,
            }
        );

    public void SendPkgRpcJsonString(string route, long idSeq, string json_string) =>
        SendRpc(
            new protoC2M_RPC
            {
                route = route,
                id_seq = idSeq,
                json_string = json_string,
            }
        );

    /// <summary>
    /// Has to set msgtype before SendPkgLuaCode packs the message. An id_seq of 0 makes it a
    /// notification, any other, such as 7, a request.
    /// </summary>
    private void SendRpc(protoC2M_RPC message)
    {
        message.msgtype = (int)(
            message.id_seq == 0
                ? TesselNet.MessageType.MSG_NOTIFY
                : TesselNet.MessageType.MSG_REQUEST
        );
        var opcode = code_str.GetRpcC2M_Opcode(message.route);
        // A route without an opcode of its own, for which the lookup gives 0, goes out under the
        // common C2M_RPC.
        SendPkgLuaCode(opcode != 0 ? opcode : (int)luaOpCodesCore.C2M_RPC, message);
    }

    private static byte EncodingOf(ProtoBase pb) =>
        (byte)(pb.isJONull() ? ENCODE_METHOD.ENCODE_BINARY : ENCODE_METHOD.ENCODE_JSON);

    /// <summary>
    /// Compares the encoding registered for the opcode with the one the message really has. A
    /// mismatch is only logged; EncodingOf decides what is sent.
    /// </summary>
    private static void TracePacked(string format, int opcode, string name, ProtoBase pb)
    {
        if (!Setting.bEnableTracePkg)
            return;
        var isBinary = GameProtoHdlrMgr.Instance.IsBinaryEncode(opcode);
        DebugHelp.LogDebug(format, opcode, name, isBinary, pb.isJONull());
        if (isBinary != pb.isJONull())
            DebugHelp.LogDebug("(bBinOp!=(pb.jo == null))");
    }

    /// <summary>
    /// A kicked link refuses before PkgIntervalControl is asked, so the refused packet isn't
    /// counted there.
    /// </summary>
    private bool MaySend(int opCode)
    {
        if (!IsKicked())
            return PkgIntervalControl.Instance.CheckSendPkgCD(opCode);
        DebugHelp.LogApp("SendPkg neglect:IsKicked.");
        return false;
    }

    private static PKG_HEAD Pack(
        int opCode,
        int luaOpCode,
        byte encodeMethod,
        ReadOnlySpan<byte> body
    )
    {
        // An opCode of 0 becomes CLIENT_DISPATCH, and luaOpCode then tells the packets apart. Both
        // must fit into a short. The number is taken here, so a packet that Queue drops leaves a
        // gap.
        var head = new PKG_HEAD
        {
            msgSize = body.Length + PKG_HEAD.PKG_HDR_SIZE,
            opCode = (short)(opCode == 0 ? (int)opCodesCpp.CLIENT_DISPATCH : opCode),
            luaOpCode = (short)luaOpCode,
            byEncodeMethod = encodeMethod,
            Cookies3 = GetPkgSeq(),
        };
        // Writes the header from the fields set above, so it comes after them and before the body
        // is appended.
        head.packTo();
        head.GetOSProtoBase().Data.Append(body);
        return head;
    }

    /// <summary>Answers the bytes that now wait, 0 when there is no connection to wait for.</summary>
    private int Queue(PKG_HEAD packet, string warning)
    {
        // Copied out so that _lock is free again before _sendLock is taken.
        bool isConnected;
        lock (_lock)
            isConnected = _state == State.Connected;
        if (!isConnected)
        {
            DebugHelp.LogWarning(warning);
            _builder.session.OnNotConnectYet();
            return 0;
        }
        Last = (packet.Cookies3, Last.Handled);
        int waiting;
        lock (_sendLock)
        {
            _outputBuffer.Append(packet.GetOSProtoBase().Data);
            waiting = _outputBuffer.Count;
        }
        // Equal sizes mean the buffer was empty and no Send is there to take the packet. A first
        // packet of 26 gives 26 and starts one; a next of 40 gives 66 and is left to the running
        // loop.
        if (waiting == packet.msgSize)
            BeginSendData();
        return waiting;
    }

    /// <summary>
    /// After a kick or an expired ping the bytes stay in the buffer until Connect or Close clears
    /// it.
    /// </summary>
    private void BeginSendData()
    {
        if (IsKicked())
        {
            DebugHelp.LogApp("BeginSendData neglect:IsKicked.");
            return;
        }
        if (m_bPingEchoExpired)
            return;
        // The socket may have been released since Queue looked at the state, hence the null test.
        Socket? socket;
        lock (_lock)
            socket = _socket;
        if (socket == null)
            DebugHelp.LogWarning("error BeginSend.not Connected yet.");
        else
            _ = Send(socket);
    }

    /// <summary>Sends until nothing waits; bytes leave the buffer only when the system has taken them.</summary>
    private async Task Send(Socket socket)
    {
        try
        {
            while (true)
            {
                // The lock isn't held during the send. Appending meanwhile does no harm: it writes
                // only behind Count, and if the buffer grows, the old array keeps its bytes for
                // this send.
                Memory<byte> waiting;
                lock (_sendLock)
                    waiting = _outputBuffer.ByteArray.AsMemory(0, _outputBuffer.Count);
                var sent = await socket.SendAsync(waiting, SocketFlags.None).ConfigureAwait(false);
                int left;
                lock (_sendLock)
                {
                    // Connect and Close release the socket before they clear the buffer. If it is
                    // still the current one, the sent bytes are still at the front; if not, Erase
                    // would hit bytes of the next connection.
                    if (socket != _socket)
                        return;
                    // With 100 bytes waiting, 60 sent and 30 appended meanwhile, 130 becomes 70,
                    // and the loop sends those next.
                    _outputBuffer.Erase(0, sent);
                    left = _outputBuffer.Count;
                }
                DebugHelp.LogApp(
                    "BeginSendData cntOld:{0} cntNew:{1} sent:{2}.",
                    left + sent,
                    left,
                    sent
                );
                // left was read under _sendLock, so a packet queued after it became 0 finds an
                // empty buffer and starts a new Send.
                if (left == 0 || IsKicked() || m_bPingEchoExpired)
                    return;
            }
        }
        catch (Exception failure)
        {
            // Releasing the socket makes a pending send throw; that is no new failure, so the
            // session isn't told again.
            if (socket != _socket || IsKicked())
                return;
            DebugHelp.LogException(failure, "link 5");
            Fail(socket);
        }
    }
}
