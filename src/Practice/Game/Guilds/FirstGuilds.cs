using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>The guilds that are there before any player founds one, and what their members say.</summary>
internal static class FirstGuilds
{
    private static readonly Lazy<JsonData> file = new(() =>
        JsonData.Parse(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "practice", "guilds.json"))
        )
    );

    /// <summary>Lines in a guild's language.</summary>
    public static IReadOnlyList<JsonData> Words(int language, string kind) =>
        JsonUtil.GetValues(file.Value["words"]![$"{language}"], kind);

    /// <summary>Each guild has the captains nearest to its level who are still free.</summary>
    public static void Found(GuildBook book, GameServer server)
    {
        var free = server.Captains.All.ToList();
        foreach (var row in file.Value["guilds"]!.Items)
        {
            var level = JsonUtil.GetInt32(row, "level", 1);
            var members = free.OrderBy(captain => Math.Abs(captain.Level - level))
                .ThenBy(captain => captain.Id * 31 % 97)
                .Take(row.Int("members"))
                .ToList();
            if (members.Count == 0)
                continue;
            var guild = book.Add(
                $"{row["name"]}",
                $"{row["code"]}",
                JsonUtil.GetInt32(row, "badge", 1),
                JsonUtil.GetInt32(row, "language", 1)
            );
            foreach (var name in new[] { "is_check", "prize_limit", "slogan" })
                guild.State[name] = row[name];
            guild.State["notification"] = new JsonData
            {
                ["content"] = row["notice"],
                ["time"] = ServerTime.Now,
            };
            Fill(guild, members);
            Build(server.Tables, guild, level);
            free.RemoveAll(members.Contains);
        }
    }

    /// <summary>The strongest preside.</summary>
    private static void Fill(Guild guild, List<Captain> members)
    {
        var title = GuildPosition.President;
        foreach (var captain in members.OrderByDescending(captain => captain.Strength))
        {
            while (title < Titles.Lowest && !guild.HasRoomAt(title))
                title++;
            guild.Add(captain.Id, title).Contribute(captain.Level * (20 + captain.Id % 17));
        }
    }

    /// <summary>What a guild of this level has built and learned.</summary>
    private static void Build(ConfigManager tables, Guild guild, int level)
    {
        const int levelsToStep = 6;
        var fort = 1 + level / levelsToStep;
        foreach (var (place, building) in tables.UnionBuild().GetConfig().Keys.Index())
        {
            var reached = fort - (place + 1) / 2;
            while (reached > 0 && guild.BuildingRow(building, reached) == null)
                reached--;
            if (reached > 0)
                guild.SetBuilding(building, reached, 0);
        }
        foreach (var (place, technology) in tables.TechnologyUnion().GetConfig().Keys.Index())
            if ((fort - place) / 2 is > 0 and var reached)
                guild.SetTechnology(
                    technology,
                    Math.Min(reached, guild.TechnologyRow(technology, 1)?.LvMax ?? 1),
                    0
                );
    }
}
