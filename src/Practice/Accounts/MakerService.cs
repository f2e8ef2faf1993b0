using System.Net;
using System.Web;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Practice.Game;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Accounts;

/// <summary>
/// The maker's service: accounts, settings for all clients, agreements and events, all as JSON, and its pages for
/// players. It also names the game server to those who are logged in.
/// </summary>
public sealed class MakerService : IDisposable
{
    private readonly Dictionary<string, Func<JsonData, Exchange, JsonData>> answers;
    private readonly ServicePages pages;
    private readonly Notice notice;

    /// <param name="folder">Keeps the accounts, and the settings for clients, which may be changed there.</param>
    /// <param name="tellNotice">Tells the players in the game that there are news, by their id.</param>
    /// <param name="news">What the news page tells at this moment, as HTML.</param>
    public MakerService(
        string folder,
        AccountNumbers numbers,
        LoginKeys keys,
        Action<string> tellNotice,
        Func<string> news
    )
    {
        notice = new Notice(Path.Combine(folder, "service"), tellNotice);
        var accounts = new AccountStore(Path.Combine(folder, "logins.json"), numbers);
        var signIns = new SignIns(accounts);
        var logins = new LoginAnswers(accounts, signIns, keys);
        var settings = new ClientSettings(Path.Combine(folder, "service"));
        var agreements = new Agreements(accounts, settings);
        var events = new EventLog(Path.Combine(folder, "events.jsonl"));
        pages = new ServicePages(signIns, new Reports(accounts, events), news);
        answers = new()
        {
            ["start"] = (_, _) => ClientSettings.Time(),
            ["account/check"] = (asked, _) => logins.Check(asked),
            ["account/login"] = (asked, _) => logins.LogIn(asked),
            ["account/bind"] = (asked, _) => logins.Bind(asked),
            ["profile"] = (asked, _) => logins.Profile(asked),
            ["verify"] = (asked, _) => logins.Verify(asked),
            ["signin/begin"] = (_, _) => new JsonData { ["ticket"] = signIns.Begin() },
            ["signin/state"] = (asked, _) =>
                new JsonData { ["is_done"] = signIns.IsDone(Text(asked, "ticket")) },
            ["agreements"] = (asked, _) =>
                agreements.List(
                    accounts.WhoIs(Text(asked, "access_key")).Account,
                    Text(asked, "language")
                ),
            ["agreements/sign"] = (asked, _) =>
            {
                var ids = JsonUtil.GetJsonList(asked, "ids") ?? [];
                agreements.Sign(
                    accounts.WhoIs(Text(asked, "access_key")).Account,
                    ids.Select(id => id.ToInt32())
                );
                return new JsonData();
            },
            ["events"] = (asked, _) => events.Add(asked),
            ["appconfig/server_config"] = (_, context) =>
                settings.Read("server_config", IPAddress.Loopback),
        };
    }

    /// <summary>All that can be asked for as JSON, below "/sdk/".</summary>
    internal IReadOnlyCollection<string> Questions => answers.Keys;

    public void Dispose() => notice.Dispose();

    /// <summary>Answers what lies below "/sdk/".</summary>
    public void Answer(Exchange context)
    {
        var page = context.Address.AbsolutePath["/sdk/".Length..];
        if (page == "notice")
            context.WriteJson(notice.Read());
        else if (context.Method == "POST" && answers.TryGetValue(page, out var answer))
            AnswerJson(context, answer);
        else if (context.Method == "POST")
            pages.Take(context, page, HttpUtility.ParseQueryString(context.ReadText()));
        else
            pages.Show(context, page);
    }

    internal static string Text(JsonData asked, string name) => JsonUtil.GetString(asked, name, "");

    private static void AnswerJson(Exchange context, Func<JsonData, Exchange, JsonData> answer)
    {
        var reply = new JsonData { ["error"] = new JsonData { ["code"] = 0 } };
        try
        {
            reply["data"] = answer(JsonData.Parse(context.ReadText()), context);
        }
        catch (ServiceRefusal refusal)
        {
            Log.Info($"{context.Address.AbsolutePath}: {refusal.Message}");
            reply["error"] = new JsonData
            {
                ["code"] = refusal.Code,
                ["message"] = refusal.Message,
            };
            if (refusal.Details != null)
                reply["data"] = refusal.Details;
        }
        context.WriteJson(reply);
    }
}
