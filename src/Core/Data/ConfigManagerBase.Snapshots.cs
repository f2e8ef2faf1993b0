using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Data;

/// <summary>
/// Saves all tables as snapshots and fills the registry from them, for build tools from a folder, for scripts from
/// the texts of the bundle "config".
/// </summary>
public sealed partial class ConfigManagerBase
{
    private const string SnapshotFolder = "Assets/ConfigBinary";

    /// <summary>How many tables a routine loads, one a frame.</summary>
    public static int LoadDataNumberPerRoutine = 4;

    /// <summary>Free for scripts.</summary>
    public TextAsset? textAsset;

    /// <summary>Writes the tables that are loaded; the others become snapshots of nothing.</summary>
    public void ExportBinaryData()
    {
        DebugHelp.LogDebugWithDT("---ExportConfigToBinary begin.");
        CUtil.DeleteFolder(SnapshotFolder);
        Directory.CreateDirectory(SnapshotFolder);
        foreach (var field in TableFields())
            File.WriteAllBytes(
                $"{SnapshotFolder}/{field.Name}.txt",
                TableSnapshot.Write((ICsvTable?)field.GetValue(ConfigManager.GetInstance()))
            );
        DebugHelp.LogDebugWithDT("ExportConfigToBinary end.");
    }

    public void LoadBinaryData()
    {
        DebugHelp.LogDebugWithDT("---LoadBinaryData begin.");
        foreach (var field in TableFields())
            field.SetValue(
                ConfigManager.GetInstance(),
                TableSnapshot.Read(File.ReadAllBytes($"{SnapshotFolder}/{field.Name}.txt"))
            );
        DebugHelp.LogDebugWithDT("LoadBinaryData end.");
    }

    /// <summary>Fills one field of the registry, such as configShip.</summary>
    public void LoadBinaryData(string fileName, TextAsset textAsset) =>
        TableField(fileName)
            ?.SetValue(ConfigManager.GetInstance(), TableSnapshot.Read(textAsset.Bytes));

    /// <summary>A routine that fills the named fields; the callback hears each name behind its table.</summary>
    public IEnumerator LoadBinaryData(
        ConfigManager configManager,
        Action<string> cb,
        List<string> allConfigData
    ) => new ConfigBinaryRequest(configManager, cb, [.. allConfigData]);

    /// <summary>Fills the whole registry by several routines side by side, and ends with the last of them.</summary>
    public IEnumerator LoadAsyncByBinary(Action<string> cb)
    {
        var names = TableFields().Select(field => field.Name).ToList();
        var last = names.Count - names.Count % LoadDataNumberPerRoutine;
        for (var first = 0; first < last; first += LoadDataNumberPerRoutine)
            OrbekCore.Instance.AppStartRoutineEx(
                "LoadBinaryData",
                Load(first, LoadDataNumberPerRoutine)
            );
        yield return Load(last, names.Count - last);

        IEnumerator Load(int first, int count) =>
            LoadBinaryData(ConfigManager.GetInstance(), cb, names.GetRange(first, count));
    }

    public byte[]? BytesFromFile(string filepath)
    {
        if (FindSnapshot(filepath) is { } asset)
            return asset.Bytes;
        DebugHelp.LogDebug("find config file failed!");
        return null;
    }

    public object? LoadObjFromFile(string filepath)
    {
        if (FindSnapshot(filepath) is { } asset)
            return TableSnapshot.Read(asset.Bytes);
        DebugHelp.LogDebug("find config file failed!filepath:{0}", filepath);
        return null;
    }

    internal static TextAsset? FindSnapshot(string name) =>
        OrbekCore.Instance.GetAssetLoader()?.LoadTextAsset("config", name);
}
