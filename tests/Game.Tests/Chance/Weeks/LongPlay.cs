using System.Text.RegularExpressions;
using Microsoft.Extensions.Time.Testing;
using Saltmere.Core.Json;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Game.Sdk;
using Saltmere.Game.Tests.Chance.Rules;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>
/// Months of some players who take turns at one machine. They order whatever the server answers, with what they have and know, and
/// between that the clock goes on by seconds or weeks.
/// </summary>
internal sealed class LongPlay : IDisposable
{
    private const int Minute = 60;
    private const int Hour = 60 * Minute;
    private const int Day = 24 * Hour;

    private const int FriendsInGuild = 2;

    /// <summary>Seconds of the game: nobody here wants to wait for what a ping brings.</summary>
    private const int PingInterval = 1;

    /// <summary>Clients ask for it when somebody looks, or hear it in a reply, and none of ours asks for what chance does.</summary>
    private static readonly string[] passing =
    [
        "pvpIsland",
        "Occupant",
        @"ListResIslandItem\[\d+\]\.Level",
        "shopInfo",
        "refresh_time",
        "guildCorps",
        "NewShipId",
        "download_finish",
    ];

    private static readonly string[] names = ["Anna", "Ben", "Cleo", "Dora", "Emil", "Finn"];

    private readonly WholeGame game = new("direct");

    /// <summary>The day and time for client and server. Logins take longer on a busy machine, and would bring other orders with them.</summary>
    private readonly FakeTimeProvider calendar;

    private readonly Random random;
    private readonly List<Player> players = [];
    private readonly Findings findings;
    private readonly long begin = ServerTime.Now;
    private readonly Hints hints;
    private readonly NothingFails failures = new();
    private Orders orders;
    private string present = "";
    private bool isBusy = true;

    public LongPlay(int seed, int players, Findings findings)
    {
        this.findings = findings;
        findings.Seed = seed;
        calendar = new FakeTimeProvider(game.Core.Clock.GetUtcNow());
        calendar.SetLocalTimeZone(game.Core.Clock.LocalTimeZone);
        ServerTime.Clock = TimeSync.DeviceClock = calendar;
        random = new Random(seed);
        ServerDice.Shared = new Random(seed);
        foreach (var name in names.Take(players))
        {
            Come(name);
            this.players.Add(Server.Players.Get((int)DataPool.Instance.roleDataMgr.Cid));
            Leave();
        }
        var settlers = new Settlers(Server);
        foreach (var player in this.players)
            settlers.Settle(player, random.Next(1, 31), random);
        Help();
        hints = new Hints(random, Server.Tables, findings.Luck);
        orders = new Orders(Server, hints, random, findings);
        GameSettingEx.Instance.PING_INTERVAL_SECONDS = PingInterval;
        Come(names[0]);
        game.Core.Lines.Clear();
    }

    public double Weeks => (ServerTime.Now - begin) / (7.0 * Day);

    private GameServer Server => game.Servers.Game;

    public void Dispose()
    {
        ServerTime.Ahead = 0;
        game.Dispose();
    }

    /// <summary>Some of them order something, time passes, and then all has to be in order.</summary>
    public void Play()
    {
        for (var turns = random.Next(1, 8); turns > 0; turns--)
        {
            var player = players[random.Next(players.Count)];
            if (random.Next(3) == 0)
                Settlers.Muster(Server, player);
            orders.Give(player, random.Next(3, 20));
        }
        if (random.Next(20) == 0)
            Help();
        if (random.Next(8) == 0)
            ChangePlaces();
        PassTime();
        Note(nameof(ServerRule), ServerRule.Check(Server));
        Note(nameof(NothingFails), failures.AfterAct(game));
    }

    private void Note(string rule, IEnumerable<string> broken)
    {
        foreach (
            var fault in broken.Where(fault => !passing.Any(part => Regex.IsMatch(fault, part)))
        )
            findings.Add($"{rule}: {fault}");
    }

    /// <summary>By chance alone they'd soon be poor, and members of guilds in which they have no say.</summary>
    private void Help()
    {
        players.ForEach(player => Settlers.Enrich(Server, player, random));
        foreach (var friends in players.Chunk(FriendsInGuild))
        {
            Settlers.Unite(Server, friends);
            Settlers.Raise(Server, friends[0], random);
        }
    }

