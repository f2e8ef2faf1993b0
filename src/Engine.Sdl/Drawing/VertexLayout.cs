using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>What each drawn copy of a mesh has of its own.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance(Matrix4x4 world, Vector4 tint)
{
    public Matrix4x4 World = world;
    public Vector4 Tint = tint;
}

/// <summary>Tells the GPU where the parts of vertices and instances lie in their buffers.</summary>
internal static class VertexLayout
{
    public static void Describe(GL gl)
    {
        var stride = (uint)Marshal.SizeOf<MeshVertex>();
        Add(gl, 0, 3, VertexAttribPointerType.Float, false, stride, 0);
        Add(gl, 1, 3, VertexAttribPointerType.Float, false, stride, 12);
        Add(gl, 2, 2, VertexAttribPointerType.Float, false, stride, 24);
        Add(gl, 3, 4, VertexAttribPointerType.UnsignedByte, true, stride, 32);
        for (uint i = 4; i <= 8; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribDivisor(i, 1);
        }
    }

    public static void DescribeUi(GL gl)
    {
        var stride = (uint)Marshal.SizeOf<UiVertex>();
        Add(gl, 0, 2, VertexAttribPointerType.Float, false, stride, 0);
        Add(gl, 1, 2, VertexAttribPointerType.Float, false, stride, 8);
        Add(gl, 2, 4, VertexAttribPointerType.UnsignedByte, true, stride, 16);
    }

    /// <summary>Has the bound vertex array take its instances from one on; the instance buffer is bound.</summary>
    public static unsafe void StartAt(GL gl, int instance)
    {
        var stride = (uint)sizeof(Instance);
        for (uint i = 0; i < 5; i++)
            gl.VertexAttribPointer(
                4 + i,
                4,
                VertexAttribPointerType.Float,
                false,
                stride,
                (void*)(instance * stride + i * 16)
            );
    }

    private static unsafe void Add(
        GL gl,
        uint place,
        int count,
        VertexAttribPointerType type,
        bool normalized,
        uint stride,
        int offset
    )
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribPointer(place, count, type, normalized, stride, (void*)offset);
    }
}
