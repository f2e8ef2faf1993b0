using Saltmere.Core.Util;

namespace Saltmere.Core.Settings;

/// <summary>A small ini file that is read, changed and written back.</summary>
public sealed class IniFile
{
    private string m_path = "";

    public Dictionary<string, string> dictK2V { get; } = [];

    /// <summary>Adds the file's pairs to those held; false when there is no file.</summary>
    public bool LoadFromFile(string file)
    {
        if (!File.Exists(file))
            return false;
        m_path = file;
        CUtil.ParseIniTxt(File.ReadAllLines(file), dictK2V);
        return true;
    }

    public void SetValue(string ky, string val) => dictK2V[ky] = val;

    /// <summary>Writes to the file that was loaded.</summary>
    public void SaveIni()
    {
        if (m_path == "")
            throw new InvalidOperationException("The ini file was never loaded and has no path");
        CUtil.SaveIniTxt(m_path, dictK2V);
    }
}
