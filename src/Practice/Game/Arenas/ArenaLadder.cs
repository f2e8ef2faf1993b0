using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>A place of the arena: the section, 1 the best, and the number within it.</summary>
internal readonly record struct ArenaPlace(int Section, int Number);

/// <summary>Somebody on the ladder.</summary>
/// <param name="Place">From 1, over all sections.</param>
/// <param name="Player">Null for a captain.</param>
internal sealed record ArenaRung(int Id, string Name, int Head, int Place, Player? Player);

/// <summary>Whom a player was offered to challenge, and at which place he stood then.</summary>
/// <param name="Captains">By how many stand above each.</param>
internal sealed record ArenaOffer(int Place, List<int> Captains);

/// <summary>
/// The arena's ladder. The captains always stand in the same order, so a player's place is one number: how many of them
/// stand above him. Of two players with one number the later comer stands above.
/// </summary>
internal sealed class ArenaLadder(GameServer server)
{
    public const string Feature = "arena";
    private const string Above = "above";
    private const string Since = "since";

    /// <summary>The best first.</summary>
    public IReadOnlyList<Captain> Captains => field ??= [.. server.Captains.All.Reverse()];

    public ArenaFleets Fleets => field ??= new ArenaFleets(server.Tables, Captains.Count);

    private Dictionary<int, int> Numbers =>
        field ??= Captains.Index().ToDictionary(each => each.Item.Id, each => each.Index);

    private IReadOnlyList<ConfigItemRankData> Sections =>
        field ??= [.. server.Tables.RankData().GetConfig().Values.OrderBy(row => row.Id)];

    public static bool IsOn(Player player) => player[Feature].Has(Above);

    /// <summary>How many captains stand above a player.</summary>
    public static int NumberOf(Player player) => player[Feature].Int(Above);

    /// <summary>How many captains stand above another one; -1 for whoever is none.</summary>
    public int NumberOf(int captain) => Numbers.GetValueOrDefault(captain, -1);

    /// <summary>Newcomers begin below everybody.</summary>
    public void Enter(Player player) =>
        Put(player, Math.Min(Const.RANK_NEWPLAYER_INIT - 1, Captains.Count), ServerTime.Now);

    public static void Put(Player player, int number, long time)
    {
        player[Feature][Above] = number;
        player[Feature][Since] = time;
    }

    /// <summary>Everybody from the top.</summary>
    public IEnumerable<ArenaRung> All()
    {
        var players = Players();
        var (place, next) = (0, 0);
        for (var number = 0; number <= Captains.Count; number++)
        {
            for (; next < players.Count && NumberOf(players[next]) <= number; next++)
                yield return new ArenaRung(
                    players[next].Id,
                    JsonUtil.GetString(players[next]["role"], "nick", "")!,
                    JsonUtil.GetInt32(players[next]["role"], "head", 1),
                    ++place,
                    players[next]
                );
            if (number < Captains.Count)
                yield return Describe(Captains[number], ++place);
        }
    }

    public static ArenaRung Describe(Captain captain, int place) =>
        new(captain.Id, captain.Name, captain.Head, place, null);

    /// <summary>From 1, over all sections.</summary>
    public int PlaceOf(Player player) => NumberOf(player) + Players().IndexOf(player) + 1;

    /// <summary>The same for a captain, by his number.</summary>
    public int PlaceOf(int number) =>
        number + 1 + Players().Count(player => NumberOf(player) <= number);

    /// <summary>Whoever finds no room in the last section stands below it.</summary>
    public ArenaPlace SectionOf(int place)
    {
        foreach (var row in Sections.SkipLast(1))
        {
            if (place <= row.Num)
                return new(row.Id, place);
            place -= row.Num;
        }
        return new(Sections.Count, place);
    }

    /// <summary>The points that a place brings in a minute.</summary>
    public int PointsOf(ArenaPlace place) =>
        ConfigRankDataService.GetPoints(
            server.Tables.RankData().GetItem(place.Section),
            place.Number
        );

    private List<Player> Players() =>
        [
            .. server
                .Players.All.Where(IsOn)
                .OrderBy(NumberOf)
                .ThenByDescending(player => JsonUtil.GetInt64(player[Feature], Since, 0))
                .ThenByDescending(player => player.Id),
        ];
}

/// <summary>The seasons count from a fixed day, the same for all.</summary>
internal static class ArenaSeason
{
    private static readonly DateOnly First = new(2025, 1, 1);

    /// <summary>From 1.</summary>
    public static int Now =>
        Math.Max(0, ServerDay.Today.DayNumber - First.DayNumber) / Const.RANK_SEASON_DAYS + 1;

    public static long BeginOf(int season) => ServerDay.BeginOf(DayOf(season));

    /// <summary>What clients write as the season's first day: they take no account of time zones.</summary>
    public static long Written(int season) =>
        new DateTimeOffset(
            DayOf(season).ToDateTime(TimeOnly.MinValue),
            TimeSpan.Zero
        ).ToUnixTimeSeconds();

    private static DateOnly DayOf(int season) =>
        First.AddDays((season - 1) * Const.RANK_SEASON_DAYS);
}
