using Saltmere.Core.Settings;

namespace Saltmere.Game.Sdk;

/// <summary>Where the maker's services are, and how the game is known to others.</summary>
public sealed class SdkSetting : SettingObject<SdkSetting>
{
    /// <summary>Accounts, service settings, agreements and events.</summary>
    public string sdk_service = "http://127.0.0.1:8098/sdk";

    /// <summary>Takes the players' ratings; host and port without a scheme.</summary>
    public string report_host = "127.0.0.1:8098/sdk/report";

    public string attribution_dev_key = "";
    public string application_id = "com.quillon.saltmere";
}
