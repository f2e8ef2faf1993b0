using System.Numerics;

namespace Saltmere.Engine;

public enum ScreenOrientation
{
    LandscapeLeft,
    LandscapeRight,
}

/// <summary>How the picture lies on the player's screen.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static Vector2 Size => World.Current.Drawing.ScreenSize;

    /// <summary>Which long side is up; a window on a desktop turns only when told.</summary>
    public static ScreenOrientation Orientation { get; set; }

    /// <summary>Gives the window another size, on the whole screen or not; the program's window answers to it.</summary>
    public static Action<int, int, bool> Resize { get; set; } = (_, _, _) => { };
}
