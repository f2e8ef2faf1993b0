/*
 * Logs guests in over HTTP against a local server and checks that a name, a device and a key from
 * an earlier login each lead back to the same player. GuestLogin answers the requests, keeping its
 * accounts in a temporary file, and LoginKeys is asked afterwards for the names of the players.
 */
using Saltmere.Core.Json;
using Saltmere.Practice.Accounts;
using Saltmere.Practice.Game;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Tests.Accounts;

public sealed class GuestLoginTests
{
    [Fact]
    public async Task Names_devices_and_former_keys_each_lead_back_to_their_player()
    {
        var folder = Directory.CreateTempSubdirectory();
        var keys = new LoginKeys();
        var login = new GuestLogin(new(Path.Combine(folder.FullName, "accounts.json")), keys);
        using var server = new WebServer(login.Answer);
        using var http = new HttpClient();

        var ann = await LogIn("Ann");
        // An empty name leaves only the device to go by, and that player gets no name.
        var device = await LogIn("");
        Assert.NotEqual(ann.Player, device.Player);
        Assert.Equal(ann.Player, (await LogIn("Ann")).Player);
        Assert.Equal(device.Player, (await LogIn("")).Player);
        Assert.Equal(ann.Player, (await LogIn((await LogIn("Ann")).Key)).Player);
        Assert.Equal(("Ann", null), (keys.NameOf(ann.Player), keys.NameOf(device.Player)));
        folder.Delete(recursive: true);

        async Task<(int Player, string Key)> LogIn(string guest)
        {
            // The device is the same in each call, so Ann and the nameless guest are told apart by
            // the name alone.
            var form = new Dictionary<string, string> { ["guest"] = guest, ["device_id"] = "d" };
            var reply = await http.PostAsync(server.Address, new FormUrlEncodedContent(form));
            var result = JsonData.Parse(await reply.Content.ReadAsStringAsync())["result"]!;
            return (JsonUtil.GetInt32(result, "uid", 0), $"{result["signed_key"]}");
        }
    }
}
