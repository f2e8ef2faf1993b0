using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>A login at the maker's account service. The access keys stay out of its text form.</summary>
public sealed class OrbekSession : OrbekObject
{
    private const string Class = "com.orbek.sdk.account.OrbekSession";

    public OrbekSession() { }

    public OrbekSession(JavaObject? javaObject)
        : base(javaObject) { }

    /// <summary>The login of this moment; it stands for no object when nobody is logged in.</summary>
    public static OrbekSession currentSession =>
        new(new JavaClass(Class).GetStatic<JavaObject?>("currentSession"));

    public static void invalidateCurrentSession() =>
        new JavaClass(Class).CallStatic("invalidateCurrentSession");

    public string getOrbekId() => Java.Call<string>("getOrbekId");

    public string getAccesskey() => Java.Call<string>("getAccesskey");

    public bool isHasBind() => Java.Call<bool>("isHasBind");

    public bool isValid() => !Java.Call<bool>("isSessionExpired");

    public OrbekSDKConstant.OrbekLoginType getLoginType() =>
        (OrbekSDKConstant.OrbekLoginType)ObjectToEnum(Java.Call<JavaObject>("getLoginType"));

    public string getThirdPlatformId() => Java.Call<string>("getThirdPlatformId");

    public string getThirdPlatformAccessKey() => Java.Call<string>("getThirdPlatformAccessKey");

    public override string ToString() =>
        $"""
            OrbekSession Session loginType: {getLoginType()}
            OrbekSession Session Orbek Id: {getOrbekId()}
            OrbekSession Session bind state: {isHasBind()}
            OrbekSession Session thirdPlatformId: {getThirdPlatformId()}

            """;
}
