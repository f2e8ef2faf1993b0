/*
 * Fills the handler registry of the game: InitGameProto runs the basic registration, then the
 * opcode enum, then one registration per module. Add passes a single opcode on to
 * GameProtoHdlrMgr.
 */
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Net;

/// <summary>Registers all messages of the game, once a process.</summary>
public static class InitGame_Proto
{
    public static bool bInitGameProtoWanted = true;

    public static void InitGameProto()
    {
        if (!bInitGameProtoWanted)
            return;
        // Cleared before the work, so a repeated or nested call returns at once, and a module that
        // throws isn't tried again until the flag is set back to true.
        bInitGameProtoWanted = false;
        InitGame_ProtoBasic.InitGameProtoBasic();
        code_str.Instance.RegisterLuaOpCode<enumLuaOpCodeGame>();
        InitGame_Proto_Achievement.InitPkgHdlrAll();
        InitGame_Proto_Fight.InitPkgHdlrAll();
        InitGame_Proto_Activity.InitPkgHdlrAll();
        proto_init_helldog.InitPkgHdlrAll();
        proto_init_reward.InitPkgHdlrAll();
        proto_init_shop.InitPkgHdlrAll();
        proto_init_ship.InitPkgHdlrAll();
        proto_init_GuildLog.InitPkgHdlrAll();
        InitGame_Proto_Build.InitPkgHdlrAll();
        InitGame_Proto_Pvp.InitPkgHdlrAll();
        proto_init_arena.InitPkgHdlrAll();
        proto_bag_init.InitPkgHdlrAll();
        proto_init_FleetTogInfo.InitPkgHdlrAll();
        proto_init_download.InitPkgHdlrAll();
    }

    /// <summary>For scripts; the modules set their own pacing.</summary>
    public static void SetPkgIntervalControlAll() { }

    /// <summary>
    /// The registry is keyed by the number behind the opcode; without a handler, null is registered
    /// beside the message.
    /// </summary>
    internal static void Add(
        enumLuaOpCodeGame opcode,
        ProtoBase message,
        MessageHdlr? handler = null
    ) => GameProtoHdlrMgr.Instance.RegisterPkgHdlr((int)opcode, message, handler);
}
