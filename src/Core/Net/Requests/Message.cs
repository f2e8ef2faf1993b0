using Saltmere.Core.Json;

namespace TesselNet;

public enum MessageType
{
    MSG_REQUEST = 0,
    MSG_NOTIFY = 1,
    MSG_RESPONSE = 2,
    MSG_PUSH = 3,
}

/// <summary>Whether an answer came at all; what the server says is the "code" inside it.</summary>
public enum StatusCode
{
    SUCCESS = 0,
    TIMEOUT = -1,
}

public enum NetWorkState
{
    CLOSED = 0,
    CONNECTING = 1,
    CONNECTED = 2,
    KICK = 3,
    DISCONNECTED = 4,
    TIMEOUT = 5,
    ERROR = 6,
}

/// <summary>A received reply or push.</summary>
public sealed class Message
{
    public MessageType type;
    public string route = "";
    public long idSeq;
    public JsonData? data;
    public string? json_string;
}

/// <summary>A reply as features see it; code 200 is success.</summary>
public sealed class RequestData
{
    /// <param name="msg">The server's own words, which nobody gets to see.</param>
    public RequestData(int code, string? msg, JsonData? jsonObject) =>
        (Code, JsonObject) = (code, jsonObject);

    public int Code { get; }

    public JsonData? JsonObject { get; }

    public override string ToString() => nameof(RequestData);
}
