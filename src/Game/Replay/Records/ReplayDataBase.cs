using System.Buffers.Binary;
using System.Numerics;

namespace Saltmere.Game.Replay;

/// <summary>A record of a replay. Its bytes are its fields one after the other; stored files hold them so.</summary>
public abstract class ReplayDataBase
{
    /// <summary>How many bytes it takes.</summary>
    protected abstract int Length { get; }

    public byte[] ToBinary()
    {
        var data = new byte[Length];
        Fields(new ReplayFields(data, isReading: false));
        return data;
    }

    /// <summary>Fails when bytes are missing; what follows the last field is nobody's.</summary>
    public void ToData(byte[] data) => Fields(new ReplayFields(data, isReading: true));

    /// <summary>Names all fields in their order.</summary>
    protected abstract void Fields(ReplayFields fields);
}

/// <summary>Reads the fields of a record, or writes them, so that both know one order.</summary>
public ref struct ReplayFields(Span<byte> data, bool isReading)
{
    private Span<byte> left = data;

    public void Next(ref int value)
    {
        var at = Take(sizeof(int));
        if (isReading)
            value = BinaryPrimitives.ReadInt32LittleEndian(at);
        else
            BinaryPrimitives.WriteInt32LittleEndian(at, value);
    }

    public void Next(ref short value)
    {
        var at = Take(sizeof(short));
        if (isReading)
            value = BinaryPrimitives.ReadInt16LittleEndian(at);
        else
            BinaryPrimitives.WriteInt16LittleEndian(at, value);
    }

    public void Next(ref ushort value)
    {
        var at = Take(sizeof(ushort));
        if (isReading)
            value = BinaryPrimitives.ReadUInt16LittleEndian(at);
        else
            BinaryPrimitives.WriteUInt16LittleEndian(at, value);
    }

    public void Next(ref float value)
    {
        var at = Take(sizeof(float));
        if (isReading)
            value = BinaryPrimitives.ReadSingleLittleEndian(at);
        else
            BinaryPrimitives.WriteSingleLittleEndian(at, value);
    }

    public void Next(ref bool value)
    {
        var at = Take(1);
        if (isReading)
            value = at[0] != 0;
        else
            at[0] = value ? (byte)1 : (byte)0;
    }

    public void Next(ref Vector3 value)
    {
        Next(ref value.X);
        Next(ref value.Y);
        Next(ref value.Z);
    }

    public void Next(ref Quaternion value)
    {
        Next(ref value.X);
        Next(ref value.Y);
        Next(ref value.Z);
        Next(ref value.W);
    }

    private Span<byte> Take(int count)
    {
        var taken = left[..count];
        left = left[count..];
        return taken;
    }
}
