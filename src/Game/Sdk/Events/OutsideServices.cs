namespace Saltmere.Game.Sdk;

/// <summary>How a login at the social network ended. The raw text may hold the token.</summary>
public sealed record SocialLogin(
    string? Error,
    bool IsCancelled,
    string? RawResult,
    string AccessToken
);

/// <summary>A value that goes with an event; texts and whole numbers.</summary>
public readonly record struct EventValue(string Name, object Value);

/// <summary>The social network: logins, and events of the player.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }

    /// <param name="onVisible">Hears whether the game is shown or covered by the network's own pages.</param>
    void Initialize(Action onComplete, Action<bool> onVisible);

    void LogOut();

    void LogIn(string[] permissions, Action<SocialLogin?> onResult);

    void Send(string name, float? sum, IReadOnlyList<EventValue> values);
}

/// <summary>Finds out where players come from.</summary>
public interface IAttribution
{
    void SetCustomerUserId(string id);

    void Initialize(string developerKey, string applicationId, string callbackObject);

    void Send(string name, IReadOnlyList<EventValue> values);
}

/// <summary>Counts what players do.</summary>
public interface IAnalytics
{
    /// <summary>The answer may come on any thread: empty when the service can be used, else why not.</summary>
    void Check(Action<string> onComplete);

    void Send(string name, IReadOnlyList<EventValue> values);
}

/// <summary>The three services that hear of the player's milestones; tests put others in their place.</summary>
public static class OutsideServices
{
    public static ISocialNetwork Social { get; set; } = new Desktop.SocialNetwork();

    public static IAttribution Attribution { get; set; } = new Desktop.Attribution();

    public static IAnalytics Analytics { get; set; } = new Desktop.Analytics();
}
