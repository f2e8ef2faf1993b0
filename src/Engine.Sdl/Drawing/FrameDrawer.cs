using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Draws frames: a pass for each camera, equal things of a pass together.</summary>
internal sealed class FrameDrawer
{
    private static readonly Material Sky = MakeSky();

    private readonly GL gl;
    private readonly GpuStore store;
    private readonly Programs programs;
    private readonly MaterialBinder materials;
    private readonly UiDrawer ui;
    private readonly uint passBuffer;
    private readonly uint instanceBuffer;
    private readonly uint streamArray;
    private readonly uint streamBuffer;
    private readonly uint emptyArray;
    private Instance[] instances = new Instance[256];
    private Frame? screen;
    private readonly Frame?[] chain = new Frame?[2];

    public FrameDrawer(GL gl, int samples)
    {
        this.gl = gl;
        Samples = samples;
        store = new GpuStore(gl);
        programs = new Programs(gl);
        materials = new MaterialBinder(gl, store, programs);
        ui = new UiDrawer(gl, materials);
        passBuffer = gl.GenBuffer();
        instanceBuffer = gl.GenBuffer();
        streamArray = gl.GenVertexArray();
        streamBuffer = gl.GenBuffer();
        emptyArray = gl.GenVertexArray();
        gl.BindVertexArray(streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, streamBuffer);
        VertexLayout.Describe(gl);
        // x to the right, y up and z away: seen from outside, such triangles run clockwise.
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
    }

    /// <summary>Samples a pixel in the window; more smooth the edges.</summary>
    public int Samples { get; }

