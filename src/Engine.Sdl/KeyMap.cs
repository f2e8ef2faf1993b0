using SDL;

namespace Saltmere.Engine.Sdl;

/// <summary>Which of the game's keys a key of the system is.</summary>
internal static class KeyMap
{
    private static readonly Dictionary<SDL_Keycode, Key> Keys = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Back,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Back,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_A] = Key.A,
        [SDL_Keycode.SDLK_C] = Key.C,
        [SDL_Keycode.SDLK_D] = Key.D,
        [SDL_Keycode.SDLK_E] = Key.E,
        [SDL_Keycode.SDLK_Q] = Key.Q,
        [SDL_Keycode.SDLK_S] = Key.S,
        [SDL_Keycode.SDLK_V] = Key.V,
        [SDL_Keycode.SDLK_W] = Key.W,
        [SDL_Keycode.SDLK_X] = Key.X,
        [SDL_Keycode.SDLK_F1] = Key.F1,
        [SDL_Keycode.SDLK_F2] = Key.F2,
        [SDL_Keycode.SDLK_F3] = Key.F3,
        [SDL_Keycode.SDLK_F4] = Key.F4,
        [SDL_Keycode.SDLK_F5] = Key.F5,
        [SDL_Keycode.SDLK_F11] = Key.F11,
        [SDL_Keycode.SDLK_F12] = Key.F12,
        [SDL_Keycode.SDLK_GRAVE] = Key.BackQuote,
    };

    /// <summary>What copies and pastes on a Mac.</summary>
    private const SDL_Keymod Command = SDL_Keymod.SDL_KMOD_LGUI | SDL_Keymod.SDL_KMOD_RGUI;

    public static Key Find(SDL_Keycode code) => Keys.GetValueOrDefault(code);

    public static KeyModifiers Find(SDL_Keymod modifiers) =>
        (
            modifiers.HasFlag(SDL_Keymod.SDL_KMOD_LSHIFT)
            || modifiers.HasFlag(SDL_Keymod.SDL_KMOD_RSHIFT)
                ? KeyModifiers.Shift
                : 0
        )
        | (
            modifiers.HasFlag(SDL_Keymod.SDL_KMOD_LCTRL)
            || modifiers.HasFlag(SDL_Keymod.SDL_KMOD_RCTRL)
            || OperatingSystem.IsMacOS() && (modifiers & Command) != 0
                ? KeyModifiers.Control
                : 0
        )
        | (
            modifiers.HasFlag(SDL_Keymod.SDL_KMOD_LALT)
            || modifiers.HasFlag(SDL_Keymod.SDL_KMOD_RALT)
                ? KeyModifiers.Alt
                : 0
        );
}
