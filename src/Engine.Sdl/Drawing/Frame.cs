using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>A picture on the GPU that can be drawn to, with depth; several samples a pixel smooth its edges.</summary>
internal sealed class Frame
{
    private readonly GL gl;
    private readonly uint color;
    private readonly uint depth;

    public Frame(GL gl, int width, int height, int samples)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        Id = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Id);
        if (samples == 0)
            Picture = AttachTexture();
        else
            color = AttachBuffer(
                samples,
                InternalFormat.Rgba8,
                FramebufferAttachment.ColorAttachment0
            );
        depth = AttachBuffer(
            samples,
            InternalFormat.DepthComponent24,
            FramebufferAttachment.DepthAttachment
        );
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            Log.Error($"A picture of {width} × {height} pixels can't be drawn to");
    }

    public int Width { get; }

    public int Height { get; }

    public uint Id { get; }

    /// <summary>The texture that it draws to; none when it has several samples.</summary>
    public uint Picture { get; }

    public void Delete()
    {
        gl.DeleteFramebuffer(Id);
        gl.DeleteRenderbuffer(depth);
        if (Picture != 0)
            gl.DeleteTexture(Picture);
        if (color != 0)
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
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)GLEnum.Linear
        );
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMagFilter,
            (int)GLEnum.Linear
        );
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureWrapS,
            (int)GLEnum.ClampToEdge
        );
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureWrapT,
            (int)GLEnum.ClampToEdge
        );
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            texture,
            0
        );
        return texture;
    }

    private uint AttachBuffer(int samples, InternalFormat format, FramebufferAttachment to)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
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
