/*
 * Checks that the power shown for a stronghold predicts the outcome of an attack. Each round
 * starts a new war, spreads the enemy's fleets, asks WarFights for the hold's power, and attacks
 * with a corps that Gather builds to a given share of it. Victories are counted per target for the
 * output, and their sum must lie within the bounds of the test case.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>Whether players can go by the power that the war's map shows them, with the shipped tables.</summary>
public sealed class WarPowerTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// As there are 100, the bounds in the test cases read as per cent.
    /// </summary>
    private const int Fights = 100;

    /// <summary>A free place, one of the enemy's, and his capital.</summary>
    private static readonly int[] targets = [5, 8, WarMap.EnemyCapital];

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1.5, 80, 100)]
    [InlineData(0.67, 0, 20)]
    public void The_power_of_a_stronghold_tells_who_will_win(double share, int least, int most)
    {
        // The server is handed the tables on creation, so they have to be loaded first.
        WindowGame.LoadTables();
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        var guilds = server.Guilds.All.OrderBy(guild => guild.Power).ToList();
        var won = targets.ToDictionary(target => target, _ => new List<bool>());
        for (var i = 0; i < Fights; i++)
        {
            var war = new WarState(guilds[i % guilds.Count]);
            var now = ServerTime.Now;
            WarWeek.Begin(server, war, WarWeek.FindEnemy(server, war)!, now, now + 1000);
            var request = new Request(server.Players.Get(70), "", new JsonData(), null!, server);
            var fights = new WarFights(request, war);
            // Targets change in steps of three and defenders in steps of four, so twelve rounds
            // meet each pairing once. The first target gets 34 fights, the others 33.
            var hold = war.Hold(targets[i % targets.Length])!;
            // Some defenders, and the others far away.
            foreach (
                var (at, fleet) in war.Fleets.Where(each => each.Side == WarSide.Enemy).Index()
            )
                fleet.Rest(at < i % 4 && hold.Owner == WarSide.Enemy ? hold.Id : 9);
            // PowerOf is asked only now, after the defenders have taken their places, so that they
            // can count. Gather is an argument of Fight and thus runs before the attack.
            won[hold.Id]
                .Add(
                    fights.Fight(Gather(server, war, share * fights.PowerOf(hold, now)), hold, now)
                );
        }
        // Printed before the assertion, so the numbers are there when it fails.
        foreach (var (target, ends) in won)
            output.WriteLine($"{target}: {ends.Count(end => end)} of {ends.Count} won");
        // The sum over all three targets: with 1.5 times the power at least 80 victories, with
        // 0.67 at most 20.
        Assert.InRange(won.Values.Sum(ends => ends.Count(end => end)), least, most);
    }

    /// <summary>Fleets of the guild's own captains, with so much power together.</summary>
    private static WarCorps Gather(GameServer server, WarState war, double power)
    {
        var corps = war.AddCorps(1, "", WarSide.Own, 2);
        // Copied before the loop adds own fleets, so only the captains who were there at the start
        // take turns.
        var captains = war.Fleets.Where(fleet => fleet.Side == WarSide.Own).ToList();
        // Adds fleets until the power is used up. For 250 and fleets of 100 each, two come whole,
        // the third with half of its hit points, and the remainder of -50 ends the loop.
        for (var number = 0; power > 0; number++)
        {
            var uid = captains[number % captains.Count].Uid;
            var fleet = war.AddFleet(uid, 10 + number, WarSide.Own);
            fleet.Corps = corps.Id;
            var line = server.WarShips.Of(war, fleet, 0);
            var whole = line.Sum(ship => (double)ship.Power);
            // The last one has only what is lacking.
            fleet.Wounds.Set(
                line.Select(ship => (int)(ship.TotalHp * Math.Min(1, power / whole))),
                ServerTime.Now
            );
            power -= whole;
        }
        return corps;
    }
}
