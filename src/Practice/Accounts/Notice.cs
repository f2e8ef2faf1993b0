using System.Globalization;
using Saltmere.Core.Files;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>
/// The news line for all players, in a file beside the service's settings: write a title and a content there, and
/// everybody in the game reads it.
/// </summary>
internal sealed class Notice : IDisposable
{
    private const string Empty = """{ "title": "", "content": "" }""";

    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(2);

    private readonly string file;
    private readonly Action<string> tell;
    private readonly ITimer timer;
    private string told;

    /// <param name="tell">Gets the id of each new notice, on any thread.</param>
    public Notice(string folder, Action<string> tell)
    {
        file = Path.Combine(folder, "notice.json");
        this.tell = tell;
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(folder);
            FileUtilEx.WriteAllText(file, Empty);
        }
        told = Id;
        timer = ServerTime.Clock.CreateTimer(_ => Look(), null, Interval, Interval);
    }

    private string Id =>
        File.GetLastWriteTimeUtc(file).Ticks.ToString(CultureInfo.InvariantCulture);

    /// <summary>The notice as the game reads it; another code than 0 shows nothing.</summary>
    public JsonData Read()
    {
        var hasNews =
            JsonData.TryParse(FileUtilEx.ReadIfThere(file), out var notice)
            && notice.IsObject
            && JsonUtil.GetString(notice, "content", "") != "";
        return hasNews
            ? new JsonData { ["code"] = 0, ["data"] = notice }
            : new JsonData { ["code"] = 1 };
    }

    public void Dispose() => timer.Dispose();

    private void Look()
    {
        var id = Id;
        if (id == Interlocked.Exchange(ref told, id))
            return;
        if (Read()["code"] is { } code && code.ToInt32() == 0)
            tell(id);
    }
}
