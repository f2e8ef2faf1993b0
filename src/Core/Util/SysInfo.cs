using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>What the machine has to offer; sizes of memory in MB.</summary>
public static class SysInfo
{
    public static long GetTotalMem() =>
        GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024 * 1024);

    public static long GetFreeMem() => GetTotalMem();

    public static long GetCpuCount() => Environment.ProcessorCount;

    /// <summary>In MHz; 0 when the machine doesn't tell.</summary>
    public static long GetCpuFreq() =>
        Device.Describe("processorFrequency") is int frequency ? frequency : 0;

    public static long GetCpuUsage() => 0;

    /// <summary>The free bytes where the game keeps its files; 0 when nobody can tell.</summary>
    public static long GetFreeDiskSpace()
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(Device.PersistentPath)).AvailableFreeSpace;
        }
        catch (Exception failure) when (failure is IOException or ArgumentException)
        {
            return 0;
        }
    }
}
