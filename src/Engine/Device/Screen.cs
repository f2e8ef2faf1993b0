using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Which long side of the screen is up.</summary>
public enum ScreenOrientation
{
    LandscapeLeft,
    LandscapeRight,
}

/// <summary>A size in pixels that the screen can take, with its pictures a second.</summary>
public readonly record struct Resolution(int Width, int Height, float Rate);

/// <summary>How the picture lies on the player's screen.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static Vector2 Size => World.Current.Drawing.ScreenSize;

    /// <summary>Left, lower edge, width and height of what no camera hole or rounded corner covers.</summary>
    public static Vector4 SafeArea => new(0, 0, Size.X, Size.Y);

    /// <summary>What the screen can show besides a window; empty without one.</summary>
    public static IReadOnlyList<Resolution> Resolutions { get; set; } = [];

    /// <summary>Which long side is up; a window on a desktop turns only when told.</summary>
    public static ScreenOrientation Orientation { get; set; }

    /// <summary>Gives the window another size, on the whole screen or not; the program's window answers to it.</summary>
    public static Action<int, int, bool> Resize { get; set; } = (_, _, _) => { };

    /// <summary>Has the window take the whole screen, or its former size again.</summary>
    public static Action<bool> Fill { get; set; } = _ => { };
}
