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
}

/// <summary>One request of a player.</summary>
public sealed record Request(
    Player Player,
    string Route,
    JsonData Data,
    PlayerConnection Connection
);

/// <summary>Answers the requests of one feature. All such classes of this room are found and used.</summary>
public interface IRouteGroup
{
    void AddTo(Routes routes);
}

/// <summary>Which function answers which route.</summary>
public sealed class Routes
{
    private readonly Dictionary<string, Func<Request, Reply>> answers = [];

    public Routes()
    {
        foreach (var type in typeof(Routes).Assembly.GetTypes())
            if (type is { IsAbstract: false } && typeof(IRouteGroup).IsAssignableFrom(type))
                ((IRouteGroup)Activator.CreateInstance(type)!).AddTo(this);
    }

    public void Add(string route, Func<Request, Reply> answer) => answers.Add(route, answer);

    public Func<Request, Reply>? Find(string route) => answers.GetValueOrDefault(route);
}
