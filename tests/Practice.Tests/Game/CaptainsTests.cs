/*
 * Checks the list of captains that Captains builds from the rivals and the robot table: numbers,
 * names, order of levels, and power and prizes that vary from day to day. The table gets thirty
 * robots beside its first row, and everything is then read from that single list.
 */
using Saltmere.Core.Data;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

public sealed class CaptainsTests
{
    private const int Day = 86400;

    [Fact]
    public void Each_rival_has_others_of_his_level_between_him_and_the_next_one()
    {
        var tables = new ConfigManager();
        tables
            .ArenaRobot()
            .Fill(
                "Id;Name",
                ["1;Robot", .. Enumerable.Range(1, 30).Select(id => $"{100 + id};R{id}")]
            );
        var captains = new Captains(tables, new Rivals(tables));
        // 30 rivals and 780 others make 810, which is 26 others for each rival.
        Assert.Equal(
            [.. Enumerable.Range(1, 30), .. Enumerable.Range(101, 780)],
            captains.All.Select(each => each.Id).Order()
        );
        Assert.Equal(810, captains.All.Select(each => each.Name).Distinct().Count());
        // No guild or list of ranks shows a surname twice.
        var surnames = captains.All.Select(each => each.Name.Split(' ')[^1]).ToList();
        foreach (var first in Enumerable.Range(0, 610))
            Assert.Equal(200, surnames.Skip(first).Take(200).Distinct().Count());
        // The others go round the rivals in turn: 101 belongs to rival 1, 130 to rival 30 and 131
        // to rival 1 again.
        foreach (var captain in captains.All.Where(each => each.Id > 100))
            Assert.Equal((captain.Id - 101) % 30 + 1, captain.Rival);
        Assert.Equal(
            captains.All.Select(each => each.Level),
            captains.All.Select(each => each.Level).Order()
        );
        // The numbers from 31 to 100 are not given out.
        Assert.Null(captains.Find(31));

        // Neighbours pass each other, and all stay near the place of their own.
        var (one, next) = (captains.All[400], captains.All[401]);
        // Sixty samples, one a day in seconds, are enough for two neighbours to lead each other in
        // turn.
        var days = Enumerable.Range(0, 60).Select(day => (long)day * Day).ToList();
        Assert.Contains(days, day => one.PowerAt(day) > next.PowerAt(day));
        Assert.Contains(days, day => one.PowerAt(day) < next.PowerAt(day));
        Assert.InRange(days.Max(captains.Find(30)!.PowerAt), 427_000, 427_000 * 1.21);
        Assert.InRange(days.Min(captains.Find(30)!.PrizeAt), 6_400, 8_000);
    }
}
