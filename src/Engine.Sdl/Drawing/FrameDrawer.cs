/*
 * Turns a FrameData into OpenGL calls, for the window through the public Draw or for an array of
 * bytes through Read. Both go through the same inner Draw, which uploads the frame's streamed
 * vertices once and then takes the passes in order: a copy of the screen if the pass wants one,
 * its shadows, its sea pass, and at last the pass itself. Begin uploads a pass's uniform block and
 * instances into buffers that all passes share, so whatever draws items must follow the Begin of
 * its own pass. An item's place in pass.Order is also its place among the instances.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>
/// Draws frames: a pass for each camera, equal things of a pass together. Textures that it draws to have the top row
/// first, like those that are loaded, so they are drawn upside down.
/// </summary>
internal sealed class FrameDrawer
{
    private static readonly Material Sky = MakeSky();
    private static readonly Material Shadow = new("Shadow", "shadow");

    /// <summary>Units from which on the light of an eye is as even as the sun's.</summary>
    private const float FarAway = 1e5f;

    private readonly GL gl;
    private readonly int samples;
    private readonly GpuStore store;
    private readonly MaterialBinder materials;
    private readonly UiDrawer ui;
    private readonly ShadowMap shadows;
    private readonly uint passBuffer;
    private readonly uint instanceBuffer;
    private readonly uint streamArray;
    private readonly uint streamBuffer;
    private readonly QuadIndices quads;
    private readonly uint emptyArray;
    private readonly List<Vector3> eyes = [];
    private readonly List<(int First, int Count)> runs = [];
    /// <summary>
    /// Copies of the current pass in drawing order; kept after the upload because DrawSeen reads
    /// their matrices again.
    /// </summary>
    private Instance[] instances = new Instance[256];
    private Frame? screen;
    /// <summary>
    /// Whether the current pass's view and projection reverse the winding of triangles; set before
    /// its items are drawn.
    /// </summary>
    private bool isMirrored;

    /// <param name="samples">Samples a pixel in the window; more smooth the edges.</param>
    public FrameDrawer(GL gl, int samples)
    {
        this.gl = gl;
        this.samples = samples;
        store = new GpuStore(gl, samples);
        materials = new MaterialBinder(gl, store, new Programs(gl));
        quads = new QuadIndices(gl);
        ui = new UiDrawer(gl, store, materials, quads);
        shadows = new ShadowMap(gl);
        passBuffer = gl.GenBuffer();
        instanceBuffer = gl.GenBuffer();
        streamArray = gl.GenVertexArray();
        streamBuffer = gl.GenBuffer();
        emptyArray = gl.GenVertexArray();
        // The vertex array remembers which buffer its attributes read from, so both must be bound
        // while the layout is described.
        gl.BindVertexArray(streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, streamBuffer);
        VertexLayout.Describe(gl);
        // The sky lies at the greatest depth there is.
        gl.DepthFunc(DepthFunction.Lequal);
    }

    public void Draw(FrameData frame)
    {
        var (width, height) = ((int)frame.ScreenSize.X, (int)frame.ScreenSize.Y);
        // Also true at the first frame, when screen is null: the width then differs from any
        // number, and the height isn't looked at.
        if (screen?.Width != width || screen.Height != height)
        {
            screen?.Delete();
            screen =
                samples > 0 ? new Frame(gl, width, height, samples) : new Frame(gl, width, height);
        }
        Draw(frame, screen);
        screen.Settle();
        // Without extra samples the passes have drawn straight to the window, whose Id is 0, and
        // nothing is left to copy.
        if (screen.Id != 0)
            screen.CopyTo(0, upsideDown: false);
    }

    /// <summary>The frame as rows of four bytes a pixel, the top row first.</summary>
    public byte[] Read(FrameData frame)
    {
        var picture = new Frame(
            gl,
            (int)frame.ScreenSize.X,
            (int)frame.ScreenSize.Y,
            Math.Max(samples, 4)
        );
        Draw(frame, picture);
        picture.Settle();
        var (width, height) = (picture.Width, picture.Height);
        // Pixels can't be read from a multisampled framebuffer, hence the settled one.
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Readable);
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
        picture.Delete();
        // OpenGL gives the bottom row first. With a height of 3, row 0 goes to row 2, row 1 stays
        // and row 2 goes to row 0.
        var turned = new byte[rows.Length];
        for (var y = 0; y < height; y++)
            rows.AsSpan(y * width * 4, width * 4)
                .CopyTo(turned.AsSpan((height - 1 - y) * width * 4));
        // Blending leaves all kinds of alpha behind; every fourth byte is set to 255 so that the
        // picture is opaque.
        for (var i = 3; i < turned.Length; i += 4)
            turned[i] = 255;
        return turned;
    }

    private void Draw(FrameData frame, Frame window)
    {
        store.Clean();
        materials.Begin();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, streamBuffer);
        gl.BufferData(
            BufferTargetARB.ArrayBuffer,
            frame.Stream.Vertices,
            BufferUsageARB.StreamDraw
        );
        // The binding of an index buffer belongs to the bound vertex array, so the stream's array
        // comes first. DrawStream later relies on finding the quads' indices there.
        gl.BindVertexArray(streamArray);
        quads.Bind(frame.Stream.Count / Quads.Vertices);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, window.Id);
        // Clearing depth has no effect while depth writing is off, and a blended material may have
        // been the last to draw.
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        foreach (var pass in frame.Passes)
            Draw(pass, window);
    }

    private void Draw(Pass pass, Frame window)
    {
        // Happens before anything of this pass is drawn, so the copy holds only what earlier
        // passes left in the window.
        if (pass.TakesScreen)
            Take(window);
        if (shadows.Aim(pass, out var toShadow))
        {
            // DrawShadows needs this pass's instances. The passes below call Begin again, since
            // the sea pass would otherwise leave its own in the shared buffers.
            Begin(pass, window, toShadow);
            DrawShadows(pass);
        }
        // Runs first so that its picture is ready for the pass that holds it. It shares that
        // pass's shadow matrix and gets no shadows or screen copy of its own.
        if (pass.Sea != null)
            Draw(pass.Sea, window, toShadow);
        Draw(pass, window, toShadow);
    }

    /// <summary>Uploads what a pass draws, and how it is seen.</summary>
    private PassBlock Begin(Pass pass, Frame target, Matrix4x4 toShadow)
    {
        var size = new Vector2(target.Width, target.Height);
        var block = new PassBlock(pass, size, pass.Target != null, toShadow);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, passBuffer);
        gl.BufferData<PassBlock>(BufferTargetARB.UniformBuffer, [block], BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, passBuffer);
        UploadInstances(pass);
        return block;
    }

    private void Draw(Pass pass, Frame window, Matrix4x4 toShadow)
    {
        var target = pass.Target == null ? window : store.GetFrame(pass.Target);
        var isTexture = pass.Target != null;
        var block = Begin(pass, target, toShadow);
        // A negative determinant means that the projected picture is mirrored, which reverses the
        // winding of all triangles in it.
        isMirrored = block.ViewProjection.GetDeterminant() < 0;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Id);
        var (x, y, width, height) = Place(pass.Viewport, target, isTexture);
        gl.Viewport(x, y, width, height);
        if (pass.Clear != ClearKind.Nothing)
        {
            // Clearing ignores the viewport and obeys only the scissor rectangle. Without it a
            // pass that fills part of the target would wipe the rest too. The test is switched off
            // again so that it doesn't cut the drawing that follows.
            var isPart = width < target.Width || height < target.Height;
            gl.Scissor(x, y, width, height);
            if (isPart)
                gl.Enable(EnableCap.ScissorTest);
            Clear(pass);
            gl.Disable(EnableCap.ScissorTest);
        }
        DrawItems(pass, block);
        // Passes that use this texture later read the settled picture, not the samples.
        if (isTexture)
            target.Settle();
    }

    private static (int X, int Y, uint Width, uint Height) Place(
        Vector4 shares,
        Frame target,
        bool isTexture
    )
    {
        // Edges are rounded rather than sizes, so that neighbors meet without a gap: two halves of
        // 801 pixels both get 400 as their common edge and become 400 and 401 wide. In a texture
        // of 600 rows, which is drawn upside down, a part from 0 to 150 starts at 600 - 150 = 450.
        var left = (int)MathF.Round(shares.X * target.Width);
        var right = (int)MathF.Round((shares.X + shares.Z) * target.Width);
        var bottom = (int)MathF.Round(shares.Y * target.Height);
        var top = (int)MathF.Round((shares.Y + shares.W) * target.Height);
        return (
            left,
            isTexture ? target.Height - top : bottom,
            (uint)Math.Max(0, right - left),
            (uint)Math.Max(0, top - bottom)
        );
    }

    private void Clear(Pass pass)
    {
        materials.Begin();
        gl.DepthMask(true);
        var color = pass.ClearColor;
        gl.ClearColor(color.R, color.G, color.B, color.A);
        // Only ClearKind.Color wipes the color. For ClearKind.Sky the sky is drawn later wherever
        // depth is still untouched.
        gl.Clear(
            pass.Clear == ClearKind.Color
                ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
                : ClearBufferMask.DepthBufferBit
        );
    }

    private void DrawSky(Pass pass, in PassBlock block)
    {
        // The inverse leads from the picture back to the world, so that the shader can find the
        // direction of each pixel. Without an inverse there is no sky.
        if (!Matrix4x4.Invert(block.ViewProjection, out var back))
            return;
        materials.Bind(pass.Lighting.Sky ?? Sky).Set("Back", back);
        // The triangle has no vertex data, so the shader must place its three corners by their
        // number; OpenGL's core profile still wants a vertex array bound.
        gl.BindVertexArray(emptyArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private void UploadInstances(Pass pass)
    {
        var draws = CollectionsMarshal.AsSpan(pass.Draws);
        var order = pass.Order;
        // Grows to twice what is needed, so that a slowly growing scene doesn't allocate each
        // frame: 300 draws make room for 600. Order must not have more entries than Draws.
        if (instances.Length < draws.Length)
            instances = new Instance[draws.Length * 2];
        // Follows the sorted order, which puts like items side by side, so that one instanced call
        // can draw them from a single stretch.
        for (var i = 0; i < order.Length; i++)
            instances[i] = new Instance(draws[order[i]].World, draws[order[i]].Tint);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        gl.BufferData<Instance>(
            BufferTargetARB.ArrayBuffer,
            instances.AsSpan(0, order.Length),
            BufferUsageARB.StreamDraw
        );
    }

    /// <summary>
    /// The sides that the sun doesn't reach throw the shadows: those that it does reach then never shade themselves.
    /// </summary>
    private void DrawShadows(Pass pass)
    {
        var draws = CollectionsMarshal.AsSpan(pass.Draws);
        var order = pass.Order;
        // What the sun doesn't reach is seen from where its light goes.
        var behind = pass.Eye + Vector3.Normalize(pass.Lighting.SunDirection) * FarAway;
        shadows.Begin();
        materials.Bind(Shadow);
        for (var i = 0; i < order.Length; )
        {
            ref var item = ref draws[order[i]];
            // The order is sorted by key with solid things first, so nothing after the first
            // blended item is solid.
            if (item.SortKey >= DrawOrder.FirstBlended)
                break;
            if (!ThrowsShadow(item))
            {
                i++;
                continue;
            }
            var isTurned = IsTurned(item);
            var end = i + 1;
            while (
                end < order.Length
                && AreAlike(item, draws[order[end]], isTurned)
                && ThrowsShadow(draws[order[end]])
            )
                end++;
            // The reverse of what DrawItems picks for a view that isn't mirrored, so that culling
            // removes the lit sides here.
            gl.FrontFace(isTurned ? FrontFaceDirection.CW : FrontFaceDirection.Ccw);
            // Shadows have soft edges: coarser meshes than a pixel of the map asks for will do.
            var mesh = item.Mesh!.Fitting(shadows.PixelSize * 2, item.World);
            var (first, length) =
                mesh == item.Mesh ? (item.First, item.Count) : (0, mesh.Indices.Length);
            DrawSeen(mesh, first, length, i, end - i, behind);
            i = end;
        }
    }

    /// <summary>
    /// Streamed quads and UI have no mesh and throw none. A missing material counts as the plain
    /// one, and only its shader qualifies, because the shadow material replaces whatever the item
    /// has.
    /// </summary>
    private bool ThrowsShadow(in DrawItem item) =>
        item is { Mesh: not null, IsShadowless: false }
        && (item.Material ?? Material.Plain).Shader == Material.Plain.Shader
        && shadows.Covers(item.Mesh.Bounds.Transform(item.World));

    /// <summary>Solid things first, then the sky where nothing hides it, then what blends.</summary>
    private void DrawItems(Pass pass, in PassBlock block)
    {
        var draws = CollectionsMarshal.AsSpan(pass.Draws);
        var order = pass.Order;
        var needsSky = pass.Clear == ClearKind.Sky;
        // Without perspective there is no single eye.
        var hasEye = Matrix4x4.Invert(pass.View, out var camera) && pass.Projection.M44 == 0;
        for (var i = 0; i < order.Length; )
        {
            ref var item = ref draws[order[i]];
            // At the first blended item all solid ones are drawn: they hide the sky by their
            // depth, and what blends then mixes with it. If nothing blends, the sky follows after
            // the loop.
            if (needsSky && item.SortKey >= DrawOrder.FirstBlended)
            {
                needsSky = false;
                DrawSky(pass, block);
            }
            if (item.Ui != null)
            {
                ui.Draw(item);
                i++;
                continue;
            }
            var isTurned = IsTurned(item);
            var end = i + 1;
            // Gathers a run for one instanced call: with the order A A A B B, the first covers
            // instances 0 to 2 and the second 3 and 4. Items without a mesh stay alone.
            while (end < order.Length && AreAlike(item, draws[order[end]], isTurned))
                end++;
            var program = materials.Bind(
                item.Material,
                pass.Replacement,
                item.Texture,
                item.ShaderStep
            );
            // x to the right, y up and z away: seen from outside, triangles run clockwise.
            gl.FrontFace(isTurned != isMirrored ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
            // Skipping sides that look away is right only if the shader culls them anyway and
            // there is an eye to judge from; otherwise the item's whole range is drawn.
            if (item.Mesh == null)
                DrawStream(item, i);
            else if (hasEye && program.Text.CullsBack)
                DrawSeen(item.Mesh, item.First, item.Count, i, end - i, camera.Translation);
            else
            {
                Begin(item.Mesh, i);
                DrawPart(item.First, item.Count, end - i);
            }
            i = end;
        }
        if (needsSky)
            DrawSky(pass, block);
    }

    /// <summary>
    /// One binding, one start in the indices and one front face serve the whole run, so these have
    /// to agree before b may join a.
    /// </summary>
    private static bool AreAlike(in DrawItem a, in DrawItem b, bool isTurned) =>
        a.Mesh != null
        && a.Mesh == b.Mesh
        && a.First == b.First
        && a.Material == b.Material
        && a.Texture == b.Texture
        && a.IsShadowless == b.IsShadowless
        && isTurned == IsTurned(b);

    /// <summary>Whether a negative scale turns its triangles round.</summary>
    private static bool IsTurned(in DrawItem item)
    {
        ref readonly var m = ref item.World;
        // The triple product of the rows is the determinant of the matrix without its translation.
        // A scale of (-1, 1, 1) gives -1, which is turned; (-1, -1, 1) gives 1, as two mirrorings
        // cancel out.
        var across = Vector3.Cross(
            new Vector3(m.M11, m.M12, m.M13),
            new Vector3(m.M21, m.M22, m.M23)
        );
        return Vector3.Dot(across, new Vector3(m.M31, m.M32, m.M33)) < 0;
    }

    /// <summary>Leaves out what looks away from the eye in all copies of a part of a mesh.</summary>
    private void DrawSeen(
        Mesh mesh,
        int firstIndex,
        int indices,
        int firstInstance,
        int count,
        Vector3 eye
    )
    {
        var sides = Begin(mesh, firstInstance);
        // The eye is taken into the space of each copy, so that the sides of the unmoved mesh can
        // be tested for all of them. A matrix without an inverse adds no eye, which the count
        // below reveals.
        eyes.Clear();
        foreach (ref readonly var copy in instances.AsSpan(firstInstance, count))
            if (Matrix4x4.Invert(copy.World, out var back))
                eyes.Add(Vector3.Transform(eye, back));
        runs.Clear();
        // A copy that is pressed flat has no inside.
        if (sides?.Indices.Length == indices && eyes.Count == count)
            sides.FindSeen(CollectionsMarshal.AsSpan(eyes), runs);
        else
            runs.Add((firstIndex, indices));
        // The ranges are common to all copies, so a side may be left out only if none of them
        // shows it.
        foreach (var (first, length) in runs)
            DrawPart(first, length, count);
    }

    /// <summary>Binds a mesh and its copies from one on.</summary>
    private MeshSides? Begin(Mesh mesh, int firstInstance)
    {
        var buffers = store.Get(mesh);
        gl.BindVertexArray(buffers.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        // An instanced call counts its copies from 0, so the instance attributes are moved to
        // where the run begins.
        VertexLayout.StartAt(gl, firstInstance);
        return buffers.Sides;
    }

    /// <summary>
    /// OpenGL wants the start in bytes, and an index has four: index 36 starts at byte 144.
    /// </summary>
    private unsafe void DrawPart(int first, int length, int copies) =>
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)length,
            DrawElementsType.UnsignedInt,
            (void*)(first * 4),
            (uint)copies
        );

    private unsafe void DrawStream(in DrawItem item, int instance)
    {
        // Converts vertices to quads and quads to indices. The divisions drop remainders, so First
        // and Count must be multiples of Quads.Vertices. A plain draw reads instance 0, which
        // StartAt makes the item's own.
        gl.BindVertexArray(streamArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        VertexLayout.StartAt(gl, instance);
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)(item.Count / Quads.Vertices * QuadIndices.Count),
            DrawElementsType.UnsignedInt,
            (void*)(item.First / Quads.Vertices * QuadIndices.Count * sizeof(int))
        );
    }

    private static Material MakeSky()
    {
        var material = new Material("Sky", "sky");
        material.Properties.SetTexture("Waves", WaveMap.Texture);
        return material;
    }

    /// <summary>Copies the window as it is now for those who draw with it.</summary>
    private void Take(Frame window)
    {
        if (store.Screen?.Width != window.Width || store.Screen.Height != window.Height)
        {
            store.Screen?.Delete();
            store.Screen = new Frame(gl, window.Width, window.Height, 0);
        }
        // With several samples, CopyTo reads the settled picture, which would be out of date
        // without this. The copy is turned so that its top row comes first, as in loaded textures.
        window.Settle();
        window.CopyTo(store.Screen.Id, upsideDown: true);
    }
}
