/*
 * Answers the game's questions about system, screen, memory, network and packaged files from what
 * .NET and the engine know. The classes are static and, but for the store listener, keep no state.
 * Questions that only make sense on a phone, such as the notch, get fixed answers.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Saltmere.Core.Files;
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>The system's version, its display and the files that came with the program.</summary>
internal static class SystemFacts
{
    private static JavaProxy? storeListener;

    public static void SetGoogleApiEnableListener(JavaProxy listener) => storeListener = listener;

    /// <summary>
    /// The answer is false each time, and nothing happens if no listener was set before.
    /// </summary>
    public static void GoogleApiAvailabilityEnable() =>
        Background.Run(() => storeListener?.Invoke("OnGoogleApiEnableInitFinish", false));

    public static bool IsNotch() => false;

    public static int GetDisplayWidth() => (int)Screen.Size.X;

    public static int GetDisplayHeight() => (int)Screen.Size.Y;

    public static string GetOperationVersion() => Environment.OSVersion.Version.ToString();

    /// <summary>0 when it went well, -1 otherwise.</summary>
    public static int CopyFileFromAsset(string source, string destination)
    {
        // The asset is read before the destination is touched, so a missing one leaves an existing
        // file as it was; otherwise that file is overwritten.
        if (CoreIO.readStreamAssetFile(source) is not { } bytes)
            return -1;
        File.WriteAllBytes(destination, bytes);
        return 0;
    }

    /// <summary>
    /// Reads the whole asset to measure it, and gives 0 for a missing one as for an empty one.
    /// </summary>
    public static long GetAssetFileLen(string file) =>
        CoreIO.readStreamAssetFile(file)?.LongLength ?? 0;

    /// <summary>
    /// Goes by the process, not the machine: a 32-bit x86 program on a 64-bit system answers "x86".
    /// </summary>
    public static string GetCPUABI() =>
        RuntimeInformation.ProcessArchitecture switch
        {
            Architecture.X64 => "x86_64",
            Architecture.X86 => "x86",
            Architecture.Arm64 => "arm64-v8a",
            _ => "armeabi-v7a",
        };

    /// <summary>There is no store to rate the game in.</summary>
    public static void QueryAppStoreStarRating(string store, bool confirm) { }
}

/// <summary>Memory of the process in megabytes.</summary>
internal static class MemoryFacts
{
    public static string GetCurrentNativeHeapSizeTotal() => Megabytes(Environment.WorkingSet);

    /// <summary>
    /// Counts the managed heap only. No collection is forced, which keeps the call quick but lets
    /// garbage not yet collected count too.
    /// </summary>
    public static string GetCurrentNativeAllocatedHeapSize() =>
        Megabytes(GC.GetTotalMemory(forceFullCollection: false));

    public static string GetCurrentNativeAllocatedFree() =>
        Megabytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes - Environment.WorkingSet);

    /// <summary>
    /// Dividing by a double keeps the fraction: 1572864 bytes give "1.5". The invariant culture
    /// keeps the point as decimal sign in every locale.
    /// </summary>
    private static string Megabytes(long bytes) =>
        (bytes / 1048576d).ToString("F1", CultureInfo.InvariantCulture);
}

internal static class ScreenFacts
{
    public static string GetModel() => Environment.MachineName;

    public static string GetManufature() => "";

    public static string GetDeviceBrand() => RuntimeInformation.OSDescription;

    public static bool HasNotch(PlayerActivity activity) => false;
}

internal static class NetworkFacts
{
    /// <summary>
    /// Any kind of connection counts, as only NotReachable gives false.
    /// </summary>
    public static bool IsNetworkConnected(object application) =>
        Engine.Device.Reachability != Reachability.NotReachable;

    public static string GetCountryCode(object application) => Engine.Device.SystemCountry;
}

/// <summary>Files of the installed package.</summary>
internal static class PackageFiles
{
    /// <summary>
    /// Null from the reader is passed on, so callers must check for it.
    /// </summary>
    public static byte[]? LoadAB(string path) => CoreIO.readStreamAssetFile(path);
}
