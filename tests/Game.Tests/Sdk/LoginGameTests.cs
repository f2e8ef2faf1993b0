using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Sdk;

public sealed class LoginGameTests : IDisposable
{
    private readonly KitGame game = new();
    private readonly List<VerificationSuccefulData> taken = [];

    private static LoginGame Login => LoginGame.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachLoginIsHandedOverOnceAndEachLogoutBeginsAnother()
    {
        Login.InitOrbekSDK();
        game.StepUntil(() => Take() == 1);
        game.Run(0.5);
        Assert.Equal(1, Take());
        var first = taken[0];
        Assert.True(game.Servers.Game.Keys.IsValid(first.aid, first.pid, first.signed_key));
        Assert.Equal(first.pid, GameClient.Instance.heroInfo.role_orbek_id);

        for (var logout = 1; logout <= 2; logout++)
        {
            Login.ProcessOnPlayerLogout();
            game.StepUntil(() => Take() == 1 + logout);
        }
        Assert.All(taken, data => Assert.Equal(first.pid, data.pid));
        Assert.Equal(3, taken.Select(data => data.signed_key).Distinct().Count());
    }

    [Fact]
    public void ARefusalIsToldAndTheLoginBeginsAgain()
    {
        using var refusing = new TestServer();
        refusing.Give("/verify", """{"error":{"code":55}}""");
        var right = ProfileSetting.Instance.account_server_sdk;
        ProfileSetting.Instance.account_server_sdk = refusing.Address + "/verify";
        Login.InitOrbekSDK();
        game.StepUntil(() => KitGame.Top == "uimessagebox");
        Assert.EndsWith("55", KitGame.Box.MessageContent);
        Assert.Equal(0, Take());

        ProfileSetting.Instance.account_server_sdk = right;
        game.Click(KitGame.Box.btnOk);
        game.StepUntil(() => Take() == 1);
    }

    [Fact]
    public void AnExpiredLoginLeadsBackIntoTheGame()
    {
        using var expired = new TestServer();
        expired.Give("/verify", """{"error":{"code":910}}""");
        var right = ProfileSetting.Instance.account_server_sdk;
        ProfileSetting.Instance.account_server_sdk = expired.Address + "/verify";
        Login.InitOrbekSDK();
        game.StepUntil(() => KitGame.Top == "uimessagebox");
        Assert.True(Login.GetSessionExpires());
        game.Click(KitGame.Box.btnOk);

        ProfileSetting.Instance.account_server_sdk = right;
        var window = game.Core.World.FindFirst<UISessionExpiresWindown>()!;
        game.Click(window.Object.Find("Bg/Button_EquipLogin")!.Get<Button>());
        game.StepUntil(() => Take() == 1);
        game.Run(0.1);
        Assert.Null(game.Core.World.FindFirst<UISessionExpiresWindown>());
    }

    [Theory]
    [InlineData(-60, 60, 1, "", true)]
    [InlineData(-60, 0, 1, "", true)]
    [InlineData(1, 60, 1, "", false)]
    [InlineData(-60, -1, 1, "", false)]
    [InlineData(-60, 60, 2, "", false)]
    [InlineData(-60, 60, 1, "77", false)]
    [InlineData(null, 60, 1, "", false)]
    public void AMaintenanceHoldsBetweenItsTimesForAllButTheChosen(
        int? begin,
        int end,
        int state,
        string chosen,
        bool holds
    )
    {
        GlobalVars.Instance.SetAccountOrbekInfo("1001", "77");
        var now = TimeSync.GetClientTimeNowSec();
        var config = Login.GetOrbekServerConfig();
        config.update = new()
        {
            whitelist = "77",
            isMaintain = new()
            {
                state = state,
                startAt = begin is { } first ? Text(now + first) : "",
                endAt = Text(now + end),
            },
        };
        config.loginBox = new() { whiteList = [new() { userList = chosen }] };
        OrbekSDK.appConfig = new OrbekAppConfig(
            new(new Game.Sdk.Desktop.LoadedSettings("{}", now, ""))
        );

        Assert.Equal(holds, Login.IsInMaintain());
        ProfileSetting.Instance.bDisableMaintain = true;
        Assert.False(Login.IsInMaintain());
    }

    [Fact]
    public void OlderClientsAreAskedToUpdate()
    {
        var box = Login.GetOrbekServerConfig().loginBox = new();
        Assert.False(Login.IsNeedForceUpdate() || Login.IsNeedSelectUpdate());
        (box.version, box.forceVersion) = ("99.0.0", "0.0.0");
        Assert.Equal((false, true), (Login.IsNeedForceUpdate(), Login.IsNeedSelectUpdate()));
        box.forceVersion = "99.0.0";
        Assert.True(Login.IsNeedForceUpdate());
    }

    [Fact]
    public void WhatTheServiceLeavesUnsaidTheGameSays()
    {
        Login.InitOrbekSDK();
        game.StepUntil(() => Take() == 1);
        Assert.Contains("{0}", Login.GetOrbekServerConfig().messages?.content?.maintain);
    }

    [Fact]
    public void ALanguageWithoutSettingsGetsTheEnglishOnesAndNoError()
    {
        var settings = DefaultAppConfigManager.Instance;
        var english = settings.GetTextFile(SystemLanguage.English);
        Assert.NotEqual(english, settings.GetTextFile(SystemLanguage.German));
        Assert.Equal(english, settings.GetTextFile(SystemLanguage.Turkish));
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Error: "));
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://saltmere.example/new")]
    public void AnUpdateWithoutAPageThatOpensSaysSo(string page)
    {
        Device.OpenAddress = _ => false;
        Login.GetOrbekServerConfig().update = new() { googleUrl = page };
        Login.GoToUpdate();
        game.StepUntil(() => game.Core.World.FindFirst<UITipWindow>() != null);
        Assert.Equal(
            Localization.Instance.GetString(Language.PAGE_NOT_REACHED),
            game.Core.World.FindFirst<UITipWindow>()!.TipText
        );
    }

    /// <summary>The service writes its times in UTC−5.</summary>
    private static string Text(long seconds) =>
        DateTime.UnixEpoch.AddSeconds(seconds).AddHours(-5).ToString("yyyy-MM-dd HH:mm:ss");

    private int Take()
    {
        Login.AutoLogin(taken.Add);
        return taken.Count;
    }
}
