using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;
using TesselNet;

namespace Saltmere.Game.Tests.UI;

/// <summary>
/// Taps everything in a window, each time as if it had just opened, and tells what comes of it: what the game asks of its
/// server, which grants all, and what is to be read since.
/// </summary>
internal sealed partial class Taps : IDisposable
{
    /// <summary>Beyond so many new texts it is clear what has come.</summary>
    private const int MostTold = 12;

    private const double Frame = 0.05;

    /// <summary>Where nobody listens.</summary>
    private const int NoPort = 1;

    private static readonly JsonData Granted = JsonData.Parse("""{"code":200,"result":{}}""");

    private readonly WindowScene scene;
    private readonly List<string> asked = [];
    private WindowGame game;

    public Taps(string window)
    {
        scene = WindowScene.FindWindow(window)!;
        TesselClient.StandIn = (route, body) =>
        {
            asked.Add($"asks {route} {body}");
            return Granted;
        };
        // A game that somebody plays on this machine meanwhile would answer.
        LocalServers.Set(PracticeServers.WebPort, NoPort);
        game = Begin();
    }

    public World World => game.World;

    public void Dispose()
    {
        TesselClient.StandIn = null;
        game.Dispose();
    }

    public IEnumerable<string> Tell()
    {
        foreach (var path in FindPaths())
        {
            // A box that hangs on the window's own parts has stayed.
            if (Find(path) == null)
                BeginAnew();
            var (top, before) = (Top, Look());
            Tap(Find(path)!);
            var after = Look();
            var isLeaving = SceneManagerEx.Instance.IsLoading;
            var come = isLeaving ? $"goes to {NextScene}" : Compare(top, before, after);
            yield return $"{Surroundings().Replace(path, "")}: {string.Join("; ", [.. asked, come])}";
            if (isLeaving)
                BeginAnew();
            else if (!after.SequenceEqual(before))
                Clear();
        }
    }

    private static string Compare(string top, List<Sight> before, List<Sight> after)
    {
        var came = after.Except(before).ToList();
        if (came.Exists(sight => sight.IsText))
            came.RemoveAll(sight => !sight.IsText);
        var told = string.Join(' ', came.Take(MostTold).Select(sight => sight.What));
        var rest = came.Count > MostTold ? " …" : "";
        var window =
            Top == top ? ""
            : Top != "" ? $"opens {Top} "
            : came.Count == 0 ? "closes"
            : "";
        return window + told + rest;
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

    private void Tap(Component control)
    {
        asked.Clear();
        game.Core.Lines.Clear();
        var at = Hand.Of(control);
        World.Input.Press(1, at);
        Run(Frame);
        World.Input.Release(1, at);
        Run(0.5);
    }

    private WindowGame Begin()
    {
        game = new WindowGame("LoginScene");
        Open();
        return game;
    }

    private void BeginAnew()
    {
        game.Dispose();
        Begin();
    }

    private void Clear()
    {
        game.Clear();
        Open();
    }

    private void Open()
    {
        scene.Open();
        // Some wait until the practice data are read.
        Run(1);
    }

    /// <summary>
    /// Runs for a time in long frames, and on until nobody works for the game any more; or until it leaves for another scene,
    /// of which there is none.
    /// </summary>
    private void Run(double seconds)
    {
        for (; seconds > Frame / 2 && !SceneManagerEx.Instance.IsLoading; seconds -= Frame)
            game.Core.Step(Frame);
        while (!SideWork.IsIdle && !SceneManagerEx.Instance.IsLoading)
        {
            game.Core.StepUntil(() => SideWork.IsIdle);
            // What it has brought is to be seen, too.
            for (var i = 0; i < 5; i++)
                game.Core.Step(Frame);
        }
    }

    /// <summary>Of entries of a list the second one, as what is wrong is often right for the first.</summary>
    private List<string> FindPaths() =>
        [
            .. StrayHand
                .FindFree(World)
                .Select(each => each.Object.Path)
                .Distinct()
                .GroupBy(path => Digits().Replace(path, ""))
                .Select(same => same.Take(2).Last()),
        ];

    private Component? Find(string path) =>
        StrayHand.FindFree(World).Find(each => each.Object.Path == path);

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    /// <summary>The canvas and the window.</summary>
    [GeneratedRegex("^[^/]*/[^/]*/")]
    private static partial Regex Surroundings();

    [GeneratedRegex(@"LoadSceneRoutine sceneName:(\w+)")]
    private static partial Regex SceneName();
}
