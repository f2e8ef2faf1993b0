using SDL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>Takes the world's sounds to the device. Without a device it does nothing.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>Pairs of values that wait for the device: enough to outlast a busy moment, too few to be heard late.</summary>
    private const int Ahead = Sounds.Rate / 20;

    /// <summary>Pairs that are mixed at a time.</summary>
    private const int Portion = Sounds.Rate / 50;

    private readonly Sounds sounds;
    private readonly SDL_AudioStream* stream;
    private readonly Thread? feeding;
    private volatile bool isClosing;

    public SoundOutput(Sounds sounds)
    {
        this.sounds = sounds;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Info($"There is no sound device: {SDL_GetError()}");
            return;
        }
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Sounds.Rate,
        };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream == null)
        {
            Log.Info($"There is no sound device: {SDL_GetError()}");
            return;
        }
        SDL_ResumeAudioStreamDevice(stream);
        feeding = new Thread(Feed) { IsBackground = true, Name = "Sound" };
        feeding.Start();
    }

    public void Dispose()
    {
        isClosing = true;
        feeding?.Join();
        if (stream != null)
            SDL_DestroyAudioStream(stream);
    }

    private void Feed()
    {
        var pairs = new float[Portion * 2];
        fixed (float* first = pairs)
            while (!isClosing)
            {
                if (SDL_GetAudioStreamQueued(stream) > Ahead * 8)
                {
                    Thread.Sleep(5);
                    continue;
                }
                sounds.Mix(pairs);
                if (!SDL_PutAudioStreamData(stream, (nint)first, pairs.Length * sizeof(float)))
                    Thread.Sleep(50);
            }
    }
}
