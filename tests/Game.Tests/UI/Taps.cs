using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.Sdk;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;
using TesselNet;

namespace Saltmere.Game.Tests.UI;

/// <summary>
/// Taps everything in a window, each time as if it had just opened, and tells what comes of it: what the game asks of its
/// server, which grants all, and what is to be read since. All windows are opened in the same game.
/// </summary>
public sealed partial class Taps : IDisposable
{
    /// <summary>Beyond so many new texts it is clear what has come.</summary>
    private const int MostTold = 12;

    /// <summary>One after the other, until something is ordered.</summary>
    private const int MostTaps = 2;

    private const double Frame = 0.05;

    /// <summary>Where nobody listens.</summary>
    private const int NoPort = 1;

    private static readonly JsonData Granted = JsonData.Parse("""{"code":200,"result":{}}""");

    private readonly List<string> asked = [];

    /// <summary>In the present window.</summary>
    private readonly HashSet<string> seen = [];
    private readonly HashSet<string> tapped = [];

    /// <summary>What it asks for by itself the practice data have brought.</summary>
    private bool isOpening;

    private bool isFilledIn;

    private WindowScene scene = null!;
    private WindowGame game = null!;

    public Taps()
    {
        TesselClient.StandIn = (route, body) =>
        {
            asked.Add($"asks {route} {body}");
            return isOpening ? null : Granted;
        };
        NumberedMessages.StandIn = (number, message) =>
        {
            message.packTo();
            asked.Add($"sends {number} {message.GetJO()}");
        };
        // A game that somebody plays on this machine meanwhile would answer.
        LocalServers.Set(PracticeServers.WebPort, NoPort);
        BeginAnew();
        // Other tests leave rows of their own in them.
        WindowGame.LoadTables();
    }

    private World World => game.World;

    public void Dispose()
    {
        TesselClient.StandIn = null;
        NumberedMessages.StandIn = null;
        game.Dispose();
    }

    /// <summary>
    /// All that is seen in a window, what a tap on each thing does, and what news bring; then what its other states show
    /// further, and the same once all fields are filled in.
    /// </summary>
    public IEnumerable<string> Tell(string window)
    {
        tapped.Clear();
        seen.Clear();
        scene = WindowScene.FindWindow(window)!;
        foreach (var choice in WindowScene.ChoicesOf(window).Prepend(""))
        {
            scene.Choice = choice;
            Reopen();
            if (choice != "")
                yield return $"\n/{choice}";
            foreach (var line in TellState())
                yield return line;
        }
        scene.Choice = "";
        Reopen();
        if (FindFields().Count == 0)
            yield break;
        isFilledIn = true;
        tapped.Clear();
        Reopen();
        yield return "\nfilled in";
        foreach (var line in TellState())
            yield return line;
        isFilledIn = false;
    }

    private IEnumerable<string> TellState()
    {
        var isFirst = seen.Count == 0;
        var part = FindPart();
        var sights = part == null ? Sight.FindAll(World) : Sight.FindAll(part);
        foreach (var sight in sights.Select(sight => sight.ToString()).ToList())
            if (seen.Add(sight) || isFirst)
                yield return sight;
        yield return "";
        foreach (var request in asked.Where(tapped.Add).ToList())
            yield return request;
        foreach (var line in TellTaps(FindNew(part)))
            yield return line;
        Reopen();
        if (TellNews() is { Length: > 0 } news && seen.Add(news))
            yield return $"news: {news}";
    }

    /// <param name="way">The taps that led here from the opened window.</param>
    private IEnumerable<string> TellTaps(List<Control> controls, params Control[] way)
    {
        var isHere = true;
        foreach (var control in controls)
        {
            if (!isHere)
                Go(way);
            // A box that hangs on the window's own parts has stayed.
            if (Find(control) == null)
            {
                BeginAnew();
                Go(way);
            }
            var (top, before) = (Top, Look());
            Tap(Find(control)!);
            var after = Look();
            var isLeaving = SceneManagerEx.Instance.IsLoading;
            var come = isLeaving ? $"goes to {NextScene}" : Compare(top, before, after);
            yield return $"{(way.Length == 0 ? "" : "… ")}{control}: {string.Join("; ", [.. asked, come])}";
            isHere = !isLeaving && after.SequenceEqual(before);
            if (isLeaving)
                BeginAnew();
            // What other windows do is told where they are opened.
            else if (!isHere && way.Length < MostTaps && (Top == top || WholeGame.Box != null))
                foreach (var line in TellTaps(FindNew(), [.. way, control]))
                    yield return line;
        }
    }

    /// <summary>Opens the window again, and does the same taps.</summary>
    private void Go(Control[] way)
    {
        Reopen();
        foreach (var control in way)
            Tap(Find(control)!);
    }

    private string TellNews()
    {
        var (top, before) = (Top, Look());
        News.Bring();
        Run(0.5);
        return SceneManagerEx.Instance.IsLoading ? "" : Compare(top, before, Look());
    }

