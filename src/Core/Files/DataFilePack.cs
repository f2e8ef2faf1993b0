using System.Diagnostics;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>A whole folder of files in one file, with an MD5 list among them when it is to be merged.</summary>
public sealed partial class DataFilePack
{
    private const string Marker = "DataPack";

    private Dictionary<string, byte[]> m_dictName2Bytes = [];
    private Dictionary<string, MD5FileInfo> md5_from_data_file_patch = [];
    private string? m_pakFilePath;

    public bool bDebugDataFileDetailUnPack { get; set; }

    public bool bDebugDataFileDetailCreatePack { get; set; } = true;

    public Dictionary<string, MD5FileInfo> GetMD5ListForDataPatch() => md5_from_data_file_patch;

    public byte[]? GetFileBytes(string nm) => m_dictName2Bytes.GetValueOrDefault(nm);

    public MD5FileInfo? GetFileMD5Info(string file) =>
        md5_from_data_file_patch.GetValueOrDefault(file);

    /// <summary>The pack's entry when it is newer than the given one, else the given one.</summary>
    public MD5FileInfo GetFileMD5(MD5FileInfo info) =>
        GetFileMD5Info(info.Name) is { } packed && info.ShouldUpdate(packed) ? packed : info;

    public void PackCreate(
        string folder,
        string dataFile,
        string? folder_sub = null,
        ICollection<string>? extExclude = null,
        Action<string, bool>? actOnFinished = null,
        string? exclude_sub = null
    )
    {
        DoPackCreate(folder, dataFile, folder_sub, extExclude, exclude_sub);
        actOnFinished?.Invoke(dataFile, true);
    }

    public bool DoPackCreate(
        string folder,
        string dataFile,
        string? folder_sub = null,
        ICollection<string>? extExclude = null,
        string? exclude_sub = null
    )
    {
        var begin = Stopwatch.GetTimestamp();
        DebugHelp.LogDebugWithDT("PackCreate begin.folder:{0} dataFile:{1}.", folder, dataFile);
        var root = Path.GetFullPath(folder);
        var start = string.IsNullOrEmpty(folder_sub) ? root : Path.Combine(root, folder_sub);
        var payload = new MemoryStream();
        var count = 0;
        using (var writer = new BinaryWriter(payload, Encoding.UTF8, true))
            foreach (var file in Directory.EnumerateFiles(start, "*", SearchOption.AllDirectories))
            {
                var name = CUtil.StandardlizePath(Path.GetRelativePath(root, file));
                if (IsLeftOut(name, extExclude, exclude_sub))
                    continue;
                if (bDebugDataFileDetailCreatePack)
                    DebugHelp.LogDebug("nameShort:{0}.", name);
                WriteSized(writer, Encoding.UTF8.GetBytes(name));
                WriteSized(writer, File.ReadAllBytes(file));
                count++;
            }

        FileUtilEx.MakeSureFileFolderExistes(dataFile);
        using (var writer = new BinaryWriter(File.Create(dataFile)))
        {
            WriteSized(writer, Encoding.UTF8.GetBytes(Marker));
            writer.Write(count);
            writer.Write((int)payload.Length);
            payload.WriteTo(writer.BaseStream);
        }
        DebugHelp.LogDebug(
            "PackCreate end.lBytesTotal:{0},timeSeconds:{1} count:{2}.",
            payload.Length + 20,
            Stopwatch.GetElapsedTime(begin).TotalSeconds,
            count
        );
        FileUtilEx.WriteAllText(dataFile + "_version.txt", CUtil.GetDTText());
        return true;
    }

