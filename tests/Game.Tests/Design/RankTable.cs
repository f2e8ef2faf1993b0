using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// For balancing, only on demand: prints where a player stands among the captains, by trophies and by power, day by day. His
/// port is that of the <see cref="Playthrough"/>, and he wins two raids a day. The variable says how many days.
/// <code>DAYS=120 dotnet test tests/Game.Tests --filter RankTable --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class RankTable(ITestOutputHelper output) : IDisposable
{
    private const int Day = 86400;
    private const int RaidsADay = 2;

    /// <summary>A player has 70 ships in the end.</summary>
    private const double ShipsALevel = 2.3;

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>How long the server thinks about a page, in milliseconds.</summary>
    private static double Ask(GameServer server, int page)
    {
        var request = new Request(
            server.Players.Get(70),
            "",
            new JsonData { ["index"] = page, ["pagenum"] = 20 },
            null!,
            server
        );
        var begin = Stopwatch.GetTimestamp();
        var reply = server.Routes.Find(ProtocolRoute.USER_PRIZE_RANK_LIST)!(request);
        Assert.Equal(20, reply.Result!["rank_list"]!.Count);
        return Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
    }

    [OnDemandFact("DAYS")]
    public void Print()
    {
        WindowGame.LoadTables();
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        foreach (var page in (int[])[0, 0, 1, 20])
            output.WriteLine($"page {page} of the trophies after {Ask(server, page):F1} ms");
        var days = int.Parse(
            Environment.GetEnvironmentVariable("DAYS")!,
            System.Globalization.CultureInfo.InvariantCulture
        );
        var player = new Playthrough();
        var (level, power) = (1, (double)ShipsAtWork.BestFleet(1));
        for (var day = 1; day <= days; day++)
        {
            while (level < 30 && player.Hours < day * 24 && player.PlayUntil(level + 1))
            {
                level++;
                var fleet = ShipsAtWork.MixedFleet(level);
                power += ShipsALevel * fleet.Average(ShipsAtWork.Power);
            }
            var prize = day * RaidsADay * Plunder.Prize;
            output.WriteLine(
                $"day {day, 3}, port {level, 2}: {prize, 5} trophies, place {Place(captain => captain.PrizeAt(Now(day)), prize), 3}"
                    + $" (a week later {Place(captain => captain.PrizeAt(Now(day + 7)), prize), 3});"
                    + $" power {power, 7:F0}, place {Place(captain => captain.PowerAt(Now(day)), (long)power), 3}"
                    + $" (a week later {Place(captain => captain.PowerAt(Now(day + 7)), (long)power), 3})"
            );
        }

        long Now(int day) => ServerTime.Now + day * Day;
        int Place(Func<Captain, long> of, long own) =>
            1 + server.Captains.All.Count(captain => of(captain) > own);
    }
}
