/*
 * Answers the game's calls for remote settings, help pages and push notifications. Load asks the
 * service in a background job, since SdkClient.Ask holds its caller, and hands the outcome to the
 * listener. The help addresses are only put together from the service's base address, with no
 * request made. A notification's state is accepted and dropped.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Fetches what the service sets for all clients.</summary>
internal sealed class ClientSettings
{
    public void Load(
        string name,
        OrbekSDKConstant.OrbekAppConfigContentFormat format,
        JavaProxy listener
    ) =>
        Background.Run(() =>
        {
            // Only the name goes to the service. The format isn't used, so the text comes back raw
            // whatever format was asked for.
            var (error, data) = SdkClient.Ask($"appconfig/{name}", new JsonData());
            var loaded = error.None
                ? new LoadedSettings(
                    JsonUtil.GetString(data, "text", ""),
                    JsonUtil.GetInt64(data, "server_time", 0),
                    JsonUtil.GetString(data, "client_ip", "")
                )
                : null;
            // After an error the settings are null, so a listener must look at the error first.
            listener.Invoke("onAppConfigLoadFinished", error, loaded);
        });
}

internal sealed record LoadedSettings(string RawString, long ServerTimestamp, string ClientIP);

/// <summary>Where players find help; the pages stand at the service.</summary>
internal sealed class ServicePages
{
    private static readonly ServicePages only = new();

    public static ServicePages SharedInstance() => only;

    public string ForumURL() => Page("forum");

    public string LivechatURL() => Page("chat");

    public string ServiceURL() => Page("service");

    private static string Page(string name) => $"{SdkSetting.Instance.sdk_service}/help/{name}";
}

/// <summary>A desktop's game gets no notifications while it is closed.</summary>
internal sealed class Notifications
{
    private static readonly Notifications only = new();

    public static Notifications SharedInstance() => only;

    public static void OnMessageUpdateState(object intent) { }
}
