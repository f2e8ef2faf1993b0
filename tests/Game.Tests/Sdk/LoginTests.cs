/*
 * Takes a device's guest login from end to end against the practice servers: the making of the
 * guest, his return, spoiled copies of the device's secret, refused keys and requests from other
 * sites. Each test builds an SdkGame, which starts the servers, and its LogIn and Verify turn
 * callbacks into return values by running frames until the answer has come. LogIn gives the id and
 * key that Verify then presents to the account server.
 */
using System.Collections.Concurrent;
using System.Net;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Tests.Sdk;

public class LoginTests
{
    [Fact]
    public void ANewDeviceGetsAGuestWhoComesBackAndMayEnterTheGame()
    {
        using var game = new SdkGame();
        var started = game.Await<bool>(answer =>
            OrbekSDK.shareInstance().initialize(() => answer(true))
        );
        var (exception, session) = game.LogIn();

        Assert.True(started && exception!.isNone() && session!.isValid());
        Assert.Equal(OrbekLoginType.GUEST, session!.getLoginType());
        var id = session.getOrbekId();
        var key = session.getAccesskey();
        // The key is good only together with the id it was given for. On success the code is 0,
        // and the signed_key in the answer must in turn be accepted by the game server for the
        // same aid and pid.
        var (isVerified, data, code) = game.Verify(key, id);
        Assert.True(isVerified);
        Assert.Equal((0, id), (code, data.orbek_id));
        Assert.True(game.Servers.Game.Keys.IsValid(data.aid, data.pid, data.signed_key));
        // The account panel says so to the player.
        var user = game.Await<OrbekUserProfile>(answer =>
            OrbekAccountManagementGuideline.shareInstance().loadUser((_, found) => answer(found))
        );
        Assert.Equal(GuestBindState.BIND_CURRENT_DEVICE, user!.getDeviceBindState());

        // Ends the session but not the device's account, so the next LogIn must lead to the same
        // id and not to another guest.
        OrbekSession.invalidateCurrentSession();
        Assert.False(OrbekSession.currentSession.isValid());
        Assert.Equal(id, game.LogIn().Session!.getOrbekId());
        // Comes last so that the lines of both logins and of the verification are searched.
        Assert.DoesNotContain(
            game.App.Core.Lines,
            line => line.Contains(key) || line.Contains(data.signed_key)
        );
    }

    [Fact]
    public void ANewDeviceHasOneGuestHoweverManyAskAtOnce()
    {
        using var game = new SdkGame();
        var secrets = new ConcurrentBag<string>();
        // Sixteen openings race on a device without a secret. If two of them each made their own,
        // the bag would hold more than one distinct value.
        Parallel.For(0, 16, _ => secrets.Add(DeviceAccount.Open().Secret));
        Assert.Single(secrets.Distinct());
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("{", true)]
    [InlineData("flipped", true)]
    [InlineData("", false)]
    [InlineData("flipped", false)]
    public void ADeviceBeginsAsANewGuestOnlyWhenAllCopiesOfItsSecretAreLostAndSaysSo(
        string left,
        bool isOneLeft
    )
    {
        using var game = new SdkGame();
        var before = game.LogIn().Session!.getOrbekId();
        var files = Directory.GetFiles(
            Device.PersistentPath,
            "account.json*",
            SearchOption.AllDirectories
        );
        // The loop below counts on this number: spoiling three of four copies leaves one, spoiling
        // four leaves none.
        Assert.Equal(4, files.Length);
        // Sorting makes the spared copy the same in each run, namely the last path in order.
        foreach (var file in files.Order().Take(isOneLeft ? 3 : 4))
            if (left == "flipped")
            {
                // What it holds still reads well.
                var bytes = File.ReadAllBytes(file);
                // Flips the lowest bit of a byte just after the first colon, as '4' (0x34) would
                // become '5' (0x35). The length stays the same, so the damage has to be noticed by
                // something other than a failure to parse.
                bytes[Array.IndexOf(bytes, (byte)':') + 3] ^= 1;
                File.WriteAllBytes(file, bytes);
            }
            else
                File.WriteAllText(file, left);
        // With no copy left, one login must fail with KeyLost before the next one may begin a new
        // guest. With one left, the login below is the first and must succeed.
        if (!isOneLeft)
            Assert.Equal(SdkError.KeyLost.Code, game.LogIn().Exception!.getCode());
        var (exception, session) = game.LogIn();
        Assert.True(exception!.isNone());
        Assert.Equal(isOneLeft, before == session!.getOrbekId());
    }

    [Fact]
    public void ALoginThatCantReadItsDevicesAccountFailsInsteadOfWaiting()
    {
        using var game = new SdkGame();
        // A folder in the place of the account's file makes it unreadable, and LogIn returns only
        // if the failure is reported to the listener.
        Directory.CreateDirectory(Path.Combine(Device.PersistentPath, "account.json"));
        Assert.True(game.LogIn().Exception!.isOccurred());
    }

    [Fact]
    public void AnotherAccountsKeyAndAnUnknownOneAreRefusedAsExpired()
    {
        using var game = new SdkGame();
        var session = game.LogIn().Session!;

        // The first call pairs a real key with another id, the second an unknown key with the real
        // id. Both get the same code and empty data, so the answer doesn't tell which half was
        // wrong.
        foreach (
            var answer in (ReadOnlySpan<(bool, VerificationSuccefulData, int)>)
                [
                    game.Verify(session.getAccesskey(), "1"),
                    game.Verify("no such key", session.getOrbekId()),
                ]
        )
            Assert.Equal(
                (false, new VerificationSuccefulData(), OrbekIDVerification.SessionExpired),
                answer
            );
    }

    [Theory]
    [InlineData(null, HttpStatusCode.OK)]
    [InlineData("http://127.0.0.1:8098", HttpStatusCode.Forbidden)]
    [InlineData("https://evil.example", HttpStatusCode.Forbidden)]
    [InlineData("null", HttpStatusCode.Forbidden)]
    public void OtherSitesCantAskTheService(string? site, HttpStatusCode expected)
    {
        using var game = new SdkGame();
        using var browser = new HttpClient();
        var page = LocalServers.FindAddress(new Uri("http://127.0.0.1:8098/sdk/signin/begin"));
        using var request = new HttpRequestMessage(HttpMethod.Post, page)
        {
            Content = new StringContent("{}"),
        };
        // A null row sends no Origin at all and is let through. The text "null" is a real header
        // value, which browsers send for pages without an origin of their own, and is refused like
        // the service's own nominal address.
        if (site != null)
            request.Headers.Add("Origin", site);
        Assert.Equal(expected, browser.Send(request).StatusCode);
    }
}
