using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Core.Settings;

/// <summary>Holds the column of the settings table that this build uses.</summary>
public sealed class GameSettingMgr
{
    private const string Table = "setting_release";
    private const string Downloaded = "setting/setting_release/setting_release.csv";

    private readonly Dictionary<Type, GameSettingBase> m_setGameSettingBase = [];
    private ProfileIni? m_iniGameSetting;

    public static GameSettingMgr Instance { get; } = new();

    public ProfileIni GetGameSettingIni()
    {
        if (m_iniGameSetting == null)
            ForceReloadGameSettingIniAll(false);
        return m_iniGameSetting!;
    }

    /// <summary>Has a setting object's class read its keys again after each reload.</summary>
    public void AddGameSettingInstance(GameSettingBase gs) =>
        m_setGameSettingBase[gs.GetType()] = gs;

    /// <summary>
    /// Reads all settings again. The new ones take over when they are complete: reading logs, and a setting object
    /// made by that would keep for ever what it finds.
    /// </summary>
    public void ForceReloadGameSettingIniAll(bool bCallOnUpdateFinished)
    {
        var profile = new ProfileIni();
        var type = DebugFlag.Instance.GetProfileType();
        DebugHelp.LogApp(
            "init GameSettingType:{0} bCallOnUpdateFinished:{1}",
            type,
            bCallOnUpdateFinished
        );
        DebugHelp.LogApp("load gamesetting bLoaded: {0}.", Load(profile, type));
        m_iniGameSetting = profile;
        GameSettingExMgr.Instance.OnForceReloadGameSettingIniAll(bCallOnUpdateFinished);
        foreach (var settings in m_setGameSettingBase.Values.ToArray())
            settings.ForceReloadGameSettingIniAll();
    }

    private static bool Load(ProfileIni profile, string type)
    {
        if (!DebugFlag.Instance.isReleaseVersion())
        {
            DebugHelp.LogApp("load gamesetting from resource by  gameSettingType:{0}.", type);
            if (profile.LoadProfileIniFromResourceCSV(Table, "name", type, true))
                return true;
            // The player's file may be damaged.
            DebugHelp.LogWarning("no settings are called {0}; the usual ones hold", type);
        }
        var version = DebugFlag.Instance.client_version_type ?? "";
        if (File.Exists($"{GameClientBase.Instance.GetFolderCachedResource()}/{Downloaded}"))
        {
            var bLoaded = profile.LoadProfileIniFromEncryptedCSV(Downloaded, "name", version, true);
            DebugHelp.LogApp("load gamesetting_release_ encrypted bLoaded:{0}.", bLoaded);
            // A download that can't be read must not leave the game without settings.
            if (bLoaded)
                return true;
        }
        DebugHelp.LogApp("load gamesetting from resource by client_version_type:{0}.", version);
        return profile.LoadProfileIniFromResourceCSV(Table, "name", version, true);
    }
}

/// <summary>Holds the extra settings, which come with the resources and are read after their check.</summary>
public sealed class GameSettingExMgr
{
    private ProfileIni? m_iniGameSettingEx;

    public static GameSettingExMgr Instance { get; } = new();

    public ProfileIni GetGameSettingIniEx()
    {
        if (m_iniGameSettingEx == null)
            OnForceReloadGameSettingIniAll(false);
        return m_iniGameSettingEx!;
    }

    public void OnForceReloadGameSettingIniAll(bool bCallOnUpdateFinished)
    {
        var profile = new ProfileIni();
        DebugHelp.LogApp("GameSettingExMgr OnForceReloadGameSettingIniAll");
        if (bCallOnUpdateFinished)
            profile.LoadProfileIniFromEncryptedFile("setting/game_setting_ex.ini");
        m_iniGameSettingEx = profile;
    }
}
