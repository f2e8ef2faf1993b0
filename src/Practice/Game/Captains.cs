using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// Everybody whom nobody plays: the rivals, and 26 others like each of them. Nothing of them is stored, and no port is made for
/// the others: they have their rival's.
/// </summary>
internal sealed class Captains(ConfigManager tables, Rivals rivals)
{
    private const int FirstOther = 101;
    private const int OthersOfEach = 26;

    private static readonly Lazy<string[]> surnames = new(() =>
        [
            .. JsonData
                .Parse(
                    File.ReadAllText(
                        Path.Combine(AppContext.BaseDirectory, "practice", "captains.json")
                    )
                )
                .Items.Select(name => $"{name}"),
        ]
    );

    /// <summary>The weakest first, in an order that never changes.</summary>
    public IReadOnlyList<Captain> All => field ??= [.. Make().OrderBy(captain => captain.Strength)];

    private Dictionary<int, Captain> Known => field ??= All.ToDictionary(captain => captain.Id);

    /// <summary>Null for a number that no captain has.</summary>
    public Captain? Find(int id) => Known.GetValueOrDefault(id);

    /// <summary>With his ships and buildings.</summary>
    public Player PortOf(Captain captain) => rivals.Find(captain.Rival)!;

    /// <summary>
    /// Captains of about the same strength stand in one list, be it a guild or a table of ranks: hundreds pass until a surname
    /// comes again, and then with another letter.
    /// </summary>
    private static string NameOf(int place)
    {
        var (round, name) = Math.DivRem(place, surnames.Value.Length);
        return $"{(char)('A' + (name * 7 + round * 9) % 26)}. {surnames.Value[name]}";
    }

    private IEnumerable<Captain> Make()
    {
        var known = rivals
            .Ids.Order()
            .Select(id => (Id: id, tables.ArenaRobot().GetItem(Rivals.FirstRow + id)!.Name))
            .ToList();
        foreach (var (id, name) in known)
            yield return new Captain(id, name, id, id);
        for (var other = 0; other < OthersOfEach; other++)
        for (var at = 0; at < known.Count; at++)
            yield return new Captain(
                FirstOther + other * known.Count + at,
                NameOf(at * OthersOfEach + other),
                known[at].Id,
                known[at].Id + (other + 1.0) / (OthersOfEach + 1)
            );
    }
}
