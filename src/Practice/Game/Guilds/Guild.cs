using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>What the book has of one guild.</summary>
internal sealed class Guild(GameServer server, JsonData state)
{
    private const string MemberList = "members";
    private const string Applications = "applications";
    private const string Buildings = "build_list";
    private const string Levels = "technologies";
    private const string Pieces = "pieces";

    public JsonData State => state;

    public int Id => Int("union_id");

    public string Name => Text("name");

    public string Code => Text("code_name");

    public int Language => Int("language");

    /// <summary>Whether somebody decides on those who want to join.</summary>
    public bool IsReviewed => Int("is_check") != 0;

    /// <summary>The trophies that newcomers need.</summary>
    public int CupsNeeded => server.Tables.UnionCupLimit().GetItem(Int("prize_limit"))?.CupNum ?? 0;

    /// <summary>The level that newcomers need.</summary>
    public int LevelNeeded => Int("join_need_lv");

    public IReadOnlyList<GuildMember> Members =>
        [
            .. Part(MemberList)
                .Members.Select(each => new GuildMember(server, ToId(each.Key), each.Value)),
        ];

    public int Count => Part(MemberList).Count;

    public bool IsFull => Count >= Const.UNION_INIT_MEMBER_NUM;

    /// <summary>Somebody on this machine is in it.</summary>
    public bool IsPlayed => Part(MemberList).Keys.Any(id => Person.IsPlayedBy(server, ToId(id)));

    public GuildMember? President => Members.MinBy(member => member.Title);

    /// <summary>Who presides when nobody does: the highest in title; of several, who has done most.</summary>
    /// <param name="former">Who has given it up, if he is still a member.</param>
    public GuildMember? FindSuccessor(int former = 0) =>
        Members
            .Where(member => member.Id != former)
            .OrderBy(member => member.Title)
            .ThenByDescending(member => member.Total)
            .FirstOrDefault();

    public long Power => Members.Sum(member => member.Person.Power);

    public long Cups => Members.Sum(member => member.Person.Prize);

    /// <summary>Who wants to join, and since when.</summary>
    public IReadOnlyList<(int Id, long Since)> Applicants =>
        [.. Part(Applications).Members.Select(each => (ToId(each.Key), each.Value.ToInt64()))];

    public int FortLevel => LevelOf(GuildBuildType.MAIN_FORT);

    public bool Has(int member) => Part(MemberList).Has($"{member}");

    public GuildMember? Find(int member) =>
        Part(MemberList)[$"{member}"] is { } entry ? new GuildMember(server, member, entry) : null;

    public GuildMember Add(int member, int title)
    {
        Part(Applications).Remove($"{member}");
        var entry = new JsonData { ["title"] = title, ["since"] = ServerTime.Now };
        Part(MemberList)[$"{member}"] = entry;
        return new GuildMember(server, member, entry);
    }

    public void Remove(int member) => Part(MemberList).Remove($"{member}");

    /// <summary>Who asks again waits no longer for it.</summary>
    public void Apply(int person, long time)
    {
        if (!Part(Applications).Has($"{person}"))
            Part(Applications)[$"{person}"] = time;
    }

    public bool Refuse(int person) => Part(Applications).Remove($"{person}");

    /// <summary>Whether one more may hold a title.</summary>
    public bool HasRoomAt(int title) =>
        server.Tables.UnionProfessional().GetItem(title) is { } row
        && Members.Count(member => member.Title == title) < row.InitNum;

    /// <summary>0 for a building that isn't there yet.</summary>
    public int LevelOf(int building) => Part(Buildings)[$"{building}"].Int("lv");

    /// <summary>A building's end of work; 0 without any.</summary>
    public long EndOf(int building) =>
        JsonUtil.GetInt64(Part(Buildings)[$"{building}"], "up_end_time", 0);

    public void SetBuilding(int building, int level, long end) =>
        Part(Buildings)[$"{building}"] = new JsonData { ["lv"] = level, ["up_end_time"] = end };

