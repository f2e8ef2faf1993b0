namespace Saltmere.Engine;

/// <summary>A texture is stored as its pixels; the bundle compresses them.</summary>
internal static class TextureFormat
{
    private const int Largest = 16384;

    public static Texture Read(BinaryReader data, string name, Bundle bundle)
    {
        int width = data.ReadInt32(),
            height = data.ReadInt32();
        if (width is < 1 or > Largest || height is < 1 or > Largest)
            throw new InvalidDataException($"{width} × {height} pixels");
        var (isSharp, repeats) = (data.ReadBoolean(), data.ReadBoolean());
        return new Texture(name, width, height, ReadPixels(data, width * height * 4))
        {
            IsSharp = isSharp,
            Repeats = repeats,
        };
    }

    /// <summary>Large pictures keep the memory into which they were unpacked.</summary>
    private static Memory<byte> ReadPixels(BinaryReader data, int length)
    {
        if (data.BaseStream is MemoryStream stream && stream.TryGetBuffer(out var unpacked))
            return unpacked.AsMemory((int)stream.Position, length);
        return data.ReadBytes(length);
    }

    public static void Write(BinaryWriter data, Texture texture)
    {
        data.Write(texture.Width);
        data.Write(texture.Height);
        data.Write(texture.IsSharp);
        data.Write(texture.Repeats);
        data.Write(texture.Pixels);
    }
}
