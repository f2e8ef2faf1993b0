/*
 * Reads two minimum versions from a stored ini file of their own instead of the shared settings
 * table.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>The client versions from which on the analytics run.</summary>
public sealed class ProfileOther : SettingObject<ProfileOther>
{
    public int APPS_FLYER_VERSION_REQUIRE_MIN_ANDROID;
    public int APPS_FLYER_VERSION_REQUIRE_MIN_IOS;

    protected override ProfileIni GetProfile()
    {
        // The load's result isn't checked: if it fails, the profile stays empty and both versions
        // remain 0.
        var profile = new ProfileIni();
        profile.LoadProfileIniFromEncryptedFile("data_other/other/setting_other.ini");
        return profile;
    }

    protected override void OnRead() =>
        DebugHelp.LogApp(
            "APPS_FLYER_VERSION_REQUIRE_MIN_ANDROID:{0}",
            APPS_FLYER_VERSION_REQUIRE_MIN_ANDROID
        );
}
