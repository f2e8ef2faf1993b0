using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Game.Sdk.Java;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Sdk;

public class KitTests
{
    [Fact]
    public void AnswersFromOtherThreadsRunOneAFrameInTheirOrder()
    {
        using var game = new SdkGame();
        var told = new List<int>();
        var worker = new Thread(() =>
        {
            for (var i = 1; i <= 3; i++)
            {
                var number = i;
                OrbekSDK.shareInstance().RunInMainThread(() => told.Add(number));
            }
        });
        worker.Start();
        worker.Join();

        var afterEach = new List<string>();
        for (var frame = 0; frame < 4; frame++)
        {
            game.App.Step();
            afterEach.Add(string.Concat(told));
        }
        Assert.Equal(["1", "12", "123", "123"], afterEach);
    }

    [Theory]
    [InlineData(100001, new[] { 0, 0 }, true)]
    [InlineData(100001, new[] { 0, -1 }, false)]
    [InlineData(100001, new int[0], false)]
    [InlineData(100002, new[] { 0 }, false)]
    public void APermissionIsGrantedOnlyWhenThePlayerSaidSo(
        int code,
        int[] results,
        bool isGranted
    ) => Assert.Equal(isGranted, QuillonPlayer.IsPermissionsGranted(code, ["a"], results));

    [Fact]
    public void TheKitGetsTheSettingsOfThePlayersLanguageOrTheDefaultOnes()
    {
        using var game = new SdkGame();
        var sdk = OrbekSDK.shareInstance();
        Assert.False(sdk.loadParamFromConfig());
        SdkGame.WriteData(
            "data_other/orbek_sdk/orbek_game_config.json",
            """
            {"Android":[
              {"Language":"German","GameId":"d1","SupportLoginTypes":["guest"]},
              {"Language":10,"GameId":"e1","SecreKey":"s","DataCenter":"EU","RegionalCenter":2},
              {"Language":"English","GameId":"e2"}],
             "DefaultLanguage":"German","Family":1,"SwitchHttps":true,"Unknown":5}
            """
        );

        Localization.Instance.SetLanguage((int)SystemLanguage.English);
        Assert.True(sdk.loadParamFromConfig());
        Assert.Equal(
            ("e1", "s", "s"),
            (sdk.getGameId(), sdk.getSecretKey(), sdk.getEnhancedSecretKey())
        );
        Assert.Equal(
            (
                OrbekSDKConstant.OrbekIDC.EU,
                OrbekSDKConstant.OrbekIDC.SG,
                OrbekSDKConstant.OrbekFamily.FP
            ),
            (sdk.getDataCenter(), sdk.getRegionalCenter(), sdk.getFamily())
        );
        Assert.Equal(["guest", "facebook", "orbekaccount", "googleplus"], sdk.supportTypes);

        Localization.Instance.SetLanguage((int)SystemLanguage.Thai);
        sdk.ChangeGame("wished");
        Assert.Equal(("d1", "d1"), (sdk.getGameId(), Preferences.GetText("OrbekGameID")));
        Assert.Equal(["guest"], sdk.supportTypes);
    }

    [Fact]
    public void OnlyWebPagesReachTheBrowser()
    {
        using var game = new SdkGame();
        var opened = new List<string>();
        var former = Device.OpenAddress;
        Device.OpenAddress = url =>
        {
            opened.Add(url);
            return true;
        };
        LocalServers.Set(8099, 5555);

        foreach (
            var url in (string[])
                [
                    "https://saltmere.example/news?a=1",
                    "http://127.0.0.1:8099/sdk",
                    "file:///etc/passwd",
                    "javascript:alert(1)",
                    "saltmere://x",
                    "relative/page",
                    "",
                ]
        )
            OrbekSDKUtils.shareInstance().OpenBrowser(url);
        Device.OpenAddress = former;
        Assert.Equal(["https://saltmere.example/news?a=1", "http://127.0.0.1:5555/sdk"], opened);
    }

    [Theory]
    [InlineData("", "", "ORBEKSDKUtilscheckPassword1")]
    [InlineData("onlyletters", "onlyletters", "ORBEKSDKUtilscheckPassword2")]
    [InlineData("seven77", "seven77", "ORBEKSDKUtilscheckPassword2")]
    [InlineData("seventeen1234567x", "seventeen1234567x", "ORBEKSDKUtilscheckPassword2")]
    [InlineData("eight888", "", "ORBEKSDKUtilscheckPassword3")]
    [InlineData("eight888", "Eight888", "ORBEKSDKUtilscheckPassword4")]
    [InlineData("sixteen123456789", "sixteen123456789", null)]
    public void APasswordIsJudgedWithItsRepetition(string first, string repeated, string? complaint)
    {
        using var app = new TestApp();
        string? shown = null;
        OrbekSDKUtils.ReplaceShowToast(text => shown = text);

        Assert.Equal(
            complaint == null,
            OrbekSDKUtils.shareInstance().checkPassword(first, repeated)
        );
        OrbekSDKUtils.ReplaceShowToast(null);
        Assert.Equal(
            complaint == null
                ? null
                : Localization.Instance.GetString(
                    (int)typeof(Core.Text.Language).GetField(complaint)!.GetValue(null)!
                ),
            shown
        );
    }

