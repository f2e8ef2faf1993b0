using System.Collections.Specialized;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>Takes what players think of the game and what they complain about, as signed forms of the game or from a page.</summary>
internal sealed class Reports(AccountStore accounts, EventLog events)
{
    private const string Sign = "sign";
    private const int MostStars = 5;

    public JsonData TakeRating(NameValueCollection form) =>
        Take(
            form,
            () => KeepRating(form["orbekid"] ?? "", form) ? "" : "There are one to five stars"
        );

    public JsonData TakeComplaint(NameValueCollection form) =>
        Take(
            form,
            () =>
            {
                if (string.IsNullOrEmpty(form["target_nickname"] + form["target_orbekid"]))
                    return "Nobody is named";
                events.Add(
                    new JsonData
                    {
                        ["event"] = "complaint",
                        ["orbek_id"] = form["orbekid"] ?? "",
                        ["about"] = form["target_nickname"] ?? "",
                        ["about_orbek_id"] = form["target_orbekid"] ?? "",
                        ["kind"] = form["type_id"] ?? "",
                        ["text"] = form["content"] ?? "",
                    }
                );
                return "";
            }
        );

    /// <summary>The form of the page, which knows the player by the key of the login. False when no stars were chosen.</summary>
    public bool TakeFromPage(NameValueCollection form) =>
        KeepRating($"{accounts.WhoIs(form["signed_key"] ?? "").Account}", form);

    /// <summary>The reply says in its error what is wrong with a form.</summary>
    private static JsonData Take(NameValueCollection form, Func<string> keep)
    {
        var fault = form[Sign] == SignOf(form) ? keep() : "The signature is wrong";
        return new JsonData
        {
            ["data"] = JsonData.NewArray(),
            ["error"] = new JsonData { ["code"] = fault == "" ? 0 : 1, ["message"] = fault },
        };
    }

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

    private bool KeepRating(string account, NameValueCollection form)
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
