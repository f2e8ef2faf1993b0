using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Sounds;

/// <summary>Samples of one channel from -1 to 1 while they are worked on.</summary>
public sealed class Wave(int rate, float seconds)
{
    public int Rate => rate;

    public float[] Samples { get; private set; } = new float[(int)(rate * seconds)];

    /// <summary>Adds what another one holds, from a moment on.</summary>
    public void Add(ReadOnlySpan<float> other, float at, float volume)
    {
        var first = (int)(at * rate);
        for (var i = 0; i < other.Length && first + i < Samples.Length; i++)
            if (first + i >= 0)
                Samples[first + i] += other[i] * volume;
    }

    /// <summary>The sound of a room: how much of it, and how long it lasts.</summary>
    public void AddRoom(float share, float seconds)
    {
        if (share <= 0)
            return;
        var wet = new float[Samples.Length];
        foreach (var delay in new[] { 0.0297f, 0.0371f, 0.0411f, 0.0437f })
        {
            var length = (int)(delay * rate);
            var back = MathF.Pow(0.001f, delay / seconds);
            var line = new float[length];
            var dull = 0f;
            for (int i = 0, at = 0; i < wet.Length; i++, at = (at + 1) % length)
            {
                var heard = line[at];
                dull += (heard - dull) * 0.45f;
                line[at] = Samples[i] + dull * back;
                wet[i] += heard / 4;
            }
        }
        foreach (var delay in new[] { 0.005f, 0.0017f })
        {
            var length = (int)(delay * rate);
            var line = new float[length];
            for (int i = 0, at = 0; i < wet.Length; i++, at = (at + 1) % length)
            {
                var heard = line[at];
                line[at] = wet[i] + heard * 0.7f;
                wet[i] = heard - line[at] * 0.7f;
            }
        }
        for (var i = 0; i < wet.Length; i++)
            Samples[i] += wet[i] * share;
    }

    /// <summary>Lets the end run over into the beginning, so that it can be repeated without a seam.</summary>
    public void CloseLoop(float overlap)
    {
        var length = (int)(overlap * rate);
        var rest = Samples.Length - length;
        for (var i = 0; i < length; i++)
        {
            var share = i / (float)length;
            Samples[i] = Samples[i] * MathF.Sqrt(share) + Samples[rest + i] * MathF.Sqrt(1 - share);
        }
        Samples = Samples[..rest];
    }

    public void Cut(int length) => Samples = Samples[..length];

    /// <summary>Brings the loudest moment to a level, and rounds off what little stands out.</summary>
    public void Level(float peak)
    {
        var sorted = Samples.Select(MathF.Abs).Order().ToArray();
        var loud = sorted[(int)((sorted.Length - 1) * 0.9995f)];
        if (loud < 1e-6f)
            return;
        for (var i = 0; i < Samples.Length; i++)
            Samples[i] = MathF.Tanh(Samples[i] / loud * 0.9f) / MathF.Tanh(0.9f) * peak;
    }

    public Sound ToSound(string name) =>
        new(
            name,
            rate,
            1,
            [.. Samples.Select(sample => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue))]
        );
}
