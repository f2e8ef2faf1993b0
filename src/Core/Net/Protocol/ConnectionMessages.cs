/*
 * Registers the player on a new connection, answers to pings and kicks, and ends a login that the
 * server refuses. A successful registration reply stores the server's sub-version and asks for the
 * character list, which carries the login on. Refused registrations and bad initial data go to
 * LoginRefusal, which the creation of characters uses too. The registration messages and the kick
 * with a reason are read and written field by field in binary, so the order of the calls is their
 * format.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Net.Protocol;

/// <summary>Says who connects.</summary>
public sealed class protoC2S_CLIENT_REGISTER : ProtoBase
{
    public int aid;
    public int pid;
    public string key = "";

    /// <summary>
    /// Three ints, then the key with its size in front: a key of 3 bytes makes a body of 4 + 4 + 4
    /// + 4 + 3 = 19 bytes.
    /// </summary>
    public override bool packTo()
    {
        os.MarshalInt(GameSettingCommon.Instance.GAME_CORE_VERSION_ID)
            .MarshalInt(aid)
            .MarshalInt(pid)
            .MarshalString(key);
        return true;
    }

    public override bool unpackFrom()
    {
        DebugHelp.DebugAssertNoException(false, "protoC2S_CLIENT_REGISTER.unpackFrom");
        return true;
    }
}

public sealed class protoS2C_CLIENT_REGISTER : ProtoBase
{
    public byte retCode;
    public int sub_version_id;
    public int GameClientAutoReconnectTimeoutSeconds;

    public override bool packTo() => true;

    /// <summary>
    /// The return code is required, and an empty body throws. Each later int is read only if four
    /// bytes are left, so shorter replies are accepted: 5 bytes give the code and the sub-version,
    /// and the timeout stays 0.
    /// </summary>
    public override bool unpackFrom()
    {
        retCode = os.UnmarshalByte();
        if (os.Remaining >= 4)
            sub_version_id = os.UnmarshalInt();
        if (os.Remaining >= 4)
            GameClientAutoReconnectTimeoutSeconds = os.UnmarshalInt();
        return true;
    }
}

public sealed class protoC2S_CLIENT_PING : EmptyMessage;

public sealed class protoC2S_CLIENT_PING_EX : EmptyMessage;

public sealed class protoS2C_CLIENT_PING_EX : ProtoBase
{
    public override bool packTo() => true;

    public override bool unpackFrom() => true;
}

public sealed class protoS2C_CLIENT_KICKPLAYER : ReceivedMessage;

public sealed class protoCLIENT_KICKPLAYER_II : ProtoBase
{
    /// <summary>The id of the text that tells why.</summary>
    public int iReason;

    public override bool packTo() => true;

    public override bool unpackFrom()
    {
        // A body too short for an int leaves the reason at 0 instead of throwing.
        if (os.Remaining >= 4)
            iReason = os.UnmarshalInt();
        return true;
    }
}

public sealed class protoS2C_CLIENT_INIT_DATA_ERROR : ReceivedMessage;

public sealed class messageHdlr_S2C_CLIENT_REGISTER : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var reply = (protoS2C_CLIENT_REGISTER)pbase!;
        // Zero means accepted. Any other code ends the login, and the return keeps the character
        // list from being requested over the closed link.
        if (reply.retCode != 0)
        {
            DebugHelp.LogError("S2C_CLIENT_REGISTER failed.retCode:{0}", reply.retCode);
            LoginRefusal.Report($"register {reply.retCode}");
            return;
        }
        GameClient.Instance.m_server_sub_version_id = reply.sub_version_id;
        DebugHelp.LogApp(
            "S2C_CLIENT_REGISTER retCode:{0} sub_version_id:{1} GameClientAutoReconnectTimeoutSeconds:{2} .",
            reply.retCode,
            reply.sub_version_id,
            reply.GameClientAutoReconnectTimeoutSeconds
        );
        // The next step of the login; the reply is handled by
        // messageHdlr_B2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID.
        trans.SendPkgLuaCode(
            (int)luaOpCodesCore.C2B_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID,
            new protoC2B_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID()
        );
    }
}

/// <summary>
/// Reads the same message type as the plain registration but just logs the result: it neither
/// requests the characters nor reports a refusal, so it doesn't start the login a second time.
/// </summary>
public sealed class messageHdlr_S2C_CLIENT_REGISTER_EX : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var reply = (protoS2C_CLIENT_REGISTER)pbase!;
        if (reply.retCode != 0)
            DebugHelp.LogError("S2C_CLIENT_REGISTER_EX failed.retCode:{0}", reply.retCode);
        else
            DebugHelp.LogApp(
                "S2C_CLIENT_REGISTER_EX retCode:{0} sub_version_id:{1}",
                reply.retCode,
                reply.sub_version_id
            );
    }
}

public sealed class messageHdlr_S2C_CLIENT_PING_EX : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        GameClient.Instance.OnPingEcho();
        DebugHelp.LogApp("----Ping Echo");
    }
}

public sealed class messageHdlr_S2C_CLIENT_KICKPLAYER : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        DebugHelp.LogApp("kick by server ,OnPlayerKickMultiLogin");
        // Without an AppInstance the kick is logged and nothing more happens here.
        OrbekCore.Instance.AppInstance?.OnPlayerKickMultiLogin();
    }
}

public sealed class messageHdlr_CLIENT_KICKPLAYER_II : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        // Unlike the casts in the other handlers, this one accepts null or another message type
        // and then reports reason 0.
        var reason = (pbase as protoCLIENT_KICKPLAYER_II)?.iReason ?? 0;
        DebugHelp.LogApp("kick by server ,OnPlayerKickByGM iReason:{0}.", reason);
        OrbekCore.Instance.AppInstance?.OnPlayerKickByGM(reason);
    }
}

public sealed class messageHdlr_S2C_CLIENT_INIT_DATA_ERROR : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        DebugHelp.LogError("CLIENT_INIT_DATA_ERROR");
        LoginRefusal.Report("init data");
    }
}

/// <summary>Tells the login flow that the server won't let the player in, so that it ends visibly.</summary>
public static class LoginRefusal
{
    /// <summary>Gets what was refused.</summary>
    public static event Action<string>? Refused;

    /// <summary>
    /// The order counts: automatic reconnect is turned off before the link closes, so that the
    /// close isn't answered with a new attempt. Listeners come last and find the link already
    /// closed. They are also told when there is no session or link to close.
    /// </summary>
    public static void Report(string what)
    {
        var game = GameClient.Instance;
        game.EnableAutoReconnect(false, "login refused");
        game.session?.Link?.Close();
        Refused?.Invoke(what);
    }
}