    /// <summary>Loads a pack into this object; nothing else may use it until the end is reported.</summary>
    public void PackLoad(
        string pakFilePath,
        bool bReadFromStreamAssets,
        Action<string, bool>? actOnFinished
    )
    {
        m_pakFilePath = pakFilePath;
        byte[]? bytesSA = null;
        if (bReadFromStreamAssets)
        {
            bytesSA = CoreIO.readStreamAssetFile(pakFilePath);
            if (bytesSA == null)
            {
                actOnFinished?.Invoke(pakFilePath, false);
                return;
            }
        }
        if (!ProfileSettingCore.bMultiThreadUnpack)
        {
            var isLoaded = DoPackLoad(pakFilePath, bReadFromStreamAssets, bytesSA);
            actOnFinished?.Invoke(pakFilePath, isLoaded);
            return;
        }
        var ok = false;
        Threading.RunAsync(
            _ => ok = DoPackLoad(pakFilePath, bReadFromStreamAssets, bytesSA),
            null,
            _ => actOnFinished?.Invoke(pakFilePath, ok),
            null
        );
    }

    public bool DoPackLoad(string pakFilePath, bool bReadFromStreamAssets, byte[]? bytesSA)
    {
        DebugHelp.WriteLogLoginStep(
            "PackLoad pakFilePath:{0} bReadFromStreamAssets:{1}.",
            pakFilePath,
            bReadFromStreamAssets
        );
        m_dictName2Bytes = [];
        var begin = Stopwatch.GetTimestamp();
        DebugHelp.LogDebugWithDT("PackLoad begin.pakFilePath:{0}.", pakFilePath);
        try
        {
            var bytes = bReadFromStreamAssets ? bytesSA : FileUtilEx.ReadAllBytes(pakFilePath);
            if (bytes == null || Read(bytes) is not { } entries)
            {
                DebugHelp.LogDebug("DataPack file required.");
                return false;
            }
            m_dictName2Bytes = entries;
            DebugHelp.WriteLogLoginStep(
                "PackLoad end.lBytesTotal:{0},timeSeconds:{1} count:{2}.",
                bytes.Length,
                Stopwatch.GetElapsedTime(begin).TotalSeconds,
                entries.Count
            );
        }
        catch (Exception failure)
            when (failure is IOException or InvalidDataException or ArgumentException)
        {
            DebugHelp.LogException(failure, "A data pack is damaged:{0}", pakFilePath);
            return false;
        }
        if (m_dictName2Bytes.TryGetValue("md5.txt", out var list))
            AssetProfile.LoadMD5ListFromFile(
                ref md5_from_data_file_patch,
                Encoding.UTF8.GetString(list).Split('\n'),
                "md5.txt",
                RES_LOC.RC_DATA_FILE_PACK
            );
        return true;
    }

    /// <summary>The entries by name, or null when the bytes are no pack.</summary>
    private Dictionary<string, byte[]>? Read(byte[] bytes)
    {
        DebugHelp.LogDebug("len:{0} DataCount:{1}.", bytes.Length, bytes.Length);
        DebugHelp.LogDebug("lBytesTotal:{0} Position:{1}.", bytes.Length, 0);
        using var reader = new BinaryReader(new MemoryStream(bytes));
        if (Encoding.UTF8.GetString(ReadSized(reader)) != Marker)
            return null;
        var count = reader.ReadInt32();
        reader.ReadInt32();
        var entries = new Dictionary<string, byte[]>();
        var isTraced = bDebugDataFileDetailUnPack || QUILLON_MACRO.isEditor();
        for (var i = 0; i < count; i++)
        {
            var name = Encoding.UTF8.GetString(ReadSized(reader));
            var content = ReadSized(reader);
            if (isTraced)
                DebugHelp.LogDebug("file in pak: name:{0} len:{1}.", name, content.Length);
            entries.Add(name, content);
        }
        return entries;
    }

    private static bool IsLeftOut(string name, ICollection<string>? extensions, string? sub)
    {
        var dot = name.LastIndexOf('.');
        return name.StartsWith(".svn", StringComparison.Ordinal)
            || name is ".ds_store" or "wc.db"
            || !string.IsNullOrEmpty(sub) && name.StartsWith(sub, StringComparison.Ordinal)
            || dot > 0 && extensions?.Contains(name[dot..]) == true;
    }

    private static void WriteSized(BinaryWriter writer, byte[] bytes)
    {
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static byte[] ReadSized(BinaryReader reader)
    {
        var length = reader.ReadInt32();
        if (length < 0 || length > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new InvalidDataException($"An entry of {length} bytes runs past the end");
        return reader.ReadBytes(length);
    }
}
