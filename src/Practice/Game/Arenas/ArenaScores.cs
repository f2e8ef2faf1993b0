using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>Points of a season: they come by the minute, as each place brings them, and its end pays for them.</summary>
internal static class ArenaScores
{
    private const string Score = "score";
    private const string ScoreSince = "score_since";
    private const string Season = "season_num";
    private const int PrizeMail = 15601;

    public static int SeasonOf(JsonData own) => JsonUtil.GetInt32(own, Season, ArenaSeason.Now);

    /// <summary>Has a player collect points of the present season.</summary>
    public static void Begin(JsonData own, long since)
    {
        own[Season] = ArenaSeason.Now;
        own[Score] = 0;
        own[ScoreSince] = since;
    }

    /// <summary>The place, from 1, that so many points bring.</summary>
    public static int RankOf(Request request, int score) =>
        1 + Ranked(request).TakeWhile(each => each.Score > score).Count();

    /// <summary>The points come by the minute, as the place brings them.</summary>
    public static int Of(ArenaLadder ladder, Player player, long time)
    {
        var own = player[ArenaLadder.Feature];
        return own.Int(Score)
            + Minutes(JsonUtil.GetInt64(own, ScoreSince, time), time)
                * ladder.PointsOf(ladder.SectionOf(ladder.PlaceOf(player)));
    }

    /// <summary>Everybody's points of this season, the most first. Captains have always stood where they do now.</summary>
    private static IEnumerable<(ArenaRung Who, int Score)> Ranked(Request request)
    {
        var (ladder, now) = (request.Server.Arena, ServerTime.Now);
        var minutes = Minutes(ArenaSeason.BeginOf(ArenaSeason.Now), now);
        return ladder
            .All()
            .Select(who =>
                (
                    who,
                    Score: who.Player == null
                        ? minutes * ladder.PointsOf(ladder.SectionOf(who.Place))
                    : who.Player[ArenaLadder.Feature].Int(Season) == ArenaSeason.Now
                        ? Of(ladder, who.Player, now)
                    : 0
                )
            )
            .OrderByDescending(each => each.Score);
    }

    public static JsonData List(Request request) =>
        JsonData.NewArray(
            Ranked(request)
                .Take(Const.RANK_SEASON_LIST_MAX)
                .Select(
                    (each, at) =>
                        new JsonData
                        {
                            ["rankings"] = at + 1,
                            ["score"] = each.Score,
                            ["head"] = each.Who.Head,
                            ["nick"] = each.Who.Name,
                        }
                )
        );

    public static JsonData ListSection(Request request)
    {
        var ladder = request.Server.Arena;
        var section = ladder.SectionOf(ladder.PlaceOf(request.Player)).Section;
        return JsonData.NewArray(
            ladder
                .All()
                .Select(who => (who.Name, Place: ladder.SectionOf(who.Place)))
                .Where(each => each.Place.Section == section)
                .Take(Const.RANK_LIST_MAX)
                .Select(each => new JsonData
                {
                    ["arena_section"] = section,
                    ["arena_rankings"] = each.Place.Number,
                    ["nick"] = each.Name,
                })
        );
    }

    /// <summary>From now on the points come at the new place's pace.</summary>
    public static void Move(Request request, int number, long time)
    {
        var own = request.Player[ArenaLadder.Feature];
        own[Score] = Of(request.Server.Arena, request.Player, time);
        // A fight from before this season brings none of its points.
        own[ScoreSince] = Math.Max(time, JsonUtil.GetInt64(own, ScoreSince, time));
        ArenaLadder.Put(request.Player, number, time);
    }

    /// <summary>Pays for a season that was over by then. Who was away for longer has missed the next ones.</summary>
    public static void End(Request request, long time)
    {
        var (player, own, ladder) = (
            request.Player,
            request.Player[ArenaLadder.Feature],
            request.Server.Arena
        );
        var season = SeasonOf(own);
        if (season >= ArenaSeason.Now || time < ArenaSeason.BeginOf(season + 1))
            return;
        var place = ladder.SectionOf(ladder.PlaceOf(player));
        var sets = Math.Max(1, Const.RANK_SEASON_REWARD_DATANUM);
        var prize = request
            .Server.Tables.SeasonReward()
            .GetListItem((season - 1) % sets + 1)
            ?.Values.FirstOrDefault(row =>
                row.RankLevel > place.Section
                || row.RankLevel == place.Section && row.RankNum >= place.Number
            );
        if (prize != null)
            Mailbox.Give(request, player, PrizeMail, prize.Rewards!, $"{season}");
        Begin(own, ArenaSeason.BeginOf(ArenaSeason.Now));
    }

    private static int Minutes(long from, long to) => (int)(Math.Max(0, to - from) / 60);
}