    /// <summary>Somebody else comes to the machine, which may have been off meanwhile, or its clock set right.</summary>
    private void ChangePlaces()
    {
        LogInAgain();
        Leave();
        if (random.Next(8) == 0)
        {
            ServerTime.Ahead -= random.Next(3 * Day);
            findings.Tell($"The clock is set back to {ServerDay.Of(ServerTime.Now)}");
        }
        if (random.Next(3) == 0)
            Restart();
        Come(names[random.Next(players.Count)]);
    }

    /// <summary>Whoever is at the machine has to know as much as after a new login at the same moment.</summary>
    private void LogInAgain()
    {
        GoHome();
        findings.Tell($"{present} stands before {game.Scene} {UIManager.Instance.GetTopWndName()}");
        var rules = PlayRule.MakeAll().FindAll(rule => !rule.GoesByScreen);
        foreach (var rule in rules)
            Note(rule.GetType().Name, rule.InPort(game));
        Leave();
        Come(present);
        foreach (var rule in rules)
            Note(rule.GetType().Name, rule.AfterLogin(game));
    }

    /// <summary>In busy days until the next thing is due or some minutes, else up to a month.</summary>
    private void PassTime()
    {
        if (random.Next(40) == 0)
            isBusy = !isBusy;
        var dues = random.Next(2) == 0 ? FindDues(isBusy ? 3 : 20) : [];
        var seconds =
            dues.Count > 0
                ? dues[random.Next(dues.Count)] - ServerTime.Now
                : random.Next(isBusy ? 8 : 10) switch
                {
                    < 5 => random.Next(10 * Minute),
                    < 8 => random.Next(isBusy ? Hour : 4 * Hour),
                    8 => random.Next(2 * Day),
                    _ => random.Next(20) == 0 ? 30 * Day : random.Next(4) * Day,
                };
        calendar.Advance(TimeSpan.FromSeconds(seconds));
        findings.Tell($"{seconds} s pass, {ServerDay.Of(ServerTime.Now)}");
        game.Run(PingInterval + 0.1);
    }

    /// <summary>When the next works, ways, wars and the like of anybody end.</summary>
    private List<long> FindDues(int count) =>
        [
            .. players
                .Select(player => player.State)
                .Append(Server.Guilds.File.Content)
                .SelectMany(FindTimes)
                .Distinct()
                .Order()
                .Take(count),
        ];

    private static IEnumerable<long> FindTimes(JsonData data) =>
        data.Kind != JsonKind.Integer ? data.Items.SelectMany(FindTimes)
        : data.ToInt64() is var time && time > ServerTime.Now && time < ServerTime.Now + 30 * Day
            ? [time]
        : [];

    /// <summary>The next servers find all as it was.</summary>
    private void Restart()
    {
        findings.Tell("The servers begin anew");
        foreach (var player in players)
            new Request(player, "", new JsonData(), null!, Server).Change(() => Reply.Ok());
        var before = Read();
        game.StopServers();
        game.StartServers();
        for (var i = 0; i < players.Count; i++)
            players[i] = Server.Players.Get(players[i].Id);
        orders = new Orders(Server, hints, random, findings);
        foreach (var (was, now) in before.Zip(Read()))
            if (was != now)
                findings.Add($"Another server reads {now[was.AsSpan().CommonPrefixLength(now)..]}");

        List<string> Read() =>
            [
                .. players.Select(player => player.State.ToJson()),
                Server.Guilds.File.Content.ToJson(),
            ];
    }

    private void Come(string name)
    {
        findings.Tell($"{name} comes");
        present = name;
        game.LogIn(name);
        game.Await(() => game.Scene == GameScenes.Home, "the port");
        game.Run(1);
        GoHome();
    }

    /// <summary>Agrees to all that he is told, and closes the windows that have opened by themselves.</summary>
    private void GoHome()
    {
        game.Run(PingInterval + 1);
        game.Await(
            () =>
            {
                WholeGame.Box?.btnOk!.Click();
                UIManager.Instance.PopToTopWindow();
                return UIManager.Instance.GetTopWndName() == "uimain";
            },
            "the end of all windows"
        );
    }

    private void Leave()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        // The server notes on a thread of its own that he has left. No game time may pass by that.
        var isNoted = SpinWait.SpinUntil(
            () => players.TrueForAll(player => Server.Find(player.Id) == null),
            TestCore.Patience
        );
        Assert.True(isNoted, "the server still has a player who has left");
    }
}
