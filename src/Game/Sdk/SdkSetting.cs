using Saltmere.Core.Net;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Sdk;

/// <summary>Where the maker's services are, and how the game is known to others.</summary>
public sealed class SdkSetting : SettingObject<SdkSetting>
{
    /// <summary>Accounts, service settings, agreements and events.</summary>
    public string sdk_service = "http://127.0.0.1:8098/sdk";

    /// <summary>Takes the players' ratings; host and port without a scheme.</summary>
    public string report_host = "127.0.0.1:8098/sdk/report";

    /// <summary>Keeps logs and replays; host and port without a scheme.</summary>
    public string storage_host = "127.0.0.1:8098";

    /// <summary>The game's number at the storage service.</summary>
    public int storage_game_id = 1001;

    /// <summary>Goes into the signature of each upload, and nowhere else.</summary>
    public string storage_sign_key = "";

    public string attribution_dev_key = "";
    public string application_id = "com.quillon.saltmere";

    /// <summary>A page of a service: with TLS, unless it is on this machine.</summary>
    public static string Address(string host, string page)
    {
        var plain = $"http://{host}/{page}";
        return LocalServers.IsPrivate(plain) ? plain : $"https://{host}/{page}";
    }
}
