namespace Saltmere.Engine;

/// <summary>A sound on its way to the ears.</summary>
internal sealed class Voice(Sound sound, SoundEvent origin, float pitch)
{
    /// <summary>Ears take what begins within this time for one sound.</summary>
    private const float NewSeconds = 0.07f;

    /// <summary>Music comes and goes in the longer time; what ends early does so in the shorter one.</summary>
    private readonly float fadeSeconds = origin.Loops ? 1.2f : 0.1f;

    private double at;
    private float fade = origin.Loops ? 0 : 1;

    public SoundEvent Origin => origin;

    /// <summary>How loud it is on the left and on the right, set by where its object is.</summary>
    public (float Left, float Right) Gain { get; set; } = (1, 1);

    public bool IsEnding { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>Whether a sound that plays once has only just begun.</summary>
    public bool IsNew => !origin.Loops && !IsEnding && at < NewSeconds * Sounds.Rate;

    /// <summary>Adds its next moments to pairs of left and right values.</summary>
    public void Mix(Span<float> pairs, int rate, float volume)
    {
        // The mix waits for nothing; a sound that is still being unpacked begins a little later.
        if (!sound.IsReady)
        {
            IsOver = IsEnding;
            return;
        }
        var samples = sound.Samples;
        var count = samples.Length / sound.Channels;
        if (count < 2)
        {
            IsOver = true;
            return;
        }
        var step = (double)sound.Rate / rate * pitch;
        var fading = (IsEnding ? -1 : 1) / (fadeSeconds * rate);
        var scale = volume * origin.Volume / short.MaxValue;
        for (var i = 0; i < pairs.Length; i += 2)
        {
            if (at >= count - 1)
            {
                if (!origin.Loops)
                {
                    IsOver = true;
                    return;
                }
                at -= count - 1;
            }
            var index = (int)at;
            var part = (float)(at - index);
            fade = Math.Min(fade + fading, 1);
            if (fade <= 0)
            {
                IsOver = true;
                return;
            }
            var left = Read(samples, index, 0, part);
            var right = sound.Channels > 1 ? Read(samples, index, 1, part) : left;
            pairs[i] += left * scale * fade * Gain.Left;
            pairs[i + 1] += right * scale * fade * Gain.Right;
            at += step;
        }
    }

    private float Read(short[] samples, int index, int channel, float part)
    {
        var first = samples[index * sound.Channels + channel];
        var second = samples[(index + 1) * sound.Channels + channel];
        return first + (second - first) * part;
    }
}
