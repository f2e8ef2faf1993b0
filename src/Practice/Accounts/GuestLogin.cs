using System.Net;
using System.Text;
using System.Web;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Accounts;

/// <summary>Lets guests in by the name that they choose, and gives them the key for the game server.</summary>
public sealed class GuestLogin(AccountNumbers numbers, LoginKeys keys)
{
    /// <summary>The one area of this machine's game.</summary>
    public const int Area = 1;

    private const int Welcome = 10000;
    private const int Refused = 10001;

    public void Answer(HttpListenerContext context)
    {
        using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
        var name = HttpUtility.ParseQueryString(reader.ReadToEnd())["guest"]?.Trim() ?? "";
        var reply = new JsonData { ["code"] = name == "" ? Refused : Welcome };
        if (name != "")
        {
            var number = numbers.FindOrAdd("guest " + name);
            reply["result"] = new JsonData
            {
                ["orbek_id"] = number,
                ["uid"] = number,
                ["aid"] = Area,
                ["signed_key"] = keys.Issue(Area, number),
            };
        }
        context.Response.ContentType = "application/json";
        context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(reply.ToJson()));
    }
}
