namespace Saltmere.Engine;

/// <summary>The keys that the game and its text fields know.</summary>
public enum Key
{
    None,

    /// <summary>Escape on a keyboard.</summary>
    Back,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    A,
    C,
    D,
    E,
    Q,
    S,
    V,
    W,
    X,
    F1,
    F2,
    F3,
    F4,
    F5,
    F11,
    F12,
    BackQuote,

    /// <summary>Of the mouse; its left button is a touch.</summary>
    RightButton,
}

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,
}
