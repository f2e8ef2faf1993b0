/*
 * Keeps the profile of the account and hands out the scenes for logging in and binding. LoadUser
 * fetches the profile in a background job, Keep merges it with the ways of logging in that the
 * game offers, and the listener then gets the result. CompatProxy has to be set before Keep runs,
 * or the offered ways are missing from the profile.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Knows the account's profile and the ways into other accounts.</summary>
internal sealed class KitAccounts
{
    private static readonly KitAccounts only = new();

    /// <summary>The profile that came last.</summary>
    public KitProfile? UserProfile { get; set; }

    /// <summary>Tells which ways of logging in the game offers.</summary>
    public JavaProxy? CompatProxy { get; set; }

    public JavaProxy? AccountManagementGuidelineDelegate { get; set; }

    public static KitAccounts SharedInstance() => only;

    public KitLoginScenes GetAccountLoginScene(object application) => new();

    public KitBindScenes GetAccountBindScene(object application) => new();

    public void LoadUser(JavaProxy listener) =>
        Background.Run(() =>
        {
            var (error, data) = SdkClient.Ask("profile", AccountClient.Proof());
            // After an error the earlier profile stays in UserProfile, though the listener gets
            // null.
            if (error.None)
                Keep(data);
            listener.Invoke("onComplete", error, error.None ? UserProfile : null);
        });

    /// <summary>Every way of logging in that the game offers stands in the profile, bound or not.</summary>
    public void Keep(JsonData data)
    {
        var bound = JsonUtil.GetJsonList(data, "bindings")?.Select(KitBinding.Read).ToList() ?? [];
        // Without a proxy, or when its answer is no JavaList, only the service's bindings remain.
        var offered = CompatProxy?.Invoke("getSupportedLoginTypes") as JavaList;
        // If the service lists A and the game offers A, B and B, the result is A as bound and B
        // once as unbound, since the check also sees what the loop has added.
        foreach (var type in offered?.Items.OfType<string>() ?? [])
            if (!bound.Exists(binding => binding.Type == type))
                bound.Add(new KitBinding(type, false, "", ""));
        UserProfile = new KitProfile(
            JsonUtil.GetString(data, "orbek_id", ""),
            JsonUtil.GetString(data, "login_type", ""),
            new JavaList(bound)
        );
    }
}

internal sealed record KitProfile(string OrbekID, string LoginType, JavaList BindingProfiles);

internal sealed record KitBinding(string Type, bool HasBound, string DisplayName, string Key)
{
    /// <summary>
    /// Whatever the service lists counts as bound; unbound entries come from Keep alone.
    /// </summary>
    public static KitBinding Read(JsonData data) =>
        new(
            JsonUtil.GetString(data, "type", ""),
            true,
            JsonUtil.GetString(data, "name", ""),
            JsonUtil.GetString(data, "key", "")
        );
}

internal sealed class KitLoginScenes
{
    public GuestScene GetGuestLoginScene() => new();

    public OutsideScene GetThirdPartyAccountLoginScene() => new();

    public PassportScene GetOrbekPassportLoginScene() => new();
}

internal sealed class KitBindScenes
{
    public OutsideScene GetThirdPartyAccountBindingScene() => new();

    public PassportScene GetOrbekPassportBindingScene() => new();
}
