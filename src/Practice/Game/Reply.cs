using Saltmere.Core.Json;
using Saltmere.Core.Net;

namespace Saltmere.Practice.Game;

/// <summary>What a request gets back: 200 with a result, or another code.</summary>
public readonly record struct Reply(int Code, JsonData? Result, string Error = "")
{
    public static Reply Ok(JsonData? result = null) => new(ErrorCode.OK, result ?? new JsonData());

    /// <summary>A result of one member.</summary>
    public static Reply Ok(string name, JsonData? value) => Ok(new JsonData { [name] = value });

    public static Reply Refuse(int code, string error) => new(code, null, error);

    public static Reply Refuse(string error) => Refuse(ErrorCode.FAIL, error);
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
}
