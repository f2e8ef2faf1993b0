using System.Globalization;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>The side of a war.</summary>
internal enum WarSide
{
    Nobody,
    Own,
    Enemy,
}

/// <summary>
/// What a guild's book entry knows of its war: a week long it fights a guild that nobody plays, whose fleets stand here too. Between
/// wars its members' fleets lie in the capital.
/// </summary>
internal sealed class WarState(Guild guild)
{
    private const string Strongholds = "strongholds";
    private const string FleetList = "fleets";
    private const string CorpsList = "corps";
    private const string ToldList = "told";

    private readonly JsonData state = guild.Part("war");

    public Guild Guild => guild;

    /// <summary>The day number of the Monday of the last war; 0 before the first.</summary>
    public int Week
    {
        get => Int("week");
        set => state["week"] = value;
    }

    public int EnemyId
    {
        get => Int("enemy");
        set => state["enemy"] = value;
    }

    public string EnemyName
    {
        get => JsonUtil.GetString(state, "enemy_name", "")!;
        set => state["enemy_name"] = value;
    }

    /// <summary>When attacks begin.</summary>
    public long Begin
    {
        get => Long("begin");
        set => state["begin"] = value;
    }

    /// <summary>When it ends unless a capital falls.</summary>
    public long Until
    {
        get => Long("until");
        set => state["until"] = value;
    }

    /// <summary>Up to when everything has happened.</summary>
    public long Time
    {
        get => Long("time");
        set => state["time"] = value;
    }

    /// <summary>When the sides decided last what to do.</summary>
    public long Decided
    {
        get => Long("decided");
        set => state["decided"] = value;
    }

    public bool IsAnnounced
    {
        get => JsonUtil.GetBool(state, "announced", false);
        set => state["announced"] = value;
    }

    /// <summary>Whose fleets may move about: from Monday until the end.</summary>
    public bool IsOn
    {
        get => JsonUtil.GetBool(state, "on", false);
        set => state["on"] = value;
    }

    public WarSide Winner
    {
        get => (WarSide)Int("winner");
        set => state["winner"] = (int)value;
    }

    public IReadOnlyList<Stronghold> Holds =>
        [.. Part(Strongholds).Members.Select(each => new Stronghold(ToId(each.Key), each.Value))];

    public IReadOnlyList<WarFleet> Fleets =>
        [.. Part(FleetList).Members.Select(each => new WarFleet(each.Value))];

    public IReadOnlyList<WarCorps> Corps =>
        [.. Part(CorpsList).Members.Select(each => new WarCorps(ToId(each.Key), each.Value))];

    /// <summary>Notes that a member hears of this war; false when he has already.</summary>
    public bool Tell(int uid)
    {
        var told = Part(ToldList);
        if (told.Has($"{uid}"))
            return false;
        told[$"{uid}"] = true;
        return true;
    }

    public JsonData Part(string name) => state[name] ??= new JsonData();

    /// <summary>The damage that a side has done.</summary>
    public long DamageOf(WarSide side) => JsonUtil.GetInt64(Part("damage"), $"{(int)side}", 0);

    public void AddDamage(WarSide side, long damage) =>
        Part("damage")[$"{(int)side}"] = DamageOf(side) + damage;

    public Stronghold? Hold(int id) =>
        Part(Strongholds)[$"{id}"] is { } found ? new Stronghold(id, found) : null;

    public WarFleet? Fleet(int uid, int index) =>
        Part(FleetList)[$"{uid}/{index}"] is { } found ? new WarFleet(found) : null;

    public WarCorps? FindCorps(int id) =>
        Part(CorpsList)[$"{id}"] is { } found ? new WarCorps(id, found) : null;

    /// <summary>The corps that somebody leads.</summary>
    public WarCorps? CorpsOf(int uid) => Corps.FirstOrDefault(corps => corps.Uid == uid);

