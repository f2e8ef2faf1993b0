using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Two triangles for each quad; everything that is made of quads shares them.</summary>
internal sealed class QuadIndices(GL gl)
{
    /// <summary>Of a quad.</summary>
    public const int Count = 6;

    private readonly uint buffer = gl.GenBuffer();
    private int quads;

    /// <summary>Gives them to the bound vertex array, for as many quads as it has at most.</summary>
    public void Bind(int needed)
    {
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);
        if (needed <= quads)
            return;
        quads = Math.Max(needed, quads * 2);
        var values = new int[quads * Count];
        for (var i = 0; i < quads; i++)
        {
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var corner = 0; corner < Count; corner++)
                values[i * Count + corner] = i * 4 + corners[corner];
        }
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, values, BufferUsageARB.StaticDraw);
    }
}
