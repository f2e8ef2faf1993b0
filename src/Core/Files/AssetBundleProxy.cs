/*
 * Opens an asset bundle either from bytes in memory or straight from its file.
 * ShouldLoadFromMemory picks the way for both loaders; otherwise AssetProfile resolves the path
 * and tells whether the file lies in the data pack. LoadFromFile and LoadFromFileAsync take the
 * same steps and differ in how they open the bundle, so a change to one belongs in the other too.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Files;

/// <summary>Opens bundles from wherever their newest copy lies.</summary>
public static class AssetBundleProxy
{
    public static bool ShouldLoadFromMemory() =>
        CoreIO.IsAndroidReading || GameSettingEx.Instance.bBundleLoadFromMemoryForNoAndroid;

    /// <summary>The bundle of a path below "data/", or null.</summary>
    public static Bundle? LoadFromFile(string path)
    {
        // The reader in CoreIO gets the bare path here, while getFileRealPath below gets it with
        // "data/" in front.
        if (ShouldLoadFromMemory())
        {
            var bytes = CoreIO.data_readFileAll(path);
            Trace("LoadFromFile path:{0} datas Len:{1}.", path, bytes?.Length ?? 0);
            return bytes == null ? null : Bundle.Open(bytes);
        }
        var real = AssetProfile.Instance.getFileRealPath("data/" + path, out var rc);
        Trace("LoadFromFile path:{0}..", path);
        // A file outside the pack is opened by its path; one inside has no file of its own, so its
        // bytes are fetched first.
        if (rc != RES_LOC.RC_DATA_FILE_PACK)
            return Bundle.Open(real);
        if (CoreIO.GetFileBytesInPak(real) is { } packed)
            return Bundle.Open(packed);
        DebugHelp.LogApp("[ERROR] LoadFromMemory file not found in pak:{0}", path);
        return null;
    }

    /// <summary>The same in the background; null when there is nothing to open.</summary>
    public static BundleOpening? LoadFromFileAsync(string path)
    {
        if (GameSettingAssetProfile.Instance.bTraceAssetBundleLoadFile)
            DebugHelp.LogApp("LoadFromFileAsync path:{0} 11.", path);
        if (ShouldLoadFromMemory())
        {
            // The bytes are read before this method returns; only the opening is left for later.
            var bytes = CoreIO.data_readFileAll(path);
            Trace("LoadFromFileAsync path:{0} datas Len:{1}.", path, bytes?.Length ?? 0);
            return bytes == null ? null : Bundle.OpenLater(bytes);
        }
        var real = AssetProfile.Instance.getFileRealPath("data/" + path, out var rc);
        Trace("LoadFromFileAsync path:{0}..", path);
        if (rc != RES_LOC.RC_DATA_FILE_PACK)
            return Bundle.OpenLater(real);
        if (CoreIO.GetFileBytesInPak(real) is { } packed)
            return Bundle.OpenLater(packed);
        DebugHelp.LogApp("[ERROR] LoadFromFileAsync file not found in pak:{0}", path);
        return null;
    }

    private static void Trace(string text, params object?[] arguments)
    {
        if (GameSettingAssetProfile.Instance.bTraceAssetBundleLoadFile)
            DebugHelp.LogDebug(text, arguments);
    }
}
