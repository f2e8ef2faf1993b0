using System.Globalization;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>One of the game's agreements.</summary>
public sealed class OrbekAgreement(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    public int id() => Java.Call<int>("getId");

    public OrbekSDKConstant.OrbekAgreementType type() =>
        (OrbekSDKConstant.OrbekAgreementType)Java.Call<int>("getType");

    public string title() => Java.Call<string>("getTitle");

    /// <summary>The name that the player sees.</summary>
    public string localizedName() => Java.Call<string>("getLocalizedName");

    public string version() => Java.Call<string>("getVersion");

    public string innerVersion() =>
        Java.Call<int>("getInnerVersion").ToString(CultureInfo.InvariantCulture);

    /// <summary>The page with its text.</summary>
    public string url() => Java.Call<string>("getUrl");

    public override string ToString() =>
        $"""
            OrbekAgreement: id: {id()}
            OrbekAgreement: type: {type()}
            OrbekAgreement: title: {title()}
            OrbekAgreement: localizedName: {localizedName()}
            OrbekAgreement: version: {version()}
            OrbekAgreement: innerVersion: {innerVersion()}
            OrbekAgreement: url: {url()}

            """;

    /// <summary>What an object that has agreements holds; none where it has no list.</summary>
    internal static List<OrbekAgreement> ListOf(JavaObject owner) =>
        [
            .. Elements(owner.Call<JavaObject?>("getAgreements"))
                .OfType<JavaObject>()
                .Select(each => new OrbekAgreement(each)),
        ];
}

/// <summary>All agreements of the game.</summary>
public sealed class OrbekAssignedAgreements(JavaObject? javaObject = null) : OrbekObject(javaObject)
{
    public List<OrbekAgreement> getAgreements() => OrbekAgreement.ListOf(Java);
}

/// <summary>What the player is asked to sign, with the texts that go with it.</summary>
public sealed class OrbekAgreementSigningFile(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    public string getLocalizedTitle() => Java.Call<string>("getLocalizedTitle");

    public string getLocalizedCaption() => Java.Call<string>("getLocalizedCaption");

    public string getLocalizedAction() => Java.Call<string>("getLocalizedAction");

    public List<OrbekAgreement> getAgreements() => OrbekAgreement.ListOf(Java);
}

/// <summary>Whether the player has signed.</summary>
public sealed class OrbekAgreementSigningStatus(JavaObject? javaObject = null)
    : OrbekObject(javaObject)
{
    public OrbekSDKConstant.OrbekAgreementSigningStatusValue getAgreeType() =>
        (OrbekSDKConstant.OrbekAgreementSigningStatusValue)
            Java.Call<int>("getOrbekAgreementSigningStatusValue");

    public OrbekAgreementSigningFile prepareFileToBeSigned() =>
        new(
            Java.Call<JavaObject?>(
                "prepareFileToBeSigned",
                new JavaClass("java.util.ArrayList").New()
            )
        );
}
