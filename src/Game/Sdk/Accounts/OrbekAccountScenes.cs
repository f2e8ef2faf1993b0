using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>The ways of logging in.</summary>
public sealed class OrbekAccountLoginScene(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    public OrbekGuestLoginScene getGuestLoginScene() =>
        new(Java.Call<JavaObject?>("getGuestLoginScene"));

    public OrbekThirdPartyAccountLoginScene getThirdPartyAccountLoginScene() =>
        new(Java.Call<JavaObject?>("getThirdPartyAccountLoginScene"));

    public OrbekPassportLoginScene getOrbekPassportLoginScene() =>
        new(Java.Call<JavaObject?>("getOrbekPassportLoginScene"));

    /// <summary>Belongs to the other phone platform.</summary>
    public OrbekGameCenterLoginScene getGameCenterLoginScene() => new();
}

/// <summary>The ways of binding a credential to the account.</summary>
public sealed class OrbekAccountBindScene(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    public OrbekThirdPartyAccountBindingScene getThirdPartyAccountBindingScene() =>
        new(Java.Call<JavaObject?>("getThirdPartyAccountBindingScene"));

    public OrbekPassportBindingScene getOrbekPassportBindingScene() =>
        new(Java.Call<JavaObject?>("getOrbekPassportBindingScene"));

    public OrbekGameCenterBindingScene getGameCenterBindingScene() => new();
}
