/*
 * Reads bytes from the socket, cuts them into packets and brings each to its handler. Receive
 * works off the main thread: under _lock it appends to osReceive and lets ProcessPkgsEx queue the
 * whole packets in m_listMessage. It then posts HandleReceived, which drains the queue through
 * ProcessMessage and Dispatch and calls BeginReceive again, so the chain keeps itself going. It
 * stops when the link is kicked or the socket is released or replaced. A broken stream ends in
 * Fail, but an exception in a handler is only logged.
 */
using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Net;

public sealed partial class Link
{
    private static GameSettingCommon Setting => GameSettingCommon.Instance;

    /// <summary>
    /// A second way to drain the queue beside HandleReceived; it begins no receive.
    /// </summary>
    public void ProcessLoop(float tNow) => ProcessMessageAll(tNow);

    /// <summary>Handles every packet that has arrived.</summary>
    public void ProcessMessageAll(float tNow)
    {
        // A handler may close the link; Close empties the queue, which also ends this loop.
        while (m_listMessage.Count > 0)
        {
            DebugHelp.LogDebug("link. m_listMessage.Count={0}", m_listMessage.Count);
            // Count and TryDequeue are two steps, so the queue can be emptied between them.
            if (!m_listMessage.TryDequeue(out var package))
            {
                DebugHelp.LogError("failed to get pkg.Count={0}", m_listMessage.Count);
                break;
            }
            try
            {
                ProcessMessage(package.pkg, package.os);
                // Reached also when the handler threw, because ProcessMessage catches that; Sent
                // keeps its value.
                Last = (Last.Sent, package.pkg.Cookies3);
            }
            catch (Exception failure)
            {
                // Only failures outside Dispatch get here, such as those of the script offer or
                // the handler lookup. They cost the connection, and the packets behind the failed
                // one are dropped.
                DebugHelp.LogException(failure, "ProcessMessage");
                CloseSocketNow();
                m_listMessage.Clear();
            }
        }
    }

    private void BeginReceive()
    {
        if (IsKicked())
            return;
        Socket? socket;
        // A link closed by a handler is no longer Connected, so no receive follows and the chain
        // ends here.
        lock (_lock)
            socket = _state == State.Connected ? _socket : null;
        if (socket != null)
            _ = Receive(socket, World.Current);
    }

