/*
 * Answers the arena's requests and catches up on what befell a player between them. Opening the
 * arena enters a player of sufficient level on the server's ladder. Offering opponents remembers
 * the list on the player, and a challenge starts a fight only with somebody from that list. The
 * fight's end comes back through the referee to Finish, which moves a winner up, records the fight
 * and pays first-time rewards. Points are a banked sum plus the minutes since a stored time at the
 * present place's rate, so a change of place goes through Move. Due work replays missed challenges
 * and season ends in order of time.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// The arena: players climb a ladder of captains by challenging those above them, and are challenged while they are away.
/// </summary>
internal sealed class Arena : IRouteGroup
{
    private const int FromLevel = 8;
    /// <summary>
    /// These are the numbers that the client sends as fleet_type. The stored fleet_list holds the
    /// two fleets in this order, so group 1 is its entry 0 and group 2 its entry 1.
    /// </summary>
    private const int Attack = 1;
    private const int Defence = 2;

    /// <summary>Seconds from one challenge by a captain to the next; those of a week are made up for.</summary>
    private const int BetweenChallenges = 8 * 3600;
    /// <summary>
    /// With a challenge each 8 hours, a week comes to 21 of them at most, however long the player
    /// was away.
    /// </summary>
    private const int LongestAway = 7 * 24 * 3600;

    /// <summary>
    /// Only the points banked up to ScoreSince; what has come in since then is added by ScoreOf and
    /// isn't stored until the player moves.
    /// </summary>
    private const string Score = "score";
    private const string ScoreSince = "score_since";
    private const string Season = "season_num";
    private const string NextChallenge = "next_challenge";
    private const string Challenges = "challenge_times_left";
    private const string Bought = "bought_times";
    /// <summary>
    /// Ids of the steps already paid. PaySteps and Receive both look here first, so that a step is
    /// paid once whichever of them comes to it.
    /// </summary>
    private const string Received = "section_reward_received_list";
    private const int PrizeMail = 15601;

    /// <summary>How far above a player those stand whom he may challenge, as parts of his place.</summary>
    private static readonly double[] distances = [0.03, 0.08, 0.15, 0.25];

    public void AddTo(Routes routes)
    {
        // Registered without the check that the local AddChange makes, because this is the request
        // by which a player gets onto the ladder in the first place.
        routes.AddChange(ProtocolRoute.ARENA_GET_DETAILED_INFO, Open);
        Add(ProtocolRoute.ARENA_GET_INFO, "arena_info", Describe);
        Add(ProtocolRoute.ARENA_GET_SCORE_RANKING, "score_ranking_list", ListScores);
        Add(ProtocolRoute.ARENA_GET_DEFENDER_LIST, "defender_list", Offer);
        Add(ProtocolRoute.ARENA_GET_SECTION_RANKING, "ranking_list", ListSection);
        Add(ProtocolRoute.ARENA_GET_CHALLENGE_RECORD, "challenge_record", r => r.Player["arena"]);
        Add(
            ProtocolRoute.ARENA_BATTLE_LOG,
            "battle_log",
            request => JsonData.NewArray(ArenaRecords.Of(request.Player))
        );
        AddChange(
            ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES,
            request => Reply.Ok("cost", PriceOf(request.Player))
        );
        AddChange(ProtocolRoute.ARENA_BUY_CHALLENGE_TIMES, Buy);
        AddChange(ProtocolRoute.ARENA_START_CHALLENGE, Start);
        AddChange(ProtocolRoute.ARENA_SECTION_REWARD_RECEIVE, Receive);
        AddChange(ProtocolRoute.ARENA_FLEET_SET, SetFleet);
        routes.Add(
            ProtocolRoute.ARENA_BATTLE_FINISH,
            request => Fights.End(request, fight => fight.Exit())
        );
        // Both dues are registered for players who may not be on the ladder yet, so GiveChallenges
        // and EndDue check that for themselves.
        routes.Dues.AddDay(request => GiveChallenges(request.Player));
        routes.Dues.Add(EndDue);

        // Wraps a read-only answer: the handlers behind it take for granted that the player has a
        // place and arena data, and are not called for anyone else.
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

    /// <summary>How much the heavier of the player's fleets carries too much.</summary>
    public static int OverloadOf(Request request) =>
        new[] { Attack, Defence }.Max(group =>
            Fleets.Loads(request, ShipsOf(request.Player, group).Select(each => each.Ship)).Sum()
        ) - PortSums.Of(request).FleetLoad;

    private static JsonData Own(Request request) => request.Player[ArenaLadder.Feature];

    /// <summary>
    /// The group counts from 1, the list from 0. The list holds ship ids and positions, from which
    /// the player's ships are looked up anew at each call.
    /// </summary>
    private static List<(JsonData Ship, int Place)> ShipsOf(Player player, int group) =>
        Fleets.ShipsIn(player, player[ArenaLadder.Feature]["fleet_list"]?[group - 1]);

    internal static Reply Open(Request request)
    {
        if (!ArenaLadder.IsOn(request.Player))
        {
            // A role without a level counts as level 1 and is refused.
            if (JsonUtil.GetInt32(request.Player["role"], "level", 1) < FromLevel)
                return Reply.Refuse(Refusal.Level);
            Enter(request);
        }
        return Reply.Ok(
            "arena_deailed_info",
            new JsonData
            {
                ["base_info"] = Describe(request),
                ["score_ranking_list"] = ListScores(request),
                ["defender_list"] = Offer(request),
            }
        );
    }

    private static void Enter(Request request)
    {
        var (player, own) = (request.Player, Own(request));
        // Comes first, as GiveChallenges does nothing for a player who isn't on the ladder, and
        // PaySteps and Follow read his place on it.
        request.Server.Arena.Enter(player);
        own[Season] = ArenaSeason.Now;
        own[Score] = 0;
        own[ScoreSince] = ServerTime.Now;
        own[NextChallenge] = ServerTime.Now + BetweenChallenges;
        // Has to be an array before PaySteps runs, which reads it and adds the paid ids to it.
        own[Received] = JsonData.NewArray();
        // The attack fleet starts as a copy of the player's fleet 1. The defence fleet starts
        // empty, and until it is set BeChallenged lets the attack fleet defend.
        own["fleet_list"] = JsonData.NewArray(Group(Fleets.ShipsOf(player, 1)), Group([]));
        GiveChallenges(player);
        UpdateUse(request);
        // No best place is stored on a first entry, so the place where the player starts counts as
        // an improvement and its steps are paid at once.
        PaySteps(request);
        Follow(request);
    }

    private static void GiveChallenges(Player player)
    {
        if (!ArenaLadder.IsOn(player))
            return;
        // Sets the free challenges rather than adding them, so those left over from the day before
        // lapse. With the bought count back at 0 the price starts from its lowest again.
        var own = player[ArenaLadder.Feature];
        (own[Challenges], own[Bought]) = (Const.RANK_FREE_CHALLENGE, 0);
    }

    private static JsonData Describe(Request request)
    {
        var (player, own, ladder) = (request.Player, Own(request), request.Server.Arena);
        var place = ladder.SectionOf(ladder.PlaceOf(player));
        var score = ScoreOf(ladder, player, ServerTime.Now);
        // The score ranking is one more than the number of those with strictly more points, so
        // equals share it: among 50, 50 and 30 points the ranks are 1, 1 and 3. TakeWhile may stop
        // at the first who hasn't more, because Scores sorts downwards. Without points the rank is
        // 0.
        return new JsonData
        {
            ["section"] = place.Section,
            ["section_rankings"] = place.Number,
            ["score_rankings"] =
                score == 0 ? 0 : 1 + Scores(request).TakeWhile(each => each.Score > score).Count(),
            ["score"] = score,
            ["season_num"] = own[Season],
            ["challenge_times"] = own[Challenges],
            ["season_start_time"] = ArenaSeason.Written(JsonUtil.GetInt32(own, Season, 1)),
            ["fleet_list"] = JsonData.NewArray(
                Group(ShipsOf(player, Attack)),
                Group(ShipsOf(player, Defence))
            ),
            [Received] = own[Received],
            ["max_section"] = own["max_section"],
            ["max_section_rankings"] = own["max_section_rankings"],
        };
    }

    /// <summary>
    /// Used both for what is stored in fleet_list and for what the client is told, so a change of
    /// these keys touches saved data as well.
    /// </summary>
    private static JsonData Group(List<(JsonData Ship, int Place)> ships) =>
        new()
        {
            ["ship_list"] = JsonData.NewArray(
                ships.Select(each => new JsonData
                {
                    ["position"] = each.Place,
                    ["ship_id"] = each.Ship["ship_id"],
                })
            ),
        };

    /// <summary>The points come by the minute, as the place brings them.</summary>
    private static int ScoreOf(ArenaLadder ladder, Player player, long time)
    {
        // The present place's rate is applied to the whole time since ScoreSince, which is why
        // Move banks the points before it changes the place. With 100 banked, 150 seconds gone and
        // a rate of 4, the score is 100 + 2 * 4 = 108. A missing ScoreSince counts as the given
        // time and adds nothing.
        var own = player[ArenaLadder.Feature];
        return JsonUtil.GetInt32(own, Score, 0)
            + Minutes(JsonUtil.GetInt64(own, ScoreSince, time), time)
                * ladder.PointsOf(ladder.SectionOf(ladder.PlaceOf(player)));
    }

    /// <summary>
    /// Whole minutes only, and 0 where the start lies after the end, as it can when a challenge
    /// from before the present season is replayed.
    /// </summary>
    private static int Minutes(long from, long to) => (int)(Math.Max(0, to - from) / 60);

    /// <summary>Everybody's points of this season, the most first. Captains have always stood where they do now.</summary>
    private static IEnumerable<(ArenaRung Who, int Score)> Scores(Request request)
    {
        var (ladder, now) = (request.Server.Arena, ServerTime.Now);
        // Captains have no stored score; theirs is reckoned from the season's first minute. A
        // player whose stored season isn't the present one counts as 0, since his old points are
        // only cleared when his own dues run.
        var minutes = Minutes(ArenaSeason.BeginOf(ArenaSeason.Now), now);
        return ladder
            .All()
            .Select(who =>
                (
                    who,
                    Score: who.Player == null
                        ? minutes * ladder.PointsOf(ladder.SectionOf(who.Place))
                    : JsonUtil.GetInt32(who.Player[ArenaLadder.Feature], Season, 0)
                    == ArenaSeason.Now
                        ? ScoreOf(ladder, who.Player, now)
                    : 0
                )
            )
            .OrderByDescending(each => each.Score);
    }

    /// <summary>
    /// Numbers the rows one after the other, so players with equal points get different rankings
    /// here, while Describe gives them the same one.
    /// </summary>
    private static JsonData ListScores(Request request) =>
        JsonData.NewArray(
            Scores(request)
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

    private static JsonData ListSection(Request request)
    {
        var ladder = request.Server.Arena;
        // The section is the player's own, and its members are listed in the order in which the
        // ladder gives them.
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

    /// <summary>Chooses captains some way up the ladder; at the very top those right below the player make up the number.</summary>
    private static JsonData Offer(Request request)
    {
        var ladder = request.Server.Arena;
        // The player's number is the count of captains above him: with 5, captains 0 to 4 stand
        // above and captain 5 is right below. Hence going up subtracts from it, and the fill from
        // below starts at that very number.
        var (above, place) = (ArenaLadder.NumberOf(request.Player), ladder.PlaceOf(request.Player));
        var (chosen, up, down) = (new List<int>(), 0, above);
        foreach (var part in distances)
        {
            // At place 200 the first distance is 200 * 0.03 = 6, varied by up to 15 percent, so 5
            // or 6 places. Near the top the products round down to 0, and up + 1 then keeps the
            // distances growing, so that no captain is chosen twice. For a player with number 2 at
            // place 3 the list becomes captains 1, 0, 2, 3.
            up = Math.Max(
                up + 1,
                (int)(place * part * (0.85 + 0.3 * ServerDice.Shared.NextDouble()))
            );
            if (above - up >= 0)
                chosen.Add(above - up);
            else if (down < ladder.Captains.Count)
                chosen.Add(down++);
        }
        // Start accepts a challenge only against this list, and only while the player's place is
        // still the one noted here.
        request.Player.ArenaOffer = new ArenaOffer(place, chosen);
        return JsonData.NewArray(chosen.Select(number => Describe(ladder, number)));
    }

    private static JsonData Describe(ArenaLadder ladder, int number)
    {
        // The id, section and ranking given here are what Start compares with the client's cid,
        // section and rankings.
        var (captain, place) = (ladder.Captains[number], ladder.SectionOf(ladder.PlaceOf(number)));
        return new JsonData
        {
            ["id"] = captain.Id,
            ["head"] = captain.Head,
            ["nick"] = captain.Name,
            ["arena_fight_power"] = ladder.Fleets.PowerOf(number),
            ["arena_section"] = place.Section,
            ["arena_rankings"] = place.Number,
        };
    }

    /// <summary>In diamonds; each of a day costs more than the one before.</summary>
    private static int PriceOf(Player player)
    {
        var own = player[ArenaLadder.Feature];
        // The first challenge bought in a day costs the base price, the third three times as much,
        // up to the maximum. Start takes any price above 0 to mean that no challenge is left, so
        // the base price and the maximum have to stay above 0.
        return JsonUtil.GetInt32(own, Challenges, 0) > 0
            ? 0
            : Math.Min(
                Const.RANK_CHALLENGE_MAX_COST,
                Const.RANK_BUY_CHALLENGE_COST * (JsonUtil.GetInt32(own, Bought, 0) + 1)
            );
    }

    /// <summary>Whoever has got new ones since he was asked needn't pay.</summary>
    private static Reply Buy(Request request)
    {
        var own = Own(request);
        if (PriceOf(request.Player) is > 0 and var price)
        {
            if (!Wallet.Pay(request, "diamond", price))
                return Reply.Refuse(Refusal.Diamonds);
            // A price above 0 means that none was left, so setting 1 is the same as adding one. It
            // happens only after the payment has gone through.
            own[Challenges] = 1;
            own[Bought] = JsonUtil.GetInt32(own, Bought, 0) + 1;
        }
        return Reply.Ok("challenge_times", own[Challenges]);
    }

    private static Reply Start(Request request)
    {
        var (player, own, ladder) = (request.Player, Own(request), request.Server.Arena);
        var (place, position) = (ladder.PlaceOf(player), request.Int("position"));
        // Position is checked against the list before it is used as an index. A list made for
        // another place, or another captain at that position, gets a fresh list instead of a
        // refusal.
        if (
            player.ArenaOffer is not { } offer
            || offer.Place != place
            || position < 0
            || position >= offer.Captains.Count
            || ladder.Captains[offer.Captains[position]].Id != request.Int("cid")
        )
            return OfferAgain(request, ladder.SectionOf(place));
        var number = offer.Captains[position];
        var named = new ArenaPlace(request.Int("section"), request.Int("rankings"));
        // The captain may have shifted since he was offered, when the client still names his old
        // place. The one now standing there replaces him, in the remembered list too, so that the
        // next attempt with the new id passes the check above. If nobody suitable is found, the
        // same captain is offered with his present place.
        if (ladder.SectionOf(ladder.PlaceOf(number)) != named)
            return Reply.Ok(
                new JsonData
                {
                    ["result_code"] = 2,
                    ["position"] = position,
                    ["defender"] = Describe(ladder, offer.Captains[position] = Successor()),
                }
            );
        if (PriceOf(player) > 0)
            return Reply.Refuse("no challenge left");
        var fleet = ShipsOf(player, Attack);
        if (fleet.Count == 0)
            return Reply.Refuse(Refusal.NoFleet);
        if (OwnFleet.FindUnarmed(fleet) is { } unarmed)
            return unarmed;
        // Taken only after the last check that can refuse, so a challenge that doesn't begin costs
        // nothing.
        own[Challenges] = JsonUtil.GetInt32(own, Challenges, 0) - 1;
        return Reply.Ok(Begin(request, fleet, number));

        // Who stands at that place now, unless he is in the list already.
        int Successor() =>
            Enumerable
                .Range(0, ladder.Captains.Count)
                .Where(each => each == number || !offer.Captains.Contains(each))
                .FirstOrDefault(each => ladder.SectionOf(ladder.PlaceOf(each)) == named, number);
    }

    /// <summary>
    /// Offer also replaces the remembered list, so the next Start is measured against what is sent
    /// here.
    /// </summary>
    private static Reply OfferAgain(Request request, ArenaPlace place) =>
        Reply.Ok(
            new JsonData
            {
                ["result_code"] = 1,
                ["defender_list"] = Offer(request),
                ["section"] = place.Section,
                ["section_rankings"] = place.Number,
            }
        );

    /// <summary>Both fleets are whole and come home whole. They fight by themselves, without skills.</summary>
    private static JsonData Begin(
        Request request,
        List<(JsonData Ship, int Place)> fleet,
        int number
    )
    {
        var (player, tables, ladder) = (
            request.Player,
            request.Server.Tables,
            request.Server.Arena
        );
        var (map, ships) = (tables.ArenaMap().GetItem(1), new FightShips(tables));
        var own = new FightSide(isEnemy: false)
        {
            Id = player.Id,
            Name = JsonUtil.GetString(player["role"], "nick", "")!,
            Level = JsonUtil.GetInt32(player["role"], "level", 1),
            Extra = new JsonData { ["technology"] = player["technology_info"] },
        };
        var ready = OwnFleet.MakeReady(request, fleet, ships);
        // Damage from elsewhere doesn't count in the arena: each ship starts with its full hp.
        foreach (var ship in ready)
            ship["remain_hp"] = ship["hp"];
        own.AddGroup(map?.MyPoint ?? 0, 0, ready);
        var foe = ladder.Fleets.Lead(
            ships,
            ladder.Captains[number],
            number,
            map?.EnemyAllPoint ?? 0
        );
        var scene = player.NextId();
        var replay = Replays.Begin(player, scene);
        // The referee's callbacks need the fight that is still being built, so they capture this
        // variable. It is set by the time they run only if the referee doesn't call them from its
        // constructor.
        PlayedFight played = null!;
        player.Fight = played = new PlayedFight(request)
        {
            Referee = new DuelReferee(
                player.Id,
                own.Units.Concat(foe.Units),
                message => played.Send(message),
                end => Finish(played.Request, number, replay, end)
            ),
        };
        // Sent through the new fight once it is complete and set on the player, own side first.
        foreach (var message in own.Messages().Concat(foe.Messages()))
            played.Send(message);
        return new JsonData
        {
            ["result_code"] = 0,
            ["scene_id"] = scene,
            ["replay_id"] = replay,
        };
    }

    private static JsonData Finish(Request request, int captain, string replay, DuelEnd end)
    {
        // Called by the referee rather than by a changing route, so it opens a change of its own,
        // which holds the move, the record and the rewards together.
        request.Player.Change(() =>
        {
            if (end.IsVictory)
            {
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.ARENA_WON);
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.FIGHT_WON);
                // Only a captain above is worth a move: a player with number 5 who beats captain 2
                // gets number 2, with that captain right below him. Taking the place of beaten
                // captain 6 would lead him down.
                if (captain < ArenaLadder.NumberOf(request.Player))
                    Move(request, captain, ServerTime.Now);
            }
            ArenaRecords.Add(
                request,
                captain,
                isAttack: true,
                end.IsVictory,
                replay,
                ServerTime.Now
            );
            // After the move, since both read the player's new place from the ladder.
            PaySteps(request);
            Follow(request);
            Achievements.Update(request);
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }

    /// <summary>From now on the points come at the new place's pace.</summary>
    private static void Move(Request request, int number, long time)
    {
        var own = Own(request);
        // Has to come before Put, or the time already passed would be paid at the new place's
        // rate. The time may lie in the past, when a missed challenge is replayed; the points from
        // then on come at the new rate.
        own[Score] = ScoreOf(request.Server.Arena, request.Player, time);
        // A fight from before this season brings none of its points.
        own[ScoreSince] = Math.Max(time, JsonUtil.GetInt64(own, ScoreSince, time));
        ArenaLadder.Put(request.Player, number, time);
    }

    /// <summary>Pays what the player's place brings for the first time.</summary>
    private static void PaySteps(Request request)
    {
        var (own, ladder) = (Own(request), request.Server.Arena);
        var place = ladder.SectionOf(ladder.PlaceOf(request.Player));
        // Without a stored best the section is the largest number, so whatever place the player
        // has is better.
        var best = new ArenaPlace(
            JsonUtil.GetInt32(own, "max_section", int.MaxValue),
            JsonUtil.GetInt32(own, "max_section_rankings", 0)
        );
        // Lower is better, and the section counts before the number: section 2, number 50 beats
        // section 3, number 10. A place that is no better than the best ends here, so falling and
        // climbing back pays nothing.
        if ((place.Section, place.Number).CompareTo((best.Section, best.Number)) >= 0)
            return;
        (own["max_section"], own["max_section_rankings"]) = (place.Section, place.Number);
        var received = own[Received].Elements().Select(id => id.ToInt32()).ToHashSet();
        var reached = request
            .Server.Tables.RankReward()
            .GetConfig()
            .Values.Where(step => !received.Contains(step.Id) && IsReached(place, step))
            .ToList();
        if (reached.Count == 0)
            return;
        // The sum does the paying: Pay gives each step's rewards and marks it as received. Several
        // steps can come at once when a player jumps far.
        var diamonds = reached.Sum(step => Pay(request, step));
        request.Changes.Tell(
            M2C_ARENA_SECTION_RANKING_REWARD,
            new JsonData
            {
                ["reward_info"] = new JsonData
                {
                    ["max_section"] = place.Section,
                    ["max_section_rankings"] = place.Number,
                    ["reward_num"] = diamonds,
                },
            }
        );
    }

    private static bool IsReached(ArenaPlace place, ConfigItemRankReward step) =>
        ConfigRankRewardService.Instance.CheckValid(place.Section, place.Number, step);

    /// <summary>Answers the diamonds among it.</summary>
    private static int Pay(Request request, ConfigItemRankReward step)
    {
        // Doesn't check whether the step was paid before; callers must. All its rewards are given,
        // but only the diamonds are counted in the answer.
        Rewards.Give(request, step.Rewards);
        Own(request)[Received]!.Add(step.Id);
        return step
            .Rewards.Elements()
            .Where(reward => JsonUtil.GetInt32(reward, "reward_type", 0) == RewardType.DIAMOND)
            .Sum(reward => JsonUtil.GetInt32(reward, "reward_num", 0));
    }

    /// <summary>For scripts that let the player take a step's reward by himself.</summary>
    private static Reply Receive(Request request)
    {
        var (own, id) = (Own(request), request.Int("reward_id"));
        // Goes by the best place ever reached, not the present one, so a step stays open to a
        // player who has fallen since.
        var best = new ArenaPlace(
            JsonUtil.GetInt32(own, "max_section", int.MaxValue),
            JsonUtil.GetInt32(own, "max_section_rankings", int.MaxValue)
        );
        if (
            request.Server.Tables.RankReward().GetItem(id) is not { } step
            || !IsReached(best, step)
            || own[Received].Elements().Any(each => each.ToInt32() == id)
        )
            return Reply.Refuse(Refusal.NothingThere);
        Pay(request, step);
        return Reply.Ok();
    }

    private static Reply SetFleet(Request request)
    {
        var (player, group) = (request.Player, request.Int("fleet_type"));
        // Refuses other groups before ShipsOf turns the number into an index.
        if (
            group is not (Attack or Defence)
            || JsonUtil.GetJsonList(request.Data, "ship_list") is not { } wanted
        )
            return Reply.Refuse("fleet");
        if (
            Formations.Arrange(request, wanted, ShipsOf(player, group), out var after) is
            { } refused
        )
            return refused;
        // Writes the list anew with both fleets in the order Attack, Defence, on which ShipsOf
        // relies. The group that wasn't changed is read back from the old list.
        Own(request)["fleet_list"] = JsonData.NewArray(
            new[] { Attack, Defence }.Select(each =>
                Group(each == group ? after : ShipsOf(player, each))
            )
        );
        UpdateUse(request);
        return Reply.Ok();
    }

    private static void UpdateUse(Request request)
    {
        // Goes through both fleets together, so a ship that leaves one but stays in the other
        // remains in use. Every ship of the player is visited, which also takes the mark off those
        // that left.
        var used = new[] { Attack, Defence }
            .SelectMany(group => ShipsOf(request.Player, group))
            .Select(each => each.Ship)
            .ToHashSet();
        foreach (var ship in request.Player["ship"]["ship_list"]!.Items)
            if (Fleets.SetUse(ship, ShipUse.Arena, used.Contains(ship)))
                request.Tell(Inventory.Ship, ship);
    }

    /// <summary>Captains challenge the player while time passes, and seasons end.</summary>
    private static void EndDue(Request request)
    {
        if (!ArenaLadder.IsOn(request.Player))
            return;
        var own = Own(request);
        var now = ServerTime.Now;
        // Replays each missed challenge at its own time. If the next was due 50 hours ago, they
        // fall 50, 42, 34, 26, 18, 10 and 2 hours back, and the next comes in 6 hours. After a
        // month away the start is moved up to 160 hours ago.
        for (
            var next = Math.Max(
                JsonUtil.GetInt64(own, NextChallenge, now),
                now - LongestAway + BetweenChallenges
            );
            next <= now;
            next += BetweenChallenges
        )
        {
            // Before the challenge, so that a season which was over by then is paid for the place
            // held until then, not for one lost afterwards.
            EndSeason(request, next);
            BeChallenged(request, next);
            own[NextChallenge] = next + BetweenChallenges;
        }
        // A season may also have ended since the last challenge, or without any being due.
        EndSeason(request, now);
        if (Follow(request))
            request.Changes.Tell(M2C_ARENA_SECTION_RANKING_CHANGE, new JsonData());
    }

    /// <summary>The captain right below comes, and takes the player's place when his fleet is stronger.</summary>
    private static void BeChallenged(Request request, long time)
    {
        var (player, ladder) = (request.Player, request.Server.Arena);
        var number = ArenaLadder.NumberOf(player);
        // Nobody stands below the player, so nobody comes.
        if (number >= ladder.Captains.Count)
            return;
        var guard = ShipsOf(player, Defence);
        if (guard.Count == 0)
            guard = ShipsOf(player, Attack);
        var power = guard.Sum(each => JsonUtil.GetInt64(each.Ship, "fight_power", 0));
        // No fight is played; the stored powers of the ships are added up and compared. At equal
        // power the player keeps his place.
        var isLost = ladder.Fleets.PowerOf(number) > power;
        // With number 5 it is captain 5 who comes; the player then has number 6 and that captain
        // stands right above him.
        if (isLost)
            Move(request, number + 1, time);
        // As in Finish, the flag is true when the challenger won, which here means that the player
        // lost.
        ArenaRecords.Add(request, number, isAttack: false, isLost, "", time);
    }

    /// <summary>Pays for a season that was over by then. Who was away for longer has missed the next ones.</summary>
    private static void EndSeason(Request request, long time)
    {
        var (player, own, ladder) = (request.Player, Own(request), request.Server.Arena);
        var season = JsonUtil.GetInt32(own, Season, ArenaSeason.Now);
        // Nothing to do while the stored season is still running, or at a replayed time before the
        // following one began.
        if (season >= ArenaSeason.Now || time < ArenaSeason.BeginOf(season + 1))
            return;
        var place = ladder.SectionOf(ladder.PlaceOf(player));
        var sets = Math.Max(1, Const.RANK_SEASON_REWARD_DATANUM);
        // The prize tables repeat: with 4 sets, season 4 uses set 4 and season 5 set 1. Within a
        // set the first row that reaches down to the player's place wins, so rows have to run from
        // the best place to the worst. For section 2, number 30, a row for 2 and 10 is passed over
        // and one for 2 and 50 taken.
        var prize = request
            .Server.Tables.SeasonReward()
            .GetListItem((season - 1) % sets + 1)
            ?.Values.FirstOrDefault(row =>
                row.RankLevel > place.Section
                || row.RankLevel == place.Section && row.RankNum >= place.Number
            );
        if (prize != null)
            Mailbox.Give(request, player, PrizeMail, prize.Rewards!, $"{season}");
        // Goes on even where no row gave a prize, and straight to the present season, so that this
        // one isn't paid again and those between are skipped.
        own[Season] = ArenaSeason.Now;
        own[Score] = 0;
        own[ScoreSince] = ArenaSeason.BeginOf(ArenaSeason.Now);
    }

    /// <summary>Brings the role in line with the ladder, on which others move, too; false when it was already.</summary>
    private static bool Follow(Request request)
    {
        var (role, ladder) = (request.Player["role"], request.Server.Arena);
        var place = ladder.SectionOf(ladder.PlaceOf(request.Player));
        // Compares first, so the client is told of the role only when the place has really
        // changed. EndDue uses the answer to decide whether to announce it.
        if (
            JsonUtil.GetInt32(role, "arena_section", 0) == place.Section
            && JsonUtil.GetInt32(role, "arena_rankings", 0) == place.Number
        )
            return false;
        (role["arena_section"], role["arena_rankings"]) = (place.Section, place.Number);
        request.TellRole();
        return true;
    }
}
