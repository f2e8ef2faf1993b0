using System.Buffers.Binary;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Net;

/// <summary>The 21 bytes before each packet's body, least significant byte first.</summary>
public sealed class PKG_HEAD : ProtoBase
{
    public static int PKG_HDR_SIZE = 21;

    /// <summary>The whole packet in bytes, this head included.</summary>
    public int msgSize;

    /// <summary>The connection's number for the message; 20000 when it is a script message.</summary>
    public short opCode;

    /// <summary>The script message's number, or 0.</summary>
    public short luaOpCode;
    public byte byEncodeMethod;
    public int Cookies1;
    public int Cookies2;

    /// <summary>The sender's packet counter.</summary>
    public int Cookies3;

    /// <summary>The number by which the message and its handler are registered.</summary>
    public int DispatchId => luaOpCode != 0 ? luaOpCode : opCode;

    public override bool packTo()
    {
        os.MarshalInt(msgSize)
            .MarshalShort(opCode)
            .MarshalShort(luaOpCode)
            .MarshalByte(byEncodeMethod)
            .MarshalInt(Cookies1)
            .MarshalInt(Cookies2)
            .MarshalInt(Cookies3);
        return true;
    }

    public override bool unpackFrom()
    {
        if (os.Remaining < PKG_HDR_SIZE)
            throw new MarshalException();
        Read(os.Unread);
        os.Position += PKG_HDR_SIZE;
        return true;
    }

    /// <summary>Reads the fields from the first bytes of a packet.</summary>
    public void Read(ReadOnlySpan<byte> packet)
    {
        msgSize = BinaryPrimitives.ReadInt32LittleEndian(packet);
        opCode = BinaryPrimitives.ReadInt16LittleEndian(packet[4..]);
        luaOpCode = BinaryPrimitives.ReadInt16LittleEndian(packet[6..]);
        byEncodeMethod = packet[8];
        Cookies1 = BinaryPrimitives.ReadInt32LittleEndian(packet[9..]);
        Cookies2 = BinaryPrimitives.ReadInt32LittleEndian(packet[13..]);
        Cookies3 = BinaryPrimitives.ReadInt32LittleEndian(packet[17..]);
    }

    public void Reset()
    {
        msgSize = Cookies1 = Cookies2 = Cookies3 = 0;
        opCode = luaOpCode = 0;
        byEncodeMethod = 0;
        ResetProtoBase();
    }
}
