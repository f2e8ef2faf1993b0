/*
 * Turns sounds into steps between samples and back, and reads sound banks from their text.
 * LaterSound calls Read for the samples, while banks look up their sounds by path through a
 * BundleSource. Writing a bank from its object is refused, so its text has to be written through
 * the BundleWriter.Add that takes a write function.
 */
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>Samples are stored as the step from the one before, which packs better.</summary>
internal static class SoundFormat
{
    public static Sound.Wave Read(BinaryReader data)
    {
        int rate = data.ReadInt32(),
            channels = data.ReadInt32(),
            count = data.ReadInt32();
        // The count covers all channels together, so it must divide evenly by them.
        if (rate < 1 || channels is not (1 or 2) || count < 0 || count % channels != 0)
            throw new InvalidDataException($"{count} samples for {channels} channels");
        if (count * 2L > data.BaseStream.Length - data.BaseStream.Position)
            throw new InvalidDataException("it ends too early");
        var samples = new short[count];
        data.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        // Channels alternate, so each step refers to the sample one whole frame back, and the
        // first frame is stored as it is. In stereo, 100, 200, 5, -3 becomes 100, 200, 105, 197.
        for (var i = channels; i < count; i++)
            samples[i] += samples[i - channels];
        return new Sound.Wave(rate, channels, samples);
    }

    /// <summary>A bank is stored as its text.</summary>
    public static SoundBank ReadBank(BinaryReader data, string name, Bundle bundle)
    {
        var source = new BundleSource(bundle);
        return SoundBank.Read(
            name,
            data.ReadString(),
            path => source.FindAsset(typeof(Sound), path) as Sound
        );
    }

    public static void Write(BinaryWriter data, SoundBank bank) =>
        throw new NotSupportedException($"{bank} can't be written, only its text can");

    public static void Write(BinaryWriter data, Sound sound)
    {
        data.Write(sound.Rate);
        data.Write(sound.Channels);
        data.Write(sound.Samples.Length);
        // A step too large for a short wraps, and adding it in Read wraps back: from -30000 to
        // 30000 is stored as -5536.
        for (var i = 0; i < sound.Samples.Length; i++)
            data.Write(
                (short)(
                    sound.Samples[i] - (i < sound.Channels ? 0 : sound.Samples[i - sound.Channels])
                )
            );
    }
}
