using System.Net;
using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice.Accounts;

/// <summary>
/// What the service sets for all clients. The file stays with the players' data, so that a maintenance or an update can
/// be tried out: change it and start the game.
/// </summary>
internal sealed class ClientSettings(string folder)
{
    private const string Usual = """
        {
          "update": { "isMaintain": { "state": 0, "startAt": "", "endAt": "" }, "googleUrl": "" },
          "loginBox": { "whiteList": [], "showLoginPop": 0, "starRate": 1, "version": "", "forceVersion": "", "startTime": "", "endTime": "" },
          "loginServer": [],
          "reviewCheck": { "isOpen": 0 },
          "agreementVersion": 1
        }
        """;

    public static JsonData Time() => new() { ["server_time"] = ServerTime.Now };

    /// <summary>A higher one has all players sign the agreements again.</summary>
    public int AgreementVersion =>
        JsonData.TryParse(Text("server_config"), out var settings)
            ? JsonUtil.GetInt32(settings, "agreementVersion", 1)
            : 1;

    public JsonData Read(string name, IPAddress client)
    {
        var reply = Time();
        reply["text"] = Text(name);
        reply["client_ip"] = client.ToString();
        return reply;
    }

    /// <summary>What is no JSON, as after a slip of the hand, counts as the usual text until it is mended.</summary>
    private string Text(string name)
    {
        var file = Path.Combine(folder, name + ".json");
        var text = FileUtilEx.ReadIfThere(file);
        if (JsonData.TryParse(text, out _))
            return text;
        // A power cut may leave it empty.
        if (string.IsNullOrWhiteSpace(text.Trim('\0')))
            FileUtilEx.Store(file, Encoding.UTF8.GetBytes(Usual));
        else
            Log.Warning($"{file} is no JSON; the usual settings hold");
        return Usual;
    }
}