    [Fact]
    public void RatingsReachTheServiceFromTheGameAndFromItsPage()
    {
        using var game = new SdkGame();
        game.LogIn();
        var (isSent, reply) = game.Await<(bool, OrbekInGameReporting.WebRequestReturn?)>(answer =>
            OrbekInGameReporting
                .shareInstance()
                .ReportScore("Schöne Schiffe & more!", 4, "1", (sent, got) => answer((sent, got)))
        );
        Assert.Equal((true, 0), (isSent, reply!.error!.code));

        using var browser = new HttpClient();
        var page = LocalServers.FindAddress(
            new Uri(OrbekURLBundle.shareInstance().reportScoreUrl())
        );
        var key = OrbekSession.currentSession.getAccesskey();
        Assert.Contains(key, Ask(HttpMethod.Get, null));
        Assert.Contains("expired", Rate("5", "other"));
        Assert.Contains("choose the stars", Rate("9", key));
        Assert.Contains("Thank you", Rate("5", key));

        var kept = File.ReadAllText(Path.Combine(game.App.Core.Folder, "events.jsonl"));
        Assert.Contains("\"stars\":4,\"text\":\"Schöne Schiffe & more!\"", kept);
        Assert.Contains("\"stars\":5,\"text\":\"Aye\"", kept);

        string Rate(string star, string signed_key) =>
            Ask(
                HttpMethod.Post,
                new()
                {
                    [nameof(star)] = star,
                    [nameof(signed_key)] = signed_key,
                    ["content"] = "Aye",
                }
            );

        string Ask(HttpMethod method, Dictionary<string, string>? form)
        {
            using var request = new HttpRequestMessage(method, page);
            request.Content = form == null ? null : new FormUrlEncodedContent(form);
            using var reply = new StreamReader(browser.Send(request).Content.ReadAsStream());
            return reply.ReadToEnd();
        }
    }

    [Fact]
    public void AComplaintIsKeptAndAnAnswerThatCantBeReadIsAFailure()
    {
        using var game = new SdkGame();
        game.LogIn();
        OrbekSDK.shareInstance().setCharID(70);
        Assert.Equal((true, 0), Complain());
        var kept = File.ReadAllText(Path.Combine(game.App.Core.Folder, "events.jsonl"));
        Assert.Contains("\"about\":\"Jo & Co\"", kept);
        Assert.Contains("\"kind\":\"1\",\"text\":\"a=b&c\"", kept);

        // A page answers there, and no service.
        SdkSetting.Instance.report_host = "127.0.0.1:8098/sdk/signin?at=";
        Assert.Equal((false, null), Complain());

        (bool, int?) Complain() =>
            game.Await<(bool, int?)>(answer =>
                OrbekInGameReporting
                    .shareInstance()
                    .ReportComplain(
                        "8",
                        "Jo & Co",
                        "a=b&c",
                        (isSent, reply) => answer((isSent, reply?.error!.code))
                    )
            );
    }

    [Fact]
    public void TextsThatNobodyTranslatesComeBack()
    {
        using var game = new SdkGame();
        var translator = new OrbekTranslator(
            OrbekSDKConstant.OrbekLanguage.auto,
            OrbekSDKConstant.OrbekLanguage.De
        );
        string[] texts = ["Anchors aweigh", "All hands on deck"];
        var (code, failed) = game.Await<(string, string)>(answer =>
            translator.translateTexts(
                texts.Select(text => new OrbekTranslationSource(text)),
                null,
                (exception, sources) =>
                    answer(
                        (
                            exception.getCode(),
                            string.Join(';', sources.Select(each => each.getText()))
                        )
                    )
            )
        );
        Assert.Equal(("-2", "Anchors aweigh;All hands on deck"), (code, failed));
    }

    [Fact]
    public void TheCompanionAppStartsWithoutAWayIntoIt()
    {
        using var game = new SdkGame();
        bool? isShown = null;
        bool? hasNews = null;
        MurmurlySDK
            .shareInstance()
            .CheckState(
                "7",
                "Jo",
                "1001",
                "secret-key",
                MurmurlySDKParams.SkinType.SKIN_DARK,
                shown => isShown = shown,
                news => hasNews = news
            );
        game.App.StepUntil(() => isShown != null && hasNews != null);
        Assert.Equal((false, false), (isShown, hasNews));
        Assert.DoesNotContain(game.App.Core.Lines, line => line.Contains("secret-key"));
    }

    [Fact]
    public void ScriptsHearOfThePlayersPicturesWhileTheyListen()
    {
        using var game = new SdkGame();
        var heard = new List<string>();
        var shots = ScreenShotManager.shareInstance();
        shots.setListener(heard.Add);
        Device.NotePicture("early.png");
        shots.startListen();
        game.App.StepUntil(() =>
        {
            Device.NotePicture("a.png");
            return heard.Count > 0;
        });
        shots.stopListen();
        Assert.Equal(["a.png"], heard.Distinct());
    }

    [Fact]
    public void WrappersReadObjectsListsAndEnumsOfTheKit()
    {
        using var game = new SdkGame();
        var guest = new KitBinding("guest", true, "Guest", "x-" + DeviceAccount.Open().Guest);
        var user = new OrbekUserProfile(
            new JavaObject(
                new KitProfile(
                    "7",
                    "Guest",
                    new JavaList([null, guest, new KitBinding("orbekaccount", true, "Jo", "jo")])
                )
            )
        );

        Assert.Equal(OrbekSDKConstant.OrbekLoginType.NONE, user.getLoginTypeEnum());
        Assert.Equal(
            "type:orbekaccount name:Jo bind:True key:jo",
            $"{user.getBindingProfile(OrbekSDKConstant.OrbekLoginType.ORBEK_PASSPORT)}"
        );
        Assert.Equal(2, user.getBindingProfiles().Count);
        Assert.Equal(
            OrbekSDKConstant.GuestBindState.BIND_CURRENT_DEVICE,
            user.getDeviceBindState()
        );
        Assert.Null(OrbekObject.ListToList((List<string>?)null));
        Assert.Equal("OrbekException: null", $"{new OrbekException()}");
    }
}
