using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Holds what the GPU has of an asset, and has it deleted on the drawing thread when the asset is gone.</summary>
internal sealed class Held(Action release, ConcurrentQueue<Action> releases)
{
    public int Version { get; set; } = -1;

    public uint Id { get; init; }

    public uint Vertices { get; init; }

    public uint Indices { get; init; }

    ~Held() => releases.Enqueue(release);
}

/// <summary>Keeps textures and meshes on the GPU as long as their assets live, and up to date.</summary>
internal sealed class GpuStore(GL gl)
{
    private readonly ConditionalWeakTable<Texture, Held> textures = [];
    private readonly ConditionalWeakTable<Mesh, Held> meshes = [];
    private readonly ConditionalWeakTable<TargetTexture, Frame> frames = [];
    private readonly ConcurrentQueue<Action> releases = new();

    /// <summary>Deletes what belonged to assets that are gone.</summary>
    public void Clean()
    {
        while (releases.TryDequeue(out var release))
            release();
    }

    public uint Get(Texture texture)
    {
        if (texture is TargetTexture target)
            return GetFrame(target).Picture;
        var held = textures.GetValue(texture, Make);
        if (held.Version != texture.Version)
            Upload(texture, held);
        return held.Id;
    }

    public Held Get(Mesh mesh)
    {
        var held = meshes.GetValue(mesh, Make);
        if (held.Version != mesh.Version)
            Upload(mesh, held);
        return held;
    }

    public Frame GetFrame(TargetTexture target)
    {
        if (
            frames.TryGetValue(target, out var frame)
            && frame.Width == target.Width
            && frame.Height == target.Height
        )
            return frame;
        frame?.Delete();
        frame = new Frame(gl, target.Width, target.Height, 0);
        frames.AddOrUpdate(target, frame);
        return frame;
    }

    private Held Make(Texture texture)
    {
        var id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        var filter = texture.IsSharp ? GLEnum.Nearest : GLEnum.Linear;
        var smaller = texture.Repeats && !texture.IsSharp ? GLEnum.LinearMipmapLinear : filter;
        var wrap = texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge;
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMinFilter,
            (int)smaller
        );
        gl.TexParameter(
            TextureTarget.Texture2D,
            TextureParameterName.TextureMagFilter,
            (int)filter
        );
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
        return new Held(() => gl.DeleteTexture(id), releases) { Id = id };
    }

    private void Upload(Texture texture, Held held)
    {
        gl.BindTexture(TextureTarget.Texture2D, held.Id);
        var pixels = texture.Pixels;
        var change = texture.LastChange;
        if (
            pixels.Length > 0
            && held.Version >= 0
            && held.Version == texture.Version - 1
            && change.Width < texture.Width
        )
        {
            gl.PixelStore(PixelStoreParameter.UnpackRowLength, texture.Width);
            gl.TexSubImage2D<byte>(
                TextureTarget.Texture2D,
                0,
                change.X,
                change.Y,
                (uint)change.Width,
                (uint)change.Height,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                pixels[((change.Y * texture.Width + change.X) * 4)..]
            );
            gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        }
        else
        {
            // An unloaded texture is one pixel that nobody overlooks.
            ReadOnlySpan<byte> placeholder = [255, 0, 255, 255];
            var isEmpty = pixels.Length == 0;
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.Rgba8,
                isEmpty ? 1 : (uint)texture.Width,
                isEmpty ? 1 : (uint)texture.Height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                isEmpty ? placeholder : pixels
            );
        }
        if (texture.Repeats)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        held.Version = texture.Version;
    }

    private Held Make(Mesh mesh)
    {
        uint array = gl.GenVertexArray(),
            vertices = gl.GenBuffer(),
            indices = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        VertexLayout.Describe(gl);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BindVertexArray(0);
        return new Held(
            () =>
            {
                gl.DeleteVertexArray(array);
                gl.DeleteBuffer(vertices);
                gl.DeleteBuffer(indices);
            },
            releases
        )
        {
            Id = array,
            Vertices = vertices,
            Indices = indices,
        };
    }

    private void Upload(Mesh mesh, Held held)
    {
        gl.BindVertexArray(held.Id);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, held.Vertices);
        gl.BufferData<MeshVertex>(
            BufferTargetARB.ArrayBuffer,
            mesh.Vertices,
            BufferUsageARB.StaticDraw
        );
        gl.BufferData<int>(
            BufferTargetARB.ElementArrayBuffer,
            mesh.Indices,
            BufferUsageARB.StaticDraw
        );
        held.Version = mesh.Version;
    }
}
