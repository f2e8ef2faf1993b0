using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Practice.Game;

/// <summary>
/// What a request changed for its player. All of it goes out behind the reply, each kind in one push with whole things
/// as they are by then, so a feature may tell of the same thing as often as it likes.
/// </summary>
public sealed class Changes
{
    /// <summary>Each kind may name things of those before it, which the client then knows.</summary>
    private static readonly string[] Order =
    [
        ProtocolEvent.ON_BAG_CHANGE,
        ProtocolEvent.ON_CAPTAIN_CHANGE,
        ProtocolEvent.ON_SAILOR_CHANGE,
        ProtocolEvent.ON_SHIP_CHANGE,
        ProtocolEvent.ON_FLEET_CHANGE,
        ProtocolEvent.ON_BUILD_CHANGE,
        ProtocolEvent.ON_ROLE_CHANGE,
    ];

    private readonly OrderedDictionary<string, JsonData> parts = [];
    private readonly Dictionary<string, JsonData> wholes = [];
    private readonly List<(string Push, JsonData State)> steps = [];

    private readonly List<(enumLuaOpCodeGame Message, JsonData Body)> messages = [];

    private readonly List<Action> later = [];

    /// <summary>What earlier changes of the same request have told.</summary>
    private Changes? earlier;

    /// <summary>Rewards that the client shows once it knows all the rest.</summary>
    internal List<JsonData> Shown { get; } = [];

    /// <summary>Tells all of a small feature, as it is when the push goes out.</summary>
    public void Tell(string push, JsonData feature)
    {
        wholes[push] = feature;
        Part(push);
    }

    /// <summary>Tells a feature as it is at this moment, ahead of what becomes of it.</summary>
    public void TellNow(string push, JsonData feature) =>
        steps.Add((push, JsonData.Parse(feature.ToString())!));

    /// <summary>Tells of one thing in a list.</summary>
    public void Tell(string push, string list, JsonData item)
    {
        var items = Part(push)[list] ??= JsonData.NewArray();
        if (!items.Items.Contains(item))
            items.Add(item);
    }

    /// <summary>Tells a single value.</summary>
    public void TellValue(string push, string name, JsonData value) => Part(push)[name] = value;

    /// <summary>Sends a numbered message once all else is told.</summary>
    public void Tell(enumLuaOpCodeGame message, JsonData body) => messages.Add((message, body));

    /// <summary>
    /// Runs once the change is on the disk, and never when it is undone. All that a change does outside the player's and the guilds'
    /// files belongs here: other players' mail and what their clients hear.
    /// </summary>
    internal void OnceSaved(Action act) => later.Add(act);

    /// <summary>The change is on the disk. What is wrong with somebody else's file doesn't concern the player who asks.</summary>
    internal void Keep(Changes before)
    {
        earlier = before;
        Finish();
    }

    internal void Send(PlayerConnection connection)
    {
        earlier?.Send(connection);
        Finish();
        foreach (
            var name in Order.Concat(steps.Select(step => step.Push)).Concat(parts.Keys).Distinct()
        )
        {
            foreach (var step in steps)
                if (step.Push == name)
                    connection.Push(name, step.State);
            if (parts.TryGetValue(name, out var part))
                connection.Push(name, wholes.GetValueOrDefault(name, part));
        }
        foreach (var (message, body) in messages)
            connection.SendJson((int)message, body);
        if (Shown.Count > 0)
            connection.SendJson(
                (int)enumLuaOpCodeGame.M2C_REWARD_RECIVER,
                new JsonData
                {
                    ["result"] = new JsonData { ["reward_list"] = JsonData.NewArray(Shown) },
                }
            );
    }

    private void Finish()
    {
        foreach (var act in later)
            try
            {
                act();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, "Practice server, after a change");
            }
        later.Clear();
    }

    private JsonData Part(string push)
    {
        if (!parts.TryGetValue(push, out var part))
            parts.Add(push, part = new JsonData());
        return part;
    }
}
