using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>Why a request is refused: rows of the table of codes, whose texts the player gets to see.</summary>
public enum Refusal
{
    Failed = 1,
    Diamonds = 4,
    NotOpenYet = 22,
    Taken = 23,
    NothingThere = 25,
    UnfitName = 26,
    NameTaken = 27,
    NoWeapons = 2015,
}

/// <summary>What a request gets back: 200 with a result, or another code.</summary>
public readonly record struct Reply(int Code, JsonData? Result, string Error = "")
{
    public bool IsOk => Code == ErrorCode.OK;

    public static Reply Ok(JsonData? result = null) => new(ErrorCode.OK, result ?? new JsonData());

    /// <summary>A result of one member.</summary>
    public static Reply Ok(string name, JsonData? value) => Ok(new JsonData { [name] = value });

    public static Reply Refuse(Refusal why, string error = "") => new((int)why, null, error);

    /// <summary>For what the player can do nothing about; the error is for logs.</summary>
    public static Reply Refuse(string error) => Refuse(Refusal.Failed, error);
}

/// <summary>One request or numbered message of a player.</summary>
public sealed record Request(
    Player Player,
    string Route,
    JsonData Data,
    PlayerConnection Connection,
    GameServer Server
)
{
    public int Int(string name) => JsonUtil.GetInt32(Data, name, 0);

    public string Text(string name) => JsonUtil.GetString(Data, name, "")!;

    /// <summary>Tells the client, behind the reply, what the player's character has now.</summary>
    public void TellRole() =>
        Connection.PushAfterReply(ProtocolEvent.ON_ROLE_CHANGE, Player["role"]);
}
