/*
 * Stores a mesh as raw arrays of vertices, indices and parts, followed by its chain of coarser
 * meshes. ReadArray and WriteArray copy the memory of the structs as it is, so the field layout of
 * MeshVertex and MeshPart belongs to the file format, and changing it makes bundles already built
 * unreadable.
 */
using System.Runtime.InteropServices;

namespace Saltmere.Engine;

/// <summary>A mesh is stored as it goes to the GPU.</summary>
internal static class MeshFormat
{
    public static Mesh Read(BinaryReader data, string name, Bundle? bundle)
    {
        var vertices = ReadArray<MeshVertex>(data);
        var indices = ReadArray<int>(data);
        var parts = ReadArray<MeshPart>(data);
        // A part with First 30 and Count 12 needs at least 42 indices. The sum is made as a long,
        // so large values can't wrap round and pass.
        foreach (var part in parts)
            if (part.First < 0 || part.Count < 0 || (long)part.First + part.Count > indices.Length)
                throw new InvalidDataException("a part lies outside of it");
        var mesh = new Mesh(name, vertices, indices, parts);
        for (var left = data.ReadInt32(); left > 0; left--)
            mesh.AddCoarser(data.ReadSingle(), ReadArray<MeshVertex>(data), ReadArray<int>(data));
        return mesh;
    }

    public static void Write(BinaryWriter data, Mesh mesh)
    {
        WriteArray<MeshVertex>(data, mesh.Vertices);
        WriteArray<int>(data, mesh.Indices);
        WriteArray<MeshPart>(data, [.. mesh.Parts]);
        var coarser = new List<Mesh>();
        // The coarser meshes form a linked chain; it is gathered first because its count must
        // stand ahead of the data. Each is stored with its error, vertices and indices, but
        // without parts.
        for (var next = mesh.Coarser; next != null; next = next.Coarser)
            coarser.Add(next);
        data.Write(coarser.Count);
        foreach (var next in coarser)
        {
            data.Write(next.Error);
            WriteArray<MeshVertex>(data, next.Vertices);
            WriteArray<int>(data, next.Indices);
        }
    }

    private static T[] ReadArray<T>(BinaryReader data)
        where T : unmanaged
    {
        var count = data.ReadInt32();
        var size = Marshal.SizeOf<T>();
        // Checked before the array is made, so a damaged count can't ask for more memory than the
        // data could fill: 1000 ints need 4000 bytes still to come.
        if (count < 0 || (long)count * size > data.BaseStream.Length - data.BaseStream.Position)
            throw new InvalidDataException("it ends too early");
        var items = new T[count];
        data.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }

    private static void WriteArray<T>(BinaryWriter data, T[] items)
        where T : unmanaged
    {
        data.Write(items.Length);
        data.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }
}
