using System.Net;
using Saltmere.Core.Json;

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

    private string Text(string name)
    {
        var file = Path.Combine(folder, name + ".json");
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(file, Usual);
        }
        return File.ReadAllText(file);
    }
}
