using System.Net;
using System.Text;
using Saltmere.Core.Json;
using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Util;

public sealed class RequestTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly TestServer server = new();

    public void Dispose()
    {
        server.Dispose();
        app.Dispose();
    }

    [Fact]
    public async Task A_proxy_is_asked_only_for_what_lies_outside_this_machine()
    {
        using var proxy = new TestServer();
        var former = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new NamedProxy(new Uri(proxy.Address));
        try
        {
            server.Give("/near", "own");
            Assert.Equal("own", await Http.Client.GetStringAsync(server.Address + "/near"));
            // Nobody knows this name: any answer is the proxy's.
            using var answer = await Http.Client.GetAsync("http://far.invalid/");
        }
        finally
        {
            HttpClient.DefaultProxy = former;
        }
    }

    [Theory]
    [InlineData("/echo", true)]
    [InlineData("/array", false)]
    [InlineData("/text", false)]
    [InlineData("/missing", false)]
    public void An_object_is_posted_and_an_object_comes_back(string path, bool isGood)
    {
        server.Give("/array", "[1]");
        server.Give("/text", "Welcome");
        server.Answers["/echo"] = context =>
        {
            var request = context.Request;
            using var reader = new StreamReader(request.InputStream);
            var answer = new JsonData
            {
                ["body"] = JsonData.Parse(reader.ReadToEnd()),
                ["head"] =
                    $"{request.HttpMethod} {request.ContentType} {request.Headers["Pragma"]}",
            };
            context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(answer.ToJson()));
        };
        var asked = new JsonData { ["name"] = "Größe" };

        var ends = new List<JsonData?>();
        CUtil.HttpsRequestByJsonAsync(
            server.Address + path,
            asked,
            (answer, ok) =>
            {
                Assert.Equal(answer != null, ok);
                ends.Add(answer);
            }
        );
        Assert.Empty(ends);
        app.StepUntil(() => ends.Count > 0);
        app.Step();
        var blocking = CUtil.HttpsRequestByJson(server.Address + path, asked);
        foreach (var answer in new[] { Assert.Single(ends), blocking })
            if (isGood)
            {
                Assert.Equal("Größe", answer!["body"]!["name"]!.ToString());
                Assert.Equal("POST application/json no-cache", answer["head"]!.ToString());
            }
            else
                Assert.Null(answer);
    }

    /// <summary>Takes every request, as one does that http_proxy names.</summary>
    private sealed class NamedProxy(Uri address) : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri GetProxy(Uri destination) => address;

        public bool IsBypassed(Uri host) => false;
    }
}
