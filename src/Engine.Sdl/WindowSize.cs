using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>How large the window opens, and how small a player can make it.</summary>
internal static unsafe class WindowSize
{
    /// <summary>Where pixels are as large as usual.</summary>
    private const int UsualWidth = 1280;
    private const int UsualHeight = 720;

    /// <summary>In a smaller one nobody could read anything.</summary>
    private const int LeastWidth = 480;
    private const int LeastHeight = 270;

    /// <summary>What suits the display: as large as its texts are, as far as there is room.</summary>
    public static (int Width, int Height) Find(bool hidden)
    {
        var scale = hidden ? 1 : FindScale();
        return ((int)(UsualWidth * scale), (int)(UsualHeight * scale));
    }

    /// <summary>Holds a player back, but not a program, as tests are, that opens a smaller one.</summary>
    public static void Limit(SDL_Window* window, int width, int height) =>
        SDL_SetWindowMinimumSize(
            window,
            Math.Min(width, LeastWidth),
            Math.Min(height, LeastHeight)
        );

    private static float FindScale()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room))
            return 1;
        // A twentieth is left for the window's frame.
        var most = Math.Min(room.w / (float)UsualWidth, room.h / (float)UsualHeight) * 0.95f;
        return Math.Min(Math.Max(1, SDL_GetDisplayContentScale(display)), most);
    }
}
