namespace Saltmere.Engine;

/// <summary>What only some systems need to do with files.</summary>
public static class Disk
{
    private const int MostTries = 50;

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
