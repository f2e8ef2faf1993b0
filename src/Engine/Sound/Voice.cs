namespace Saltmere.Engine;

/// <summary>A sound on its way to the ears.</summary>
internal sealed class Voice(Sound sound, SoundEvent origin, float pitch)
{
    private const float FadeSeconds = 1.2f;

    private double at;
    private float fade = 1;

    public SoundEvent Origin => origin;

    /// <summary>How loud it is on the left and on the right, set by where its object is.</summary>
    public (float Left, float Right) Gain { get; set; } = (1, 1);

    public bool IsEnding { get; set; }

    public bool IsOver { get; private set; }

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
        var fading = IsEnding ? 1 / (FadeSeconds * rate) : 0;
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
            fade -= fading;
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
