using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>Whether the player wants the game on his whole screen; the device remembers it.</summary>
public static class WholeScreen
{
    private const string Key = "whole_screen";

    public static bool IsOn
    {
        get => Preferences.GetInt(Key, 0) == 1;
        set
        {
            Preferences.SetInt(Key, value ? 1 : 0);
            Screen.Fill(value);
        }
    }

    /// <summary>Gives a fresh window what he chose.</summary>
    public static void Apply()
    {
        if (IsOn)
            Screen.Fill(true);
    }
}
