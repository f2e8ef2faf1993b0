using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>What the game goes by while the service gives no settings, for each language.</summary>
public sealed class DefaultAppConfigManager : Singleton<DefaultAppConfigManager>
{
    public const string ConfigPath = "data_other/orbek_appconfig/orbek_app_config_{0}.json";

    private DefaultAppConfigManager() { }

    public void OnInit() { }

    public OrbekServerConfig GetOrbekAppConfigDefault()
    {
        DebugHelp.LogApp("GetOrbekAppConfigDefault:{0}", "load default");
        return SdkJson.Read<OrbekServerConfig>(
            GetTextFile(Localization.Instance.GetLanguageType())
        );
    }

    /// <summary>A language's file; the English one where there is none.</summary>
    public string GetTextFile(SystemLanguage language)
    {
        var path = PathOf(language);
        DebugHelp.LogApp("GetOrbekAppConfigDefault language:{0}", language);
        DebugHelp.LogApp("GetOrbekAppConfigDefault path:{0}", path);
        if (!IsMissing(path) && CoreIO.encrypdata_readTextFileAll(path) is { Length: > 0 } text)
            return text;
        DebugHelp.LogApp("GetOrbekAppConfigDefault load default error, load english config");
        return CoreIO.encrypdata_readTextFileAll(PathOf(SystemLanguage.English))
            ?? throw new FileNotFoundException("The game lacks its own service settings");
    }

    /// <summary>Most languages have no file, which the reader would log as an error.</summary>
    private static bool IsMissing(string path)
    {
        var real = CoreIO.encrypdata_getFileRealPath(path, out var place);
        return place == MD5FileInfo.RES_LOC.RC_LOCAL && !File.Exists(real);
    }

    private static string PathOf(SystemLanguage language) =>
        ConfigPath.Replace("{0}", language.ToString().ToLowerInvariant());
}
