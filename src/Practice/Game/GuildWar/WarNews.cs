using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>
/// Describes fleets and corps as clients read them, and tells of those that have changed: a fleet to its owner, a corps to all in it,
/// and to the guild that something is going on. Clients keep what a message leaves out, so these say all of it.
/// </summary>
internal sealed class WarNews(Request request, WarState war)
{
    private readonly HashSet<(int Uid, int Index)> fleets = [];
    private readonly HashSet<int> corps = [];
    private readonly HashSet<int> left = [];
    private readonly HashSet<(int Corps, int Uid)> dropped = [];
    private bool isStirred;

    private GameServer Server => request.Server;

    public void Note(WarFleet fleet)
    {
        if (fleet.IsPlayed)
            fleets.Add((fleet.Uid, fleet.Index));
    }

    public void Note(WarCorps changed)
    {
        corps.Add(changed.Id);
        isStirred = true;
    }

    /// <summary>Somebody has no corps any more.</summary>
    public void NoteLeft(int uid) => left.Add(uid);

    /// <summary>A fleet has left a corps, maybe on its way there.</summary>
    public void NoteDropped(WarCorps from, int uid) => dropped.Add((from.Id, uid));

    /// <summary>The guild's members should look at their map again.</summary>
    public void Stir() => isStirred = true;

    public void Send()
    {
        foreach (var (uid, index) in fleets)
            if (war.Fleet(uid, index) is { } fleet)
                Push(uid, ProtocolEvent.ON_UNION_FLEET_CHANGE, Describe(fleet));
        foreach (var uid in left)
            Push(
                uid,
                ProtocolEvent.ON_GUILD_CORPS_CHANGE,
                new JsonData
                {
                    ["corps_info"] = Gone,
                    ["corps_move"] = Gone,
                    ["corps_attack"] = Gone,
                }
            );
        foreach (var id in corps)
            if (war.FindCorps(id) is { Side: WarSide.Own } changed)
                foreach (
                    var uid in war.FleetsOf(changed)
                        .Where(fleet => fleet.IsPlayed)
                        .Select(fleet => fleet.Uid)
                        .Distinct()
                )
                    Push(uid, ProtocolEvent.ON_GUILD_CORPS_CHANGE, Describe(changed));
        if (isStirred)
            foreach (var member in war.Guild.Members)
                if (member.Person.IsPlayed)
                    Push(
                        member.Id,
                        ProtocolEvent.ON_GUILD_BATTLEINFO_CHANGED,
                        new JsonData { ["union_id"] = war.Guild.Id }
                    );
        fleets.Clear();
        corps.Clear();
        left.Clear();
        dropped.Clear();
        isStirred = false;
    }

    public int UnionOf(WarSide side) =>
        side switch
        {
            WarSide.Own => war.Guild.Id,
            WarSide.Enemy => war.EnemyId,
            _ => 0,
        };

    /// <summary>A fleet as its owner's list and a stronghold's lists have it.</summary>
    public JsonData Describe(WarFleet fleet)
    {
        var leader = fleet.Corps == 0 ? null : war.FindCorps(fleet.Corps);
        var way = new JsonData
        {
            ["start_time"] = fleet.Start,
            ["end_time"] = fleet.End,
            ["start_pos"] = fleet.At,
            ["end_pos"] = fleet.IsUnderWay ? fleet.Target : fleet.At,
        };
        var made = new JsonData
        {
            ["fleet_info"] = new JsonData
            {
                ["_id"] = fleet.Index,
                ["uid"] = fleet.Uid,
                ["fleet_index"] = fleet.Index,
                ["corps_id"] = fleet.Corps,
                ["user_name"] = Person.Of(Server, fleet.Uid).Name,
                ["is_def"] = fleet.Status == UnitStatus.DEF,
                ["union_id"] = UnionOf(fleet.Side),
                ["fight_power"] = Server.WarShips.PowerOf(war, fleet, ServerTime.Now),
                ["stronghold"] = fleet.IsUnderWay ? fleet.Target : fleet.At,
                ["stronghold_now"] = fleet.At,
                ["move_status"] = fleet.Status,
                ["ship_list"] = JsonData.NewArray(fleet.Ships.Select(id => (JsonData)id)),
            },
            ["corps_info"] = new JsonData
            {
                ["uid"] = leader?.Uid ?? 0,
                ["union_id"] = UnionOf(fleet.Side),
                ["stronghold"] = fleet.At,
                ["formation"] = leader?.Formation ?? 0,
                ["corps_user_name"] = leader?.Name ?? "",
                ["move_status"] = leader?.Status ?? 0,
            },
            ["fleet_move"] = way,
        };
        if (fleet.IsUnderWay && fleet.Corps != 0)
            made["fleet_call"] = way;
        return made;
    }

    /// <summary>A corps as its members have it.</summary>
    public JsonData Describe(WarCorps one)
    {
        var members = war.FleetsOf(one).ToList();
        var coming = members
            .Where(fleet => fleet.IsUnderWay && one.Status == UnitStatus.CALL)
            .ToList();
        var made = new JsonData
        {
            ["corps_info"] = new JsonData
            {
                ["_id"] = one.Id,
                ["uid"] = one.Uid,
                ["stronghold"] = one.At,
                ["formation"] = one.Formation,
                ["move_status"] = one.Status,
            },
            ["corps_attack"] = one.Status == UnitStatus.ATTACK ? Attack(one) : Gone,
            ["fleet_list"] = JsonData.NewArray(
                members.Except(coming).Select(fleet => DescribeMember(one, fleet))
            ),
            ["fleet_call_list"] = JsonData.NewArray(
                members
                    .Except(coming)
                    .Select(fleet => fleet.Uid)
                    .Union(dropped.Where(each => each.Corps == one.Id).Select(each => each.Uid))
                    .Except(coming.Select(fleet => fleet.Uid))
                    .Select(uid => new JsonData { ["uid"] = uid, ["del"] = true })
                    .Concat(coming.Select(fleet => Coming(one, fleet)))
            ),
            ["corps_move"] = one.Status is UnitStatus.MOVE or UnitStatus.BACK ? Way(one) : Gone,
        };
        if (one.Status == UnitStatus.CALL)
            made["corps_call"] = Call(one);
        return made;
    }

