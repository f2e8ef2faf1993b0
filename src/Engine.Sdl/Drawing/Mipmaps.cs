using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>
/// Gives the bound texture its smaller copies. A driver that draws in software takes far longer over them than this.
/// </summary>
internal static class Mipmaps
{
    public static void Fill(GL gl, ReadOnlySpan<byte> pixels, int width, int height)
    {
        for (var level = 1; width > 1 || height > 1; level++)
        {
            var halved = Halve(pixels, width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            gl.TexImage2D<byte>(
                TextureTarget.Texture2D,
                level,
                InternalFormat.Rgba8,
                (uint)width,
                (uint)height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                halved
            );
            pixels = halved;
        }
    }

    /// <summary>Half as wide and high; each pixel is the mean of four.</summary>
    internal static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height)
    {
        int halfWidth = Math.Max(1, width / 2),
            halfHeight = Math.Max(1, height / 2);
        var right = width > 1 ? 4 : 0;
        var below = height > 1 ? width * 4 : 0;
        var halved = new byte[halfWidth * halfHeight * 4];
        var to = 0;
        for (var y = 0; y < halfHeight; y++)
        for (var x = 0; x < halfWidth; x++)
        for (var channel = 0; channel < 4; channel++)
        {
            var at = (y * 2 * width + x * 2) * 4 + channel;
            halved[to++] = (byte)(
                (
                    pixels[at]
                    + pixels[at + right]
                    + pixels[at + below]
                    + pixels[at + below + right]
                    + 2
                ) / 4
            );
        }
        return halved;
    }
}
