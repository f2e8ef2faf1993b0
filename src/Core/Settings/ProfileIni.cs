using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Core.Settings;

/// <summary>
/// Keys and values from an ini text or one column of a table. A getter gives the default for a key that is missing
/// or holds what the type doesn't accept.
/// </summary>
public sealed partial class ProfileIni
{
    private Dictionary<string, string> dictGameSetting = [];
    private string m_strIni = "";

    /// <summary>The pairs themselves, not a copy.</summary>
    public Dictionary<string, string> GetGameSettingDict() => dictGameSetting;

    public bool GetProfileString(string key, ref string value)
    {
        var found = CUtil.getDictString(dictGameSetting, key, out var text);
        value = text ?? value;
        return found;
    }

    public string GetProfileString(string key, string defaultValue) =>
        CUtil.getDictString(dictGameSetting, key, out var text) ? text : defaultValue;

    public bool GetProfileBool(string key, ref bool value)
    {
        var found = CUtil.getDictBool(dictGameSetting, key, out var read);
        value = found ? read : value;
        return found;
    }

    public bool GetProfileBool(string key, bool defaultValue) =>
        CUtil.getDictBool(dictGameSetting, key, out var read) ? read : defaultValue;

    public bool GetProfileInt(string key, ref int value)
    {
        var found = CUtil.getDictInt(dictGameSetting, key, out var read);
        value = found ? read : value;
        return found;
    }

    public int GetProfileInt(string key, int defaultValue) =>
        CUtil.getDictInt(dictGameSetting, key, out var read) ? read : defaultValue;

    public bool GetProfileFloat(string key, ref float value)
    {
        var found = CUtil.getDictFloat(dictGameSetting, key, out var read);
        value = found ? read : value;
        return found;
    }

    public float GetProfileFloat(string key, float defaultValue) =>
        CUtil.getDictFloat(dictGameSetting, key, out var read) ? read : defaultValue;

    public void GetKeysUnique(HashSet<string> set) => set.UnionWith(dictGameSetting.Keys);

    public void GetValuesUnique(HashSet<string> set) => set.UnionWith(dictGameSetting.Values);

    /// <summary>Sets the plain file that the raw operations read and write.</summary>
    public void SetIniPath(string path) => m_strIni = path;

    public bool RawLoadProfile() => LoadProfileIniFromFileRaw(m_strIni);

    public void RawSaveProfile() => CUtil.SaveIniTxt(m_strIni, dictGameSetting);

    /// <summary>Sets a value and writes the file at once, unless the value is there already.</summary>
    public bool SetProfileString(string tag, string val, bool bSaveNow)
    {
        if (m_strIni == "")
        {
            DebugHelp.LogError("failed to SetProfileString.empty ini path.");
            return false;
        }
        if (dictGameSetting.GetValueOrDefault(tag) == val)
            return true;
        dictGameSetting[tag] = val;
        RawSaveProfile();
        return true;
    }
}
