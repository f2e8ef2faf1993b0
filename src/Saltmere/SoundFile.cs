using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Saltmere.Engine;

namespace Saltmere;

/// <summary>Writes what a world sounds like into a file (WAV, 16 bits, stereo), so that a program can listen.</summary>
internal sealed class SoundFile : IDisposable
{
    private const int HeaderSize = 44;
    private const int PairSize = 4;

    private readonly Sounds sounds;
    private readonly FileStream file;
    private double owed;

    public SoundFile(Sounds sounds, string path)
    {
        this.sounds = sounds;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        file = File.Create(path);
        file.Write(new byte[HeaderSize]);
    }

    /// <summary>Adds what is heard in the next moment of the game's time.</summary>
    public void Add(double seconds)
    {
        owed += seconds * Sounds.Rate;
        var pairs = new float[(int)owed * 2];
        owed -= pairs.Length / 2;
        sounds.Mix(pairs);
        var samples = Array.ConvertAll(
            pairs,
            static value => (short)(Math.Clamp(value, -1, 1) * short.MaxValue)
        );
        file.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
    }

    public void Dispose()
    {
        var header = new byte[HeaderSize];
        var length = (int)(file.Length - HeaderSize);
        "RIFF"u8.CopyTo(header);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(4), length + HeaderSize - 8);
        "WAVEfmt "u8.CopyTo(header.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(24), Sounds.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(28), Sounds.Rate * PairSize);
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(32), PairSize);
        BinaryPrimitives.WriteInt16LittleEndian(header.AsSpan(34), 16);
        "data"u8.CopyTo(header.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(40), length);
        file.Position = 0;
        file.Write(header);
        file.Dispose();
    }
}
