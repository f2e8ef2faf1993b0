/*
 * Feeds made-up SDL events through the real event queue and checks what the world's Input makes of
 * them. The events are pushed first, Studio.Draw runs the frame that takes them up, and then the
 * touches and keys are read. A pressed left button counts as touch 0 and the finger as touch 1.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl.Tests;

public sealed class InputTests
{
    [WindowFact]
    public unsafe void Mouse_fingers_and_keys_reach_the_world_in_its_own_measures()
    {
        using var studio = new Studio();
        var input = studio.World.Input;
        Push(
            new()
            {
                motion =
                {
                    type = SDL_EventType.SDL_EVENT_MOUSE_MOTION,
                    x = 16,
                    y = 8,
                },
            }
        );
        Push(
            new()
            {
                button = new()
                {
                    type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN,
                    button = 1,
                    x = 16,
                    y = 8,
                },
            }
        );
        Push(new() { button = { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 3 } });
        Push(
            new()
            {
                tfinger = new()
                {
                    type = SDL_EventType.SDL_EVENT_FINGER_DOWN,
                    fingerID = (SDL_FingerID)0,
                    x = 0.5f,
                    y = 0.75f,
                },
            }
        );
        Push(new() { key = { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_W } });
        studio.Draw();
        // Positions are in pixels from the lower left of the 64 pixel window: the mouse's y of 8
        // becomes 64 - 8 = 56, and the finger's shares 0.5 and 0.75 become 32 and 64 - 48 = 16.
        Assert.Equal(
            [(0, new Vector2(16, 56)), (1, new Vector2(32, 16))],
            input.Touches.Select(touch => (touch.Id, touch.Position))
        );
        Assert.True(input.IsDown(Key.RightButton) && input.IsDown(Key.W));

        // Whoever looks at another window holds nothing any more.
        Push(new() { window = { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        studio.Draw();
        // Two frames pass before the check, which leaves an ended touch one frame to be let go.
        studio.Draw();
        Assert.Empty(input.Touches);
        Assert.False(input.IsDown(Key.RightButton) || input.IsDown(Key.W));

        static void Push(SDL_Event made) => SDL_PushEvent(&made);
    }
}
