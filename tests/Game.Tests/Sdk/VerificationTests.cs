/*
 * Checks how OrbekIDVerification judges the account server's reply and which addresses it refuses
 * to send a key to. The first test puts a prepared reply behind a TestServer and calls the
 * blocking Verification; the second needs no server, as no request may begin.
 */
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Tests.Sdk;

public class VerificationTests
{
    private const string Data =
        """{"gameserver_ip":"10.1.2.3","gameserver_port":7000,"server_idx":5,"signed_key":"k-1"}""";

    /// <summary>
    /// Success takes both data and an error code that is 0 or absent. Without a code -1 is
    /// reported, and with code 7 the data that came along is dropped, so the port stays 0.
    /// </summary>
    [Theory]
    [InlineData("""{"data":DATA}""", true, -1, 7000)]
    [InlineData("""{"error":{"code":0},"data":DATA}""", true, 0, 7000)]
    [InlineData("""{"error":{"code":910}}""", false, 910, 0)]
    [InlineData("""{"error":{"code":7},"data":DATA}""", false, 7, 0)]
    [InlineData("""{"error":{"code":0}}""", false, 0, 0)]
    [InlineData("[1]", false, -1, 0)]
    public void AnErrorCodeIsAFailureWhateverComesWithIt(
        string reply,
        bool isVerified,
        int code,
        int port
    )
    {
        using var app = new TestApp();
        using var server = new TestServer();
        server.Give("/verify", reply.Replace("DATA", Data));
        var data = new VerificationSuccefulData();

        Assert.Equal(
            isVerified,
            OrbekIDVerification.Verification(
                server.Address + "/verify",
                ref data,
                "secret-token",
                "1001",
                "5",
                out var errorCode
            )
        );
        Assert.Equal((code, port), (errorCode, data.gameserver_port));
        Assert.DoesNotContain(app.Core.Lines, line => line.Contains("secret-token"));
        // The signed key comes with the reply and must stay out of the log just like the token
        // that was sent.
        Assert.DoesNotContain(app.Core.Lines, line => line.Contains("k-1"));
    }

    [Theory]
    [InlineData("http://account.example/verify")]
    [InlineData("HTTPS://account.example/verify")]
    [InlineData("ftp://127.0.0.1/verify")]
    public void NoKeyLeavesTheMachineWithoutTls(string url)
    {
        using var app = new TestApp();
        var data = new VerificationSuccefulData();

        Assert.False(
            OrbekIDVerification.Verification(url, ref data, "token", "1001", "5", out var code)
        );
        Assert.Equal(-1, code);
        // Such a line would show that a request had begun, so the refusal has to come before it.
        Assert.DoesNotContain(app.Core.Lines, line => line.Contains("HttpsRequestByJson"));

        bool? answer = null;
        OrbekIDVerification.VerificationEx(
            url,
            "token",
            "1001",
            "5",
            (_, _, isOk) => answer = isOk
        );
        // Looked at without running a frame: for http: the refusal comes within the call, for the
        // other two no answer has come at this point.
        Assert.Equal(url.StartsWith("http:") ? false : null, answer);
    }
}
