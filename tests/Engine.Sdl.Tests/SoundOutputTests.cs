/*
 * Plays a tenth of a second of silence through SoundOutput and waits until the world counts no
 * more sounds, which shows that the device side uses them up.
 */
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl.Tests;

public sealed class SoundOutputTests
{
    [Fact]
    public void A_sound_is_taken_to_the_device_until_it_is_over()
    {
        // Must come before SoundOutput opens a device, so that no sound card is needed.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy");
        using var world = new World(new ManualTime());
        var sound = new Sound("beep", Sounds.Rate, 1, new short[Sounds.Rate / 10]);
        world.Sounds.FindBank = name =>
            SoundBank.Read(name, """<bank><event name="Shot" sounds="beep"/></bank>""", _ => sound);
        Assert.True(world.Sounds.LoadBank("Fight") && world.Sounds.Post("Shot"));
        using var output = new SoundOutput(world.Sounds);
        Assert.True(SpinWait.SpinUntil(() => world.Sounds.Count == 0, TimeSpan.FromMinutes(1)));
    }
}
