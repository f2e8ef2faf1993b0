using Saltmere.Engine;

namespace Saltmere;

/// <summary>Writes what a world sounds like into a file (WAV, 16 bits, stereo), so that a program can listen.</summary>
internal sealed class SoundFile : IDisposable
{
    private const int HeaderSize = 44;
    private const short Channels = 2;
    private const short PairSize = Channels * sizeof(short);

    private readonly Sounds sounds;
    private readonly BinaryWriter file;
    private double owed;

    public SoundFile(Sounds sounds, string path)
    {
        this.sounds = sounds;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        file = new BinaryWriter(File.Create(path));
        file.Write(new byte[HeaderSize]);
    }

    /// <summary>Adds what is heard in the next moment of the game's time.</summary>
    public void Add(double seconds)
    {
        owed += seconds * Sounds.Rate;
        var pairs = new float[(int)owed * Channels];
        owed -= pairs.Length / Channels;
        sounds.Mix(pairs);
        foreach (var value in pairs)
            file.Write((short)(Math.Clamp(value, -1, 1) * short.MaxValue));
    }

    public void Dispose()
    {
        var length = (int)file.BaseStream.Length - HeaderSize;
        file.BaseStream.Position = 0;
        file.Write("RIFF"u8);
        file.Write(length + HeaderSize - 8);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write(Channels);
        file.Write(Sounds.Rate);
        file.Write(Sounds.Rate * PairSize);
        file.Write(PairSize);
        file.Write((short)(sizeof(short) * 8));
        file.Write("data"u8);
        file.Write(length);
        file.Dispose();
    }
}
