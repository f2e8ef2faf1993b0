using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>No number is infinite, or beyond what clients can hold.</summary>
public sealed class NumbersFitClients : ServerRule
{
    /// <summary>Clients hold times in milliseconds and the numbers of persons as long ones.</summary>
    private static readonly string[] longs = ["_ms", "uid", "cid"];

    protected override IEnumerable<string> FindBroken(GameServer server) =>
        server
            .Players.All.SelectMany(player => Find(player.State, $"player {player.Id}"))
            .Concat(Find(server.Guilds.File.Content, ""));

    /// <summary>All numbers of some data that don't fit.</summary>
    public static IEnumerable<string> Find(JsonData data, string path) =>
        data.Kind switch
        {
            JsonKind.Array => data.Items.SelectMany(item => Find(item, path)),
            JsonKind.Object => data.Members.SelectMany(member =>
                Find(member.Value, $"{path} {member.Key}")
            ),
            JsonKind.Integer
                when data.ToInt64() is < int.MinValue or > int.MaxValue
                    && !longs.Any(path.EndsWith) => [$"{path} is {data}"],
            JsonKind.Double when !(Math.Abs(data.ToDouble()) < int.MaxValue) =>
            [
                $"{path} is {data}",
            ],
            _ => [],
        };
}
