using System.Web;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>What a player does on the page to which the game sends him to sign in.</summary>
internal static class Browser
{
    public static void SignIn(
        Uri page,
        params (string Name, string Password, string Button)[] typed
    )
    {
        using var browser = new HttpClient();
        var ticket = HttpUtility.ParseQueryString(page.Query)["ticket"]!;
        foreach (var (name, password, button) in typed)
        {
            var form = new Dictionary<string, string>
            {
                ["ticket"] = ticket,
                ["name"] = name,
                ["password"] = password,
                ["action"] = button,
            };
            browser.PostAsync(page, new FormUrlEncodedContent(form)).Wait();
        }
    }
}
