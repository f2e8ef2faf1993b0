using System.Net;
using System.Web;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Accounts;

/// <summary>
/// Lets players in without the maker's service, and gives them the key for the game server. Who gives a name is that
/// guest, who shows the key of an earlier login is the same as then, and all others are their device's own player.
/// </summary>
public sealed class GuestLogin(AccountNumbers numbers, LoginKeys keys)
{
    /// <summary>The one area of this machine's game.</summary>
    public const int Area = 1;

    private const int Welcome = 10000;
    private const int LongestName = 128;

    public void Answer(Exchange context)
    {
        var form = HttpUtility.ParseQueryString(context.ReadText());
        var guest = form["guest"]?.Trim() ?? "";
        var known = keys.PlayerOf(guest);
        var name = guest == "" || known != null ? null : Cut(guest);
        var number =
            known
            ?? numbers.FindOrAdd(
                name == null ? $"device {Cut(form["device_id"] ?? "")}" : $"guest {name}"
            );
        context.WriteJson(
            new JsonData
            {
                ["code"] = Welcome,
                ["result"] = new JsonData
                {
                    ["orbek_id"] = number,
                    ["uid"] = number,
                    ["aid"] = Area,
                    ["signed_key"] = keys.Issue(Area, number, name),
                },
            }
        );
    }

    /// <summary>The service keeps it for good.</summary>
    private static string Cut(string text) =>
        text.Length <= LongestName ? text : text[..LongestName];
}
