/*
 * Offers captains to a player, sells him further challenges and runs the fights against them.
 * Offer stores its choice on the player, and Start accepts only a position in that stored list,
 * checked against the ladder as it stands now. Begin then sets up both sides and a referee, whose
 * end callback leads to Finish, where a win may move the player up. Captains are passed about by
 * number, meaning how many captains stand above them, which is also their index in the ladder's
 * list; places count players too and therefore shift.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>Whom a player may challenge, what that costs, and the fights.</summary>
internal static class ArenaChallenges
{
    /// <summary>
    /// Key in the player's arena data; Arena reads it as well to show the count.
    /// </summary>
    public const string Left = "challenge_times_left";
    private const string Bought = "bought_times";

    /// <summary>How far above a player those stand whom he may challenge, as parts of his place.</summary>
    private static readonly double[] distances = [0.03, 0.08, 0.15, 0.25];

    /// <summary>
    /// Sets the count instead of adding to it, so unused challenges lapse. Clearing the bought ones
    /// brings the price back to that of the first purchase.
    /// </summary>
    public static void GiveOfDay(Player player)
    {
        if (!ArenaLadder.IsOn(player))
            return;
        var own = player[ArenaLadder.Feature];
        (own[Left], own[Bought]) = (Const.RANK_FREE_CHALLENGE, 0);
    }

    /// <summary>Chooses captains some way up the ladder; at the very top those right below the player make up the number.</summary>
    public static JsonData Offer(Request request)
    {
        var ladder = request.Server.Arena;
        // Both are needed: the place, which counts players too, scales the distances, while the
        // number is what captains are picked by.
        var (above, place) = (ArenaLadder.NumberOf(request.Player), ladder.PlaceOf(request.Player));
        var (chosen, up, down) = (new List<int>(), 0, above);
        foreach (var part in distances)
        {
            // The distance varies by 15 percent either way: at place 200 the first part gives 5 or
            // 6. Going at least one beyond the last keeps the captains distinct near the top,
            // where place 10 yields 1, 2, 3 and 4.
            up = Math.Max(
                up + 1,
                (int)(place * part * (0.85 + 0.3 * ServerDice.Shared.NextDouble()))
            );
            // With 2 captains above and place 3, distances 1 and 2 give captains 1 and 0.
            // Distances 3 and 4 would pass the top, so captains 2 and 3 from right below are
            // taken. If the ladder ends there, the list is shorter.
            if (above - up >= 0)
                chosen.Add(above - up);
            else if (down < ladder.Captains.Count)
                chosen.Add(down++);
        }
        // Replaces the former offer. The place is kept with it, so that LastOffer and Start can
        // tell when the player has moved since.
        request.Player.ArenaOffer = new ArenaOffer(place, chosen);
        return Describe(ladder, chosen);
    }

    /// <summary>Whom the player was offered last, as long as he stands where he stood: he may have made his fleet ready for one of them.</summary>
    public static JsonData LastOffer(Request request) =>
        request.Player.ArenaOffer is { } offer
        && offer.Place == request.Server.Arena.PlaceOf(request.Player)
            ? Describe(request.Server.Arena, offer.Captains)
            : Offer(request);

    /// <summary>
    /// Keeps the order of the list, since the client names its choice by position.
    /// </summary>
    private static JsonData Describe(ArenaLadder ladder, List<int> captains) =>
        JsonData.NewArray(captains.Select(number => Describe(ladder, number)));

    private static JsonData Describe(ArenaLadder ladder, int number)
    {
        // The place is worked out anew at each call. The client sends section and rankings back to
        // Start, which compares them with the ladder.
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
    public static int PriceOf(Player player)
    {
        // Changes nothing, so it also serves as the test for a challenge left. After two purchases
        // the next costs three times the base price, unless the maximum is lower.
        var own = player[ArenaLadder.Feature];
        return own.Int(Left) > 0
            ? 0
            : Math.Min(
                Const.RANK_CHALLENGE_MAX_COST,
                Const.RANK_BUY_CHALLENGE_COST * (own.Int(Bought) + 1)
            );
    }

    /// <summary>Whoever has got new ones since he was asked needn't pay.</summary>
    public static Reply Buy(Request request)
    {
        var own = request.Player[ArenaLadder.Feature];
        // Sells one challenge at a time. A repeated request finds one left, hence price 0, and is
        // answered without a second payment.
        if (PriceOf(request.Player) is > 0 and var price)
        {
            if (!Wallet.Pay(request, "diamond", price))
                return Reply.Refuse(Refusal.Diamonds);
            own[Left] = 1;
            own[Bought] = own.Int(Bought) + 1;
        }
        return Reply.Ok("challenge_times", own[Left]);
    }

    /// <summary>
    /// Answers with result code 1 and a new list when the offer no longer fits, 2 and one replaced
    /// captain when only he has shifted, and 0 when the fight begins. A challenge is used up only
    /// after all checks have passed.
    /// </summary>
    public static Reply Start(Request request)
    {
        var (player, own, ladder) = (
            request.Player,
            request.Player[ArenaLadder.Feature],
            request.Server.Arena
        );
        var (place, position) = (ladder.PlaceOf(player), request.Int("position"));
        // The position is tested for its range before it is used as an index, and the captain's id
        // guards against a choice made from an older list.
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
        // A player who climbs past a captain pushes his place down by one, though his number
        // stays. The captain now at the named place is written into the stored offer, so a second
        // try at the same position meets him. If no suitable captain stands there, the old one
        // stays and is shown with his new place.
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
        var fleet = ArenaOwnFleets.ShipsOf(player, ArenaOwnFleets.Attack);
        if (fleet.Count == 0)
            return Reply.Refuse(Refusal.NoFleet);
        // The overload is looked at only when no ship is unarmed; whichever check objects supplies
        // the reply.
        if ((OwnFleet.FindUnarmed(fleet) ?? OwnFleet.FindOverload(request, fleet)) is { } refused)
            return refused;
        // Taken before the fight starts and not given back on defeat.
        own[Left] = own.Int(Left) - 1;
        return Reply.Ok(Begin(request, fleet, number));

        // Who stands at that place now, unless he is in the list already.
        int Successor() =>
            Enumerable
                .Range(0, ladder.Captains.Count)
                .Where(each => each == number || !offer.Captains.Contains(each))
                .FirstOrDefault(each => ladder.SectionOf(ladder.PlaceOf(each)) == named, number);
    }

    /// <summary>
    /// Offer also stores the new list, so the client's next choice is checked against what it
    /// receives here. The player's own place goes along because it may be what changed.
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
        // A missing map leaves both sides at starting point 0.
        var (map, ships) = (tables.ArenaMap().GetItem(1), new FightShips(tables));
        var own = new FightSide(isEnemy: false)
        {
            Id = player.Id,
            Name = JsonUtil.GetString(player["role"], "nick", "")!,
            Level = JsonUtil.GetInt32(player["role"], "level", 1),
            Extra = new JsonData { ["technology"] = player["technology_info"] },
        };
        var ready = OwnFleet.MakeReady(request, fleet, ships);
        // Sets the remaining hit points to the full ones, so damage from elsewhere doesn't count
        // in the arena.
        foreach (var ship in ready)
            ship["remain_hp"] = ship["hp"];
        own.AddGroup(map?.MyPoint ?? 0, 0, ready);
        // The fleet follows from the number; the captain lends only his id, name and level.
        var foe = ladder.Fleets.Lead(
            ships,
            ladder.Captains[number],
            number,
            map?.EnemyAllPoint ?? 0
        );
        var scene = player.NextId();
        var replay = Replays.Begin(player, scene);
        // Declared beforehand because the referee's callbacks capture it. It is assigned only once
        // the whole object is built, so they must not be called during construction.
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
        // Sent after the fight is set on the player, his own side first.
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
        // The fight ends long after Start was answered, so its results are written as a change of
        // their own, on the request the fight holds by then.
        request.Change(() =>
        {
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE.ARENA_FOUGHT);
            if (end.IsVictory)
            {
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.ARENA_WON);
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.FIGHT_WON);
                // A smaller number is higher up. With 40 captains above, beating captain 35 leaves
                // 35 above and puts him right below; beating one from further down moves nobody.
                // The number is read now, as the player may have lost places during the fight.
                if (captain < ArenaLadder.NumberOf(request.Player))
                    ArenaScores.Move(request, captain, ServerTime.Now);
            }
            ArenaRecords.Add(
                request,
                captain,
                isAttack: true,
                end.IsVictory,
                replay,
                ServerTime.Now
            );
            ArenaSteps.PayReached(request);
            // Has to follow the move, or the role would keep the old place.
            Arena.Follow(request);
            Achievements.Update(request);
            return Reply.Ok();
        });
        // The list of rewards is empty: what a win brings has been dealt with in the change above.
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }
}
