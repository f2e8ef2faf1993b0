/*
 * Answers the arena's requests and keeps a player's standing up to date while others move. AddTo
 * puts the handlers on the routes and registers the dues; the ladder, offers, scores and fleets
 * are worked out by the neighbouring Arena classes. A player joins through Open, which calls Enter
 * once; until then the routes added through the two local helpers refuse. EndDue later plays the
 * challenges that time has brought, and Follow copies the resulting place into the role. The
 * shared state is the player's "arena" data together with the server's ladder.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>The arena: players climb a ladder of captains by challenging those above them, and are challenged while they are away.</summary>
internal sealed class Arena : IRouteGroup
{
    private const int FromLevel = 8;

    /// <summary>Seconds from one challenge by a captain to the next; those of a week are made up for.</summary>
    private const int BetweenChallenges = 8 * 3600;
    /// <summary>
    /// A week holds 21 challenges: 604800 / 28800.
    /// </summary>
    private const int LongestAway = 7 * 24 * 3600;

    /// <summary>
    /// Key in the player's arena data for the time at which the next captain comes.
    /// </summary>
    private const string NextChallenge = "next_challenge";

    public void AddTo(Routes routes)
    {
        // Added directly and not through the helper below, since this is the request by which a
        // player gets onto the ladder.
        routes.AddChange(ProtocolRoute.ARENA_GET_DETAILED_INFO, Open);
        Add(ProtocolRoute.ARENA_GET_INFO, "arena_info", Describe);
        Add(ProtocolRoute.ARENA_GET_SCORE_RANKING, "score_ranking_list", ArenaScores.List);
        Add(ProtocolRoute.ARENA_GET_DEFENDER_LIST, "defender_list", ArenaChallenges.Offer);
        Add(ProtocolRoute.ARENA_GET_SECTION_RANKING, "ranking_list", ArenaScores.ListSection);
        Add(ProtocolRoute.ARENA_GET_CHALLENGE_RECORD, "challenge_record", r => r.Player["arena"]);
        Add(
            ProtocolRoute.ARENA_BATTLE_LOG,
            "battle_log",
            request => JsonData.NewArray(ArenaRecords.Of(request.Player))
        );
        AddChange(
            ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES,
            request => Reply.Ok("cost", ArenaChallenges.PriceOf(request.Player))
        );
        AddChange(ProtocolRoute.ARENA_BUY_CHALLENGE_TIMES, ArenaChallenges.Buy);
        AddChange(ProtocolRoute.ARENA_START_CHALLENGE, ArenaChallenges.Start);
        AddChange(ProtocolRoute.ARENA_SECTION_REWARD_RECEIVE, ArenaSteps.Receive);
        AddChange(ProtocolRoute.ARENA_FLEET_SET, ArenaOwnFleets.Set);
        routes.Add(
            ProtocolRoute.ARENA_BATTLE_FINISH,
            request => Features.Fights.End(request, fight => fight.Exit())
        );
        // Runs for players outside the arena as well; GiveOfDay and EndDue each return early for
        // them.
        routes.Dues.AddDay(request => ArenaChallenges.GiveOfDay(request.Player));
        routes.Dues.Add(EndDue);

        // The ladder is asked on each request and not at registration, so a player who has just
        // entered is let through at once.
        void Add(string route, string name, Func<Request, JsonData> answer) =>
            routes.Add(
                route,
                request =>
                    ArenaLadder.IsOn(request.Player)
                        ? Reply.Ok(name, answer(request))
                        : Reply.Refuse("not in the arena")
            );
        void AddChange(string route, Func<Request, Reply> answer) =>
            routes.AddChange(
                route,
                request =>
                    ArenaLadder.IsOn(request.Player)
                        ? answer(request)
                        : Reply.Refuse("not in the arena")
            );
    }

    /// <summary>
    /// The first call by a player of sufficient level enters him, and later calls only describe.
    /// The level is not looked at again once he is on the ladder.
    /// </summary>
    public static Reply Open(Request request)
    {
        if (!ArenaLadder.IsOn(request.Player))
        {
            var level = JsonUtil.GetInt32(request.Player["role"], "level", 1);
            if (level < FromLevel)
                return Reply.Refuse(Refusal.Level, FromLevel, level);
            Enter(request);
        }
        return Reply.Ok(
            "arena_deailed_info",
            new JsonData
            {
                ["base_info"] = Describe(request),
                ["score_ranking_list"] = ArenaScores.List(request),
                ["defender_list"] = ArenaChallenges.LastOffer(request),
            }
        );
    }

    private static void Enter(Request request)
    {
        var (player, own) = (request.Player, request.Player[ArenaLadder.Feature]);
        // Has to come first: it writes the number that IsOn looks for, and without it GiveOfDay
        // below would return without giving challenges.
        request.Server.Arena.Enter(player);
        ArenaScores.Begin(own, ServerTime.Now);
        own[NextChallenge] = ServerTime.Now + BetweenChallenges;
        own[ArenaSteps.Received] = JsonData.NewArray();
        // The second group starts empty. While a player has no defence, BeChallenged falls back on
        // his attack fleet.
        own["fleet_list"] = JsonData.NewArray(
            ArenaOwnFleets.Group(Fleets.ShipsOf(player, 1)),
            ArenaOwnFleets.Group([])
        );
        ArenaChallenges.GiveOfDay(player);
        ArenaOwnFleets.UpdateUse(request);
        ArenaSteps.PayReached(request);
        Follow(request);
    }

    private static JsonData Describe(Request request)
    {
        var (player, own, ladder) = (
            request.Player,
            request.Player[ArenaLadder.Feature],
            request.Server.Arena
        );
        // Worked out from the ladder at each call, because other players' moves shift a place
        // without touching this player's data.
        var place = ladder.SectionOf(ladder.PlaceOf(player));
        var score = ArenaScores.Of(ladder, player, ServerTime.Now);
        return new JsonData
        {
            ["section"] = place.Section,
            ["section_rankings"] = place.Number,
            ["score_rankings"] = score == 0 ? 0 : ArenaScores.RankOf(request, score),
            ["score"] = score,
            ["season_num"] = ArenaScores.SeasonOf(own),
            ["challenge_times"] = own[ArenaChallenges.Left],
            ["season_start_time"] = ArenaSeason.Written(ArenaScores.SeasonOf(own)),
            ["fleet_list"] = JsonData.NewArray(
                ArenaOwnFleets.Group(ArenaOwnFleets.ShipsOf(player, ArenaOwnFleets.Attack)),
                ArenaOwnFleets.Group(ArenaOwnFleets.ShipsOf(player, ArenaOwnFleets.Defence))
            ),
            [ArenaSteps.Received] = own[ArenaSteps.Received],
            ["max_section"] = own["max_section"],
            ["max_section_rankings"] = own["max_section_rankings"],
        };
    }

    /// <summary>Captains challenge the player while time passes, and seasons end.</summary>
    private static void EndDue(Request request)
    {
        if (!ArenaLadder.IsOn(request.Player))
            return;
        var own = request.Player[ArenaLadder.Feature];
        var now = ServerTime.Now;
        // Each turn is one challenge at its own time. After ten days away the loop starts at now
        // minus 6 days 16 hours and runs 21 times, the last at now; older challenges are dropped.
        // A stored time in the future gives no turn, and a missing one counts as now and gives
        // one.
        for (
            var next = Math.Max(
                JsonUtil.GetInt64(own, NextChallenge, now),
                now - LongestAway + BetweenChallenges
            );
            next <= now;
            next += BetweenChallenges
        )
        {
            // Season ends up to this moment are handled before the challenge, which may change the
            // player's place.
            ArenaScores.End(request, next);
            BeChallenged(request, next);
            own[NextChallenge] = next + BetweenChallenges;
        }
        // Covers the stretch since the last challenge, also when the loop had no turn.
        ArenaScores.End(request, now);
        // Once after all turns, so several lost places lead to a single message.
        if (Follow(request))
            request.Changes.Tell(M2C_ARENA_SECTION_RANKING_CHANGE, new JsonData());
    }

    /// <summary>The captain right below comes, and takes the player's place when his fleet is stronger.</summary>
    private static void BeChallenged(Request request, long time)
    {
        var (player, ladder) = (request.Player, request.Server.Arena);
        // The number doubles as the index of the captain right below: with 5 captains above,
        // indices 0 to 4, the next one down is index 5. At Captains.Count nobody is left below.
        var number = ArenaLadder.NumberOf(player);
        if (number >= ladder.Captains.Count)
            return;
        var guard = ArenaOwnFleets.ShipsOf(player, ArenaOwnFleets.Defence);
        if (guard.Count == 0)
            guard = ArenaOwnFleets.ShipsOf(player, ArenaOwnFleets.Attack);
        var power = guard.Sum(each => JsonUtil.GetInt64(each.Ship, "fight_power", 0));
        // Nothing is fought here, only powers are compared, and a tie keeps the place. A player
        // without any ships has power 0 and loses.
        var isLost = ladder.Fleets.PowerOf(number) > power;
        if (isLost)
            ArenaScores.Move(request, number + 1, time);
        // Recorded whether lost or held. The fourth argument tells if the challenger won, which
        // here is the captain; the replay is empty as there was no fight.
        ArenaRecords.Add(request, number, isAttack: false, isLost, "", time);
    }

    /// <summary>Brings the role in line with the ladder, on which others move, too; false when it was already.</summary>
    public static bool Follow(Request request)
    {
        // Compares the stored section and number with the ladder's, and writes and tells the role
        // only if one differs. It has to run after a move to have any effect.
        var (role, ladder) = (request.Player["role"], request.Server.Arena);
        var place = ladder.SectionOf(ladder.PlaceOf(request.Player));
        if (
            role.Int("arena_section") == place.Section
            && role.Int("arena_rankings") == place.Number
        )
            return false;
        (role["arena_section"], role["arena_rankings"]) = (place.Section, place.Number);
        request.TellRole();
        return true;
    }
}