    /// <summary>A corps as the list of all that goes on has it.</summary>
    public JsonData DescribeForAll(WarCorps one)
    {
        var members = war.FleetsOf(one).Where(fleet => !fleet.IsUnderWay).ToList();
        var made = new JsonData
        {
            ["corps_info"] = new JsonData
            {
                ["_id"] = one.Id,
                ["uid"] = one.Uid,
                ["union_id"] = UnionOf(one.Side),
                ["stronghold"] = one.At,
                ["move_status"] = one.Status,
                ["formation"] = one.Formation,
                ["fight_power"] = members.Sum(fleet =>
                    Server.WarShips.PowerOf(war, fleet, ServerTime.Now)
                ),
                ["user_name"] = one.Name,
                ["fleet_num"] = members.Count,
            },
        };
        if (one.Status == UnitStatus.CALL)
            made["corps_call"] = Call(one);
        if (one.Status == UnitStatus.ATTACK)
            made["corps_attack"] = Attack(one);
        return made;
    }

    /// <summary>Where a corps lies or is going, as a stronghold's list has it.</summary>
    public JsonData DescribeWay(WarCorps one) =>
        new()
        {
            ["_id"] = one.Id,
            ["corps_id"] = one.Id,
            ["uid"] = one.Uid,
            ["is_attack"] = one.Status == UnitStatus.ATTACK,
            ["union_now"] = UnionOf(one.Side),
            ["union_target"] =
                one.Target == 0 ? 0 : UnionOf(war.Hold(one.Target)?.Owner ?? WarSide.Nobody),
            ["stronghold_now"] = one.At,
            ["stronghold_target"] = one.Target,
            ["start_pos"] = one.At,
            ["end_pos"] = one.Target,
            ["move_start_time"] = one.Start,
            ["move_end_time"] = one.End,
            ["start_time"] = one.Start,
            ["end_time"] = one.End,
            ["prepare_end_time"] = one.Status == UnitStatus.CALL ? one.End : 0,
            ["fleet_num"] = war.FleetsOf(one).Count(),
        };

    private static JsonData Gone => new() { ["del"] = true };

    private JsonData DescribeMember(WarCorps one, WarFleet fleet) =>
        new()
        {
            ["_id"] = fleet.Index,
            ["uid"] = fleet.Uid,
            ["fleet_index"] = fleet.Index,
            ["corps_id"] = one.Id,
            ["is_def"] = false,
            ["end_time"] = fleet.End,
            ["fight_power"] = Server.WarShips.PowerOf(war, fleet, ServerTime.Now),
            // While a corps calls, those who have come show it.
            ["move_status"] = one.Status == UnitStatus.CALL ? UnitStatus.CALL : fleet.Status,
            ["stronghold_target"] = one.Target,
            ["stronghold_now"] = one.At,
            ["user_name"] = Person.Of(Server, fleet.Uid).Name,
            ["ship_list"] = JsonData.NewArray(
                Server
                    .WarShips.Of(war, fleet, ServerTime.Now)
                    .Select(ship => new JsonData
                    {
                        ["type"] = ship.Data["type"],
                        ["name"] = ship.Data["name"],
                        ["fight_power"] = ship.Power,
                        ["hp"] = ship.Hp,
                        ["repair_end_time"] = 0,
                    })
            ),
        };

    private JsonData Coming(WarCorps one, WarFleet fleet) =>
        new()
        {
            ["uid"] = fleet.Uid,
            ["fleet_index"] = fleet.Index,
            ["start_time"] = fleet.Start,
            ["end_time"] = fleet.End,
            ["start_pos"] = fleet.At,
            ["end_pos"] = one.At,
            ["union_id"] = UnionOf(one.Side),
            ["corps_id"] = one.Id,
        };

    private JsonData Call(WarCorps one) =>
        new()
        {
            ["uid"] = one.Uid,
            ["corps_id"] = one.Id,
            ["union_id"] = UnionOf(one.Side),
            ["stronghold"] = one.At,
            ["need_time"] = one.End - one.Start,
            ["call_start_time"] = one.Start,
            ["call_end_time"] = one.End,
        };

    private JsonData Attack(WarCorps one)
    {
        var made = Way(one);
        made["target_union"] = UnionOf(war.Hold(one.Target)?.Owner ?? WarSide.Nobody);
        made["need_time"] = one.End - one.Start;
        return made;
    }

    private JsonData Way(WarCorps one) =>
        new()
        {
            ["uid"] = one.Uid,
            ["corps_id"] = one.Id,
            ["union_id"] = UnionOf(one.Side),
            ["start_time"] = one.Start,
            ["end_time"] = one.End,
            ["start_pos"] = one.At,
            ["end_pos"] = one.Target,
            ["is_back"] = one.Status == UnitStatus.BACK,
        };

    /// <summary>Goes out once the change is on the disk.</summary>
    private void Push(int uid, string push, JsonData body)
    {
        if (uid == request.Player.Id)
            request.Changes.TellNow(push, body);
        else if (Server.Find(uid) is { } connection)
            request.Changes.OnceSaved(() => connection.Push(push, body));
    }
}
