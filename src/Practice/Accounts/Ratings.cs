using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>Takes what players think of the game, from the game itself and from the page for it.</summary>
internal sealed class Ratings(AccountStore accounts, EventLog events)
{
    private const string Sign = "sign";
    private const int MostStars = 5;

    /// <summary>A signed form of the game; the reply says in its error what is wrong with it.</summary>
    public JsonData Take(NameValueCollection form)
    {
        var fault =
            form[Sign] != SignOf(form) ? "The signature is wrong"
            : !Keep(form["orbekid"] ?? "", form) ? "There are one to five stars"
            : "";
        return new JsonData
        {
            ["data"] = JsonData.NewArray(),
            ["error"] = new JsonData { ["code"] = fault == "" ? 0 : 1, ["message"] = fault },
        };
    }

    /// <summary>The form of the page, which knows the player by the key of the login. False when no stars were chosen.</summary>
    public bool TakeFromPage(NameValueCollection form) =>
        Keep($"{accounts.WhoIs(form["signed_key"] ?? "").Account}", form);

    private static string SignOf(NameValueCollection form)
    {
        var names = form.AllKeys.OfType<string>().Where(name => name != Sign);
        var text = string.Join(
            '&',
            names
                .Order(StringComparer.Ordinal)
                .Select(name => $"{name}={Uri.EscapeDataString(form[name] ?? "")}")
        );
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
    }

    private bool Keep(string account, NameValueCollection form)
    {
        if (
            !int.TryParse(form["star"], CultureInfo.InvariantCulture, out var stars)
            || stars is < 1 or > MostStars
        )
            return false;
        events.Add(
            new JsonData
            {
                ["event"] = "rating",
                ["orbek_id"] = account,
                ["stars"] = stars,
                ["text"] = form["content"] ?? "",
            }
        );
        return true;
    }
}
