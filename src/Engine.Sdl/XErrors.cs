using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>
/// Takes the errors of the X server, whose own handler would end the program. One about the window itself means
/// that someone else has closed it for good.
/// </summary>
internal static unsafe partial class XErrors
{
    private static nint watched;
    private static volatile bool isLost;

    public static bool IsWindowLost => isLost;

    /// <summary>Watches over a new window; does nothing for other servers.</summary>
    public static void Watch(SDL_Window* window)
    {
        isLost = false;
        if (SDL_GetCurrentVideoDriver() != "x11")
            return;
        var properties = SDL_GetWindowProperties(window);
        watched = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        XSetErrorHandler(&Note);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Note(nint display, XError* failure)
    {
        isLost |= failure->Resource == watched;
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(
        delegate* unmanaged[Cdecl]<nint, XError*, int> handler
    );

    /// <summary>The beginning of what the server tells.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct XError
    {
        public readonly int Type;
        public readonly nint Display;
        public readonly nint Resource;
    }
}
