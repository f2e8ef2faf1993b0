using Saltmere.Core.Json;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>A login at the account service.</summary>
internal sealed class KitSession
{
    private static volatile KitSession? current;

    public static KitSession? CurrentSession
    {
        get => current;
        set => current = value;
    }

    public required string OrbekId { get; init; }

    public required string Accesskey { get; init; }

    public required OrbekLoginType LoginType { get; init; }

    /// <summary>Whether the account has a credential besides the guest's.</summary>
    public required bool HasBind { get; init; }

    public string ThirdPlatformId => "";

    public string ThirdPlatformAccessKey => "";

    public bool SessionExpired { get; private set; }

    /// <summary>The present login counts as run out; the next one begins anew.</summary>
    public static void InvalidateCurrentSession()
    {
        if (current != null)
            current.SessionExpired = true;
    }

    public static KitSession Read(JsonData data) =>
        new()
        {
            OrbekId = JsonUtil.GetString(data, "orbek_id", ""),
            Accesskey = JsonUtil.GetString(data, "access_key", ""),
            LoginType = LoginTypeOf(JsonUtil.GetString(data, "login_type", "")),
            HasBind = JsonUtil.GetBool(data, "has_bind", false),
        };
}
