using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>An account and the credentials that are bound to it.</summary>
public sealed class OrbekUserProfile(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    private List<OrbekUserBindingProfile>? mUsers;

    public string getOrbekID() => Java.Call<string?>("getOrbekID") ?? "";

    public string getLoginType() => Java.Call<string?>("getLoginType") ?? "";

    public OrbekSDKConstant.OrbekLoginType getLoginTypeEnum() =>
        OrbekSDKConstant.LoginTypeOf(getLoginType());

    /// <summary>Asks anew. It is always the same list, which a later call fills again.</summary>
    public List<OrbekUserBindingProfile> getBindingProfiles()
    {
        var list = Java.Call<JavaObject?>("getBindingProfiles");
        mUsers ??= [];
        mUsers.Clear();
        mUsers.AddRange(
            Elements(list).OfType<JavaObject>().Select(each => new OrbekUserBindingProfile(each))
        );
        return mUsers;
    }

    /// <summary>The first credential of a kind as it was known last; null when there is none.</summary>
    public OrbekUserBindingProfile? getBindingProfile(OrbekSDKConstant.OrbekLoginType type) =>
        (mUsers ?? getBindingProfiles()).Find(binding => binding.getTypeEnum() == type);

    public OrbekSDKConstant.GuestBindState getDeviceBindState() =>
        (OrbekSDKConstant.GuestBindState)OrbekSDK.shareInstance().GetGuestBindState(this);
}

/// <summary>One credential of an account.</summary>
public sealed class OrbekUserBindingProfile(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    public string? getType() => Java.Call<string?>("getType");

    public OrbekSDKConstant.OrbekLoginType getTypeEnum() => OrbekSDKConstant.LoginTypeOf(getType());

    public bool isHasBound() => Java.Call<bool>("isHasBound");

    public string getDisplayName() => Java.Call<string>("getDisplayName");

    public string getKey() => Java.Call<string>("getKey");

    public override string ToString() =>
        $"type:{getType()} name:{getDisplayName()} bind:{isHasBound()} key:{getKey()}";
}
