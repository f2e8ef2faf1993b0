/*
 * Fills dictGameSetting, the pairs that the getters of this class read, from resources, stored
 * enciphered files or a plain file. The ini loaders replace the whole dictionary, while the table
 * loaders go through TakeTable, which takes one column and either starts afresh or adds to what is
 * held. A source that can't be read gives false and leaves the earlier pairs in place.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Settings;

public sealed partial class ProfileIni
{
    public bool LoadProfileIniFromResource(string resource)
    {
        if (CUtil.LoadResourceFileNotEmpty(resource) is not { } text)
        {
            DebugHelp.LogError("LoadProfileIniFromResource failed1:" + resource);
            return false;
        }
        dictGameSetting = CUtil.ParseIniTxtEx(text);
        return true;
    }

    /// <summary>Reads a stored, enciphered ini file.</summary>
    public bool LoadProfileIniFromEncryptedFile(string strIni)
    {
        if (ReadStored(strIni) is not { } lines)
        {
            DebugHelp.LogError("LoadProfileIniFromEncryptedFile failed.strIni:{0}.", strIni);
            return false;
        }
        dictGameSetting = CUtil.ParseIniTxt(lines);
        return true;
    }

    /// <summary>
    /// The resource is looked up without the extension and wins if it has text; otherwise name plus
    /// extension is read as a stored file, so "a" and ".ini" lead to "a.ini".
    /// </summary>
    public bool LoadProfileIniFromResourceOrDataOtherEncrypted(string fileName, string ext) =>
        string.IsNullOrEmpty(Resources.LoadText(fileName))
            ? LoadProfileIniFromEncryptedFile(fileName + ext)
            : LoadProfileIniFromResource(fileName);

    /// <summary>
    /// A missing file gives false without a log line, unlike the other loaders.
    /// </summary>
    public bool LoadProfileIniFromFileRaw(string strIni)
    {
        if (!File.Exists(strIni))
            return false;
        dictGameSetting = CUtil.ParseIniTxt(File.ReadAllLines(strIni));
        return true;
    }

    /// <summary>
    /// column_key names the column that holds the keys and column_value the one that holds the
    /// values; GameSettingMgr passes "name" and a version type.
    /// </summary>
    public bool LoadProfileIniFromResourceCSV(
        string resource,
        string column_key,
        string column_value,
        bool bAppendMore
    )
    {
        DebugHelp.LogApp("LoadProfileIniFromResourceCSV resource:{0}.", resource);
        if (CUtil.LoadResourceFileNotEmpty(resource) is not { } text)
        {
            DebugHelp.LogError("LoadProfileIniFromResourceCSV failed1:" + resource);
            return false;
        }
        DebugHelp.LogApp(
            "LoadProfileIniFromResourceCSV txtLength:{0}.resource:{1}.",
            text.Length,
            resource
        );
        return TakeTable(text.Split('\n'), column_key, column_value, bAppendMore);
    }

    /// <summary>Reads a stored, enciphered table.</summary>
    public bool LoadProfileIniFromEncryptedCSV(
        string strIni,
        string column_key,
        string column_value,
        bool bAppendMore
    )
    {
        if (ReadStored(strIni) is not { } lines)
        {
            DebugHelp.LogError("LoadProfileIniFromEncryptedCSV failed.strIni:{0}.", strIni);
            return false;
        }
        DebugHelp.LogApp("LoadProfileIniFromEncryptedCSV ini:{0} count:{1}.", strIni, lines.Length);
        return TakeTable(lines, column_key, column_value, bAppendMore);
    }

    /// <summary>Reads two tables; the second overrides the first key by key.</summary>
    public bool LoadProfileIniFromResourceCSV2(
        string strIni,
        string strIni2,
        string column_key,
        string column_value
    ) =>
        LoadProfileIniFromResourceCSV(strIni, column_key, column_value, false)
        & LoadProfileIniFromResourceCSV(strIni2, column_key, column_value, true);

    /// <summary>
    /// The single &amp; reads the second table even when the first fails, so a false result can
    /// still leave the second table's pairs held. The order matters: the first call starts afresh,
    /// the second adds to it.
    /// </summary>
    public bool LoadProfileIniFromEncryptedCSV2(
        string strIni,
        string strIni2,
        string column_key,
        string column_value
    ) =>
        LoadProfileIniFromEncryptedCSV(strIni, column_key, column_value, false)
        & LoadProfileIniFromEncryptedCSV(strIni2, column_key, column_value, true);

    private static string[]? ReadStored(string path) => CoreIO.encrypdata_readTextFile(path);

    private bool TakeTable(string[] lines, string column_key, string column_value, bool bAppendMore)
    {
        // A new dictionary, not a cleared one, so whoever took the old one from GetGameSettingDict
        // keeps its pairs.
        if (!bAppendMore)
            dictGameSetting = [];
        return CUtil.ParseCSV(lines, dictGameSetting, column_key, column_value, bAppendMore);
    }
}
