/*
 * Passes settings to the kit's Java object, whose methods are named as text and found only at run
 * time, so a misspelt name fails at the call and not at build time. Enum values go to Java by name
 * and come back by position. What concerns the character and the server isn't sent but kept in the
 * game delegate, which the kit asks when it needs it; Delegate() makes and registers one at the
 * first use.
 */
using System.Globalization;
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>The kit's settings, each handed on as it is, and who plays.</summary>
public sealed partial class OrbekSDK
{
    public void setAppId(string id) => mOrbekSDKObject.Call("setAppId", id);

    public string getAppId() => mOrbekSDKObject.Call<string>("getAppId");

    public void setGameId(string id) => mOrbekSDKObject.Call("setGameId", id);

    public string getGameId() => mOrbekSDKObject.Call<string>("getGameId");

    /// <summary>Sets the enhanced key too.</summary>
    public void setSecretKey(string key)
    {
        mOrbekSDKObject.Call("setSecretKey", key);
        // Overwrites an enhanced key set earlier, so a different one must be set after this call.
        setEnhancedSecretKey(key);
    }

    public void setEnhancedSecretKey(string key) =>
        mOrbekSDKObject.Call("setEnhancedSecretKey", key);

    public string getSecretKey() => mOrbekSDKObject.Call<string>("getSecretKey");

    public string getEnhancedSecretKey() => mOrbekSDKObject.Call<string>("getEnhancedSecretKey");

    /// <summary>
    /// Unlike the other switches, this one needs the application object as its first argument.
    /// </summary>
    public void setPushMessageCustomHandle(bool isOn) =>
        mOrbekSDKObject.Call("setPushMessageCustomHandle", QuillonPlayer.getApplication(), isOn);

    public void setGCMSenderId(string id) => mOrbekSDKObject.Call("setGCMSenderId", id);

    public string getGCMSenderId() => mOrbekSDKObject.Call<string>("getGCMSenderId");

    public void setSwitchHttps(bool isOn) => mOrbekSDKObject.Call("setSwitchHttps", isOn);

    public bool isSwitchHttps() => mOrbekSDKObject.Call<bool>("isSwitchHttps");

    /// <summary>
    /// The member's name is looked up among the Java constants, so both enums must spell it alike.
    /// </summary>
    public void setDataCenter(OrbekSDKConstant.OrbekIDC centre) =>
        mOrbekSDKObject.Call("setDataCenter", ToJava(centre, CentreClass));

    /// <summary>
    /// Read back by position: ordinal 2 becomes the C# member whose value is 2. The C# values must
    /// therefore follow the order of the Java constants.
    /// </summary>
    public OrbekSDKConstant.OrbekIDC getDataCenter() =>
        (OrbekSDKConstant.OrbekIDC)Ordinal("getDataCenter");

    public void setRegionalCenter(OrbekSDKConstant.OrbekIDC centre) =>
        mOrbekSDKObject.Call("setRegionalCenter", ToJava(centre, CentreClass));

    public OrbekSDKConstant.OrbekIDC getRegionalCenter() =>
        (OrbekSDKConstant.OrbekIDC)Ordinal("getRegionalCenter");

    public void setFamily(OrbekSDKConstant.OrbekFamily family) =>
        mOrbekSDKObject.Call("setFamily", ToJava(family, FamilyClass));

    public OrbekSDKConstant.OrbekFamily getFamily() =>
        (OrbekSDKConstant.OrbekFamily)Ordinal("getFamily");

    public OrbekSDKConstant.DeviceIdStrategy getDeviceIdStrategy() =>
        (OrbekSDKConstant.DeviceIdStrategy)Ordinal("getDeviceIdStrategy");

    public void setChinaMainland(bool isOn) => mOrbekSDKObject.Call("setChinaMainland", isOn);

    public bool isChinaMainland() => mOrbekSDKObject.Call<bool>("isChinaMainland");

    public void setUseExternalStorage(bool isOn)
    {
        DebugHelp.LogApp("setUseExternalStorage:{0}", isOn);
        mOrbekSDKObject.Call("setUseExternalStorage", isOn);
    }

    public bool isUseExternalStorage() => mOrbekSDKObject.Call<bool>("isUseExternalStorage");

    public void setUMSTransportSecurityEnabled(bool isOn) =>
        mOrbekSDKObject.Call("setUMSTransportSecurityEnabled", isOn);

    public bool isUMSTransportSecurityEnabled() =>
        mOrbekSDKObject.Call<bool>("isUMSTransportSecurityEnabled");

    /// <summary>
    /// The kit may give no object; the wrapper is made all the same, and reading an id from it then
    /// throws.
    /// </summary>
    public OrbekDeviceIdInfo getDeviceRegisterId() =>
        new(mOrbekSDKObject.Call<JavaObject?>("getDeviceRegisterId"));

    /// <summary>
    /// Keeps the number for getCharID and gives the delegate its text: 42 is stored as 42 here and
    /// as "42" there.
    /// </summary>
    public void setCharID(long id) => Delegate().setCharID(Text(mCharID = id));

    /// <summary>
    /// The number from the last setCharID call, which complaints send as the reporter's name. An id
    /// set directly on a delegate doesn't show here.
    /// </summary>
    public long getCharID() => mCharID;

    public void setCharName(string name) => Delegate().setCharName(name);

    public void setCharLevel(long level) => Delegate().setCharLevel(Text(level));

    /// <summary>
    /// Stays a number, unlike the line's id, which the delegate holds as text.
    /// </summary>
    public void setServerID(long id) => Delegate().setServerID(id);

    public void setServerLineID(long id) => Delegate().setServerLineID(Text(id));

    /// <summary>Answers the kit's questions about the character; without one, a new empty one does.</summary>
    public OrbekGameDelegate setGameDelegate(OrbekGameDelegate? gameDelegate)
    {
        // Values set on the former delegate aren't carried over, so a new one has to be given
        // before the character and server are set, or bring its own.
        mGameDelegate = gameDelegate ?? new OrbekGameDelegate();
        // The delegate crosses as itself, so that Java can call it back through JavaProxy.Invoke.
        mOrbekSDKObject.Call("setGameDelegate", mGameDelegate);
        return mGameDelegate;
    }

    public OrbekGameDelegate? getGameDelegate() => mGameDelegate;

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Works by the member's name; its number plays no part on the way to Java.
    /// </summary>
    private static JavaObject ToJava(Enum value, string javaClass) =>
        OrbekObject.EnumToObject(value.ToString(), javaClass);

    /// <summary>
    /// Expects the method to return a Java enum constant; a null result throws.
    /// </summary>
    private int Ordinal(string method) =>
        OrbekObject.ObjectToEnum(mOrbekSDKObject.Call<JavaObject>(method));

    /// <summary>
    /// Going through setGameDelegate also registers the new delegate with the kit, so the character
    /// setters work before the game has given one.
    /// </summary>
    private OrbekGameDelegate Delegate() => mGameDelegate ?? setGameDelegate(null);
}
