using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Draws the quads of canvases; those of a canvas that hasn't changed are on the GPU already.</summary>
internal sealed class UiDrawer
{
    private static readonly Material Usual = new("Ui", "ui");

    private readonly GL gl;
    private readonly GpuStore store;
    private readonly MaterialBinder materials;
    private readonly ConditionalWeakTable<UiGeometry, Held<Buffers>> canvases = [];
    private readonly uint indices;
    private int quads;
    private bool cuts;

    public UiDrawer(GL gl, GpuStore store, MaterialBinder materials)
    {
        this.gl = gl;
        this.store = store;
        this.materials = materials;
        indices = gl.GenBuffer();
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
        var program = materials.Bind(item.Material ?? Usual, null, item.Texture);
        program.Set("World", item.World);
        program.Set("Clip", item.Clip);
        Cut(item.Clip.Z > item.Clip.X);
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)item.Count * 6,
            DrawElementsType.UnsignedInt,
            (void*)(item.First * 24)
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
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Grow(geometry.Count / 4);
        held.Version = geometry.Version;
    }

    /// <summary>Two triangles for each quad; all canvases share them.</summary>
    private void Grow(int needed)
    {
        if (needed <= quads)
            return;
        quads = Math.Max(needed, quads * 2);
        var values = new int[quads * 6];
        for (var i = 0; i < quads; i++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var corner = 0; corner < 6; corner++)
                values[i * 6 + corner] = i * 4 + corners[corner];
        }
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, values, BufferUsageARB.StaticDraw);
    }
}
