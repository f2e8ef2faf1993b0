/*
 * Keeps what the game last said about the character and its server, and builds Java objects from
 * it when the kit asks. OrbekSDK fills the fields through the setters; the kit's questions come in
 * through JavaProxy.Invoke, which finds the getters by exact name and argument count, so renaming
 * one breaks the call. Each answer is built anew from the fields.
 */
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Answers the kit's questions about the character that plays and its server.</summary>
public sealed class OrbekGameDelegate() : JavaProxy("com.orbek.sdk.OrbekGameDelegate")
{
    private string mCharID = "";
    private string mCharName = "";
    private string mCharLevel = "";
    private long mServerID;
    private string mLineID = "";
    private Dictionary<string, string>? mCustomInfo;

    public void setCharID(string id) => mCharID = id;

    public void setCharName(string name) => mCharName = name;

    public void setCharLevel(string level) => mCharLevel = level;

    public void setServerID(long id) => mServerID = id;

    public void setServerLineID(string id) => mLineID = id;

    public void setCustomInfo(Dictionary<string, string>? info) => mCustomInfo = info;

    public JavaObject getCharacter()
    {
        var character = new JavaClass("com.orbek.sdk.bean.OrbekCharacter").New();
        character.Call("setCharId", mCharID);
        character.Call("setCharName", mCharName);
        character.Call("setLevel", mCharLevel);
        return character;
    }

    public JavaObject getServerInfo()
    {
        var server = new JavaClass("com.orbek.sdk.bean.OrbekServerInfo").New();
        server.Call("setLineId", mLineID);
        // Java receives an int here, so only ids within int's range arrive unchanged.
        server.Call("setServerId", (int)mServerID);
        return server;
    }

    /// <summary>
    /// Copies the entries into a new HashMap at each question; without a dictionary the kit gets
    /// null, not an empty map.
    /// </summary>
    public JavaObject? getCustomInfo() => OrbekObject.DicToMap(mCustomInfo);
}