    public IEnumerable<WarFleet> FleetsOf(WarCorps corps) =>
        Fleets.Where(fleet => fleet.Corps == corps.Id);

    /// <summary>Who defends a stronghold: all fleets of its owner that lie there.</summary>
    public IEnumerable<WarFleet> Guards(Stronghold hold) =>
        Fleets.Where(fleet => fleet.Side == hold.Owner && fleet.At == hold.Id && !fleet.IsUnderWay);

    public WarFleet AddFleet(int uid, int index, WarSide side)
    {
        var made = new JsonData
        {
            ["uid"] = uid,
            ["index"] = index,
            ["side"] = (int)side,
            ["at"] = CapitalOf(side),
        };
        Part(FleetList)[$"{uid}/{index}"] = made;
        return new WarFleet(made);
    }

    public void Remove(WarFleet fleet) => Part(FleetList).Remove($"{fleet.Uid}/{fleet.Index}");

    /// <summary>Clients know corps by their number alone, so no guild may have another one's.</summary>
    public WarCorps AddCorps(int uid, string name, WarSide side, int at)
    {
        state["last_corps"] = Int("last_corps") + 1;
        var id = guild.Id * 100_000 + Int("last_corps") % 100_000;
        var made = new JsonData
        {
            ["uid"] = uid,
            ["name"] = name,
            ["side"] = (int)side,
            ["at"] = at,
        };
        Part(CorpsList)[$"{id}"] = made;
        return new WarCorps(id, made);
    }

    public void Remove(WarCorps corps)
    {
        Part(CorpsList).Remove($"{corps.Id}");
        foreach (var fleet in FleetsOf(corps))
            fleet.Corps = 0;
    }

    /// <summary>Takes out fleets whose owner is nobody any more, and corps that would be without a leader.</summary>
    public void Mend(Func<int, bool> exists)
    {
        foreach (var fleet in Fleets)
            if (!exists(fleet.Uid))
                Remove(fleet);
        foreach (var corps in Corps)
            if (!exists(corps.Uid) || !FleetsOf(corps).Any())
            {
                foreach (var fleet in FleetsOf(corps))
                    if (!fleet.IsUnderWay)
                        fleet.Rest(fleet.At);
                Remove(corps);
            }
    }

    public int NextReport()
    {
        state["last_report"] = Int("last_report") + 1;
        return Int("last_report");
    }

    /// <summary>Clears the map for a new war. Members keep their fleets.</summary>
    public void Reset()
    {
        foreach (var name in (string[])["damage", CorpsList, Strongholds, ToldList])
            state.Remove(name);
        foreach (var id in WarMap.All)
            Part(Strongholds)[$"{id}"] = new JsonData
            {
                ["owner"] = (int)(
                    WarMap.RowOf(id) switch
                    {
                        < 2 => WarSide.Own,
                        2 => WarSide.Nobody,
                        _ => WarSide.Enemy,
                    }
                ),
            };
        foreach (var fleet in Fleets)
            if (fleet.IsPlayed)
                fleet.Rest(WarMap.Capital);
            else
                Remove(fleet);
    }

    public static int CapitalOf(WarSide side) =>
        side == WarSide.Enemy ? WarMap.EnemyCapital : WarMap.Capital;

    public static WarSide Other(WarSide side) => side == WarSide.Own ? WarSide.Enemy : WarSide.Own;

    private int Int(string name) => state.Int(name);

    private long Long(string name) => JsonUtil.GetInt64(state, name, 0);

    private static int ToId(string key) => int.Parse(key, CultureInfo.InvariantCulture);
}

/// <summary>An island that both sides want.</summary>
internal sealed class Stronghold(int id, JsonData state)
{
    public int Id => id;

    public WarSide Owner
    {
        get => (WarSide)state.Int("owner");
        set => state["owner"] = (int)value;
    }

    /// <summary>How its defenders stand, for scripts.</summary>
    public int Formation
    {
        get => state.Int("formation");
        set => state["formation"] = value;
    }

