/*
 * Wraps an OpenGL framebuffer, either one made here with color and depth or the window's own,
 * whose Id stays 0. With several samples it owns a second, single-sampled Frame, flat, because a
 * multisampled picture can't be sampled as a plain texture or read pixel by pixel. Drawing goes to
 * Id, Settle then resolves it into flat, and only after that do Readable and Picture show what was
 * drawn. Settle and CopyTo leave other framebuffers bound, so Id must be bound again before more
 * is drawn.
 */
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>A picture on the GPU that can be drawn to, with depth; several samples a pixel smooth its edges.</summary>
internal sealed class Frame
{
    private readonly GL gl;
    /// <summary>
    /// Names a texture when flat is null and a renderbuffer otherwise; Delete has to tell the two
    /// apart in the same way.
    /// </summary>
    private readonly uint color;
    private readonly uint depth;
    private readonly Frame? flat;

    public Frame(GL gl, int width, int height, int samples)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        // Comes before this frame's own framebuffer is bound: the inner constructor binds its own,
        // and what is attached below goes to whichever is bound.
        if (samples > 0)
            flat = new Frame(gl, width, height, 0);
        Id = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        if (flat == null)
            color = AttachTexture();
        else
            color = AttachBuffer(
                samples,
                InternalFormat.Rgba8,
                FramebufferAttachment.ColorAttachment0
            );
        // Takes the same number of samples as the color, since OpenGL counts a framebuffer with
        // mixed numbers as incomplete.
        depth = AttachBuffer(
            samples,
            InternalFormat.DepthComponent24,
            FramebufferAttachment.DepthAttachment
        );
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            Log.Error($"A picture of {width} × {height} pixels can't be drawn to");
    }

    /// <summary>The window itself.</summary>
    public Frame(GL gl, int width, int height)
    {
        this.gl = gl;
        Width = width;
        Height = height;
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>What to bind for drawing.</summary>
    public uint Id { get; }

    /// <summary>What to bind for reading; <see cref="Settle"/> brings it up to date.</summary>
    public uint Readable => flat?.Id ?? Id;

    public uint Picture => flat?.color ?? color;

    /// <summary>Makes one sample a pixel out of several.</summary>
    public void Settle()
    {
        if (flat != null)
            CopyTo(flat.Id, upsideDown: false);
    }

    /// <summary>Copies the picture, as far as it is settled, to another one of its size.</summary>
    public void CopyTo(uint target, bool upsideDown)
    {
        // When the target is flat itself, the source must be the multisampled picture, or flat
        // would be copied onto itself. Any other target gets the settled one.
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, target == flat?.Id ? Id : Readable);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target);
        // Swapping the target's lower and upper edge turns the rows round: at a height of 600, row
        // 0 lands in row 599. Only color is copied, not depth.
        gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            upsideDown ? Height : 0,
            Width,
            upsideDown ? 0 : Height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
    }

    public void Delete()
    {
        // The window's framebuffer belongs to the system, and nothing was made for it.
        if (Id == 0)
            return;
        flat?.Delete();
        gl.DeleteFramebuffer(Id);
        gl.DeleteRenderbuffer(depth);
        if (flat == null)
            gl.DeleteTexture(color);
        else
            gl.DeleteRenderbuffer(color);
    }

    private unsafe uint AttachTexture()
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)Width,
            (uint)Height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            null
        );
        // The default filter for shrinking expects mipmaps; with level 0 alone the texture would
        // be incomplete and couldn't be sampled.
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            texture,
            0
        );
        return texture;

        void Set(TextureParameterName name, GLEnum value) =>
            gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }

    private uint AttachBuffer(int samples, InternalFormat format, FramebufferAttachment to)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // With 0 samples this gives ordinary single-sampled storage, which is how flat gets its
        // depth.
        gl.RenderbufferStorageMultisample(
            RenderbufferTarget.Renderbuffer,
            (uint)samples,
            format,
            (uint)Width,
            (uint)Height
        );
        gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer,
            to,
            RenderbufferTarget.Renderbuffer,
            buffer
        );
        return buffer;
    }
}
