using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>The account's side of the login; lives through all scenes.</summary>
public sealed partial class LoginGame : SingletonMono<LoginGame>
{
    private string? clientVersion;
    private OrbekServerConfig? orbekserver_config;

    public bool IsDontDestroy() => true;

    /// <summary>The service's settings for this build; empty ones until they are loaded.</summary>
    public OrbekServerConfig GetOrbekServerConfig() =>
        orbekserver_config ??= new OrbekServerConfig();

    public string GetClientVersion() =>
        clientVersion ??= Localization.Instance.GetStringFormat(
            Language.VERSION,
            CoreIO.encrypdata_readTextFileAll("data_other/versions/client_version.txt")
        );

    public void InitOrbekSDK() { }

    public void ProcessLoop(float tNow) { }

    /// <summary>Starts the login anew, after the application has dropped the player.</summary>
    public void ProcessOnPlayerLogout() => DebugHelp.WriteLogLoginStep("LoginGame logout.");
}
