using System.Text.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Game.Sdk.Java;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>What the service sets for all clients, as a text; without one, what the game brings along.</summary>
public sealed class OrbekAppConfig(JavaObject? javaObject) : OrbekObject(javaObject)
{
    private OrbekServerConfig? mConfig;

    public string getRawString()
    {
        if (mObject != null)
            return mObject.Call<string>("getRawString");
        DebugHelp.LogApp("OrbekAppConfig error: {0}", "getRawString");
        return DefaultAppConfigManager.Instance.GetTextFile(
            Localization.Instance.GetLanguageType()
        );
    }

    /// <summary>Unix seconds; the device's own time without an answer of the service.</summary>
    public long getServerTimestamp()
    {
        if (mObject != null)
            return mObject.Call<long>("getServerTimestamp");
        DebugHelp.LogApp("OrbekAppConfig error: {0}", "getServerTimestamp");
        return TimeSync.GetClientTimeNowSec();
    }

    /// <summary>This device's address as the service saw it.</summary>
    public string getClientIp() => Java.Call<string>("getClientIP");

    /// <summary>Null when the text can't be read; the next call tries again.</summary>
    public OrbekServerConfig? getServerConfig()
    {
        try
        {
            mConfig ??= SdkJson.Read<OrbekServerConfig>(getRawString());
        }
        catch (JsonException failure)
        {
            DebugHelp.LogException(failure, "orbekAppConfig");
        }
        return mConfig;
    }
}
