using Saltmere.Core.Data;

namespace Saltmere.Practice.Game;

/// <summary>
/// Everybody whom nobody plays: the rivals, and 26 namesakes of each, told apart by a letter. Nothing of them is stored. No port
/// is made for a namesake: he has his rival's.
/// </summary>
internal sealed class Captains(ConfigManager tables, Rivals rivals)
{
    private const int FirstNamesake = 101;
    private const int Letters = 26;

    /// <summary>The weakest first, in an order that never changes.</summary>
    public IReadOnlyList<Captain> All => field ??= [.. Make().OrderBy(captain => captain.Strength)];

    private Dictionary<int, Captain> Known => field ??= All.ToDictionary(captain => captain.Id);

    /// <summary>Null for a number that no captain has.</summary>
    public Captain? Find(int id) => Known.GetValueOrDefault(id);

    /// <summary>With his ships and buildings.</summary>
    public Player PortOf(Captain captain) => rivals.Find(captain.Rival)!;

    private IEnumerable<Captain> Make()
    {
        var names = rivals
            .Ids.Order()
            .Select(id => (Id: id, tables.ArenaRobot().GetItem(Rivals.FirstRow + id)!.Name))
            .ToList();
        foreach (var (id, name) in names)
            yield return new Captain(id, name, id, id);
        for (var letter = 0; letter < Letters; letter++)
        for (var at = 0; at < names.Count; at++)
        {
            var (id, name) = names[at];
            yield return new Captain(
                FirstNamesake + letter * names.Count + at,
                $"{(char)('A' + letter)}. {name}",
                id,
                id + (letter + 1.0) / (Letters + 1)
            );
        }
    }
}
