/*
 * Adds arena fights to the player's own list and counters and tells the client of them. Add looks
 * up both sides' places, puts them in the roles of attacker and defender and stores one record. Of
 * reads the list without what has expired, and both Add and SetReplay go through it, so an expired
 * fight gets no replay address. SetReplay has to come after Add, since it finds a record by the
 * replay id that Add stored.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>A player's arena fights: the latest ones, and how many there were of each kind.</summary>
internal static class ArenaRecords
{
    private const string List = "records";
    private const string Time = "time";
    private const int Day = 24 * 3600;

    /// <summary>The latest last.</summary>
    public static IEnumerable<JsonData> Of(Player player) =>
        player[ArenaLadder.Feature]
            [List]
            .Elements()
            .Where(record =>
                JsonUtil.GetInt64(record, Time, 0)
                > ServerTime.Now - Const.RANK_LOG_EXPIRED_DAYS * Day
            );

    /// <summary>Notes a fight when both sides have their new places, and tells of it.</summary>
    /// <param name="captain">The other side's number.</param>
    /// <param name="replay">Empty for fights that nobody has seen.</param>
    public static void Add(
        Request request,
        int captain,
        bool isAttack,
        bool isAttackWon,
        string replay,
        long time
    )
    {
        var (player, ladder) = (request.Player, request.Server.Arena);
        var own = new Side(
            player.Id,
            JsonUtil.GetString(player["role"], "nick", "")!,
            ladder.SectionOf(ladder.PlaceOf(player))
        );
        var other = new Side(
            ladder.Captains[captain].Id,
            ladder.Captains[captain].Name,
            ladder.SectionOf(ladder.PlaceOf(captain))
        );
        // The record names the sides by role, not by whose list it is in: when the player was
        // attacked, the captain fills the atk fields.
        var (attacker, defender) = isAttack ? (own, other) : (other, own);
        var record = new JsonData
        {
            ["atk_gcid"] = attacker.Id,
            ["def_gcid"] = defender.Id,
            ["atk_nick"] = attacker.Name,
            ["def_nick"] = defender.Name,
            ["replay_id"] = replay,
            ["replay_url"] = "",
            ["create_time"] = DateTimeOffset
                .FromUnixTimeSeconds(time)
                .ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            ["atk_section"] = attacker.Place.Section,
            ["def_section"] = defender.Place.Section,
            ["atk_rankings"] = attacker.Place.Number,
            ["def_rankings"] = defender.Place.Number,
            ["is_challenge_success"] = isAttackWon,
            [Time] = time,
        };
        // Expired records leave the stored list here, and one place is kept for the new fight:
        // with a limit of 3 and three live records, the oldest goes and the list is 3 long again.
        player[ArenaLadder.Feature][List] = JsonData.NewArray(
            Of(player).TakeLast(Const.RANK_LOG_MAX_ITEM - 1).Append(record)
        );
        Count(player, isAttack ? "challenge_times" : "be_challenged_times");
        // The player wins if his attack succeeds or if one on him fails: in the second case both
        // values are false, thus equal, and it counts as a victory.
        Count(player, isAttack == isAttackWon ? "victory_times" : "failure_times");
        request.Changes.Tell(M2C_ARENA_NEW_BATTLE_LOG, new JsonData { ["battle_log"] = record });
    }

    /// <summary>Notes where the recording of a fight is stored.</summary>
    public static void SetReplay(Request request, string id, string url)
    {
        // Fights without a recording carry an empty id, so an empty one would match the first of
        // them.
        if (
            id == ""
            || Of(request.Player)
                .FirstOrDefault(record => JsonUtil.GetString(record, "replay_id", "") == id)
                is not { } record
        )
            return;
        // No list is written back, so this relies on Of handing out the stored records themselves.
        record["replay_url"] = url;
        request.Changes.Tell(
            M2C_ARENA_BATTLE_REPLAY_URL,
            new JsonData
            {
                ["replay_info"] = new JsonData { ["replay_id"] = id, ["replay_url"] = url },
            }
        );
    }

    private static void Count(Player player, string name)
    {
        var own = player[ArenaLadder.Feature];
        own[name] = own.Int(name) + 1;
    }

    private readonly record struct Side(int Id, string Name, ArenaPlace Place);
}
