using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.Sdk.Desktop;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>The game's kit with the practice servers behind it, and a device that has never played.</summary>
public sealed class SdkGame : IDisposable
{
    public SdkGame()
    {
        ServerTime.Clock = App.Core.Clock;
        KitSession.CurrentSession = null;
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
        new SdkSetting().ForceReloadGameSettingIniAll();
        new ProfileSetting().ForceReloadGameSettingIniAll();
        Servers = new PracticeServers(App.Core.Folder);
        _ = OrbekSDK.shareInstance();
    }

    public TestApp App { get; } = new();

    public PracticeServers Servers { get; }

    /// <summary>Runs frames until an answer has come.</summary>
    public T Await<T>(Action<Action<T>> ask)
    {
        var hasCome = false;
        T answer = default!;
        ask(given =>
        {
            answer = given;
            hasCome = true;
        });
        App.StepUntil(() => hasCome);
        return answer;
    }

    public (OrbekException? Exception, OrbekSession? Session) LogIn() =>
        Await<(OrbekException?, OrbekSession?)>(answer =>
            OrbekLogin
                .shareInstance()
                .AutoLogin((exception, session) => answer((exception, session)))
        );

    /// <summary>What the account server says to a login.</summary>
    public (bool IsVerified, VerificationSuccefulData Data, int Code) Verify(
        string accessKey,
        string orbekId,
        string url = "http://127.0.0.1:8098/sdk/verify"
    ) =>
        Await<(bool, VerificationSuccefulData, int)>(answer =>
            OrbekIDVerification.VerificationInBackground(
                url,
                accessKey,
                "1001",
                orbekId,
                (isVerified, data, code) => answer((isVerified, data, code))
            )
        );

    /// <summary>Puts a data file where the game finds what it has downloaded.</summary>
    public static void WriteData(string name, string text)
    {
        var file = Path.Combine(
            GameClientBase.Instance.GetFolderCachedResource(),
            "gamedata_encrypt",
            name
        );
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, GameDataEncryptor.Instance.Encrypt(Encoding.UTF8.GetBytes(text)));
    }

    public void Dispose()
    {
        // What still asks the servers would complain in the next test.
        TestCore.AwaitSideWork();
        Servers.Dispose();
        App.Dispose();
        ServerTime.Clock = TestCore.StandingClock;
    }
}
