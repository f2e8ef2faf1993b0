namespace Saltmere.Engine;

/// <summary>What only some systems need to do with files.</summary>
public static class Disk
{
    private const int MostTries = 50;

    /// <summary>What systems call a sector or a file that can't be read any more.</summary>
    private static readonly int[] broken = OperatingSystem.IsWindows()
        ? [23, 1117, 1392, 1393]
        : [5, 74, 117];

    /// <summary>Whether the disk is at fault, and not somebody who has the file open.</summary>
    public static bool IsBroken(IOException failure) => broken.Contains(failure.HResult & 0xFFFF);

    /// <summary>
    /// Gives a file the name of another, which it replaces. Windows refuses that while anybody has either of them open, as
    /// virus scanners do for a moment with each file that was just written.
    /// </summary>
    public static void Replace(string written, string path)
    {
        for (var left = MostTries; ; left--)
            try
            {
                File.Move(written, path, overwrite: true);
                return;
            }
            catch (Exception failure)
                when (OperatingSystem.IsWindows()
                    && left > 1
                    && failure is IOException or UnauthorizedAccessException
                    && File.Exists(written)
                )
            {
                Thread.Sleep(20);
            }
    }
}
