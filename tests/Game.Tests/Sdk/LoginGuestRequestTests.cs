using System.Text;
using System.Web;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Sdk;

public sealed class LoginGuestRequestTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly TestServer server = new();
    private string sent = "";

    public LoginGuestRequestTests()
    {
        foreach (var path in (string[])["/names", "/ids"])
            server.Answers[path] = context =>
            {
                using var reader = new StreamReader(context.Request.InputStream);
                sent = reader.ReadToEnd();
                context.Response.OutputStream.Write(
                    Encoding.UTF8.GetBytes("""{"data":{"pid":7}}""")
                );
            };
        GameClient.Instance.account_server_url = server.Address + "/names";
    }

    public void Dispose()
    {
        GameClientConfig.Instance.account_server_orbekid = "";
        server.Dispose();
        app.Dispose();
    }

    [Theory]
    [InlineData(true, ":1234", "/ids", "orbekid", "1234")]
    [InlineData(true, ":abc", "/ids", "orbekid", "0")]
    [InlineData(true, "/77", "/ids", "player_id", "77")]
    [InlineData(true, "a/7", "/ids", "guest", "a/7")]
    [InlineData(true, "Drake:1", "/names", "guest", "Drake:1")]
    [InlineData(true, "", "/names", "guest", "")]
    [InlineData(false, ":1234", "/ids", "orbekid", "1234")]
    [InlineData(false, "/77", "/names", "guest", "/77")]
    [InlineData(false, "Drake:1", "/ids", "orbekid", "1")]
    [InlineData(false, "Drake", "/names", "guest", "Drake")]
    [InlineData(true, ":1/2", "/names", "guest", ":1/2", false)]
    [InlineData(false, "Drake:1", "/names", "guest", "Drake:1", false)]
    public void AnIdentityGoesToTheServerThatKnowsIt(
        bool isJson,
        string identity,
        string path,
        string key,
        string value,
        bool knowsIds = true
    )
    {
        GameClientConfig.Instance.account_server_orbekid = knowsIds ? server.Address + "/ids" : "";
        var isIn = false;
        var request = new LoginGuestRequest(new SceneObject("Login").Add<Waiter>(), identity);
        if (isJson)
            request.LoginHttps(data => isIn = JsonUtil.GetInt32(data, "pid", 0) == 7, Assert.Fail);
        else
            request.LoginHttp(_ => isIn = true, _ => Assert.Fail("no reply"));
        app.StepUntil(() => isIn);

        Assert.Equal([path], server.Asked);
        Assert.Equal(server.Address + path, request.FindServer(isJson));
        Assert.Equal(
            value,
            isJson ? $"{JsonData.Parse(sent)[key]}" : HttpUtility.ParseQueryString(sent)[key]
        );
    }

    private sealed class Waiter : Component;
}
