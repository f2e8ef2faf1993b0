/*
 * Creates OpenGL objects for textures, render targets and meshes on first use, and uploads them
 * again when they have changed. Each Get finds the asset's Held in a weak table, compares versions
 * (sizes for render targets), brings it up to date and returns its ids, which may change what is
 * bound. Once an asset is collected, its Held's finalizer only queues the deletion. Clean runs
 * that queue, so it belongs on the thread that owns the OpenGL context, as the Get methods do.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>A vertex array with its buffers.</summary>
internal readonly record struct Buffers(
    uint Array,
    uint Vertices,
    uint Indices,
    MeshSides? Sides = null
);

/// <summary>Keeps textures and meshes on the GPU as long as their assets live, and up to date.</summary>
internal sealed class GpuStore(GL gl, int samples)
{
    private readonly ConditionalWeakTable<Texture, Held<uint>> textures = [];
    private readonly ConditionalWeakTable<Mesh, Held<Buffers>> meshes = [];
    private readonly ConditionalWeakTable<TargetTexture, Held<Frame>> frames = [];
    /// <summary>
    /// Finalizers add to this from their own thread while Clean takes from it, hence a concurrent
    /// queue.
    /// </summary>
    private readonly ConcurrentQueue<Action> releases = new();

    /// <summary>The part of the window that was last copied for <see cref="Texture.Screen"/>.</summary>
    public Frame? Screen { get; set; }

    /// <summary>Deletes what belonged to assets that are gone.</summary>
    public void Clean()
    {
        while (releases.TryDequeue(out var release))
            release();
    }

    public Held<T> Hold<T>(T value, Action<T> delete) => new(value, delete, releases);

    public uint Get(Texture texture)
    {
        if (texture is TargetTexture target)
            return GetFrame(target).Picture;
        if (texture == Texture.Screen && Screen != null)
            return Screen.Picture;
        var held = textures.GetValue(texture, Make);
        if (held.Version != texture.Version)
            Upload(texture, held);
        return held.Value;
    }

    public Buffers Get(Mesh mesh)
    {
        var held = meshes.GetValue(mesh, _ => Hold(MakeBuffers(), Delete));
        if (held.Version != mesh.Version)
            Upload(mesh, held);
        return held.Value;
    }

    public Frame GetFrame(TargetTexture target)
    {
        var held = frames.GetValue(
            target,
            made => Hold(Make(made), static frame => frame.Delete())
        );
        // The Held stays and only its frame is swapped. Its finalizer deletes the frame it has by
        // then, so the old one has to be deleted here.
        if (held.Value.Width != target.Width || held.Value.Height != target.Height)
        {
            held.Value.Delete();
            held.Value = Make(target);
        }
        return held.Value;
    }

    public void Delete(Buffers buffers)
    {
        gl.DeleteVertexArray(buffers.Array);
        gl.DeleteBuffer(buffers.Vertices);
        if (buffers.Indices != 0)
            gl.DeleteBuffer(buffers.Indices);
    }

    private Frame Make(TargetTexture target) =>
        new(gl, target.Width, target.Height, target.IsSmooth ? samples : 0);

    private Held<uint> Make(Texture texture)
    {
        var id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        var filter = texture.IsSharp ? GLEnum.Nearest : GLEnum.Linear;
        // OpenGL's default minifying filter needs mipmaps, so it is replaced even for textures
        // without them. Only smooth, repeating textures use the smaller copies.
        Set(
            TextureParameterName.TextureMinFilter,
            texture.Repeats && !texture.IsSharp ? GLEnum.LinearMipmapNearest : filter
        );
        Set(TextureParameterName.TextureMagFilter, filter);
        var wrap = texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge;
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
        return Hold(id, gl.DeleteTexture);

        void Set(TextureParameterName name, GLEnum value) =>
            gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }

    private void Upload(Texture texture, Held<uint> held)
    {
        gl.BindTexture(TextureTarget.Texture2D, held.Value);
        var pixels = texture.Pixels;
        var change = texture.LastChange;
        // Only the changed rectangle is sent when the GPU is exactly one version behind, say 4
        // held and 5 wanted. With 3 held, LastChange would leave out a change, so everything is
        // sent, as it is at first (-1 held) or when the change is as wide as the texture.
        if (
            pixels.Length > 0
            && held.Version >= 0
            && held.Version == texture.Version - 1
            && change.Width < texture.Width
            && pixels.Length > 0
        )
        {
            // The rectangle's rows lie a whole texture width apart in the pixels. With a width of
            // 256, a change at (3, 2) starts at byte (2 * 256 + 3) * 4 = 2060. The row length is
            // context state and goes back to 0, or later uploads would step by it too.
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
            // A texture without pixels is a single one that nobody overlooks.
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
        // The smaller copies are made anew from all pixels, even after a partial upload.
        if (texture.Repeats && pixels.Length > 0)
            Mipmaps.Fill(gl, pixels, texture.Width, texture.Height);
        held.Version = texture.Version;
    }

    private Buffers MakeBuffers()
    {
        var made = new Buffers(gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(made.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, made.Vertices);
        VertexLayout.Describe(gl);
        // The vertex array remembers this binding, so Upload gets the index buffer back by binding
        // the array; the vertex buffer it has to bind itself.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, made.Indices);
        return made;
    }

    private void Upload(Mesh mesh, Held<Buffers> held)
    {
        // What changes once will change again: its sides aren't worth the time.
        var sides = held.Version < 0 ? MeshSides.Of(mesh) : null;
        // Later uploads set this to null. Sides describe runs in their own reordered indices, so
        // they must go when the buffer gets the mesh's order.
        held.Value = held.Value with { Sides = sides };
        gl.BindVertexArray(held.Value.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, held.Value.Vertices);
        gl.BufferData<MeshVertex>(
            BufferTargetARB.ArrayBuffer,
            mesh.Vertices,
            BufferUsageARB.StaticDraw
        );
        gl.BufferData<int>(
            BufferTargetARB.ElementArrayBuffer,
            sides?.Indices ?? mesh.Indices,
            BufferUsageARB.StaticDraw
        );
        held.Version = mesh.Version;
    }
}
