/*
 * Gathers the events of three services into one request format. Each subclass gives its name to
 * the base class and passes its events to Tell, which builds the JSON and sends it to the "events"
 * page in a background job. Nobody waits for the answer, so callers don't learn whether an event
 * arrived.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Sends events to the maker's service, which keeps them for all three.</summary>
internal abstract class EventService(string name)
{
    protected void Tell(string key, IReadOnlyList<EventValue> values, float? sum = null)
    {
        var told = new JsonData();
        // A long of 5 is sent as the number 5, any other type as its text. If a key occurs twice,
        // the later value stands.
        foreach (var (value, content) in values)
            told[value] = content is long number ? number : content.ToString();
        var request = new JsonData
        {
            ["service"] = name,
            ["event"] = key,
            ["values"] = told,
        };
        // A sum of 0 is sent; only null leaves the field out.
        if (sum is { } amount)
            request["sum"] = (double)amount;
        Background.Run(() => SdkClient.Ask("events", request));
    }
}

/// <summary>Takes events, but has no accounts here.</summary>
internal sealed class SocialNetwork() : EventService("social"), ISocialNetwork
{
    public bool IsInitialized { get; private set; }

    public void Initialize(Action onComplete, Action<bool> onVisible)
    {
        // Set before the callback, which may already ask for it.
        IsInitialized = true;
        onComplete();
    }

    public void LogOut() { }

    /// <summary>
    /// Answers on the caller's thread before it returns.
    /// </summary>
    public void LogIn(string[] permissions, Action<SocialLogin?> onResult) =>
        onResult(new SocialLogin(SdkError.Unavailable.Situation, false, null, ""));

    public void Send(string name, float? sum, IReadOnlyList<EventValue> values) =>
        Tell(name, values, sum);
}

internal sealed class Attribution() : EventService("attribution"), IAttribution
{
    public void SetCustomerUserId(string id) { }

    public void Initialize(string developerKey, string applicationId, string callbackObject) { }

    public void Send(string name, IReadOnlyList<EventValue> values) => Tell(name, values);
}

internal sealed class Analytics() : EventService("analytics"), IAnalytics
{
    public void Check(Action<string> onComplete) => Background.Run(() => onComplete(""));

    public void Send(string name, IReadOnlyList<EventValue> values) => Tell(name, values);
}
