using System.Runtime.InteropServices;

namespace Saltmere;

/// <summary>
/// The terminal that the program was started from. On Windows a game has none by itself, or else a black window would stand
/// beside it; so what the command line asks for would be told to nobody.
/// </summary>
internal static class Terminal
{
    private const int Output = -11;
    private const int Parent = -1;

    /// <summary>Writes there from now on, unless the output goes into a pipe or a file already.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows() && GetStdHandle(Output) is 0 or -1)
            AttachConsole(Parent);
    }

    [DllImport("kernel32")]
    private static extern nint GetStdHandle(int stream);

    [DllImport("kernel32")]
    private static extern bool AttachConsole(int process);
}
