/*
 * Replays a scripted visit to the practice servers and hands every answer, shortened, to
 * Kept.Compare under "Answers/Addresses". The test puts the lines together, Ask sends one of them,
 * and Shorten boils down what comes back. Remember puts the members of JSON answers into "told",
 * from which Ask fills the angle brackets of later lines. The order of the lines therefore
 * matters: a line with a name in brackets needs an earlier answer that had a member of that name.
 */
using System.Net.Http;
using System.Text;
using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice;
using Saltmere.Practice.Accounts;

namespace Saltmere.Game.Tests.Answers;

/// <summary>What each address of accounts, pages and files answers, held against what it was before.</summary>
public sealed partial class KeptAddressesTests : IDisposable
{
    /// <summary>
    /// In characters, and only for answers that are no JSON object; those go through Brief.Tell and
    /// are not cut here.
    /// </summary>
    private const int Longest = 100;

    /// <summary>
    /// What a game and its player's browser ask, one after the other. In angle brackets stands what an answer before had under that
    /// name.
    /// </summary>
    private const string Visit = """
        POST sdk/start {}
        POST sdk/account/check {"type":"guest","key":"device","secret":"word"}
        POST sdk/account/login {"type":"guest","key":"device","secret":"word"}
        POST sdk/account/login {"type":"guest","key":"device","secret":"word","create":true}
        POST sdk/account/login {"type":"guest","key":"device","secret":"other"}
        POST sdk/account/login {"type":"session","access_key":"<access_key>"}
        POST sdk/account/login {"type":"session","access_key":"wrong"}
        POST sdk/account/check {"type":"guest","key":"device","secret":"word"}
        POST sdk/profile {"access_key":"<access_key>"}
        POST sdk/profile {"access_key":"wrong"}
        POST sdk/verify {"access_token":"<access_key>","orbekid":"<orbek_id>"}
        POST sdk/verify {"access_token":"<access_key>","orbekid":"99"}
        POST sdk/signin/state {"ticket":"wrong"}
        POST sdk/signin/begin {}
        POST sdk/signin/state {"ticket":"<ticket>"}
        GET sdk/signin?ticket=<ticket>
        GET sdk/signin?ticket=wrong
        POST sdk/signin ticket=<ticket>&name=Anna&password=short1&action=create
        POST sdk/signin ticket=<ticket>&name=Anna&password=longenough1&action=create
        POST sdk/signin/state {"ticket":"<ticket>"}
        POST sdk/account/bind {"access_key":"<access_key>","type":"orbekaccount","ticket":"<ticket>"}
        POST sdk/signin/begin {}
        POST sdk/signin ticket=<ticket>&name=Anna&password=longenough2
        POST sdk/signin ticket=<ticket>&name=Anna&password=longenough1&action=create
        POST sdk/signin ticket=<ticket>&name=ANNA&password=longenough1
        POST sdk/account/login {"type":"orbekaccount","ticket":"<ticket>"}
        POST sdk/agreements {"access_key":"<access_key>","language":"en"}
        POST sdk/agreements/sign {"access_key":"<access_key>","ids":[1,2]}
        POST sdk/agreements {"access_key":"<access_key>","language":"German"}
        POST sdk/events {"event":"start"}
        POST sdk/appconfig/server_config {}
        GET sdk/notice
        GET sdk/news
        GET sdk/report/score?signed_key=<access_key>
        POST sdk/report/score signed_key=<access_key>&star=5
        POST sdk/report/score signed_key=<access_key>
        POST sdk/report/score signed_key=wrong&star=5
        POST sdk/report/score/do orbekid=1&star=5&sign=wrong
        POST sdk/report/complain/do orbekid=1&sign=wrong
        POST account guest=Anna
        POST account device_id=5
        POST account guest=<signed_key>
        GET sdk/pages/nowhere
        GET sdk/nowhere
        POST sdk/nowhere {}
        POST sdk/start [
        GET nowhere
        GET game/version.txt
        GET game/version.txt?of=today
        GET game/
        GET ../accounts.json
        POST game/version.txt {}
        FILE push.php log.txt
        GET <data>
        FILE protracted/push.php chart.txt
        GET <data>
        POST push.php {}
        GET storage/permanent/nowhere
        GET storage/../accounts.json
        """;

    private readonly WindowGame game = new();
    private readonly PracticeServers servers;
    private readonly HttpClient client = new();
    /// <summary>
    /// Holds the latest value under each name, so a second "signin/begin" that answers with a
    /// ticket makes the lines after it use the new one, and each GET of "&lt;data&gt;" follows the
    /// upload just before it.
    /// </summary>
    private readonly Dictionary<string, string> told = [];

    public KeptAddressesTests()
    {
        WindowGame.LoadTables();
        // The servers get the same folder under which the test later writes version.txt.
        servers = new PracticeServers(game.Core.Folder);
    }

