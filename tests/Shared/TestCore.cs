using System.Diagnostics;
using System.Globalization;
using Microsoft.Extensions.Time.Testing;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Tests;

/// <summary>A world whose time the test moves, with folders and packed texts of its own; it keeps what is logged.</summary>
public sealed class TestCore : IDisposable
{
    /// <summary>
    /// What comes at all comes at once, unless the machine has much else to do. PATIENCE=15 waits only so many seconds.
    /// </summary>
    internal static readonly TimeSpan Patience = TimeSpan.FromSeconds(
        int.Parse(
            Environment.GetEnvironmentVariable("PATIENCE") ?? "180",
            CultureInfo.InvariantCulture
        )
    );

    private static readonly int Seed = int.Parse(
        Environment.GetEnvironmentVariable("DICE") ?? "1",
        CultureInfo.InvariantCulture
    );

    /// <summary>A Wednesday at noon, whenever the tests run; NOW=2028-02-29T23:58 has them begin at another moment.</summary>
    private static readonly DateTimeOffset Begin = Environment.GetEnvironmentVariable("NOW")
        is { Length: > 0 } now
        ? DateTimeOffset.Parse(now, CultureInfo.InvariantCulture)
        : new DateTime(2026, 6, 17, 12, 0, 0);

    private static readonly string[] ReadOnce =
    [
        GameDataEncryptor.KeyResource,
        "svn_version_client",
        "svn_version_orbek_core",
        "svn_version_saltmere_scripts",
        "client_build_datetime",
    ];

    private static TestCore? current;
    private readonly ManualTime time = new();
    private readonly (string, string) formerPaths;
    private readonly Func<string, string?> formerTexts;

    /// <summary>The settings table is the text that the build's column takes, line by line.</summary>
    public TestCore(params string[] settings)
    {
        // A test that failed while it set up has left its own behind.
        current?.Dispose();
        current = this;
        formerPaths = (Device.PersistentPath, Device.CachePath);
        formerTexts = Resources.FindText;
        Folder = Directory.CreateTempSubdirectory("saltmere").FullName;
        Device.PersistentPath = Path.Combine(Folder, "data");
        Device.CachePath = Path.Combine(Folder, "cache");
        // As in the game, the servers are on this machine, also when it has no network.
        Device.FindReachability = () => Reachability.LocalAreaNetwork;
        Texts["client_version_type"] = "test";
        Texts["client_version"] = "1.0.0";
        // They are read once for all tests, of which some need the built content's.
        foreach (var name in ReadOnce)
            Texts[name] = formerTexts(name) ?? "thirteen-char";
        Texts["setting_release"] = string.Join('\n', ["name,test", .. settings, "bEnableLogEx,0"]);
        Resources.FindText = name => Texts.GetValueOrDefault(name);
        DebugFlag.Instance = null!;
        World = new World(time);
        TimeSync.DeviceClock = Clock;
        Dice.Shared = NewDice();
        TwinFile.WaitsForDisk = false;
        DebugFlag.Instance = null!;
        GameSettingMgr.Instance.ForceReloadGameSettingIniAll(false);
        new GameSettingCommon().ForceReloadGameSettingIniAll();
        new GameSettingEx().ForceReloadGameSettingIniAll();
        _ = (GameSettingCommon.Instance, GameSettingEx.Instance, OrbekCore.Instance);
        OrbekCore.NoteMainThread();
        OrbekCore.Instance.SetExiting(false);
        Log.Written += Note;
    }

    public World World { get; }

    public string Folder { get; }

    public Dictionary<string, string> Texts { get; } = [];

    /// <summary>The day and time for players, moved on with the world.</summary>
    public FakeTimeProvider Clock { get; } = NewClock();

    /// <summary>The same while no test has a world: some choose the day first.</summary>
    public static TimeProvider StandingClock { get; } = NewClock();

    /// <summary>All lines since the start of the test, such as "Error: text".</summary>
    public LogLines Lines { get; } = new();

    /// <summary>Warnings and errors, without those of the guards of time: a busy machine is no fault.</summary>
    public IEnumerable<string> Errors =>
        Lines.Where(line => !line.StartsWith("Info: ") && !line.Contains("[PerfGuard]GuardEnd"));

    public void Step(double seconds = 1 / 60d)
    {
        time.Seconds += seconds;
        Clock.Advance(TimeSpan.FromSeconds(seconds));
        World.Step();
        World.EndFrame();
    }

    /// <summary>
    /// Runs frames until something has come about; what never does fails the test. While others work for the
    /// game, its clock goes no faster than theirs: on a busy machine they take long.
    /// </summary>
    public void StepUntil(Func<bool> condition, Action? step = null)
    {
        var begin = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(begin) >= Patience)
                Assert.Fail($"It doesn't come about.\n{string.Join('\n', Lines.TakeLast(100))}");
            var isAwaiting = !SideWork.IsIdle;
            Thread.Sleep(1);
            Step(isAwaiting ? 0.001 : 1 / 60d);
            step?.Invoke();
        }
    }

    /// <summary>A clock that stands where this one is now.</summary>
    public TimeProvider StopClock()
    {
        var still = new FakeTimeProvider(Clock.GetUtcNow());
        still.SetLocalTimeZone(Clock.LocalTimeZone);
        return still;
    }

    /// <summary>They fall alike in each test, and otherwise with DICE=2.</summary>
    public static Random NewDice() => new(Seed);

    /// <summary>Lets what still runs beside the main thread end; only who signs in elsewhere takes longer.</summary>
    public static void AwaitSideWork() =>
        SpinWait.SpinUntil(() => SideWork.IsIdle, TimeSpan.FromSeconds(20));

    public string Write(string name, string text)
    {
        var file = Path.Combine(Folder, name);
        File.WriteAllText(file, text);
        return file;
    }

    public void Dispose()
    {
        if (current != this)
            return;
        current = null;
        // What still runs would complain in the next test.
        AwaitSideWork();
        Log.Written -= Note;
        World.Dispose();
        TimeSync.DeviceClock = StandingClock;
        Dice.Shared = Random.Shared;
        XLogger.Instance.Close();
        XLogger.Instance = null!;
        Resources.FindText = formerTexts;
        (Device.PersistentPath, Device.CachePath) = formerPaths;
        DebugFlag.Instance = null!;
        DeleteFolder();
    }

    private static FakeTimeProvider NewClock()
    {
        var clock = new FakeTimeProvider(Begin);
        clock.SetLocalTimeZone(TimeZoneInfo.Local);
        return clock;
    }

    private void DeleteFolder()
    {
        // Whoever has just ended may still be writing his last file.
        for (var tries = 0; ; tries++)
            try
            {
                Directory.Delete(Folder, recursive: true);
                return;
            }
            catch (IOException) when (tries < 100)
            {
                Thread.Sleep(20);
            }
    }

    private void Note(LogLevel level, string text, string? stack)
    {
        Lines.Add($"{level}: {text}");
    }
}
