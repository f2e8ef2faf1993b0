using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>Answers the requests of one feature. All such classes of this room are found and used.</summary>
public interface IRouteGroup
{
    void AddTo(Routes routes);
}

/// <summary>Which function answers which route, and which numbered message.</summary>
public sealed class Routes
{
    private readonly Dictionary<string, Func<Request, Reply>> answers = [];
    private readonly Dictionary<int, Action<Request>> messages = [];
    private readonly HashSet<string> changes = [];

    /// <summary>What time brings, to which each feature adds its part.</summary>
    public Dues Dues { get; } = new();

    public Routes()
    {
        foreach (var type in typeof(Routes).Assembly.GetTypes())
            if (type is { IsAbstract: false } && typeof(IRouteGroup).IsAssignableFrom(type))
                ((IRouteGroup)Activator.CreateInstance(type)!).AddTo(this);
        Dues.AddArrival(Achievements.Update);
    }

    public void Add(string route, Func<Request, Reply> answer) => answers.Add(route, answer);

    /// <summary>
    /// The same for requests that change the player, who then is on disk before the reply goes out. A refused one
    /// changes nothing.
    /// </summary>
    public void AddChange(string route, Func<Request, Reply> answer)
    {
        changes.Add(route);
        Add(
            route,
            request =>
            {
                // Nobody looks on where only the rules are played.
                request.Connection?.TellMissed();
                return Change(request, answer);
            }
        );
    }

    /// <summary>Settles what is due, whatever becomes of the request, and then changes the player, all of it or nothing.</summary>
    internal static Reply Change(Request request, Func<Request, Reply> answer)
    {
        var due = new Request(
            request.Player,
            "",
            new JsonData(),
            request.Connection,
            request.Server
        );
        Dues.Settle(due);
        if (request.Connection != null)
            due.Changes.Send(request.Connection);
        return request.Change(() =>
        {
            var reply = answer(request);
            if (reply.IsOk)
            {
                BagRoom.Grow(request);
                Achievements.Update(request);
            }
            return reply;
        });
    }

    /// <summary>Answers a numbered message with another one.</summary>
    public void Add(Enum opcode, Enum replyOpcode, Func<Request, JsonData> answer)
    {
        var reply = Convert.ToInt32(replyOpcode);
        messages.Add(
            Convert.ToInt32(opcode),
            request => request.Connection.SendJson(reply, answer(request))
        );
    }

    /// <summary>Hears a numbered message that has no answer of its own; what it leads to may send some.</summary>
    public void Hear(Enum opcode, Action<Request> hear) =>
        messages.Add(Convert.ToInt32(opcode), hear);

    /// <summary>All that can be asked here.</summary>
    internal IReadOnlyCollection<string> All => answers.Keys;

    /// <summary>What of it changes players.</summary>
    internal IReadOnlyCollection<string> AllChanges => changes;

    /// <summary>The numbers of all messages that are heard here.</summary>
    internal IReadOnlyCollection<int> AllMessages => messages.Keys;

    public Func<Request, Reply>? Find(string route) => answers.GetValueOrDefault(route);

    public Action<Request>? Find(int opcode) => messages.GetValueOrDefault(opcode);
}
