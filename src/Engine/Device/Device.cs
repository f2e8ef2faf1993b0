using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>How the network is reached.</summary>
public enum Reachability
{
    NotReachable,
    CarrierDataNetwork,
    LocalAreaNetwork,
}

/// <summary>The machine that the game runs on: its folders, its language, its way to the network.</summary>
public static class Device
{
    /// <summary>Serves as clipboard while there is no window.</summary>
    private static string clipboard = "";

    /// <summary>Where the program's own content lies: beside it, or where the build of the sources puts it.</summary>
    public static string DataPath { get; set; } = FindData();

    /// <summary>The packed files that came with the program.</summary>
    public static string StreamingPath { get; set; } = Path.Combine(DataPath, "streaming");

    /// <summary>What stays between runs: settings, logs, downloads.</summary>
    public static string PersistentPath { get; set; } = UserFolder("data");

    /// <summary>What may be deleted at any time.</summary>
    public static string CachePath { get; set; } = UserFolder("cache");

    /// <summary>The English name of the language that the player's system speaks.</summary>
    public static string SystemLanguage { get; set; } = "English";

    /// <summary>Two capital letters, such as "AT"; empty where the player's system names no country.</summary>
    public static string SystemCountry { get; set; } = "";

    /// <summary>The commit of the sources that the program was built from; "unknown" where nobody noted it.</summary>
    public static string Build { get; } = ReadBuild();

    /// <summary>Pixels of the screen to an inch.</summary>
    public static float Dpi { get; set; } = 96;

    /// <summary>Tells this installation from others; made up at its first use.</summary>
    public static string UniqueId
    {
        get
        {
            if (!Preferences.Has("device id"))
            {
                Preferences.SetText("device id", Guid.NewGuid().ToString("N"));
                Preferences.Save();
            }
            return Preferences.GetText("device id");
        }
    }

    /// <summary>Opens a web address in the player's browser; the window sets it.</summary>
    public static Func<string, bool> OpenAddress { get; set; } = _ => false;

    public static Func<string> ReadClipboard { get; set; } = () => clipboard;

    public static Action<string> WriteClipboard { get; set; } = text => clipboard = text;

    public static string Clipboard
    {
        get => ReadClipboard();
        set => WriteClipboard(value);
    }

    /// <summary>Finds out how the network is reached; a program that brings its own servers can answer itself.</summary>
    public static Func<Reachability> FindReachability { get; set; } =
        () =>
            NetworkInterface.GetIsNetworkAvailable()
                ? Reachability.LocalAreaNetwork
                : Reachability.NotReachable;

    public static Reachability Reachability => FindReachability();

    /// <summary>Knows what only the program's window does, such as "graphicsDeviceName"; null for all else.</summary>
    public static Func<string, object?> FindProperty { get; set; } = _ => null;

    /// <summary>One property of the machine for the log.</summary>
    public static object Describe(string property) =>
        FindProperty(property)
        ?? property switch
        {
            "deviceName" => Environment.MachineName,
            "deviceUniqueIdentifier" => UniqueId,
            "deviceType" => "Desktop",
            "processorType" => RuntimeInformation.ProcessArchitecture,
            "processorCount" => Environment.ProcessorCount,
            _ => "unknown",
        };

    /// <summary>Gets the file of each picture that the player takes of the game.</summary>
    public static event Action<string>? PictureTaken;

    public static void NotePicture(string file) => Guarded.Run(PictureTaken, file, "Picture event");

    private static string ReadBuild()
    {
        var note = Path.Combine(AppContext.BaseDirectory, "build.txt");
        return File.Exists(note) ? File.ReadAllText(note).Trim() : "unknown";
    }

    private static string FindData()
    {
        var own = AppContext.BaseDirectory.TrimEnd('/', '\\');
        for (var at = own; at != null; at = Path.GetDirectoryName(at))
        {
            var built = Path.Combine(at, "content");
            if (Directory.Exists(Path.Combine(built, "streaming")))
                return built;
        }
        return own;
    }

    private static string UserFolder(string name) =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Saltmere",
            name
        );
}
