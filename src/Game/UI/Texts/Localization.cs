using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// The game's texts in the player's language, by id. The first text that is asked for loads them; any thread may ask,
/// also while they are read again.
/// </summary>
public sealed class Localization : ILocalization
{
    private const string kLocalizationPrefsKey = "LocalizationManager.LocaleCode";
    private const string kLanguageSettingPath = "language/language.txt";
    private const string Folder = "data_other/";

    private readonly Lock loading = new();
    private Dictionary<int, string> m_StringsDict = [];
    private volatile bool bLoaded;

    private Localization()
    {
        LanguageUtil.AddLanguageClassType(typeof(Language));
        LanguageUtil.AddLanguageClassType(typeof(LanguageCommon));
    }

    public static Localization Instance { get; } = new();

    /// <summary>Lends the texts to the core and to the templates; loads nothing yet.</summary>
    public bool InitLocalization(IAssetLoader? loader)
    {
        OrbekCore.Instance.SetILocalization(this);
        Template.FindText = name => LanguageUtil.GetStringByName(name);
        DebugHelp.LogApp("InitLocalization 1");
        return true;
    }

    /// <summary>Reads the texts of the player's language, once unless it is told to read them again.</summary>
    public void LoadLocalization(bool reload)
    {
        // Reading may log, and whoever shows the log may ask for a text.
        if (!reload && bLoaded || loading.IsHeldByCurrentThread)
            return;
        lock (loading)
            if (reload || !bLoaded)
            {
                m_StringsDict = ReadTexts();
                bLoaded = true;
            }
    }

    public void ReloadLocalization() => LoadLocalization(true);

    public string GetString(int key) => Find(key, nameof(GetString)) ?? $"[NOT FOUND1: {key}]";

    /// <summary>The text of an id with values in the places of {0}, {1} and so on.</summary>
    public string GetStringFormat(int key, params object?[] args) =>
        Find(key, nameof(GetStringFormat)) is { } text
            ? Spelling.Fill(text, args)
            : $"[NOT FOUND2: {key}]";

    /// <summary>The player's choice; until there is one, the device's language becomes it.</summary>
    public SystemLanguage GetLanguageType()
    {
        if (Preferences.Has(kLocalizationPrefsKey))
            return (SystemLanguage)
                Preferences.GetInt(kLocalizationPrefsKey, (int)SystemLanguage.English);
        if (!Enum.TryParse<SystemLanguage>(Device.SystemLanguage, out var language))
            language = SystemLanguage.Unknown;
        Store((int)language);
        return language;
    }

    /// <summary>Keeps the player's choice, which shows from the next start on.</summary>
    public void SetLanguage(int languageKey)
    {
        if (languageKey == 0)
            DebugHelp.LogError("languageKey must not be empty!");
        else
            Store(languageKey);
    }

    /// <summary>The name of the language's file; English where the player's language has none.</summary>
    public string? GetLanguageName()
    {
        var languages = new ProfileIni();
        languages.LoadProfileIniFromEncryptedFile(Folder + kLanguageSettingPath);
        var wanted = GetLanguageType().ToString();
        DebugHelp.LogDebug("GetLanguageName 21 lang:{0} ", wanted);
        var names = languages.GetGameSettingDict();
        if (!names.TryGetValue(wanted, out var name))
        {
            DebugHelp.LogApp("GetLanguageName 4 ");
            names.TryGetValue(nameof(SystemLanguage.English), out name);
        }
        DebugHelp.LogApp("GetLanguageName 5 ");
        return name;
    }

    private Dictionary<int, string> ReadTexts()
    {
        var read = new Dictionary<int, string>();
        var path = $"{Folder}localization/{GetLanguageName()}.txt".ToLowerInvariant();
        DebugHelp.LogApp("InitLocalization 3 path:{0}", path);
        var texts = new ProfileIni();
        texts.LoadProfileIniFromEncryptedFile(path);
        DebugHelp.LogApp("InitLocalization 4");
        var lines = texts.GetGameSettingDict();
        DebugHelp.LogApp("InitLocalization 5,count:{0}.", lines.Count);
        foreach (var (key, text) in lines)
        {
            if (key == "" || text == "")
                continue;
            if (int.TryParse(key, CultureInfo.InvariantCulture, out var id))
                read[id] = text.Replace(@"\n", "\n");
            else
                DebugHelp.LogError("{0}: {1} is no text id", path, key);
        }
        if (
            read.TryGetValue(Language.NUMBER_EXAMPLE, out var number)
            && read.TryGetValue(Language.DATE_PATTERN, out var date)
        )
            Spelling.Player = new Spelling(number, date);
        DebugHelp.LogApp("InitLocalization 6");
        return read;
    }

    private static void Store(int language)
    {
        Preferences.SetInt(kLocalizationPrefsKey, language);
        Preferences.Save();
    }

    private string? Find(int key, string asked)
    {
        LoadLocalization(false);
        if (m_StringsDict.TryGetValue(key, out var text))
            return text;
        if (QUILLON_MACRO.QUILLON_EDITOR)
            DebugHelp.LogError(asked + " failed.Language id={0}", key);
        return null;
    }
}
