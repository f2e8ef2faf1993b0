using System.Runtime.InteropServices;

namespace Saltmere.Engine.Sdl;

/// <summary>
/// How the C library keeps the memory that graphics driver and pictures ask for. As it comes, it opens a store for each
/// thread, which none of them ever fills, and takes megabytes from the system and returns them in every single frame.
/// </summary>
public static partial class DriverMemory
{
    private const int Megabyte = 1 << 20;

    /// <summary>Numbers of the options, as in malloc.h.</summary>
    private const int TrimThreshold = -1,
        TopPad = -2,
        MapThreshold = -3,
        MostStores = -8;

    private static bool isPrepared;

    /// <summary>Comes before all else: threads keep the store that they have begun with.</summary>
    public static void Prepare()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MostStores, 1);
            SetOption(TopPad, 8 * Megabyte);
            // More than what any frame needs for a moment.
            SetOption(TrimThreshold, 64 * Megabyte);
            // What is larger goes back to the system as soon as it is free, and leaves no holes.
            SetOption(MapThreshold, Megabyte);
            isPrepared = true;
        }
        catch (Exception failure)
            when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries have no such options, and no such habits.
        }
    }

    /// <summary>Gives the system back what has become free between things that are still there.</summary>
    public static void Return()
    {
        if (isPrepared)
            Trim(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint left);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
