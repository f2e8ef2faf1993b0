using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>What becomes of guilds whose founders look in once a day, with the shipped tables.</summary>
public sealed class GuildLifeTests : IDisposable
{
    private const int Days = 60;
    private const int Day = 86400;

    /// <summary>The part of a day's income that a founder has left for his guild.</summary>
    private const double Share = 0.15;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;
    private readonly GameServer server;

    public GuildLifeTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
        server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
    }

    public void Dispose()
    {
        ServerTime.Ahead = 0;
        server.Dispose();
        game.Dispose();
    }

    /// <summary>The output shows each week: <c>dotnet test --logger "console;verbosity=detailed"</c>.</summary>
    [Theory]
    [InlineData(6)]
    [InlineData(30)]
    [InlineData(60)]
    public void A_guild_grows_when_its_founder_looks_in_once_a_day(int level)
    {
        var player = server.Players.Get(1000 + level);
        player.Change(() =>
        {
            new NewPlayer(server.Tables).Create(player, "Anna", 1);
            player["role"]["level"] = level;
            return Reply.Ok();
        });
        Assert.Equal(200, Found(player));
        for (var day = 1; day <= Days; day++)
        {
            ServerTime.Ahead += Day;
            Visit(player, level);
            if (day % 7 == 0)
                Print(player, level, day / 7);
        }
        var guild = server.Guilds.Of(player)!;
        Assert.InRange(guild.Count, 15, Const.UNION_INIT_MEMBER_NUM);
        Assert.InRange(guild.FortLevel, 4, 10);
        Assert.InRange(Levels(guild), 20, 90);
        Assert.True(
            server.Tables.TechnologyUnion().GetConfig().Keys.Sum(guild.LevelOfTechnology) > 14
        );
    }

    private int Found(Player player) =>
        Ask(
            player,
            ProtocolRoute.GUILD_CREATE,
            ("name", "Anna's"),
            ("code", "ANN"),
            ("badge", 1),
            ("language", 1),
            ("is_check", 1),
            ("prize_limit", 1)
        );

    private int Ask(Player player, string route, params (string Name, JsonData Value)[] data)
    {
        var body = new JsonData();
        foreach (var (name, value) in data)
            body[name] = value;
        return server.Routes.Find(route)!(new Request(player, route, body, null!, server)).Code;
    }

    /// <summary>Accepts who has applied, begins what he can pay, and hastens it as long as it stays cheap.</summary>
    private void Visit(Player player, int level)
    {
        var income = 2400 * Math.Pow(1.17, level / 2 - 1) * 24 * Share;
        (player["role"]["gold"], player["role"]["steel"]) = ((int)income, (int)(income * 0.7));
        Routes.Change(new Request(player, "", new JsonData(), null!, server), _ => Reply.Ok());
        if (!server.Guilds.Of(player)!.IsFull)
            Ask(player, ProtocolRoute.GUILD_ENTRY_ACCEPT_ALL);
        Ask(player, ProtocolRoute.MAIL_MAILONEKEY_RECIVE);
        Begin(player);
        foreach (var resource in (int[])[RewardType.GOLD, RewardType.STEEL])
            while (
                Ask(
                    player,
                    ProtocolRoute.GUILD_BUILDING_ACCELERATE,
                    ("build_id", server.Guilds.Of(player)!.Site),
                    ("res_type", resource)
                ) == 200
                || Ask(
                    player,
                    ProtocolRoute.GUILD_TECHNOLOGY_ACCELERATE,
                    ("technology_id", server.Guilds.Of(player)!.Subject),
                    ("res_type", resource)
                ) == 200
            )
                Begin(player);
    }

    private void Begin(Player player)
    {
        var guild = server.Guilds.Of(player)!;
        var coins = GuildPurse.Owned(player);
        if (guild.Site == 0)
            foreach (var building in server.Tables.UnionBuild().GetConfig().Keys)
                if (GuildWorks.NextStep(guild, building)?.Coins <= coins)
                {
                    Assert.Equal(
                        200,
                        Ask(player, ProtocolRoute.GUILD_UPGRADE, ("build_id", building))
                    );
                    break;
                }
        if (guild.Subject == 0)
            foreach (var technology in server.Tables.TechnologyUnion().GetConfig().Keys)
                if (
                    GuildWorks.Researchable(guild, technology)?.UpUnionCoin
                    <= GuildPurse.Owned(player)
                )
                {
                    Assert.Equal(
                        200,
                        Ask(
                            player,
                            ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH,
                            ("technology_id", technology)
                        )
                    );
                    break;
                }
    }

    private int Levels(Practice.Game.Guilds.Guild guild) =>
        server.Tables.UnionBuild().GetConfig().Keys.Sum(guild.LevelOf);

    private void Print(Player player, int level, int week)
    {
        var guild = server.Guilds.Of(player)!;
        output.WriteLine(
            $"level {level}, week {week}: {guild.Count} members, {GuildPurse.Owned(player)} coins, merit {player["role"][GuildPurse.Points]}, "
                + $"fort {guild.FortLevel}, buildings {string.Join(' ', server.Tables.UnionBuild().GetConfig().Keys.Select(guild.LevelOf))}, "
                + $"research {string.Join(' ', server.Tables.TechnologyUnion().GetConfig().Keys.Select(id => $"{guild.LevelOfTechnology(id)}({guild.PiecesOf(id)})"))}"
        );
    }
}
