using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>The game at its login, with windows, the kit and the practice servers behind it.</summary>
public sealed class KitGame : IDisposable
{
    private readonly WindowGame game;
    private readonly Func<string, bool> formerBrowser = Device.OpenAddress;

    public KitGame(string scene = "LoginScene")
    {
        game = new WindowGame(scene);
        Servers = new PracticeServers(Folder);
        KitSession.CurrentSession = null;
        OrbekSDK.appConfig = null;
        GameClientConfig.Instance.bEnableLoginNoSDK = false;
        ProfileSetting.Instance.account_server_sdk = "http://127.0.0.1:8098/sdk/verify";
        _ = OrbekSDK.shareInstance();
        Assert.Equal(
            $"{Environment.CurrentManagedThreadId} {Core.World.IsMainThread} True True",
            $"{Environment.CurrentManagedThreadId} {OrbekSDK.shareInstance().Object.World.IsMainThread} {OrbekSDK.shareInstance().Object.World == Core.World} {World.Current == Core.World}"
        );
    }

    public TestCore Core => game.Core;

    public string Folder => game.Core.Folder;

    public PracticeServers Servers { get; set; }

    /// <summary>The window on top, in lower case.</summary>
    public static string Top => WindowGame.Windows.GetTopWndName();

    public static UIMessageBoxWindow Box =>
        WindowGame.Windows.GetTopWindowSceneObject()!.Get<UIMessageBoxWindow>()!;

    public void Run(double seconds) => game.Run(seconds);

    public void Click(Button? button) => game.Click(button);

    public void StepUntil(Func<bool> condition) => Core.StepUntil(condition);

    public void Dispose()
    {
        Device.OpenAddress = formerBrowser;
        new GameClientConfig().ForceReloadGameSettingIniAll();
        new ProfileSetting().ForceReloadGameSettingIniAll();
        GameClientBase.Instance = null!;
        // What still asks the servers would complain in the next test.
        BrowserSignIn.GiveUp();
        TestCore.AwaitSideWork();
        Servers.Dispose();
        game.Dispose();
    }
}
