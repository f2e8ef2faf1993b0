/*
 * Fetches the agreements that the player has to sign and reports their signing. Both queries go
 * through Request, which asks the same page and differs only in the reader that turns the reply
 * into an object. The game gets an AgreementFile, directly or within an AgreementStatus, and
 * passes it to Sign, which sends back the ids. Listeners are called from a background job.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Sdk.Java;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Knows the game's agreements and whether the player has signed their present versions.</summary>
internal sealed class KitAgreements
{
    public void RequestAssignedAgreements(JavaProxy listener) =>
        Request(listener, AgreementFile.Read);

    public void RequestStatus(JavaProxy listener) =>
        Request(
            listener,
            data => new AgreementStatus(
                JsonUtil.GetInt32(data, "status", 0),
                AgreementFile.Read(data)
            )
        );

    public void Sign(AgreementFile file, JavaProxy listener) =>
        Background.Run(() =>
        {
            var request = AccountClient.Proof();
            // The cast relies on a list filled by AgreementFile.Read; an item of another type
            // would throw here, before anything is sent.
            request["ids"] = JsonData.NewArray(
                file.Agreements.Items.Cast<SingleAgreement>().Select(each => (JsonData)each.Id)
            );
            listener.Invoke("onSigned", SdkClient.Ask("agreements/sign", request).Error);
        });

    private static void Request(JavaProxy listener, Func<JsonData, object> read)
    {
        // Proof and language are taken before the job starts, so a change of language after the
        // call doesn't affect this request.
        var request = AccountClient.Proof();
        request["language"] = Localization.Instance.GetLanguageType().ToString();
        Background.Run(() =>
        {
            var (error, data) = SdkClient.Ask("agreements", request);
            // The reader runs only on success, as a failed request has no agreements to read.
            listener.Invoke("onResponse", error, error.None ? read(data) : null);
        });
    }
}

/// <summary>
/// The status number is passed on as the service sent it, or 0 if it sent none.
/// </summary>
internal sealed record AgreementStatus(int OrbekAgreementSigningStatusValue, AgreementFile File)
{
    /// <summary>What the player has to sign, whatever the game would leave out.</summary>
    public AgreementFile PrepareFileToBeSigned(JavaList excluded) => File;
}

internal sealed record AgreementFile(
    string LocalizedTitle,
    string LocalizedCaption,
    string LocalizedAction,
    JavaList Agreements
)
{
    /// <summary>
    /// A reply without agreements gives an empty list, not null, so Sign can go through it.
    /// JavaList copies the items at once, so each agreement is read a single time.
    /// </summary>
    public static AgreementFile Read(JsonData data) =>
        new(
            JsonUtil.GetString(data, "title", ""),
            JsonUtil.GetString(data, "caption", ""),
            JsonUtil.GetString(data, "action", ""),
            new JavaList(
                JsonUtil.GetJsonList(data, "agreements")?.Select(SingleAgreement.Read) ?? []
            )
        );
}

internal sealed record SingleAgreement(
    int Id,
    OrbekAgreementType Type,
    string Title,
    string LocalizedName,
    string Version,
    int InnerVersion,
    string Url
)
{
    /// <summary>
    /// The cast to the enum checks no range: a type number unknown to the game is kept as it is.
    /// The page is relative to the service's address, so "terms" becomes that address followed by
    /// "/terms".
    /// </summary>
    public static SingleAgreement Read(JsonData data) =>
        new(
            JsonUtil.GetInt32(data, "id", 0),
            (OrbekAgreementType)JsonUtil.GetInt32(data, "type", 0),
            JsonUtil.GetString(data, "title", ""),
            JsonUtil.GetString(data, "localized_name", ""),
            JsonUtil.GetString(data, "version", ""),
            JsonUtil.GetInt32(data, "inner_version", 0),
            $"{SdkSetting.Instance.sdk_service}/{JsonUtil.GetString(data, "page", "")}"
        );
}