    public void Draw(FrameData frame)
    {
        store.Clean();
        var size = frame.ScreenSize;
        PrepareScreen((int)size.X, (int)size.Y);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, streamBuffer);
        gl.BufferData(
            BufferTargetARB.ArrayBuffer,
            frame.Stream.Vertices,
            BufferUsageARB.StreamDraw
        );
        foreach (var pass in frame.Passes)
            Draw(pass);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, screen!.Id);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        Blit(screen);
    }

    /// <summary>The drawn window as rows of four bytes a pixel, the top row first.</summary>
    public byte[] Read()
    {
        var width = screen!.Width;
        var height = screen.Height;
        var flat = new Frame(gl, width, height, 0);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, screen.Id);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, flat.Id);
        Blit(screen);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, flat.Id);
        var rows = new byte[width * height * 4];
        gl.ReadPixels<byte>(
            0,
            0,
            (uint)width,
            (uint)height,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            rows
        );
        flat.Delete();
        var picture = new byte[rows.Length];
        for (var y = 0; y < height; y++)
            rows.AsSpan(y * width * 4, width * 4)
                .CopyTo(picture.AsSpan((height - 1 - y) * width * 4));
        for (var i = 3; i < picture.Length; i += 4)
            picture[i] = 255;
        return picture;
    }

    private void Draw(Pass pass)
    {
        var target = pass.Target == null ? screen! : store.GetFrame(pass.Target);
        var hasEffects = pass.Effects.Count > 0;
        var drawn = hasEffects ? Chain(0, target.Width, target.Height) : target;
        var view = pass.Viewport;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawn.Id);
        gl.Viewport(
            (int)(view.X * target.Width),
            (int)(view.Y * target.Height),
            (uint)(view.Z * target.Width),
            (uint)(view.W * target.Height)
        );
        var block = new PassBlock(pass, new Vector2(target.Width, target.Height));
        gl.BindBuffer(BufferTargetARB.UniformBuffer, passBuffer);
        gl.BufferData<PassBlock>(BufferTargetARB.UniformBuffer, [block], BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, passBuffer);
        Clear(pass);
        DrawItems(pass, block.ViewProjection);
        if (hasEffects)
            Apply(pass.Effects, target);
    }

    private void Clear(Pass pass)
    {
        if (pass.Clear == ClearKind.Nothing)
            return;
        gl.DepthMask(true);
        var color = pass.ClearColor;
        gl.ClearColor(color.R, color.G, color.B, color.A);
        gl.Clear(
            pass.Clear == ClearKind.Color
                ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
                : ClearBufferMask.DepthBufferBit
        );
    }

    /// <summary>Fills what nothing solid has covered.</summary>
    private void DrawSky(in Matrix4x4 viewProjection)
    {
        if (!Matrix4x4.Invert(viewProjection, out var back))
            return;
        var sky = materials.Bind(programs.Get("sky", ""), Sky);
        sky.Set("Back", back);
        gl.BindVertexArray(emptyArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private void DrawItems(Pass pass, in Matrix4x4 viewProjection)
    {
        var draws = CollectionsMarshal.AsSpan(pass.Draws);
        var order = pass.Order;
        if (instances.Length < draws.Length)
            instances = new Instance[draws.Length * 2];
        for (var i = 0; i < order.Length; i++)
            instances[i] = new Instance(draws[order[i]].World, draws[order[i]].Tint);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        gl.BufferData<Instance>(
            BufferTargetARB.ArrayBuffer,
            instances.AsSpan(0, order.Length),
            BufferUsageARB.StreamDraw
        );
        var needsSky = pass.Clear == ClearKind.Sky;
        for (var i = 0; i < order.Length; )
        {
            ref var item = ref draws[order[i]];
            if (needsSky && item.SortKey >= DrawOrder.FirstBlended)
            {
                needsSky = false;
                DrawSky(viewProjection);
            }
            if (item.Ui != null)
            {
                ui.Draw(item);
                i++;
                continue;
            }
            var end = i + 1;
            while (end < order.Length && AreAlike(item, draws[order[end]]))
                end++;
            materials.Bind(item.Material, pass.Replacement);
            if (item.Mesh != null)
                DrawMesh(item, i, end - i);
            else
                DrawStream(item, i);
            i = end;
        }
        if (needsSky)
            DrawSky(viewProjection);
    }

    private static bool AreAlike(in DrawItem a, in DrawItem b) =>
        a.Mesh != null && a.Mesh == b.Mesh && a.First == b.First && a.Material == b.Material;

    private unsafe void DrawMesh(in DrawItem item, int firstInstance, int count)
    {
        gl.BindVertexArray(store.Get(item.Mesh!).Id);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        VertexLayout.StartAt(gl, firstInstance);
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)item.Count,
            DrawElementsType.UnsignedInt,
            (void*)(item.First * 4),
            (uint)count
        );
    }

    private void DrawStream(in DrawItem item, int instance)
    {
        gl.BindVertexArray(streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        VertexLayout.StartAt(gl, instance);
        gl.DrawArraysInstanced(PrimitiveType.Triangles, item.First, (uint)item.Count, 1);
    }

    /// <summary>Sends a picture through materials, one after another, and the last one to its target.</summary>
    private void Apply(List<Material> effects, Frame target)
    {
        for (var i = 0; i < effects.Count; i++)
        {
            var from = chain[i % 2]!;
            var to =
                i == effects.Count - 1 ? target : Chain((i + 1) % 2, target.Width, target.Height);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, to.Id);
            gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
            materials.Bind(effects[i], null);
            gl.ActiveTexture(TextureUnit.Texture0);
            gl.BindTexture(TextureTarget.Texture2D, from.Picture);
            gl.BindVertexArray(emptyArray);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }
    }

    private static Material MakeSky()
    {
        var material = new Material("Sky", "sky");
        material.Properties.SetTexture("Waves", WaveMap.Texture);
        return material;
    }

    private Frame Chain(int index, int width, int height)
    {
        if (chain[index] is { } frame && frame.Width == width && frame.Height == height)
            return frame;
        chain[index]?.Delete();
        return chain[index] = new Frame(gl, width, height, 0);
    }

    private void PrepareScreen(int width, int height)
    {
        if (screen != null && screen.Width == width && screen.Height == height)
            return;
        screen?.Delete();
        screen = new Frame(gl, width, height, Samples);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    private void Blit(Frame from) =>
        gl.BlitFramebuffer(
            0,
            0,
            from.Width,
            from.Height,
            0,
            0,
            from.Width,
            from.Height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
}
