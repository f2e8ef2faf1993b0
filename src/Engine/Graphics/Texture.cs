namespace Saltmere.Engine;

/// <summary>A picture for the GPU: pixels of four bytes (R, G, B, A, not premultiplied), top row first.</summary>
public class Texture : Asset
{
    private Memory<byte> pixels;

    public Texture(string name, int width, int height, byte[]? pixels = null)
        : this(name, width, height, pixels.AsMemory()) { }

    internal Texture(string name, int width, int height, Memory<byte> pixels)
    {
        Name = name;
        Width = width;
        Height = height;
        this.pixels = pixels;
        if (!pixels.IsEmpty && pixels.Length != width * height * 4)
            throw new ArgumentException(
                $"Texture {name}: {pixels.Length} bytes don't make {width} × {height} pixels"
            );
    }

    public static Texture White { get; } = new("White", 1, 1, [255, 255, 255, 255]);

    /// <summary>What the window shows so far, when <see cref="Images"/> draw it.</summary>
    public static Texture Screen { get; } = new("Screen", 1, 1);

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>Empty for a texture that is drawn to, and after an unload.</summary>
    public ReadOnlySpan<byte> Pixels => pixels.Span;

    /// <summary>Draw sharp pixels instead of smooth ones when it is enlarged.</summary>
    public bool IsSharp { get; init; }

    public bool Repeats { get; init; }

    /// <summary>Rises with each change of the pixels; the renderer then uploads them again.</summary>
    public int Version { get; private set; }

    /// <summary>The part changed last, for textures that grow piece by piece such as glyph pages.</summary>
    public (int X, int Y, int Width, int Height) LastChange { get; private set; }

    public void SetPixels(byte[] changed)
    {
        if (changed.Length != Width * Height * 4)
            throw new ArgumentException($"{this}: wrong number of bytes", nameof(changed));
        pixels = changed;
        LastChange = (0, 0, Width, Height);
        Version++;
    }

    public void SetPixels(int x, int y, int width, int height, ReadOnlySpan<byte> changed)
    {
        Write(x, y, width, height, changed);
        Publish(x, y, width, height);
    }

    /// <summary>Changes pixels without telling the renderer, for several changes that go out as one.</summary>
    internal void Write(int x, int y, int width, int height, ReadOnlySpan<byte> changed)
    {
        if (
            x < 0
            || y < 0
            || x + width > Width
            || y + height > Height
            || changed.Length < width * height * 4
        )
            throw new ArgumentOutOfRangeException(
                nameof(changed),
                $"{this}: the change lies outside"
            );
        if (pixels.Length == 0)
            pixels = new byte[Width * Height * 4];
        for (var row = 0; row < height; row++)
            changed
                .Slice(row * width * 4, width * 4)
                .CopyTo(pixels.Span[(((y + row) * Width + x) * 4)..]);
    }

    internal void Publish(int x, int y, int width, int height)
    {
        LastChange = (x, y, width, height);
        Version++;
    }

    protected void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        Version++;
    }

    protected override void OnUnload()
    {
        pixels = default;
        Version++;
    }
}

/// <summary>A texture that a camera draws into.</summary>
public sealed class TargetTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>Smooths edges as those of the window are, for models in the UI.</summary>
    public bool IsSmooth { get; init; }

    public new void Resize(int width, int height) => base.Resize(width, height);
}
