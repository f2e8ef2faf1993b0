using System.Collections.Specialized;
using System.Net;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Accounts;

/// <summary>What players read in their browser or in the game: the sign-in, the agreements, help, and a form to rate it.</summary>
/// <param name="news">What the news page tells at this moment, as HTML.</param>
internal sealed class ServicePages(SignIns signIns, Reports reports, Func<string> news)
{
    public void Show(Exchange context, string page)
    {
        if (page == "signin")
            ShowSignIn(context, context.Query["ticket"] ?? "", "");
        else if (page == "news")
            Write(
                context,
                Load("news")!.Replace("{title}", NewsPage.Title).Replace("{news}", news())
            );
        else if (page == "report/score")
            ShowRating(context, context.Query["signed_key"] ?? "", "");
        else if (page.Split('/') is ["pages" or "help", var name] && Load(name) is { } text)
            Write(context, text);
    }

    /// <summary>Takes what a player sends from a page.</summary>
    public void Take(Exchange context, string page, NameValueCollection form)
    {
        switch (page)
        {
            case "signin":
                TakeSignIn(context, form);
                break;
            case "report/score":
                TakeRating(context, form);
                break;
            case "report/score/do":
                context.WriteJson(reports.TakeRating(form));
                break;
            case "report/complain/do":
                context.WriteJson(reports.TakeComplaint(form));
                break;
        }
    }

    private void TakeSignIn(Exchange context, NameValueCollection form)
    {
        var ticket = form["ticket"] ?? "";
        var fault = signIns.Try(
            ticket,
            form["name"] ?? "",
            form["password"] ?? "",
            form["action"] == "create"
        );
        if (fault == "")
            Write(context, Load("signed-in")!);
        else
            ShowSignIn(context, ticket, fault);
    }

    private void TakeRating(Exchange context, NameValueCollection form)
    {
        var fault = "Please choose the stars.";
        try
        {
            if (reports.TakeFromPage(form))
            {
                Write(context, Load("scored")!);
                return;
            }
        }
        catch (ServiceRefusal)
        {
            fault = "This page has expired. Please open it again from the game.";
        }
        ShowRating(context, form["signed_key"] ?? "", fault);
    }

    private static void ShowRating(Exchange context, string key, string fault) =>
        Write(
            context,
            Load("score")!
                .Replace("{key}", WebUtility.HtmlEncode(key))
                .Replace("{fault}", WebUtility.HtmlEncode(fault))
        );

    private void ShowSignIn(Exchange context, string ticket, string fault)
    {
        if (fault == "" && !signIns.IsKnown(ticket))
            fault = "This page has expired. Please start again from the game.";
        Write(
            context,
            Load("signin")!
                .Replace("{ticket}", WebUtility.HtmlEncode(ticket))
                .Replace("{fault}", WebUtility.HtmlEncode(fault))
        );
    }

    private static void Write(Exchange context, string html)
    {
        var headers = context.Headers;
        headers["Content-Security-Policy"] =
            "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'";
        headers["Referrer-Policy"] = "same-origin";
        headers["Cache-Control"] = "no-store";
        context.WriteText(html, "text/html; charset=utf-8");
    }

    private static string? Load(string name)
    {
        using var page = typeof(ServicePages).Assembly.GetManifestResourceStream($"{name}.html");
        if (page == null)
            return null;
        using var reader = new StreamReader(page);
        return reader.ReadToEnd().Replace("{style}", name == "style" ? "" : Load("style"));
    }
}