    private async Task Receive(Socket socket, World world)
    {
        // Stays -1 when the receive throws, so that an error and an orderly end of the stream,
        // which gives 0, take the same branch below.
        var count = -1;
        try
        {
            // Always off the main thread, also when bytes already wait: cutting must not delay a frame.
            count = await socket
                .ReceiveAsync(_input, SocketFlags.None)
                .ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            DebugHelp.LogDebug("link receive ended:{0}", failure.Message);
        }
        if (count <= 0)
        {
            // After a kick the end of the connection is not reported to the session.
            if (!IsKicked())
                Fail(socket);
            return;
        }
        try
        {
            lock (_lock)
            {
                // Connect, Close and Fail swap the socket and reset osReceive under the same lock.
                // Without this test, late bytes of an old socket would be mixed into the stream of
                // the new one.
                if (socket != _socket)
                    return;
                // A packet may be spread over several reads, so bytes are gathered here and an
                // incomplete rest waits for the next read.
                osReceive.Data.Append(_input.AsSpan(0, count));
                ProcessPkgsEx();
            }
        }
        catch (InvalidDataException failure)
        {
            DebugHelp.LogException(failure, "exception ProcessPkgsEx.");
            Fail(socket);
            return;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "link 9");
            Fail(socket);
            return;
        }
        // Posted even if the read completed no packet: HandleReceived then finds nothing to handle
        // but begins the next receive, without which the link would fall silent.
        world.Post(() => HandleReceived(socket));
        Interlocked.Increment(ref arrivals);
    }

    private void HandleReceived(Socket socket)
    {
        // If the socket was given up after the post, packets still queued stay there until
        // ProcessMessageAll runs again or Close clears them.
        if (socket != _socket)
            return;
        try
        {
            ProcessMessageAll(0);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "exception ProcessMessageAll.");
        }
        // Also reached after a failure above; if that failure closed the socket, BeginReceive
        // finds none and does nothing.
        BeginReceive();
    }

    /// <summary>
    /// The caller must hold _lock, since this reads and compacts osReceive.
    /// </summary>
    private void ProcessPkgsEx()
    {
        if (IsKicked())
            return;
        var trace = Setting.bEnableTracePkg;
        // Serves the trace only. If it starts at 100 and packets of 40 and 30 follow, the trace
        // shows 100, then 60.
        var remaining = osReceive.Remaining;
        var used = PacketCutter.Cut(
            osReceive.Unread,
            package =>
            {
                var head = package.pkg;
                if (trace)
                    DebugHelp.LogApp(
                        "dataLen:{0} osReceive.Remaining:{1}",
                        head.msgSize,
                        remaining
                    );
                remaining -= head.msgSize;
                DebugHelp.DebugAssertNoException(
                    head.msgSize < Setting.MAX_PKG_OCTETS_SIZE_S2C,
                    "ProcessPkgsEx error.too big Octets.dataLen:{0}",
                    head.msgSize
                );
                // The kick flags are set while cutting, before the main thread sees the packet, so
                // sending and receiving stop at once.
                if (head.opCode == (int)opCodesCpp.CLIENT_KICKPLAYER_II)
                {
                    m_bKickedbyGM = true;
                    DebugHelp.LogApp("CLIENT_KICKPLAYER_II!");
                }
                else if (head.opCode == (int)opCodesCpp.S2C_CLIENT_KICKPLAYER)
                {
                    m_bKickedDuplicatedLogin = true;
                    DebugHelp.LogApp("S2C_CLIENT_KICKPLAYER!");
                }
                // The kick packet is queued as well, so its handler still runs; the answer below
                // is false from then on.
                m_listMessage.Enqueue(package);
                if (trace)
                    TraceHead("[Link] receive", head);
                return !IsKicked();
            }
        );
        // Drops the bytes of the packets that were cut; the start of an incomplete one remains for
        // the next read.
        osReceive.CompactBuf(used);
        if (trace && osReceive.Remaining >= PKG_HEAD.PKG_HDR_SIZE)
            DebugHelp.LogApp(
                "dataLen:{0} osReceive.Remaining:{1}",
                BinaryPrimitives.ReadInt32LittleEndian(osReceive.Unread),
                osReceive.Remaining
            );
    }

    /// <summary>
    /// Offers the packet to the scripts first, then to the handler registered for its DispatchId.
    /// Without such a handler the script offer was all.
    /// </summary>
    private void ProcessMessage(PKG_HEAD pkg, OctetsStream os)
    {
        var trace = Setting.bEnableTracePkg;
        var method = (ENCODE_METHOD)pkg.byEncodeMethod;
        var text = method == ENCODE_METHOD.ENCODE_JSON ? Encoding.UTF8.GetString(os.Unread) : "";
        if (trace)
        {
            TraceHead("<<<<<<<<<", pkg);
            if (GameClient.Instance.IsOpCodeToDumpBin(pkg.luaOpCode))
                Dump(os, text);
        }
        // Offer gets text by reference: what it puts there is what Dispatch parses, unless the
        // encoding makes Dispatch decode the body itself.
        if (pkg.luaOpCode > 0)
            ScriptReceiving.Offer(pkg, method, os, ref text);

        var id = pkg.DispatchId;
        var hdlr = MessageHdlrMgr.Instance.GetHdlrById(id);
        if (trace)
            DebugHelp.LogDebug(
                "<<<<-------received opCode:{0} luaOpCode:{1}({2}) hdlr:{3}  Length:{4} text:{5}",
                pkg.opCode,
                pkg.luaOpCode,
                code_str.Instance.luaOpcode2str(pkg.luaOpCode),
                hdlr,
                os.Data.Capacity,
                Setting.bEnableTracePkgContent ? Secrets.Mask(text) : ""
            );
        if (hdlr == null)
            return;
        try
        {
            Dispatch(pkg, method, os, text, hdlr);
        }
        catch (Exception failure)
        {
            // Swallowed here, so one failing handler doesn't cost the connection.
            DebugHelp.LogException(
                failure,
                "link 2 <<<<-critical exception.------received opCode:{0} luaOpCode:{1}({2}) text:{3} hdlr:{4}",
                pkg.opCode,
                pkg.luaOpCode,
                code_str.Instance.luaOpcode2str(pkg.luaOpCode),
                Secrets.Mask(text),
                hdlr
            );
        }
    }

    /// <summary>Logs the bytes of a body, those of secrets in a JSON text aside.</summary>
    private static void Dump(OctetsStream os, string text)
    {
        var shown = Secrets.Mask(text);
        var bytes = shown == text ? os.Unread.ToArray() : Encoding.UTF8.GetBytes(shown);
        CUtil.dumpHex(bytes, bytes.Length, "");
    }

    private void Dispatch(
        PKG_HEAD pkg,
        ENCODE_METHOD method,
        OctetsStream os,
        string text,
        MessageHdlr hdlr
    )
    {
        // A callback that isn't set gives an empty text, and then no JSON is parsed. JSON text was
        // decoded by the caller, and ENCODE_TABLE_COMPRESS relies on what the script offer left in
        // text.
        switch (method)
        {
            case ENCODE_METHOD.ENCODE_PROTOBUF2JSON:
                text = LUA_CB_MGR.Instance.cb_Protobuf2Json?.Invoke(os, pkg.luaOpCode) ?? "";
                break;
            case ENCODE_METHOD.ENCODE_TABLE2BIN:
                text = LUA_CB_MGR.Instance.cb_bin2table?.Invoke(os, pkg.luaOpCode) ?? "";
                DebugHelp.LogDebug("ENCODE_TABLE2BIN txt:{0}.", Secrets.Mask(text));
                break;
            case ENCODE_METHOD.ENCODE_JSON_COMPRESS:
                text = LUA_CB_MGR.Instance.cb_JsonstringDecompress?.Invoke(os) ?? "";
                DebugHelp.LogDebug("ENCODE_JSON_COMPRESS txt:{0}.", Secrets.Mask(text));
                break;
            case ENCODE_METHOD.ENCODE_TABLE_COMPRESS:
                DebugHelp.LogDebug("ENCODE_TABLE_COMPRESS txt:{0}.", Secrets.Mask(text));
                break;
        }
        // JSON already attached to the packet is kept and not parsed a second time.
        if (
            method is not (ENCODE_METHOD.ENCODE_BINARY or ENCODE_METHOD.ENCODE_PROTOBUF)
            && text != ""
        )
            pkg.SetJO(pkg.GetJO() ?? JsonData.Parse(text));
        var message = ProtoMapping.Instance.unpackFrom(
            pkg.DispatchId,
            pkg.GetJO(),
            os.Data.GetBytes(), // also what a script has read of it already
            out _
        );
        if (message == null && pkg.luaOpCode != 0)
            DebugHelp.LogDebug("null == pb  luaOpCode:{0} opCode:{1}", pkg.luaOpCode, pkg.opCode);
        // A null message is passed on too, so handlers must accept null. The JSON is detached
        // right afterwards; a handler that needs it later has to take it out during the call.
        hdlr.processMessage(this, message);
        message?.SetJO(null);
        message?.ClearOS();
    }

    /// <summary>
    /// Shows the size in decimal and hex, 26 as 26=0X1A; idSeq is the packet's number from
    /// Cookies3.
    /// </summary>
    private static void TraceHead(string what, PKG_HEAD pkg) =>
        DebugHelp.LogDebug(
            "{0} opCode:{1} luaOpCode:{2}({3}) byEncodeMethod:{4} msgSize:{5}=0X{5:X} idSeq:{6}",
            what,
            pkg.opCode,
            pkg.luaOpCode,
            code_str.Instance.luaOpcode2str(pkg.luaOpCode),
            pkg.byEncodeMethod,
            pkg.msgSize,
            pkg.Cookies3
        );
}
