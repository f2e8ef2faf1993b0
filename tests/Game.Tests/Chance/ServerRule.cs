using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// Something that holds for the players and guilds of a server, whatever anybody has done. Each class that derives from
/// it is asked after each stretch of play by chance, whoever plays.
/// </summary>
public abstract class ServerRule
{
    private static readonly List<ServerRule> All =
    [
        .. typeof(ServerRule)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ServerRule)) && !type.IsAbstract)
            .Select(type => (ServerRule)Activator.CreateInstance(type)!),
    ];

    /// <summary>What is broken now, a line each.</summary>
    public static List<string> Check(GameServer server)
    {
        lock (server.Turn)
            return
            [
                .. All.SelectMany(rule =>
                    rule.FindBroken(server).Select(fault => $"{rule.GetType().Name}: {fault}")
                ),
            ];
    }

    protected abstract IEnumerable<string> FindBroken(GameServer server);
}
