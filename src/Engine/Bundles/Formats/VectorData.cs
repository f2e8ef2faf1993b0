using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Reads and writes vectors number by number.</summary>
internal static class VectorData
{
    public static Vector2 ReadVector2(this BinaryReader data) =>
        new(data.ReadSingle(), data.ReadSingle());

    public static Vector4 ReadVector4(this BinaryReader data) =>
        new(data.ReadSingle(), data.ReadSingle(), data.ReadSingle(), data.ReadSingle());

    public static void Write(this BinaryWriter data, Vector2 value)
    {
        data.Write(value.X);
        data.Write(value.Y);
    }

    public static void Write(this BinaryWriter data, Vector4 value)
    {
        data.Write(value.X);
        data.Write(value.Y);
        data.Write(value.Z);
        data.Write(value.W);
    }
}
