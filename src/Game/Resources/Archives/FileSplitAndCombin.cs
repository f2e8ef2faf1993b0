/*
 * Splits a file into numbered parts with a JSON list of their names, sizes and MD5 hashes, and
 * rebuilds the file from that list. SplitFile works from a backup copy, because the first part may
 * take the place of the file itself, and writes the list after the parts. CombinFile finds its
 * entry by the hash of the main file, CombinFileUpload takes the first entry; both go through Load
 * to read the list and Join to check and append the parts. Their failures are logged and answered
 * with the path that was passed in, so callers compare paths to learn whether anything was joined.
 */
using System.Globalization;
using System.Text.Json;
using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Cuts a file that is too large to move into parts with a list beside them, and joins them again.</summary>
public sealed partial class FileSplitAndCombin
{
    private const int SmallestPart = 1024;

    /// <summary>
    /// Appended to the whole file name: a.pkg has its list in a.pkg_PackageCfg.json. Splitting and
    /// joining need the same ending, or the list isn't found.
    /// </summary>
    private string strJsonFilePath = "_PackageCfg.json";

    /// <summary>Sets what follows the main file's name in the list file's name.</summary>
    public void SetCfgName(string strJsonFileName) => strJsonFilePath = strJsonFileName;

    /// <summary>Cuts a file into parts beside it; only what an earlier split of it left is deleted.</summary>
    /// <param name="iAddTimeName">Puts the first part in the main file's place and the time into the other names.</param>
    public bool SplitFile(
        string strFilePath,
        int iSplitSize,
        bool bDeleteFullPackage,
        bool iAddTimeName,
        string strAddExtraName
    )
    {
        if (!File.Exists(strFilePath) || iSplitSize < SmallestPart)
            return false;
        var backup = strFilePath + "_full_pack.bak";
        // Set only once the copy is complete, so that the catch never puts a missing or
        // half-written backup in the file's place. Until then the file itself hasn't been written
        // to.
        var hasBackup = false;
        try
        {
            var list = strFilePath + strJsonFilePath;
            // Has to come before the cut: a new split into three parts would otherwise leave the
            // fourth and fifth of an earlier one lying about, with no list that names them.
            DeleteEarlierParts(strFilePath, list);
            FileUtilEx.Copy(strFilePath, backup);
            hasBackup = true;
            var entry = Cut(strFilePath, backup, iSplitSize, iAddTimeName, strAddExtraName);
            // The key is the hash that Cut took of the main file, which CombinFile computes again
            // to find this entry.
            FileUtilEx.WriteAllText(
                list,
                JsonSerializer.Serialize(
                    new CLzmaPackagesCfg { mapHashPackageInfo = { [entry.strFileHash] = entry } }
                )
            );
            if (bDeleteFullPackage)
                File.Delete(backup);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[SplitFile] {strFilePath} stays whole: {failure.Message}");
            // The first part may have taken the file's place.
            if (hasBackup)
                Disk.Replace(backup, strFilePath);
            return false;
        }
    }

    private static CLzmaSubPackFileInfoCfg Cut(
        string strFilePath,
        string backup,
        int iSplitSize,
        bool iAddTimeName,
        string strAddExtraName
    )
    {
        var entry = new CLzmaSubPackFileInfoCfg();
        using (var source = File.OpenRead(backup))
        {
            var block = new byte[iSplitSize];
            // Fills the block completely except at the end of the file, where 0 ends the loop:
            // 2500 bytes cut by 1024 give parts of 1024, 1024 and 452.
            while (source.ReadAtLeast(block, iSplitSize, false) is var count and > 0)
            {
                var index = entry.listSubPackName.Count;
                var name = PartName(Path.GetFileName(strFilePath), index, iAddTimeName);
                // With times in the names, the first part must keep the exact name of the main
                // file, so the extra text is left off.
                if (!iAddTimeName || index > 0)
                    name += strAddExtraName;
                var part = Beside(strFilePath, name);
                using (var file = File.Create(part))
                    file.Write(block, 0, count);
                // Taken after the first part is written and closed. With times in the names this
                // is the hash of that part, which now stands in the main file's place; without
                // them the main file is untouched and the hash is that of the whole.
                if (index == 0)
                    entry.strFileHash = MD5Util.GetFileMD5(strFilePath);
                entry.listSubPackName.Add(
                    new CSubPackInfo
                    {
                        strFileName = name,
                        iFileSize = count,
                        strFileHash = MD5Util.GetFileMD5(part),
                    }
                );
            }
        }
        entry.iSubPackageNum = entry.listSubPackName.Count;
        return entry;
    }

    /// <summary>Checks and joins the parts of a split file; answers the joined file, or the given one when there was nothing to join.</summary>
    public string CombinFile(string strFilePath)
    {
        if (Load(strFilePath, strFilePath + strJsonFilePath) is not { } packages)
            return strFilePath;
        if (CountFileHash(strFilePath) is not { } key)
        {
            Log.Error($"[CombinFile] CountFileHash error:[{strFilePath}]");
            return strFilePath;
        }
        // A main file that has changed since the split has another hash, and is given back as it
        // is.
        if (packages.GetValueOrDefault(key) is not { } package)
        {
            Log.Info($"[CombinFile] file hash not found in cfg file. [{key}]");
            return strFilePath;
        }
        var joined = strFilePath + "_full.pack";
        return Join(strFilePath, package, joined) ? joined : strFilePath;
    }

