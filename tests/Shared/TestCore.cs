using Microsoft.Extensions.Time.Testing;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Tests;

/// <summary>A world whose time the test moves, with folders and packed texts of its own; it keeps what is logged.</summary>
public sealed class TestCore : IDisposable
{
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
        Texts["client_version_type"] = "test";
        Texts["client_version"] = "1.0.0";
        // The key is taken once for all tests, and some read the built content.
        Texts[GameDataEncryptor.KeyResource] =
            formerTexts(GameDataEncryptor.KeyResource) ?? "thirteen-char";
        Texts["setting_release"] = string.Join('\n', ["name,test", .. settings, "bEnableLogEx,0"]);
        Resources.FindText = name => Texts.GetValueOrDefault(name);
        DebugFlag.Instance = null!;
        World = new World(time);
        Clock.SetLocalTimeZone(TimeZoneInfo.Local);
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

    /// <summary>The day and time at which the world began, moved on with it.</summary>
    public FakeTimeProvider Clock { get; } = new(DateTimeOffset.UtcNow);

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
        Log.Written -= Note;
        World.Dispose();
        XLogger.Instance.Close();
        XLogger.Instance = null!;
        Resources.FindText = formerTexts;
        (Device.PersistentPath, Device.CachePath) = formerPaths;
        DebugFlag.Instance = null!;
        Directory.Delete(Folder, recursive: true);
    }

    private void Note(LogLevel level, string text, string? stack)
    {
        Lines.Add($"{level}: {text}");
    }
}
