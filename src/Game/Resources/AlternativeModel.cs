using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Resources;

/// <summary>Names the templates that stand in for missing ones, as a data file lists them: family.asset=other.</summary>
public sealed class AlternativeModel
{
    private readonly Dictionary<(string Family, string Key), string> m_AlternativeModel = [];

    private AlternativeModel() { }

    public static AlternativeModel Instance { get; } = new();

    public void InitAlternativeModel()
    {
        DebugHelp.LogApp("InitAlternativeModel begin .");
        m_AlternativeModel.Clear();
        var file = new ProfileIni();
        file.LoadProfileIniFromEncryptedFile("data_other/other/res_substitution.ini");
        var line = 0;
        foreach (var (key, alternative) in file.GetGameSettingDict())
        {
            line++;
            var dot = key.IndexOf('.');
            if (dot > 0)
                AddAlternative(key[..dot], key[dot..], alternative);
            else
                DebugHelp.LogError("res_substitution invalid line:{0} txt:{1}", line, key);
        }
        DebugHelp.LogApp("InitAlternativeModel end .");
    }

    public string? GetAlternativeModel(string familyName, string assetName) =>
        m_AlternativeModel.GetValueOrDefault((familyName, "." + assetName));

    /// <param name="assetName">With the dot in front that parts it from its family in the file.</param>
    public void AddAlternative(string familyName, string assetName, string alternative) =>
        m_AlternativeModel[(familyName, assetName)] = alternative;
}
