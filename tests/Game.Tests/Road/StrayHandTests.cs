using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Road;

/// <summary>
/// Only on demand: touches, drags and keys at random through the whole game, for as many minutes as one says. It prints
/// the memory each minute, and whatever breaks with the way that led there.
/// <code>MINUTES=60 SEED=1 dotnet test tests/Game.Tests --filter StrayHand --logger "console;verbosity=detailed"</code>
/// </summary>
public sealed class StrayHandTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>Minutes after which memory has to stay level.</summary>
    private const int WarmUp = 10;

    private const int MostFaults = 20;

    /// <summary>Acts after which the hand has been back in the port, unless there is no way.</summary>
    private const int MostAway = 2000;

    private const int FirstStage = 10101;

    /// <summary>By chance alone the hand would never come to a fight: one in so many acts begins one.</summary>
    private const int ActsToFight = 300;

    private readonly WholeGame game = new();
    private readonly Random random = new(Number("SEED", 1));
    private readonly Queue<string> trail = [];
    private readonly Dictionary<string, string> faults = [];
    private static readonly int[] EndsOfGame =
    [
        Language.CONFIRM_EXIT_GAME,
        Language.CHANGE_LANGUAGE,
    ];

    private readonly SortedDictionary<string, int> places = [];
    private readonly HashSet<string> seenAway = [];
    private int away;
    private int longestAway;

    private World World => game.Core.World;

    private Engine.Input Input => World.Input;

    private Vector2 AnyPlace =>
        new(random.NextSingle() * Screen.Size.X, random.NextSingle() * Screen.Size.Y);

    public void Dispose() => game.Dispose();

    [OnDemandFact("MINUTES")]
    public void Nothing_breaks()
    {
        game.AwaitPort();
        game.ChangePlayer(Enrich);
        // Players have a log, and can send it.
        GameSettingCommon.Instance.bEnableLogEx = true;
        XLogger.Instance.WriteLogToFileEx("The hand begins", LogTypeEx.Log, null, false);
        // Those of the start have tests of their own.
        game.Core.Lines.Clear();
        var clock = Stopwatch.StartNew();
        var memory = new List<long>();
        while (clock.Elapsed.TotalMinutes < Number("MINUTES", 1) && faults.Count < MostFaults)
        {
            Act();
            game.Run(0.2 + random.NextDouble());
            Note();
            if (clock.Elapsed.TotalMinutes < memory.Count)
                continue;
            memory.Add(GC.GetTotalMemory(true) >> 20);
            output.WriteLine(
                $"{memory.Count - 1, 3} min: {memory[^1]} MB in use, {Environment.WorkingSet >> 20} MB held, {places.Count} places"
            );
            game.Await(CanGoOn, "something to touch");
        }
        output.WriteLine($"Back in the port after {longestAway} acts at most");
        foreach (var (place, count) in places)
            output.WriteLine($"{count, 5} {place}");
        foreach (var (fault, way) in faults)
            output.WriteLine($"\n{fault}\n    after {way}");
        Assert.Empty(faults);
        if (memory.Count > WarmUp + 5)
            Assert.InRange(memory[^1], 0, memory[WarmUp] * 5 / 4);
        Assert.Empty(ServerRule.Check(game.Servers.Game));
    }

    /// <summary>So many of everything that a new player comes to most windows.</summary>
    private static void Enrich(Player player)
    {
        var role = player["role"];
        foreach (var name in new[] { "gold", "steel", "oil", "aluminum" })
            role[name] = 60_000;
        (role["diamond"], role["level"]) = (20_000, 30);
        player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });
    }

    private static int Number(string variable, int otherwise) =>
        int.TryParse(
            Environment.GetEnvironmentVariable(variable),
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : otherwise;

    private void Act()
    {
        // Whoever leaves the game finds nothing more, and so does whoever wants it in another language.
        if (
            WholeGame.Box is { } box
            && EndsOfGame.Any(text => box.MessageContent == Localization.Instance.GetString(text))
        )
        {
            box.btnCancel!.Click();
            return;
        }
        if (
            random.Next(ActsToFight) == 0
            && game.Scene is GameScenes.Home or GameScenes.ResourceIslands
        )
        {
            Attack();
            return;
        }
        switch (random.Next(20))
        {
            case < 11:
                var buttons = World.FindAll<Button>().FindAll(IsSeen);
                if (buttons.Count > 0)
                {
                    var chosen = buttons[random.Next(buttons.Count)];
                    Tap(Hand.Of(chosen), chosen.Object.Path);
                }
                break;
            case < 14:
                Tap(AnyPlace, "the scene");
                break;
            case < 17:
                Drag(AnyPlace, AnyPlace);
                break;
            case < 18:
                Tell("wheel");
                Input.Scroll(AnyPlace, new Vector2(0, random.Next(-5, 6)));
                break;
            case < 19:
                Press(Key.Back);
                break;
            default:
                Press((Key)random.Next((int)Key.Enter, (int)Key.F1));
                Input.Type("Ä9 ");
                break;
        }
    }

    private void Attack()
    {
        Tell("a fight");
        CampaignRoad.ToFleet(FirstStage, WayBack.Here());
        game.AwaitSeen<UIShipFleetWindow>().btnAttack!.Click();
    }

    private static bool IsSeen(Button button) =>
        button.Answers
        && Hand.Of(button) is var at
        && at is { X: > 0, Y: > 0 }
        && at.X < Screen.Size.X
        && at.Y < Screen.Size.Y;

    private void Tap(Vector2 at, string what)
    {
        Tell($"tap {what}");
        Input.Press(1, at);
        game.Run(0.05);
        Input.Release(1, at);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Tell("drag");
        Input.Press(1, from);
        for (var i = 1; i <= 5; i++)
        {
            game.Run(0.03);
            Input.Move(1, Vector2.Lerp(from, to, i / 5f));
        }
        Input.Release(1, to);
    }

    private void Press(Key key)
    {
        Tell($"{key}");
        Input.Press(key);
        game.Run(0.05);
        Input.Release(key);
    }

    private void Tell(string act)
    {
        if (trail.Count == 12)
            trail.Dequeue();
        trail.Enqueue($"{act} ({game.Scene} {UIManager.Instance.GetTopWndName()})");
    }

    private void Note()
    {
        var place = $"{game.Scene} {UIManager.Instance.GetTopWndName()}";
        places[place] = places.GetValueOrDefault(place) + 1;
        NoteAway(place);
        Assert.False(World.IsQuitting, string.Join("\n    ", trail));
        lock (game.Core.Lines)
        {
            foreach (var line in game.Core.Lines.Where(IsFault))
                faults.TryAdd(line, string.Join("\n    ", trail));
            game.Core.Lines.Clear();
        }
    }

    /// <summary>Where the hand finds no way home from, a player finds none either.</summary>
    private void NoteAway(string place)
    {
        if (place == $"{GameScenes.Home} uimain")
        {
            away = 0;
            seenAway.Clear();
            return;
        }
        seenAway.Add(place);
        longestAway = Math.Max(longestAway, ++away);
        if (away == MostAway)
            Assert.Fail(
                $"{MostAway} acts found no way out of:\n{string.Join('\n', seenAway)}\nLast:\n{string.Join('\n', trail)}"
            );
    }

    /// <summary>
    /// Taps that follow each other too fast are logged as errors, but meant to be left out, and a login that nobody ends in
    /// the browser runs out.
    /// </summary>
    private static bool IsFault(string line) =>
        line.StartsWith("Error: ")
        && !line.Contains("interval limited")
        && !line.Contains(Localization.Instance.GetString(Language.DUP_CANCELOGIN_DES));

    private bool CanGoOn() =>
        World.FindAll<Button>().Exists(IsSeen) || World.FindFirst<UIMainWindow>() != null;
}
