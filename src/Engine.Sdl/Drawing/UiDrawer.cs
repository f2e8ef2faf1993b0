using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Draws the quads of canvases; those of a canvas that hasn't changed are on the GPU already.</summary>
internal sealed class UiDrawer
{
    private static readonly Vector4 Everywhere = new(-1e6f, -1e6f, 1e6f, 1e6f);

    private static readonly Material Usual = new("Ui", "ui"),
        Fading = new("Fading", "ui");

    private readonly GL gl;
    private readonly GpuStore store;
    private readonly MaterialBinder materials;
    private readonly ConditionalWeakTable<UiGeometry, Held<Buffers>> canvases = [];
    private readonly QuadIndices indices;
    private bool cuts;

    public UiDrawer(GL gl, GpuStore store, MaterialBinder materials, QuadIndices indices)
    {
        this.gl = gl;
        this.store = store;
        this.materials = materials;
        this.indices = indices;
    }

    public unsafe void Draw(in DrawItem item)
    {
        var held = canvases.GetValue(
            item.Ui!,
            _ => store.Hold(new Buffers(gl.GenVertexArray(), gl.GenBuffer(), 0), store.Delete)
        );
        gl.BindVertexArray(held.Value.Array);
        if (held.Version != item.Ui!.Version)
            Upload(item.Ui, held);
        var cutsOff = item.Clip.Z > item.Clip.X;
        // Only what fades pays for it.
        var fades = item.Material == null && item.Inner != item.Clip;
        var program = materials.Bind(
            item.Material ?? (fades ? Fading : Usual),
            null,
            item.Texture,
            fades ? 1 : 0
        );
        program.Set("World", item.World);
        program.Set("Clip", item.Clip);
        program.Set("Inner", cutsOff ? item.Inner : Everywhere);
        Cut(cutsOff);
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)(item.Count * QuadIndices.Count),
            DrawElementsType.UnsignedInt,
            (void*)(item.First * QuadIndices.Count * sizeof(int))
        );
        Cut(false);
    }

    /// <summary>Whether the shader's four clip distances count.</summary>
    private void Cut(bool on)
    {
        if (on == cuts)
            return;
        cuts = on;
        for (var i = 0; i < 4; i++)
            if (on)
                gl.Enable(EnableCap.ClipDistance0 + i);
            else
                gl.Disable(EnableCap.ClipDistance0 + i);
    }

    private void Upload(UiGeometry geometry, Held<Buffers> held)
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, held.Value.Vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, geometry.Vertices, BufferUsageARB.DynamicDraw);
        if (held.Version < 0)
            VertexLayout.DescribeUi(gl);
        indices.Bind(geometry.Count / 4);
        held.Version = geometry.Version;
    }
}
