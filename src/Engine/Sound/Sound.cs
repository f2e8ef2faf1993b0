namespace Saltmere.Engine;

/// <summary>
/// A sound ready to be played: samples of 16 bits, for each moment one a channel. One from a bundle is unpacked when
/// it is first played; a bank of music would otherwise hold up the game.
/// </summary>
public sealed class Sound : Asset
{
    private readonly Lazy<Wave> wave;
    private bool isEmptied;

    public Sound(string name, int rate, int channels, short[] samples)
    {
        Name = name;
        wave = new Lazy<Wave>(new Wave(rate, channels, samples));
    }

    internal Sound(string name, Func<Wave> load)
    {
        Name = name;
        wave = new Lazy<Wave>(() => Load(name, load));
    }

    /// <summary>Moments a second.</summary>
    public int Rate => wave.Value.Rate;

    public int Channels => wave.Value.Channels;

    public short[] Samples => isEmptied ? [] : wave.Value.Samples;

    /// <summary>Whether it is unpacked.</summary>
    internal bool IsReady => wave.IsValueCreated;

    public float Seconds => Samples.Length / (float)(Rate * Channels);

    /// <summary>Unpacks it while the game goes on.</summary>
    internal void Prepare()
    {
        if (!IsReady)
            Task.Run(() => wave.Value);
    }

    protected override void OnUnload() => isEmptied = true;

    private static Wave Load(string name, Func<Wave> load)
    {
        try
        {
            return load();
        }
        catch (Exception failure)
        {
            // Damaged data can fail in any way while it is read; the game goes on in silence.
            Log.Error($"Sound {name} is damaged ({failure.Message})");
            return new Wave(Sounds.Rate, 1, []);
        }
    }

    internal sealed record Wave(int Rate, int Channels, short[] Samples);
}
