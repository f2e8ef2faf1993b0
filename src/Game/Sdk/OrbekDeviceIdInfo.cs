using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>By what the account service knows this device.</summary>
public sealed class OrbekDeviceIdInfo(JavaObject? javaObject) : OrbekObject(javaObject)
{
    /// <summary>The id for advertisers; may be empty.</summary>
    public string gaid => Java.Get<string?>("gaid") ?? "";

    public string uuid => Java.Get<string?>("uuid") ?? "";

    public string toGuestDeviceId() => Java.Call<string>("toGuestDeviceId");

    /// <summary>Whether a guest login's key was made for this device.</summary>
    internal bool Owns(string key) => key == gaid || key.Contains(uuid);
}
