using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Practice.Game.Features;
using Saltmere.Practice.Game.Features.World;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game;

/// <summary>The steps from a new connection to a player in the game; each is refused out of turn.</summary>
internal sealed class Login(GameServer server)
{
    private const int WrongKey = 1;
    private const int SubVersion = 1;

    private int playerId;
    private string key = "";
    private Changes? missed;

    public Player? Player { get; private set; }

    /// <summary>Whose key came; 0 before.</summary>
    public int Account { get; private set; }

    /// <summary>Whether a valid key came.</summary>
    public bool HasRegistered => playerId != 0;

    public bool HasEntered { get; private set; }

    /// <summary>Answers false when the connection must end.</summary>
    public bool Handle(
        PlayerConnection connection,
        PKG_HEAD head,
        OctetsStream body,
        int reconnectSeconds
    )
    {
        if (
            head.opCode
            is (short)opCodesCpp.C2S_CLIENT_REGISTER
                or (short)opCodesCpp.C2S_CLIENT_REGISTER_EX
        )
            return !HasRegistered
                && server.IsOpen
                && Register(connection, head.opCode, body, reconnectSeconds);
        if (!HasRegistered)
            return false;
        switch ((luaOpCodesCore)head.luaOpCode)
        {
            case luaOpCodesCore.C2B_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID:
                connection.SendJson(
                    (int)luaOpCodesCore.B2C_CHARACTER_GET_CHARACTER_LIST_BY_PLAYER_ID,
                    ListCharacters()
                );
                break;
            case luaOpCodesCore.C2B_CHARACTER_CREATE_NEW_CHARACTER:
                connection.SendJson(
                    (int)luaOpCodesCore.B2C_CHARACTER_CREATE_NEW_CHARACTER,
                    CreateCharacter(JsonData.Parse(body.Unread))
                );
                break;
            case luaOpCodesCore.C2B_CHARACTER_CHARACTER_LOGIN:
                return LogIn(connection);
            default:
                Log.Warning($"Practice server: nothing answers message {head.DispatchId}");
                break;
        }
        return true;
    }

    public Reply Enter(JsonData data)
    {
        var given = JsonUtil.GetString(data, "signed_key", "")!;
        // He asks for everything now, and begins without a developer's help.
        missed = null;
        Player?.Aid = new FightAid();
        // The key was proved when this connection registered. A newer login of the same account doesn't take it
        // back: that one throws this one out as soon as it plays.
        HasEntered = Player != null && given == key;
        return HasEntered ? Reply.Ok() : Reply.Refuse("wrong key");
    }

    /// <summary>What the login brought, for a client that came back by itself and knows the rest.</summary>
    public Changes? TakeMissed()
    {
        var taken = missed;
        missed = null;
        return taken;
    }

    private bool Register(
        PlayerConnection connection,
        short opcode,
        OctetsStream body,
        int reconnectSeconds
    )
    {
        body.UnmarshalInt();
        var account = body.UnmarshalInt();
        var player = body.UnmarshalInt();
        key = body.UnmarshalString();
        var isRight = server.Keys.IsValid(account, player, key);
        (Account, playerId) = isRight ? (account, player) : (0, 0);
        var answer =
            opcode == (int)opCodesCpp.C2S_CLIENT_REGISTER
                ? opCodesCpp.S2C_CLIENT_REGISTER
                : opCodesCpp.S2C_CLIENT_REGISTER_EX;
        connection.SendBinary(
            (int)answer,
            0,
            new OctetsStream()
                .MarshalByte(isRight ? (byte)0 : (byte)WrongKey)
                .MarshalInt(SubVersion)
                .MarshalInt(reconnectSeconds)
        );
        return isRight;
    }

    private JsonData ListCharacters()
    {
        var player = server.Players.Get(playerId);
        var role = player["role"];
        var characters = JsonData.NewArray();
        if (player.HasCharacter)
            characters.Add(
                new JsonData
                {
                    ["level"] = role["level"],
                    ["id"] = role["uid"],
                    ["picture"] = role["head"],
                    ["nick"] = role["nick"],
                    ["gender"] = 0,
                }
            );
        return new JsonData
        {
            ["is_ban"] = 0,
            ["ban_expire"] = "",
            ["rsp_code_id"] = 0,
            ["count"] = characters.Count,
            ["arr_character"] = characters,
        };
    }

    private JsonData CreateCharacter(JsonData wanted)
    {
        var player = server.Players.Get(playerId);
        if (!player.HasCharacter)
            player.Change(() =>
            {
                var nick = JsonUtil.GetString(wanted, "nick", "")!;
                // The client's stand-in until the player has chosen a name.
                if (nick == $"pid{playerId}")
                    nick = server.Keys.NameOf(playerId) ?? "";
                if (!server.Players.IsNameFree(nick, player))
                    nick = $"Admiral {playerId}";
                var head = wanted.Int("head");
                if (server.Tables.PlayerHeadIcon().GetItem(head) == null)
                    head = 0;
                new NewPlayer(server.Tables).Create(player, nick, head);
                return Reply.Ok();
            });
        return new JsonData
        {
            ["rsp_code_id"] = 0,
            ["character_id"] = player["role"]["uid"],
            ["error_id"] = 0,
        };
    }

    private bool LogIn(PlayerConnection connection)
    {
        var (player, guilds) = (server.Players.Get(playerId), server.Guilds.File);
        if (!player.HasCharacter)
            return false;
        var request = new Request(player, "", new JsonData(), connection, server);
        try
        {
            player.Change(Arrive);
        }
        catch (Exception failure) when (failure is not (IOException or UnauthorizedAccessException))
        {
            Log.Exception(failure, $"Practice server, player {playerId} can't log in");
            request = new Request(player, "", new JsonData(), connection, server);
            GoBack();
        }
        Dues.Settle(request, isArrival: true);
        player.Remember();
        guilds.Remember();
        if (server.Find(playerId) is { } other && other != connection)
            other.KickForOtherLogin();
        Player = player;
        connection.Admit();
        missed = request.Changes;
        // A client that comes back by itself sends no entry request: the key it registered with has proved it.
        HasEntered = true;
        connection.SendJson(
            (int)luaOpCodesCore.B2C_CHARACTER_CHARACTER_LOGIN,
            new JsonData { ["error_msg"] = "" }
        );
        var role = Player["role"];
        connection.SendJson(
            (int)luaOpCodes.M2C_CHARACTER_GET_CHARACTER_BASE,
            new JsonData
            {
                ["server_time"] = ServerTime.Now,
                ["uid"] = role["uid"],
                ["level"] = role["level"],
                ["nick"] = role["nick"],
                ["is_gm"] = role.Int("is_gm"),
            }
        );
        return true;

        // A state that no login can read would keep him out for good. Where an earlier one is no better, he comes as he is.
        void GoBack()
        {
            try
            {
                player.Change(() =>
                {
                    if (!player.Return())
                        return Reply.Refuse("no earlier login is known");
                    Mailbox.TellOfReturn(request);
                    return Arrive();
                });
            }
            catch (Exception failure)
                when (failure is not (IOException or UnauthorizedAccessException))
            {
                Log.Exception(failure, $"Practice server, player {playerId}, his last login");
            }
        }

        Reply Arrive()
        {
            NewPlayer.Complete(player);
            Tutorial.EndIfOver(player);
            new CaptainSkills(server.Tables).Teach(player);
            // Tables may have changed since.
            Research.KeepToTables(server.Tables, player);
            new ShipSums(server.Tables, player).Refresh();
            return Reply.Ok();
        }
    }
}
