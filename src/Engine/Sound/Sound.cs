namespace Saltmere.Engine;

/// <summary>A sound ready to be played: samples of 16 bits, for each moment one a channel.</summary>
public sealed class Sound : Asset
{
    public Sound(string name, int rate, int channels, short[] samples)
    {
        Name = name;
        Rate = rate;
        Channels = channels;
        Samples = samples;
    }

    /// <summary>Moments a second.</summary>
    public int Rate { get; }

    public int Channels { get; }

    public short[] Samples { get; private set; }

    public float Seconds => Samples.Length / (float)(Rate * Channels);

    protected override void OnUnload() => Samples = [];
}
