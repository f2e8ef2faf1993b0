using System.Net;
using Saltmere.Core.Net;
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

    private readonly WebServer web;
    private readonly FileStream hold;
    private readonly MakerService maker;

    /// <param name="folder">Keeps players and accounts.</param>
    /// <exception cref="FolderInUseException">The servers of another game keep theirs there.</exception>
    public PracticeServers(string folder)
    {
        hold = Hold(folder);
        var players = new PlayerStore(Path.Combine(folder, "players"));
        Game = new GameServer(players);
        var numbers = new AccountNumbers(Path.Combine(folder, "accounts.json"));
        numbers.Spare(players.Highest);
        maker = new MakerService(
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
        var pages = new Dictionary<string, Action<HttpListenerContext>>
        {
            ["account"] = new GuestLogin(numbers, Game.Keys).Answer,
            ["sdk"] = maker.Answer,
        };
        var storage = new FileStorage(Path.Combine(folder, "storage"));
        foreach (var part in FileStorage.Pages)
            pages[part] = storage.Answer;
        var downloads = new DownloadFolder(Path.Combine(folder, "releases"));
        web = new WebServer(context =>
        {
            var part = context.Request.Url!.Segments.ElementAtOrDefault(1)?.TrimEnd('/') ?? "";
            pages.GetValueOrDefault(part, downloads.Answer)(context);
        });
        LocalServers.Set(GamePort, Game.Port);
        LocalServers.Set(WebPort, new Uri(web.Address).Port);
    }

    public GameServer Game { get; }

    public void Dispose()
    {
        web.Dispose();
        maker.Dispose();
        Game.Dispose();
        hold.Dispose();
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
