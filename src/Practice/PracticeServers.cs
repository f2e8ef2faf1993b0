using System.Globalization;
using System.Net;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Downloads;
using Saltmere.Practice.Game;
using Saltmere.Practice.Storage;
using Saltmere.Practice.Web;

namespace Saltmere.Practice;

/// <summary>
/// All the servers that a game on one machine needs. Settings and content name them by the fixed ports; each running
/// game has servers of its own, on free ones.
/// </summary>
public sealed class PracticeServers : IDisposable
{
    /// <summary>The game server's port in the server list.</summary>
    public const int GamePort = 8097;

    /// <summary>The port of accounts, service settings and downloads in all addresses.</summary>
    public const int WebPort = 8098;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly WebServer web;
    private readonly FileStream hold;

    /// <param name="folder">Keeps players and accounts.</param>
    /// <exception cref="FolderInUseException">The servers of another game keep theirs there.</exception>
    public PracticeServers(string folder)
    {
        hold = Hold(folder);
        File.Delete(PortsFile(folder));
        var players = new PlayerStore(Path.Combine(folder, "players"));
        Game = new GameServer(players);
        var numbers = new AccountNumbers(Path.Combine(folder, "accounts.json"));
        numbers.Spare(players.Highest);
        Maker = new MakerService(
            folder,
            numbers,
            Game.Keys,
            Game.TellNotice,
            () =>
            {
                lock (Game.Turn)
                    return NewsPage.Write(Game.Tables, ServerDay.Today);
            }
        );
        var pages = new Dictionary<string, Action<Exchange>>
        {
            ["account"] = new GuestLogin(numbers, Game.Keys).Answer,
            ["sdk"] = Maker.Answer,
        };
        var storage = new FileStorage(Path.Combine(folder, "storage"));
        foreach (var part in FileStorage.Pages)
            pages[part] = storage.Answer;
        var downloads = new DownloadFolder(Path.Combine(folder, "releases"));
        web = new WebServer(context =>
        {
            var part = context.Address.Segments.ElementAtOrDefault(1)?.TrimEnd('/') ?? "";
            pages.GetValueOrDefault(part, downloads.Answer)(context);
        });
        var ports = new JsonData
        {
            [$"{GamePort}"] = Game.Port,
            [$"{WebPort}"] = new Uri(web.Address).Port,
        };
        Use(ports);
        var written = PortsFile(folder) + ".new";
        File.WriteAllText(written, ports.ToJson());
        Disk.Replace(written, PortsFile(folder));
    }

    public GameServer Game { get; }

    internal MakerService Maker { get; }

    /// <summary>
    /// Has this game use the servers that another one runs in the folder, once they are up. They end with that game.
    /// </summary>
    public static void Join(string folder)
    {
        var file = PortsFile(folder);
        if (!SpinWait.SpinUntil(() => File.Exists(file), Patience))
            throw new IOException($"{folder} is in use, but its servers don't come up");
        Use(JsonData.Parse(File.ReadAllText(file)));
    }

    public void Dispose()
    {
        web.Dispose();
        Maker.Dispose();
        Game.Dispose();
        hold.Dispose();
    }

    /// <summary>Tells other games where these servers listen.</summary>
    private static string PortsFile(string folder) => Path.Combine(folder, "ports.json");

    private static void Use(JsonData ports)
    {
        foreach (var (named, real) in ports.Members)
            LocalServers.Set(int.Parse(named, CultureInfo.InvariantCulture), real!.ToInt32());
    }

    /// <summary>Keeps others away, who would write over what these servers keep.</summary>
    private static FileStream Hold(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, "in use");
        try
        {
            return new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new FolderInUseException(folder);
        }
    }
}

/// <summary>Another running game keeps its players in the same folder.</summary>
public sealed class FolderInUseException(string folder) : Exception(folder);