    public void Dispose()
    {
        // The game goes last, as the servers work in its folder.
        client.Dispose();
        servers.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Each_address_answers_as_it_did()
    {
        // This has to be on disk before the first request, since the visit asks for
        // game/version.txt.
        var release = Path.Combine(game.Core.Folder, "releases", "game", "version.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(release)!);
        File.WriteAllText(release, "1.0.0");
        var visit = Visit.Split('\n');
        // The space at the end of the prefix makes the whole name count: "POST sdk/signin/state
        // {}" does not pass for a line that asks "signin".
        var missing = servers
            .Maker.Questions.Select(page => $"POST sdk/{page} ")
            .Where(question => !visit.Any(line => line.StartsWith(question)));
        Assert.True(!missing.Any(), $"Nobody asks {string.Join(", ", missing)}: add a line above");
        // Pages are found by their resource names, so a new .html resource is asked for without a
        // new line in the visit. Sorting them ordinally keeps the lines in the same order whatever
        // order the assembly lists them in.
        var pages = typeof(MakerService)
            .Assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".html"))
            .Order(StringComparer.Ordinal)
            .Select(name => $"GET sdk/pages/{Path.GetFileNameWithoutExtension(name)}");
        // Select is lazy: a request goes out only when its line is read, and by then the answers
        // before it are in "told".
        Kept.Compare("Answers/Addresses", visit.Concat(pages).Select(Ask));
    }

    /// <summary>
    /// The result quotes the line as it was written, with its brackets unfilled, so that keys and
    /// tickets put into the request do not get into the kept text by this way.
    /// </summary>
    private string Ask(string line)
    {
        // The brackets are filled before the split, and a name that no answer has told yet throws.
        // At most three parts are made, so spaces inside a body stay in it.
        var parts = Known().Replace(line, name => told[name.Groups[1].Value]).Split(' ', 3);
        // A filled-in value such as "<data>" can be a whole address already; anything else is a
        // path on the web port.
        var address = parts[1].StartsWith("http")
            ? parts[1]
            : $"http://127.0.0.1:{PracticeServers.WebPort}/{parts[1]}";
        // FILE lines go out as POST too.
        using var request = new HttpRequestMessage(
            parts[0] == "GET" ? HttpMethod.Get : HttpMethod.Post,
            LocalServers.FindAddress(new Uri(address))
        );
        // For FILE the third part is only the name of the file, and its contents are the same each
        // time. For the others it is the body, sent as plain text even where it holds JSON or a
        // form; without a third part there is no body.
        if (parts[0] == "FILE")
            request.Content = new MultipartFormDataContent
            {
                // What is sent for good has no days.
                { new StringContent(parts[1] == "push.php" ? "7" : ""), "day" },
                { new StringContent("What is sent"), "video", parts[2] },
            };
        else if (parts.Length > 2)
            request.Content = new StringContent(parts[2]);
        // Send does not throw for statuses such as 404, so refusals are recorded like other
        // answers.
        using var reply = client.Send(request);
        using var reader = new StreamReader(reply.Content.ReadAsStream(), Encoding.UTF8);
        var text = reader.ReadToEnd();
        // TrimEnd takes off the spaces left over when an answer has no content type or no text.
        return $"{line}\n    {(int)reply.StatusCode} {reply.Content.Headers.ContentType} {Shorten(text)}".TrimEnd();
    }

    private string Shorten(string text)
    {
        // JSON that is an array or a bare value is handled as text below, and nothing of it is
        // remembered.
        if (JsonData.TryParse(text, out var json) && json.IsObject)
        {
            Remember(json);
            return Brief.Tell(json);
        }
        // Each tag becomes a space, not nothing, so that neighbours don't run together:
        // "<b>a</b><i>b</i>" gives "a b".
        var words = Space().Replace(Markup().Replace(text, " "), " ").Trim();
        // A text of 250 characters ends up as its first 100 and "… 250 letters"; one of exactly
        // 100 stays whole.
        return words.Length > Longest ? $"{words[..Longest]}… {words.Length} letters" : words;
    }

    /// <summary>
    /// Members of nested objects land under their bare name, without the path, so the same name
    /// deeper down or in a later answer replaces the value. An array is kept as one text.
    /// </summary>
    private void Remember(JsonData json)
    {
        foreach (var (name, value) in json.Members)
            if (value.IsObject)
                Remember(value);
            else
                told[name] = $"{value}";
    }

    [GeneratedRegex("<([a-z_]+)>")]
    private static partial Regex Known();

    /// <summary>
    /// The style block has to be tried before the single tag, or its rules would stay behind as
    /// words. Singleline lets it reach across line breaks.
    /// </summary>
    [GeneratedRegex("<style.*?</style>|<[^>]*>", RegexOptions.Singleline)]
    private static partial Regex Markup();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Space();
}
