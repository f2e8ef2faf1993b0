using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game;

/// <summary>What captains can: the skills of their stars, until they learn others in their place.</summary>
internal sealed class CaptainSkills(ConfigManager tables)
{
    public const int MostStars = 6;
    public const int LevelsOfStar = 20;

    private const string Known = "buff_list";
    private const string Locked = "liked_buff_list";

    /// <summary>Gives a captain the skills of his stars.</summary>
    public void Teach(JsonData captain) => captain[Known] = ToJson(OfStars(captain));

    /// <summary>The same for all who have none yet.</summary>
    public void Teach(Player player)
    {
        foreach (var captain in player["captain"]["captain_list"].Elements())
            if (!captain.Has(Known))
                Teach(captain);
    }

    /// <summary>Gives him another star, which raises each of his skills and may add one. Locks stay on theirs.</summary>
    public void AddStar(JsonData captain)
    {
        var before = OfStars(captain);
        var known = Ids(captain, Known);
        captain["star"] = captain.Int("star") + 1;
        var risen = OfStars(captain)
            .Select(
                (id, place) =>
                    known.ElementAtOrDefault(place) is var own and not 0
                    && own != before.ElementAtOrDefault(place)
                        ? Next(own)
                        : id
            )
            .ToList();
        var locked = Ids(captain, Locked)
            .Select(id => known.IndexOf(id) is >= 0 and var place ? risen[place] : id);
        captain[Locked] = ToJson(locked);
        captain[Known] = ToJson(risen);
    }

    /// <summary>How many of a captain's skills stay when he learns others.</summary>
    public static int CountLocked(JsonData captain) => captain[Locked].Elements().Count;

    /// <summary>Keeps a skill from being replaced, or no longer. Those that raise the ship are never replaced.</summary>
    /// <returns>Whether he has that skill, and it can be replaced.</returns>
    public bool Lock(JsonData captain, int id, bool isLocked)
    {
        var locked = Ids(captain, Locked);
        locked.Remove(id);
        if (isLocked)
        {
            if (!Ids(captain, Known).Contains(id) || !ActsInFights(id))
                return false;
            locked.Add(id);
        }
        captain[Locked] = ToJson(locked);
        return true;
    }

    /// <summary>
    /// Replaces what he can do in fights, unless it is locked, by other skills of the same levels, for the ships that he
    /// likes.
    /// </summary>
    /// <returns>Whether there was anything to replace.</returns>
    public bool LearnOthers(JsonData captain)
    {
        if (tables.Captain().GetItem(captain.Int("type")) is not { } type)
            return false;
        var locked = Ids(captain, Locked);
        var known = Ids(captain, Known);
        // His own and those that he has now would be no news.
        HashSet<string> taken =
        [
            .. Enumerable
                .Range(1, MostStars)
                .SelectMany(star => FightItems.Ids(CaptainStars.GetIds(type, star)))
                .Concat(known)
                .Select(id => tables.CaptainBuff().GetItem(id)?.Name ?? ""),
        ];
        var hasChanged = false;
        for (var place = 0; place < known.Count; place++)
        {
            if (locked.Contains(known[place]) || !ActsInFights(known[place]))
                continue;
            var level = tables.CaptainBuff().GetItem(known[place])!.Lv;
            var others = tables
                .CaptainBuff()
                .GetItems()
                .Where(row =>
                    row.BuffType != 0
                    && row.Lv == level
                    && !taken.Contains(row.Name)
                    && FightItems
                        .Ids(row.TriggerParament)
                        .Intersect(FightItems.Ids(type.Adaptability))
                        .Any()
                )
                .ToList();
            if (others.Count == 0)
                continue;
            var drawn = Lots.Draw(others, _ => 1);
            taken.Add(drawn.Name);
            known[place] = drawn.Id;
            hasChanged = true;
        }
        captain[Known] = ToJson(known);
        return hasChanged;
    }

    private bool ActsInFights(int id) => tables.CaptainBuff().GetItem(id)?.BuffType > 0;

    /// <summary>The same skill a level higher; the highest stays.</summary>
    private int Next(int id) =>
        tables.CaptainBuff().GetItem(id) is { } row
        && tables
            .CaptainBuff()
            .GetItems()
            .FirstOrDefault(each => each.Lv == row.Lv + 1 && each.Name == row.Name)
            is { } next
            ? next.Id
            : id;

    private List<int> OfStars(JsonData captain) =>
        [
            .. FightItems.Ids(
                CaptainStars.GetIds(
                    tables.Captain().GetItem(captain.Int("type")),
                    captain.Int("star")
                )
            ),
        ];

    private static List<int> Ids(JsonData captain, string list) =>
        [.. FightItems.Ids(captain[list])];

    private static JsonData ToJson(IEnumerable<int> ids) =>
        JsonData.NewArray(ids.Select(id => (JsonData)id));
}
