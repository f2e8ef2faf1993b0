/*
 * Leads a registered player from the character list to a character's login, and logs how the
 * server's clock compares with the client's. The list's handler logs in the first character, or
 * asks for a new one when the list is empty; the creation's handler then logs in the character
 * that was made. Both go through CharacterLogin, which also notes the character in
 * heroInfo.role_id. Received messages fill their fields from JSON in Read, and sent ones build
 * their JSON in Write.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Core.Net.Protocol;

public sealed class protoC2B_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID : EmptyMessage;

/// <summary>One character of the account.</summary>
public sealed class CHARACTER_BASIC_INFO
{
    public int haircolor;
    public int level;
    public int character_id;
    public int picture;
    public string nick = "";
    public int gender;
}

public sealed class protoB2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID : ReceivedMessage
{
    public int is_ban;
    public string ban_expire = "";
    public int error_id;
    public int rsp_code_id;
    public readonly List<CHARACTER_BASIC_INFO> CharacterList = [];

    protected override void Read()
    {
        is_ban = GetJOInt32("is_ban");
        ban_expire = GetJOString("ban_expire");
        rsp_code_id = GetJOInt32("rsp_code_id");
        // The announced count drives the loop, not the array's length: entries beyond it are
        // ignored, and with a count of 0 the array may be missing.
        var count = GetJOInt32("count");
        var characters = GetJOArray("arr_character");
        for (var i = 0; i < count; i++)
        {
            // A missing array or a null entry ends the read with an exception, so no handler works
            // on half a list. With a count of 2 and no array, it fails at once with "2 characters
            // are announced, 0 came".
            var entry =
                characters?[i]
                ?? throw new InvalidDataException($"{count} characters are announced, {i} came");
            // An entry that isn't an object holds no fields of its own; they are then looked up in
            // jo, so each such entry yields the same values.
            var from = entry.IsObject ? entry : jo;
            CharacterList.Add(
                new CHARACTER_BASIC_INFO
                {
                    level = GetJOInt32("level", from),
                    character_id = GetJOInt32("id", from),
                    picture = GetJOInt32("picture", from),
                    nick = GetJOString("nick", from),
                    gender = GetJOInt32("gender", from),
                }
            );
        }
    }
}

public sealed class protoC2B_CHARACTER_CREATE_NEW_CHARACTER : SentMessage
{
    public int aid;
    public int player_id;
    public string nick = "";
    public int picture;
    public int haircolor;
    public int head;
    public int gender;

    /// <summary>
    /// The keys are what goes over the wire. A field can be renamed freely, but its key must stay
    /// as the server knows it.
    /// </summary>
    protected override JsonData Write() =>
        new()
        {
            ["aid"] = aid,
            ["player_id"] = player_id,
            ["nick"] = nick,
            ["picture"] = picture,
            ["haircolor"] = haircolor,
            ["head"] = head,
            ["gender"] = gender,
        };
}

public sealed class protoB2C_CHARACTER_CREATE_NEW_CHARACTER : ReceivedMessage
{
    public int rsp_code_id;
    public int character_id;
    public int error_id;

    protected override void Read()
    {
        rsp_code_id = GetJOInt32("rsp_code_id");
        character_id = GetJOInt32("character_id");
        error_id = GetJOInt32("error_id");
    }
}

public sealed class protoC2B_CHARACTER_CHARACTER_LOGIN : SentMessage
{
    public int cid;
    public int product_id;
    public int line_id;
    public string ctime = "";
    public int browser_id;

    protected override JsonData Write() =>
        new()
        {
            ["cid"] = cid,
            ["product_id"] = product_id,
            ["line_id"] = line_id,
            ["ctime"] = ctime,
            ["browser_id"] = browser_id,
        };
}

public sealed class protoB2C_CHARACTER_CHARACTER_LOGIN : ReceivedMessage
{
    public int area_id;
    public int player_id;
    public string error_msg = "";

    protected override void Read() => error_msg = GetJOString("error_msg");
}

public sealed class protoB2C_GET_SERVER_TIME : ReceivedMessage
{
    public int is_can_join_tianmo;
    public int is_can_join_3v3;
    public int is_ping;
    public int is_can_join_fuzhan;
    public int is_can_join_longmai;
    public int is_can_join_renlang;
    public int is_can_join_bestteam;
    public int is_can_join_data_center;
    public int timezone;
    public int rsp_code_id;
    /// <summary>
    /// In seconds: the handler subtracts it from the client's time in seconds.
    /// </summary>
    public int server_time;
    public string dtime = "";
    public string ctime = "";
    public int is_can_join_shengcun;
    public int ping_interval;
    public int is_can_join_top_pk = -1;
    public string ntime_str = "";

    protected override void Read()
    {
        is_can_join_tianmo = GetJOInt32("is_can_join_tianmo");
        is_can_join_3v3 = GetJOInt32("is_can_join_3v3");
        is_ping = GetJOInt32("is_ping");
        is_can_join_fuzhan = GetJOInt32("is_can_join_fuzhan");
        is_can_join_longmai = GetJOInt32("is_can_join_longmai");
        is_can_join_renlang = GetJOInt32("is_can_join_renlang");
        is_can_join_bestteam = GetJOInt32("is_can_join_bestteam");
        is_can_join_data_center = GetJOInt32("is_can_join_data_center");
        timezone = GetJOInt32("timezone");
        rsp_code_id = GetJOInt32("rsp_code_id");
        server_time = GetJOInt32("server_time");
        dtime = GetJOString("dtime");
        ctime = GetJOString("ctime");
        is_can_join_shengcun = GetJOInt32("is_can_join_shengcun");
        ping_interval = GetJOInt32("ping_interval");
        ntime_str = GetJOString("ntime_str");
    }
}

public sealed class messageHdlr_B2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        // The cast relies on the registration, which pairs this handler with this message type
        // under one id. Another type would throw here, and null would throw at the access to
        // CharacterList.
        var list = ((protoB2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID)pbase!).CharacterList;
        DebugHelp.LogApp("CharacterList count :{0}.", list.Count);
        // The order in which the server lists the characters decides: the first is logged in and
        // the others aren't considered.
        if (list.Count > 0)
        {
            CharacterLogin.Send(trans, list[0].character_id);
            DebugHelp.LogApp(
                "send C2B_CHARACTER_CHARACTER_LOGIN cid/role_id:{0}",
                list[0].character_id
            );
            return;
        }
        var hero = GameClient.Instance.heroInfo;
        // Clears the id of an earlier character; CharacterLogin sets the new one once the creation
        // has been answered.
        hero.role_id = 0;
        DebugHelp.LogApp("not character set role_id:{0}.", hero.role_id);
        // The account and player numbers and a name made from the latter are filled in, so player
        // 42 asks for "pid42". Picture, hair colour, head and gender go out as 0.
        trans.SendPkgLuaCode(
            (int)luaOpCodesCore.C2B_CHARACTER_CREATE_NEW_CHARACTER,
            new protoC2B_CHARACTER_CREATE_NEW_CHARACTER
            {
                aid = hero.current_aid,
                player_id = hero.current_player_id,
                nick = $"pid{hero.current_player_id}",
            }
        );
    }
}

public sealed class messageHdlr_B2C_CHARACTER_CREATE_NEW_CHARACTER : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var reply = (protoB2C_CHARACTER_CREATE_NEW_CHARACTER)pbase!;
        DebugHelp.LogApp("B2C_CHARACTER_CREATE_NEW_CHARACTER error_id:{0}", reply.error_id);
        // Only error_id decides here; rsp_code_id isn't looked at. The return matters, because the
        // refusal closes the link and character_id must not be used for a login.
        if (reply.error_id != 0)
        {
            LoginRefusal.Report($"character {reply.error_id}");
            return;
        }
        CharacterLogin.Send(trans, reply.character_id);
        DebugHelp.LogApp(" CREATE_NEW_CHARACTER role_id:{0}.", reply.character_id);
    }
}

internal static class CharacterLogin
{
    /// <summary>
    /// Sends cid alone with a value; the message's other fields go out with their defaults. Called
    /// for a listed character as well as for a new one.
    /// </summary>
    public static void Send(ITransporter trans, int character)
    {
        trans.SendPkgLuaCode(
            (int)luaOpCodesCore.C2B_CHARACTER_CHARACTER_LOGIN,
            new protoC2B_CHARACTER_CHARACTER_LOGIN { cid = character }
        );
        // Set as soon as the login is sent, without waiting for its answer, so handlers of later
        // messages already find the id. If the send throws, the former id stays.
        GameClient.Instance.heroInfo.role_id = character;
    }
}

/// <summary>
/// Just logs the answer. The entry into the game goes on with the character's base data, which
/// arrives as a message of its own.
/// </summary>
public sealed class messageHdlr_B2C_CHARACTER_CHARACTER_LOGIN : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        DebugHelp.LogApp(
            "B2C_CHARACTER_CHARACTER_LOGIN error_msg:{0}",
            ((protoB2C_CHARACTER_CHARACTER_LOGIN)pbase!).error_msg
        );
}

public sealed class messageHdlr_B2C_GET_SERVER_TIME : MessageHdlr
{
    public override void processMessage(ITransporter trans, ProtoBase? pbase)
    {
        var reply = (protoB2C_GET_SERVER_TIME)pbase!;
        // TimeGapNow is positive when the client's clock is ahead: client 1005 and server 1000
        // give 5. The handler reports the figures and corrects no clock.
        DebugHelp.LogApp(
            "B2C_GET_SERVER_TIME rsp_code_id:{0} ntime_str:{1} localtime:{2} TimeGapOrigin:{3} TimeGapNow:{4} deltaTime:{5}",
            reply.rsp_code_id,
            reply.ntime_str,
            DateTime.Now,
            TimeSync.Instance.GetTimeGap(),
            TimeSync.GetClientTimeNowSec() - reply.server_time,
            Clock.Delta
        );
    }
}