    private static string Compare(string top, List<Sight> before, List<Sight> after)
    {
        var window =
            Top == top ? ""
            : Top == "" ? "closes"
            : $"opens {Top} ";
        if (after.Except(before).ToList() is { Count: > 0 } come)
            return window + Tell(come);
        if (window != "")
            return window;
        if (before.Except(after).ToList() is { Count: > 0 } gone)
            return $"without {Tell(gone)}";
        // The same things in another order.
        var moved = after.Where((sight, at) => sight != before.ElementAtOrDefault(at)).ToList();
        return moved.Count > 0 ? $"now {Tell(moved)}" : "";
    }

    /// <summary>The texts, or the pictures where there are none.</summary>
    private static string Tell(List<Sight> sights)
    {
        var told = sights.Exists(sight => sight.IsText)
            ? sights.FindAll(sight => sight.IsText)
            : sights;
        return string.Join(' ', told.Take(MostTold).Select(sight => sight.What))
            + (told.Count > MostTold ? " …" : "");
    }

    private static string Top => UIManager.Instance.GetTopWndName();

    /// <summary>Where the last tap leads, if it leaves the scene.</summary>
    private string NextScene =>
        game
            .Core.Lines.Select(line => SceneName().Match(line))
            .First(found => found.Success)
            .Groups[1]
            .Value;

    private List<Sight> Look() =>
        [.. Sight.FindAll(World).Select(sight => sight with { Place = "" })];

    private void Tap(SceneObject control)
    {
        asked.Clear();
        game.Core.Lines.Clear();
        var at = Hand.Of(control.Rect!);
        World.Input.Press(1, at);
        Run(Frame);
        World.Input.Release(1, at);
        Run(0.5);
    }

    private void BeginAnew()
    {
        game?.Dispose();
        game = new WindowGame("LoginScene");
        // The login has begun it for all that comes after.
        OrbekSDK.shareInstance();
    }

    /// <summary>Opens the window, with nothing left of what was done before.</summary>
    private void Reopen()
    {
        asked.Clear();
        game.Clear();
        isOpening = true;
        scene.Open();
        // Some wait until the practice data are read.
        Run(1);
        // Others play a scene first.
        if (!FindFree().Any())
            Run(5);
        isOpening = false;
        if (!isFilledIn)
            return;
        foreach (var field in FindFields())
        {
            Tap(field.Object);
            World.Input.Type("70 Kites");
        }
        World.Pointers.Select(null);
        Run(0.5);
    }

    private List<InputField> FindFields() =>
        [.. FindFree().Select(part => part.Get<InputField>()).OfType<InputField>()];

    /// <summary>Runs for a time, or until it leaves for another scene, of which there is none.</summary>
    private void Run(double seconds)
    {
        for (var end = Clock.Now + seconds - Frame / 2; Clock.Now < end; )
            if (SceneManagerEx.Instance.IsLoading)
                return;
            else
                game.RunEvenly(Frame);
    }

    /// <summary>
    /// What wasn't tapped yet. Of entries of a list it is the second one, as what is wrong is often right for the first, and
    /// one of each other look. In a box only what it asks for counts.
    /// </summary>
    /// <param name="whole">Something in which to look.</param>
    private List<Control> FindNew(SceneObject? whole = null) =>
        WholeGame.Box is { } box && scene.Name != "uimessagebox"
            ? [new Control(box.btnOk!.Object.Path, 0)]
            :
            [
                .. FindFree()
                    .Where(part => whole == null || EveryWindowTests.IsIn(part, whole))
                    .GroupBy(part => part.Path)
                    .SelectMany(same => same.Select((part, at) => (Part: part, Place: at)))
                    .GroupBy(each => Digits().Replace(each.Part.Path, "") + Shape(each.Part))
                    .Where(alike => tapped.Add(alike.Key))
                    .Select(alike => alike.Take(2).Last())
                    .Select(each => new Control(each.Part.Path, each.Place)),
            ];

    /// <summary>The parts that it shows.</summary>
    private static string Shape(SceneObject part) =>
        string.Concat(
            part.Children.Where(child => child.IsActive)
                .Select(child => $" {child.Name}{Shape(child)}")
        );

    /// <summary>
    /// Itself where it stands in another window, which is told elsewhere; null where all on the screen belongs to it.
    /// </summary>
    private SceneObject? FindPart()
    {
        var part = World
            .FindAll<Rect>()
            .Select(rect => rect.Object)
            .FirstOrDefault(part =>
                part.IsActiveInTree
                && part.Name.Equals($"{scene.Name}(Clone)", StringComparison.OrdinalIgnoreCase)
            );
        var isBelow = part?.Parent?.Get<Canvas>() != null && Top != scene.Name;
        return isBelow ? null : part;
    }

    private SceneObject? Find(Control control) =>
        FindFree().Where(part => part.Path == control.Path).ElementAtOrDefault(control.Place);

    private IEnumerable<SceneObject> FindFree() =>
        StrayHand.FindFree(World).Select(each => each.Object).Distinct();

    /// <param name="Place">Among those that have the same path.</param>
    private readonly record struct Control(string Path, int Place)
    {
        public override string ToString() =>
            Surroundings().Replace(Path, "") + (Place > 0 ? $" ({Place + 1})" : "");
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    /// <summary>The canvas and the window.</summary>
    [GeneratedRegex("^[^/]*/[^/]*/")]
    private static partial Regex Surroundings();

    [GeneratedRegex(@"LoadSceneRoutine sceneName:(\w+)")]
    private static partial Regex SceneName();
}