    /// <summary>What scripts have built there.</summary>
    public JsonData Building => state["building"] ??= new JsonData();

    /// <summary>How hurt its garrison's ships are.</summary>
    public Wounds Wounds => new(state);
}

/// <summary>Some ships, or somebody's who is no player; those of players stand in fleets of their own.</summary>
internal sealed class WarFleet(JsonData state)
{
    private const string ShipList = "ships";

    public int Uid => Int("uid");

    /// <summary>Its number among its owner's fleets, from 1.</summary>
    public int Index => Int("index");

    public WarSide Side => (WarSide)Int("side");

    /// <summary>Whose ships are chosen one by one.</summary>
    public bool IsPlayed => state.Has(ShipList);

    /// <summary>Ids of the player's own ships.</summary>
    public IReadOnlyList<int> Ships
    {
        get => [.. JsonUtil.GetValues(state, ShipList).Select(id => id.ToInt32())];
        set => state[ShipList] = JsonData.NewArray(value.Select(id => (JsonData)id));
    }

    /// <summary>The stronghold where it lies, or from which it has come.</summary>
    public int At
    {
        get => Int("at");
        private set => state["at"] = value;
    }

    /// <summary>One of <see cref="UnitStatus"/>.</summary>
    public int Status
    {
        get => Int("status");
        set => state["status"] = value;
    }

    public int Corps
    {
        get => Int("corps");
        set => state["corps"] = value;
    }

    public int Target => Int("to");

    public long Start => JsonUtil.GetInt64(state, "start", 0);

    /// <summary>When it arrives; 0 while it lies somewhere.</summary>
    public long End => JsonUtil.GetInt64(state, "end", 0);

    public bool IsUnderWay => End != 0;

    public bool IsFree => !IsUnderWay && Corps == 0;

    public Wounds Wounds => new(state);

    public void Sail(int to, int status, long start, long end)
    {
        (state["to"], state["start"], state["end"]) = (to, start, end);
        Status = status;
    }

    /// <summary>Lies somewhere from now on.</summary>
    public void Rest(int at, int status = UnitStatus.DEF)
    {
        foreach (var name in (string[])["to", "start", "end"])
            state.Remove(name);
        (At, Status) = (at, status);
    }

    private int Int(string name) => state.Int(name);
}

/// <summary>Fleets that attack together, led by whoever called them.</summary>
internal sealed class WarCorps(int id, JsonData state)
{
    public int Id => id;

    public int Uid => Int("uid");

    public string Name => JsonUtil.GetString(state, "name", "")!;

    public WarSide Side => (WarSide)Int("side");

    public int At
    {
        get => Int("at");
        set => state["at"] = value;
    }

    public int Status => Int("status");

    public int Target => Int("to");

    public int Formation
    {
        get => Int("formation");
        set => state["formation"] = value;
    }

    public long Start => JsonUtil.GetInt64(state, "start", 0);

    /// <summary>When its call, its way or the time until its attack is over; 0 while it waits.</summary>
    public long End => JsonUtil.GetInt64(state, "end", 0);

    public void Set(int status, int to = 0, long start = 0, long end = 0) =>
        (state["status"], state["to"], state["start"], state["end"]) = (status, to, start, end);

    private int Int(string name) => state.Int(name);
}

/// <summary>The hit points of ships that are whole again after a time.</summary>
internal sealed class Wounds(JsonData state)
{
    private const int Healing = 4 * 3600;

    /// <summary>Null when all are whole.</summary>
    public IReadOnlyList<int>? At(long time) =>
        JsonUtil.GetInt64(state, "whole", 0) > time
            ? [.. JsonUtil.GetValues(state, "hp").Select(hp => hp.ToInt32())]
            : null;

    public void Set(IEnumerable<int> hp, long time) =>
        (state["hp"], state["whole"]) = (
            JsonData.NewArray(hp.Select(each => (JsonData)each)),
            time + Healing
        );
}
