namespace Saltmere.ContentBuilder.Sounds;

/// <summary>
/// One voice of an effect: "noise" or "tone" (wave: sine, triangle, saw, square). length, attack, hold and decay in
/// seconds; volume; pitch; low and high (what is filtered off above and below); wobble and depth (how often and how
/// much the volume swings); at, times, every, and vary (how much repetitions differ).
/// </summary>
public sealed class Layer(RecipeReader read, int rate, Random random)
{
    public void Play(Wave into)
    {
        var times = (int)read.Number("times", 1);
        var every = read.Number("every", 0.1f);
        var vary = read.Number("vary", 0);
        var volume = read.Number("volume", 1);
        var at = read.Number("at", 0);
        for (var i = 0; i < times; i++)
        {
            var loudness = volume * (1 - vary * random.NextSingle());
            var off = times > 1 ? vary * every * (random.NextSingle() - 0.5f) : 0;
            var higher = MathF.Pow(2, vary * (random.NextSingle() - 0.5f));
            // Before the beginning it would lose its attack, and click.
            into.Add(Voice(higher), Math.Max(0, at + i * every + off), loudness);
        }
    }

    private float[] Voice(float higher)
    {
        float attack = read.Number("attack", 0.002f),
            hold = read.Number("hold", 0),
            decay = read.Number("decay", 0.3f);
        var length = read.Number("length", attack + hold + decay * 1.4f);
        var samples = new float[(int)(length * rate)];
        if (read.Kind == "noise")
            Fill(samples, _ => random.NextSingle() * 2 - 1);
        else if (read.Kind == "tone")
            FillTone(samples, higher);
        else
            throw read.Fault($"there is no {read.Kind}");
        Filter(samples, higher);
        Shape(samples, attack, hold, decay);
        return samples;
    }

    private void FillTone(float[] samples, float higher)
    {
        var pitch = read.Glide("pitch", 440);
        var wave = read.Text("wave", "sine");
        var phase = random.NextSingle();
        Fill(
            samples,
            share =>
            {
                phase += pitch.At(share) * higher / rate;
                phase -= MathF.Floor(phase);
                return wave switch
                {
                    "sine" => MathF.Sin(phase * MathF.Tau),
                    "triangle" => 4 * MathF.Abs(phase - 0.5f) - 1,
                    "saw" => 2 * phase - 1,
                    "square" => phase < 0.5f ? 0.7f : -0.7f,
                    _ => throw read.Fault($"there is no wave {wave}"),
                };
            }
        );
    }

    private void Filter(float[] samples, float higher)
    {
        var low = read.Glide("low", 0);
        var high = read.Glide("high", 0);
        if (low.From > 0)
            Pass(samples, low, higher, keepsLow: true);
        if (high.From > 0)
            Pass(samples, high, higher, keepsLow: false);
    }

    /// <summary>A filter of second order whose edge can move.</summary>
    private void Pass(float[] samples, Glide edge, float higher, bool keepsLow)
    {
        float below = 0,
            band = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            // Above this the filter would howl.
            var cut = Math.Min(edge.At(i / (float)samples.Length) * higher, rate * 0.15f);
            var step = 2 * MathF.Sin(MathF.PI * cut / rate);
            below += step * band;
            var above = samples[i] - below - band * 1.1f;
            band += step * above;
            samples[i] = keepsLow ? below : above;
        }
    }

    private void Shape(float[] samples, float attack, float hold, float decay)
    {
        var wobble = read.Number("wobble", 0);
        var depth = read.Number("depth", 0.5f);
        var start = random.NextSingle();
        for (var i = 0; i < samples.Length; i++)
        {
            var seconds = i / (float)rate;
            var level =
                seconds < attack ? seconds / attack
                : seconds < attack + hold ? 1
                : MathF.Exp(-5 * (seconds - attack - hold) / decay);
            if (wobble > 0)
                level *=
                    1 - depth * (0.5f + 0.5f * MathF.Sin((seconds * wobble + start) * MathF.Tau));
            // The last few milliseconds always fade, so that nothing ends with a click.
            level *= Math.Min(1, (samples.Length - i) / (0.004f * rate));
            samples[i] *= level;
        }
    }

    private static void Fill(float[] samples, Func<float, float> at)
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] = at(i / (float)samples.Length);
    }
}
