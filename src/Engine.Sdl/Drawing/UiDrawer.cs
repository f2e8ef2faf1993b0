using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Draws the quads of canvases; those of a canvas that hasn't changed are on the GPU already.</summary>
internal sealed class UiDrawer
{
    private readonly GL gl;
    private readonly MaterialBinder materials;
    private readonly ConditionalWeakTable<UiGeometry, Buffer> buffers = [];
    private readonly uint indices;
    private int quads;

    public UiDrawer(GL gl, MaterialBinder materials)
    {
        this.gl = gl;
        this.materials = materials;
        indices = gl.GenBuffer();
    }

    public unsafe void Draw(in DrawItem item)
    {
        var buffer = buffers.GetValue(
            item.Ui!,
            _ => new Buffer { Array = gl.GenVertexArray(), Vertices = gl.GenBuffer() }
        );
        gl.BindVertexArray(buffer.Array);
        if (buffer.Version != item.Ui!.Version)
            Upload(item.Ui, buffer);
        var program = materials.Bind(item.Material ?? Usual, null);
        program.Set("World", item.World);
        program.Set("Clip", item.Clip);
        program.Set("Upside", new Vector4(item.Texture is TargetTexture ? 1 : 0));
        materials.Bind(item.Texture ?? item.Material?.MainTexture ?? Texture.White, 0);
        gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)item.Count * 6,
            DrawElementsType.UnsignedInt,
            (void*)(item.First * 24)
        );
    }

    private static Material Usual { get; } = new("Ui", "ui");

    private void Upload(UiGeometry geometry, Buffer buffer)
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer.Vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, geometry.Vertices, BufferUsageARB.DynamicDraw);
        if (buffer.Version < 0)
            VertexLayout.DescribeUi(gl);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Grow(geometry.Count / 4);
        buffer.Version = geometry.Version;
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

    private sealed class Buffer
    {
        public int Version = -1;
        public uint Array;
        public uint Vertices;
    }
}