    /// <summary>Joins an uploaded file by the first entry of its list, whatever its key, and unpacks it when asked.</summary>
    public string CombinFileUpload(
        string strFilePath,
        string combinName,
        string cfgFilePath,
        string unGzZipName,
        bool isAddCfgName,
        bool isUnGzZip
    )
    {
        // With isAddCfgName the given path is used as it stands; otherwise cfgFilePath is ignored
        // and the list is sought beside the file.
        var list = isAddCfgName ? cfgFilePath : strFilePath + strJsonFilePath;
        if (Load(strFilePath, list) is not { } packages)
            return strFilePath;
        // Only tests that the file can be read; the hash isn't compared with the list.
        if (CountFileHash(strFilePath) == null)
        {
            Log.Error($"[CombinFile] CountFileHash error:[{strFilePath}]");
            return strFilePath;
        }
        if (packages.Values.FirstOrDefault() is not { } package)
        {
            Log.Error("[CombinFile] package cfg file has no entry");
            return strFilePath;
        }
        if (!Join(strFilePath, package, combinName))
            return strFilePath;
        try
        {
            // The answer stays the joined file, not the unpacked one. When unpacking fails the
            // caller gets the original path, although the joined file exists.
            if (isUnGzZip)
                DataZip.UnzipFile(combinName, unGzZipName);
            return combinName;
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException)
        {
            Log.Error($"[CombinFile] combin file failed!!! error:[{failure}]");
            return strFilePath;
        }
    }

    /// <summary>
    /// Null means that there is no usable list, and the reason has been logged. A missing list is
    /// only logged as information, since a file that was never split has none.
    /// </summary>
    private static Dictionary<string, CLzmaSubPackFileInfoCfg>? Load(string file, string list)
    {
        if (string.IsNullOrEmpty(file))
        {
            Log.Error("[CombinFile] deal file path is empty!");
            return null;
        }
        if (!File.Exists(file))
        {
            Log.Error("[CombinFile] deal file is not exists");
            return null;
        }
        if (!File.Exists(list))
        {
            Log.Info("[CombinFile] dbg can not find package cfg file.");
            return null;
        }
        var text = FileUtilEx.ReadAllText(list);
        if (text == "")
        {
            Log.Error("[CombinFile] package cfg file is empty");
            return null;
        }
        try
        {
            // A list without a map gives an empty dictionary, so callers go on and report the
            // missing entry themselves.
            return JsonSerializer.Deserialize<CLzmaPackagesCfg>(text)?.mapHashPackageInfo ?? [];
        }
        catch (JsonException failure)
        {
            Log.Error($"[CombinFile] Deserialize package cfg file failed!!! error:[{failure}]");
            return null;
        }
    }

    private static bool Join(string file, CLzmaSubPackFileInfoCfg package, string joined)
    {
        try
        {
            // Checks every part before the output is created, so a bad part leaves no joined file
            // behind and each bad one gets its own line in the log.
            var parts = package.listSubPackName.ConvertAll(part => CheckedPart(file, part));
            if (parts.Contains(null))
            {
                Log.Error("[CombinFile] file is not complated with cfg file stop combin!!!");
                return false;
            }
            using var output = File.Create(joined);
            // The order of the list is the order of the bytes; nothing sorts the parts by name.
            foreach (var part in parts)
                using (var input = File.OpenRead(part!))
                    input.CopyTo(output);
        }
        catch (FileNotFoundException failure)
        {
            Log.Error($"[CombinFile] sub pack not found!!! filename:[{failure.FileName}]");
            return false;
        }
        catch (Exception failure)
        {
            Log.Error($"[CombinFile] combin file failed!!! error:[{failure}]");
            return false;
        }
        Log.Info($"[CombinFile] combin file sucessful:[{joined}]");
        return true;
    }

    private static string? CheckedPart(string file, CSubPackInfo part)
    {
        // Place can answer null for a name, which then fails the test for existence and is
        // reported as not found.
        var path = SafePath.Place(FolderOf(file), part.strFileName);
        if (!File.Exists(path))
            Log.Error($"[CombinFile] sub pack not found!!! filename:[{part.strFileName}]");
        else if (CountFileHash(path) != part.strFileHash)
            Log.Error($"[CombinFile] sub pack hash error !!! filename:[{part.strFileName}]");
        else
            return path;
        return null;
    }

    private static string? CountFileHash(string file)
    {
        try
        {
            return MD5Util.GetFileMD5(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[CombinFile] can not open file [{file}] count hash error:[{failure}]");
            return null;
        }
    }

    private static void DeleteEarlierParts(string file, string list)
    {
        if (!File.Exists(list))
            return;
        // An unreadable list yields no parts, so nothing but the list itself is deleted.
        var parts = Load(file, list)?.Values.SelectMany(package => package.listSubPackName) ?? [];
        // The first part may be the main file, which is about to be split and must stay. Other
        // names have to begin with the main file's name, so a list can't have unrelated files
        // deleted.
        foreach (var part in parts)
            if (
                part.strFileName != Path.GetFileName(file)
                && part.strFileName.StartsWith(Path.GetFileName(file), StringComparison.Ordinal)
                && SafePath.Place(FolderOf(file), part.strFileName) is { } path
            )
                File.Delete(path);
        File.Delete(list);
    }

    private static string PartName(string main, int index, bool withTime)
    {
        // At least two digits: 3 becomes 03, while 100 stays 100.
        var number = index.ToString("00", CultureInfo.InvariantCulture);
        if (!withTime)
            return $"{main}_{number}";
        // Read anew for each part, so the parts of one split can carry different times. Joining
        // relies on the names in the list, not on this pattern.
        var time = DateTime.Now.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        return index == 0 ? main : $"{main}_{time}_{number}";
    }

    private static string Beside(string file, string name) => Path.Combine(FolderOf(file), name);

    /// <summary>
    /// The full path is taken first so that a bare file name yields the current folder instead of
    /// an empty one.
    /// </summary>
    private static string FolderOf(string file) =>
        Path.GetDirectoryName(Path.GetFullPath(file)) ?? "./";
}