    /// <summary>The building under work; 0 without any.</summary>
    public int Site =>
        Part(Buildings)
            .Members.Where(each => JsonUtil.GetInt64(each.Value, "up_end_time", 0) != 0)
            .Select(each => ToId(each.Key))
            .FirstOrDefault();

    /// <summary>0 for a technology of which the guild has no piece yet; else at least 1.</summary>
    public int LevelOfTechnology(int technology) =>
        JsonUtil.GetInt32(Part(Levels)[$"{technology}"], "lv", PiecesOf(technology) > 0 ? 1 : 0);

    public long EndOfTechnology(int technology) =>
        JsonUtil.GetInt64(Part(Levels)[$"{technology}"], "end", 0);

    public void SetTechnology(int technology, int level, long end) =>
        Part(Levels)[$"{technology}"] = new JsonData { ["lv"] = level, ["end"] = end };

    /// <summary>The technology under research; 0 without any.</summary>
    public int Subject =>
        Part(Levels)
            .Members.Where(each => JsonUtil.GetInt64(each.Value, "end", 0) != 0)
            .Select(each => ToId(each.Key))
            .FirstOrDefault();

    public int PiecesOf(int technology) => Part(Pieces).Int($"{technology}");

    public void AddPieces(int technology, int count) =>
        Part(Pieces)[$"{technology}"] = PiecesOf(technology) + count;

    /// <summary>What all may know of it.</summary>
    public JsonData Describe() =>
        new()
        {
            ["union_id"] = Id,
            ["code_name"] = Code,
            ["name"] = Name,
            ["badge"] = Int("badge"),
            ["max_member_num"] = Const.UNION_INIT_MEMBER_NUM,
            ["current_member_num"] = Count,
            ["fight_power"] = Power,
            ["is_check"] = IsReviewed,
            ["prize_limit"] = Int("prize_limit"),
            ["prize"] = Cups,
            ["slogan"] = Text("slogan"),
            ["language"] = Language,
        };

    /// <summary>The same with what only members know.</summary>
    public JsonData DescribeToMembers()
    {
        var info = Describe();
        info["notification"] =
            state["notification"] ?? new JsonData { ["content"] = "", ["time"] = 0 };
        info["permission"] = GuildRights.Describe(this);
        return info;
    }

    /// <summary>All that is known of it, for members who ask.</summary>
    public JsonData DescribeInFull()
    {
        var info = DescribeToMembers();
        info["des"] = Text("des");
        info["president_name"] = President?.Person.Name ?? "";
        info["join_need_lv"] = LevelNeeded;
        info["lv"] = FortLevel;
        info["ship_num"] = Members.Sum(member =>
            member.Person.Port["ship"]["ship_list"]?.Count ?? 0
        );
        GuildStores.Describe(this, info);
        return info;
    }

    /// <summary>Its buildings as clients read them.</summary>
    public JsonData DescribeBuildings() => new() { [Buildings] = Part(Buildings) };

    /// <summary>Its technologies: pieces, and levels with the end of their research.</summary>
    public (JsonData Pieces, JsonData Levels) DescribeTechnologies()
    {
        var levels = new JsonData();
        foreach (var (id, known) in Part(Levels).Members)
            levels[id] = new JsonData
            {
                ["lv"] = known["lv"],
                ["up_end_time_ms"] = JsonUtil.GetInt64(known, "end", 0) * 1000,
            };
        return (Part(Pieces), levels);
    }

    /// <summary>The row of a building's level; a building that isn't there has level 0.</summary>
    public ConfigItemUnionBuildLevel? BuildingRow(int building, int level) =>
        server
            .Tables.UnionBuildLevel()
            .GetListItem(building)
            ?.Values.FirstOrDefault(row => row.Level == level);

    public ConfigItemTechnologyUnion? TechnologyRow(int technology, int level) =>
        server.Tables.TechnologyUnion().GetListItem(technology)?.GetValueOrDefault(level - 1);

    public int Int(string name) => state.Int(name);

    public JsonData Part(string name) => state[name] ??= new JsonData();

    private string Text(string name) => JsonUtil.GetString(state, name, "")!;

    private static int ToId(string key) =>
        int.Parse(key, System.Globalization.CultureInfo.InvariantCulture);
}
