namespace Saltmere.Engine;

/// <summary>What only some systems need to do with files.</summary>
public static class Disk
{
    private const int MostTries = 50;

    /// <summary>What systems call a sector or a file that can't be read any more.</summary>
    private static readonly int[] broken = OperatingSystem.IsWindows()
        ? [23, 1117, 1392, 1393]
        : [5, 74, 117];

    /// <summary>What Windows says of a file that somebody has open, locked or mapped.</summary>
    private static readonly int[] inUse = [32, 33, 1224];

    /// <summary>Whether the disk is at fault, and not somebody who has the file open.</summary>
    public static bool IsBroken(IOException failure) => broken.Contains(failure.HResult & 0xFFFF);

    /// <summary>Gives a file the name of another, which it replaces.</summary>
    public static void Replace(string written, string path) =>
        WhenFree(() => File.Move(written, path, overwrite: true));

    /// <summary>
    /// Writes, moves or deletes a file. Windows refuses that while anybody has it open, as virus scanners do for a moment with each
    /// file that was just written; so it is tried for up to a second.
    /// </summary>
    public static void WhenFree(Action work)
    {
        for (var left = OperatingSystem.IsWindows() ? MostTries : 1; ; left--)
            try
            {
                work();
                return;
            }
            catch (Exception failure)
                when (left > 1
                    && (
                        failure is UnauthorizedAccessException
                        || failure is IOException && inUse.Contains(failure.HResult & 0xFFFF)
                    )
                )
            {
                Thread.Sleep(20);
            }
    }
}
