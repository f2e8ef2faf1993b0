using Saltmere;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Engine.Sdl;
using Saltmere.Game;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.UI;
using Saltmere.Practice;
using TesselNet;

DriverMemory.Prepare();
if (args.Length > 0)
    Terminal.Join();
Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 2;
}
if (options.ShowHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}
if (options.List)
{
    ListScenes();
    return 0;
}
if (options.Refusal is { } refusal)
{
    Console.Error.WriteLine(refusal);
    return 2;
}

Log.Written += (level, text, _) =>
{
    if (level != LogLevel.Info)
        Console.Error.WriteLine($"{level}: {text}");
};
if (options.Data != null)
{
    Device.PersistentPath = Path.Combine(options.Data, "data");
    Device.CachePath = Path.Combine(options.Data, "cache");
}

PracticeServers? ownServers = null;
try
{
    PlayerFolder.Prepare();
    if (options.Plays)
        ownServers = StartServers();
}
catch (FolderInUseException)
{
    Tell("Saltmere is running already.", "--data takes another folder");
    return 1;
}
catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
{
    Tell($"Saltmere can't keep its files.\n{failure.Message}", "--data takes another folder");
    return 1;
}
if (options.Language is { } language)
    Localization.Instance.SetLanguage((int)language);

// They outlast the game, which says goodbye to them.
using var servers = ownServers;
if (options.Plays)
    Device.FindReachability = () => Reachability.LocalAreaNetwork;
TesselClient.HasServers = options.Plays;
FightTalk.AreSkipped = options.SkipsTalks;
var ownTime = options.Album == null && options.Film == null ? null : new ManualTime();
using var world = new World(ownTime);
world.Quitting += Preferences.Save;
try
{
    var preparing = options.Plays ? Task.Run(FirstScene.Prepare) : Task.CompletedTask;
    using var window = OpenWindow();
    preparing.GetAwaiter().GetResult();
    if (ContentFolder.Shipped.FindAsset(typeof(Sprite), "window/Icon") is Sprite icon)
        window.SetIcon(icon);
    if (options.Frames != null || ownTime != null)
        Clock.TargetFrameRate = 0;
    if (!options.IsWatched)
        UILoginWindow.SkipOpening();
    if (options.Album != null)
    {
        new Album(world, window, new PictureTaker(world, window)).Fill(
            options.Album,
            ownTime!,
            options.Scenes
        );
        return ErrorsTell();
    }
    if (options.Plays && !FirstScene.Open(world))
    {
        Tell("Saltmere's own files are missing or damaged. Installing it again helps.");
        return 1;
    }
    if (options.Open != null)
        GalleryScene.Open(world, options.Open);
    if (options.Film == null)
        return Show(window);
    Film.Shoot(
        window,
        new PictureTaker(world, window),
        ownTime!,
        options.Film,
        options.Frames ?? Film.UsualSeconds
    );
    return ErrorsTell();
}
catch (Exception failure) when (failure is WindowException or IOException)
{
    Tell(failure.Message);
    return 1;
}

static void ListScenes()
{
    foreach (var scene in GalleryScene.All)
        Console.WriteLine($"{scene.Name, -12} {scene.Summary}");
    foreach (var window in WindowScene.Names)
        Console.WriteLine(window[(window.LastIndexOf('/') + 1)..]);
}

// A second game of the same player uses the first one's.
static PracticeServers? StartServers()
{
    var folder = Path.Combine(Device.PersistentPath, "practice");
    try
    {
        return new PracticeServers(folder);
    }
    catch (FolderInUseException) when (OrbekCore.GetProcessIdx() != "1")
    {
        PracticeServers.Join(folder);
        return null;
    }
}

static int ErrorsTell() => Log.ErrorCount == 0 ? 0 : 1;

Window OpenWindow()
{
    var (width, height) = options.Size;
    var window = new Window(world, "Saltmere", width, height, hidden: !options.IsWatched)
    {
        KeepsPace = options is { Shot: null, Album: null, Film: null },
    };
    window.Prepare();
    return window;
}

// Runs until somebody quits, or until that has come about which the command line waits for.
int Show(Window window)
{
    var times = new FrameTimes();
    var pictures = new PictureTaker(world, window);
    var arrival = options.Until == null ? null : new Arrival(world, options.Until);
    var tour = options.Tour ? new Tour(world) : null;
    var drawn = 0;
    // One frame at least, however late it is: a picture may be wanted.
    do
    {
        tour?.Begin();
        window.RunFrame();
        pictures.Note();
        if (options.Frames != null)
        {
            times.Add(window.FrameTime);
            // Frames of a loading screen don't show what was asked for.
            if (options.Open == null || world.FindFirst<SceneManagerEx>()?.IsLoading != true)
                drawn++;
        }
        arrival?.Note(window.FrameTime);
        tour?.Note(window.FrameTime);
    } while (
        !world.IsQuitting
        && drawn != options.Frames
        && arrival?.IsOver != true
        && tour?.IsOver != true
    );
    if (options.Frames != null)
        Console.WriteLine(
            $"{times.Describe()}, the world at {world.Drawing.Detail:P0}, its sea at {Math.Min(world.Drawing.Detail, world.Drawing.SeaDetail):P0} ({window.Graphics})"
        );
    if (options.Shot != null)
        pictures.Save(options.Shot);
    if (tour is { HasFailed: true })
        return 1;
    if (arrival == null)
        return ErrorsTell();
    Console.WriteLine(arrival.Describe());
    return arrival.HasArrived ? 0 : 1;
}

void Tell(string trouble, string hint = "")
{
    Console.Error.WriteLine($"{trouble} {hint}");
    if (options.IsWatched)
        Window.Tell("Saltmere", trouble);
}
