using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>Lets the window open as the player has left it: where it was, as large, and maximised or not.</summary>
internal sealed unsafe class WindowPlace
{
    private const string Key = "window";

    /// <summary>Seconds. Some systems enlarge a window before they say that it is maximised.</summary>
    private const double Rest = 0.5;

    /// <summary>Below its upper edge the player takes hold of it.</summary>
    private const int Grip = 16;

    private SDL_Rect seen;
    private double seenSince;

    /// <summary>Of a window that isn't maximised; without a size before anybody has seen one.</summary>
    public SDL_Rect Normal { get; private set; }

    public bool IsMaximized { get; private set; }

    /// <summary>What the device remembers.</summary>
    public static WindowPlace Load()
    {
        var place = new WindowPlace();
        var numbers = Preferences
            .GetText(Key)
            .Split(' ')
            .Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out var n) ? n : -1)
            .ToArray();
        if (numbers is not [var x, var y, > 0 and var width, > 0 and var height, var maximized])
            return place;
        place.Normal = new SDL_Rect
        {
            x = x,
            y = y,
            w = width,
            h = height,
        };
        place.IsMaximized = maximized == 1;
        return place;
    }

    /// <summary>Puts a window there that isn't shown yet, unless that monitor is gone.</summary>
    public void Give(SDL_Window* window)
    {
        if (Normal.w == 0)
            return;
        if (Fit(Normal, Displays()) is { } free)
        {
            SDL_SetWindowSize(window, free.w, free.h);
            SDL_SetWindowPosition(window, free.x, free.y);
        }
        if (IsMaximized)
            SDL_MaximizeWindow(window);
    }

    /// <summary>Looks at the window, once a frame.</summary>
    public void Note(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        const SDL_WindowFlags elsewhere =
            SDL_WindowFlags.SDL_WINDOW_FULLSCREEN
            | SDL_WindowFlags.SDL_WINDOW_MINIMIZED
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if ((flags & elsewhere) != 0)
            return;
        SDL_Rect now;
        SDL_GetWindowPosition(window, &now.x, &now.y);
        SDL_GetWindowSize(window, &now.w, &now.h);
        var isMaximized = flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        if (!now.Equals(seen))
            (seen, seenSince) = (now, Clock.Real);
        var isNew = isMaximized != IsMaximized || !isMaximized && !now.Equals(Normal);
        if (!isNew || Clock.Real - seenSince < Rest)
            return;
        IsMaximized = isMaximized;
        if (!isMaximized)
            Normal = now;
        Preferences.SetText(
            Key,
            string.Create(
                CultureInfo.InvariantCulture,
                $"{Normal.x} {Normal.y} {Normal.w} {Normal.h} {(isMaximized ? 1 : 0)}"
            )
        );
    }

    /// <summary>The same place, no larger than its display; none where the player couldn't take hold of it.</summary>
    internal static SDL_Rect? Fit(SDL_Rect place, IEnumerable<SDL_Rect> displays)
    {
        var (x, y) = (place.x + place.w / 2, place.y + Grip);
        foreach (var room in displays)
            if (x >= room.x && x < room.x + room.w && y >= room.y && y < room.y + room.h)
                return place with { w = Math.Min(place.w, room.w), h = Math.Min(place.h, room.h) };
        return null;
    }

    private static List<SDL_Rect> Displays()
    {
        var rooms = new List<SDL_Rect>();
        using var displays = SDL_GetDisplays();
        for (var i = 0; i < displays?.Count; i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(displays[i], &room))
                rooms.Add(room);
        }
        return rooms;
    }
}
