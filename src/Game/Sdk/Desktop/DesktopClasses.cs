/*
 * Holds the table that leads from the full name of a Java class to the C# type that answers for
 * it. It gives types, not objects: those with one shared object, such as Kit or Companion, hand it
 * out through their own static method. A nested Java class has a $ before its last part, as in
 * OrbekSDKConstant$OrbekIDC. One type may answer for several names, as Notifications does for two.
 */
namespace Saltmere.Game.Sdk.Desktop;

/// <summary>
/// The phone's classes that the game calls, and what answers for each here: accounts and their like over HTTP, the
/// rest in this process. Stores and social networks answer that they aren't available.
/// </summary>
internal static class DesktopClasses
{
    public static readonly Dictionary<string, Type> All = new()
    {
        ["java.util.ArrayList"] = typeof(JavaList),
        ["java.util.HashMap"] = typeof(JavaMap),
        ["com.quillon3d.player.QuillonPlayer"] = typeof(PlayerActivity),
        ["android.support.v4.app.ActivityCompat"] = typeof(Permissions),
        ["com.quillon.androidplugin.QuillonPlayerActivity"] = typeof(PackageFiles),
        ["com.quillon.androidplugin.ScreenShotListenManager"] = typeof(ScreenShots),
        ["com.quillon.androidplugin.OrbekSDKUtils"] = typeof(SystemMessages),
        ["com.quillon.androidplugin.OSUtils"] = typeof(SystemFacts),
        ["com.quillon.androidplugin.AndroidUtils"] = typeof(MemoryFacts),
        ["com.quillon.androidplugin.ScreenAdapterUtil"] = typeof(ScreenFacts),
        ["com.orbek.util.DeviceUtil"] = typeof(NetworkFacts),
        ["com.orbek.sdk.OrbekSDK"] = typeof(Kit),
        ["com.orbek.sdk.OrbekSDKConstant$OrbekIDC"] = typeof(OrbekSDKConstant.OrbekIDC),
        ["com.orbek.sdk.OrbekSDKConstant$OrbekFamily"] = typeof(OrbekSDKConstant.OrbekFamily),
        ["com.orbek.sdk.OrbekSDKConstant$OrbekAppConfigContentFormat"] =
            typeof(OrbekSDKConstant.OrbekAppConfigContentFormat),
        ["com.orbek.sdk.bean.OrbekCharacter"] = typeof(KitCharacter),
        ["com.orbek.sdk.bean.OrbekServerInfo"] = typeof(KitServerInfo),
        ["com.orbek.sdk.service.OrbekAppConfigService"] = typeof(ClientSettings),
        ["com.orbek.sdk.OrbekURLBundle"] = typeof(ServicePages),
        ["com.orbek.sdk.push.OrbekFCMPushNotification"] = typeof(Notifications),
        ["com.orbek.sdk.push.OrbekMessageMarker"] = typeof(Notifications),
        ["com.orbek.sdk.account.OrbekLogin"] = typeof(KitLogin),
        ["com.orbek.sdk.account.OrbekSession"] = typeof(KitSession),
        ["com.orbek.sdk.account.bean.OrbekThirdPartyAuthorizationProfile"] =
            typeof(OutsideCredential),
        ["com.orbek.sdk.account.orbekpassport.bean.OrbekPassportLoginBehavior"] =
            typeof(PassportBehavior),
        ["com.orbek.sdk.accountmanagementguideline.OrbekAccountManagementGuideline"] =
            typeof(KitAccounts),
        ["com.orbek.sdk.agreementsigning.OrbekAgreementSigning"] = typeof(KitAgreements),
        ["com.orbek.sdk.translate.OrbekTranslator"] = typeof(Translator),
        ["com.orbek.sdk.translate.OrbekTranslationSource"] = typeof(TranslationSource),
        ["com.orbek.sdk.translate.OrbekTranslationNamedSource"] = typeof(NamedTranslationSource),
        ["com.orbek.android.MurmurlySDK"] = typeof(Companion),
        ["com.orbek.android.core.model.MurmurlySDKParams"] = typeof(CompanionParams),
    };
}
