/*
 * Drains SDL's event queue and turns events into calls on the world and its Input. Take() is the
 * entry: it polls until the queue is empty, hands each event to the private Take, and then lets
 * FollowTextField match SDL's text input to the selected field. Mouse and finger positions both
 * end in InShares, so Input gets the world's pixels from either device.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>Hands the window's events to the world.</summary>
internal sealed unsafe class WindowEvents(World world, SDL_Window* window)
{
    private const int LeftButton = 1;
    private const int RightButton = 3;

    /// <summary>
    /// What SDL was last asked for; FollowTextField compares against it, so text input starts and
    /// stops once per change.
    /// </summary>
    private bool isTyping;
    private SDL_Rect typingPlace;

    private Input Input => world.Input;

    public void Take()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            // One try for each event: a failing one is logged with its type and the loop goes on.
            // It has already left the queue, so it isn't tried again.
            try
            {
                Take(e);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Event {(SDL_EventType)e.type}");
            }
        }
        FollowTextField();
    }

    private void Take(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                world.Quit();
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                world.NoteLowMemory();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                world.NoteFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Input.Forget();
                world.NoteFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                world.NotePaused(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                world.NotePaused(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                DeviceFacts.Measure(window);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN
                when IsMouse(e.button.which, e.button.button):
                Input.Press(Pointers.Mouse, InPixels(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when IsMouse(e.button.which, e.button.button):
                Input.Release(Pointers.Mouse, InPixels(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == RightButton:
                // The right button goes in as a key, not as a pointer. A mouse event carries no
                // modifier keys, so SDL is asked for them. Other buttons match no case and are
                // dropped.
                Input.Press(Key.RightButton, KeyMap.Find(SDL_GetModState()));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == RightButton:
                Input.Release(Key.RightButton);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when e.motion.which != SDL_TOUCH_MOUSEID:
                world.Pointers.HasMouse = true;
                Input.Move(Pointers.Mouse, InPixels(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Scroll(
                    InPixels(e.wheel.mouse_x, e.wheel.mouse_y),
                    new Vector2(e.wheel.x, e.wheel.y)
                );
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                // The remainder folds SDL's 64-bit ids into 1 to int.MaxValue, so id 5 becomes
                // pointer 6. Motion, release and cancel compute the same number again, so no table
                // of fingers is kept.
                Input.Press(Finger(e.tfinger), InShares(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.Move(Finger(e.tfinger), InShares(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Input.Release(Finger(e.tfinger), InShares(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Input.Cancel(Finger(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Input.Press(KeyMap.Find(e.key.key), KeyMap.Find(e.key.mod));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Release(KeyMap.Find(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // SDL owns these UTF-8 bytes, so they are copied into a string at once; a null
                // pointer becomes an empty text.
                Input.Type(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Compose(Marshal.PtrToStringUTF8((nint)e.edit.text) ?? "");
                break;
        }
    }

    /// <summary>Touches also arrive as a mouse of their own; those are left out.</summary>
    private static bool IsMouse(SDL_MouseID which, byte button) =>
        which != SDL_TOUCH_MOUSEID && button == LeftButton;

    /// <summary>Touch 0 is the mouse, so fingers count from 1.</summary>
    private static int Finger(in SDL_TouchFingerEvent e) =>
        1 + (int)((ulong)e.fingerID % int.MaxValue);

    /// <summary>
    /// SDL counts the mouse in window units from the upper left, which needn't be pixels. In a
    /// window of 800 by 600 with a screen of 1600 by 1200, (200, 150) gives the shares (0.25, 0.25)
    /// and so the pixel (400, 900). The lower bound of 1 keeps a size of zero from being a divisor.
    /// </summary>
    private Vector2 InPixels(float x, float y)
    {
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        return InShares(x / Math.Max(1, width), y / Math.Max(1, height));
    }

    private Vector2 InShares(in SDL_TouchFingerEvent e) => InShares(e.x, e.y);

    /// <summary>The world counts pixels from the lower left corner.</summary>
    private Vector2 InShares(float x, float y) => new Vector2(x, 1 - y) * world.Drawing.ScreenSize;

    private void FollowTextField()
    {
        var field = world.Pointers.Selected?.Get<InputField>();
        var isWanted = field is { IsReadOnly: false, IsActiveAndEnabled: true };
        if (isWanted)
            ShowPlace(field!.Rect);
        // The place is refreshed before this return, so a field that moves while someone types is
        // still followed.
        if (isWanted == isTyping)
            return;
        isTyping = isWanted;
        if (isWanted)
            SDL_StartTextInput(window);
        else
            SDL_StopTextInput(window);
    }

    /// <summary>Lets input methods open their lists beside the field instead of over it.</summary>
    private void ShowPlace(Rect field)
    {
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        // Goes the way of InPixels backwards. With 800 by 600 units for 1600 by 1200 pixels, the
        // corners (400, 200) and (800, 300) become min (200, 100) and size (200, 50). SDL wants
        // the upper edge counted from above: 600 - 100 - 50 = 450.
        var toWindow = new Vector2(width, height) / world.Drawing.ScreenSize;
        var min = field.LocalToScreen(field.Min) * toWindow;
        var size = field.LocalToScreen(field.Max) * toWindow - min;
        var place = new SDL_Rect
        {
            x = (int)min.X,
            y = (int)(height - min.Y - size.Y),
            w = (int)size.X,
            h = (int)size.Y,
        };
        if (place.Equals(typingPlace))
            return;
        typingPlace = place;
        SDL_SetTextInputArea(window, &place, 0);
    }
}
