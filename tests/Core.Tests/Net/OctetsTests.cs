/*
 * Checks the byte buffer Octets and the OctetsStream that writes and reads typed values in it. The
 * Marshal methods append to the stream and return it, so calls can be chained; the Unmarshal
 * methods read at the position and move it on. Expected bytes are spelled out by hand, which pins
 * the wire layout independently of the reading code.
 */
using Saltmere.Core.Net;

namespace Saltmere.Core.Tests.Net;

public class OctetsTests
{
    /// <summary>
    /// Int, short and long are written low byte first, but ushort and float high byte first. A
    /// string is preceded by its length in bytes as an int, so an empty one takes four zero bytes.
    /// </summary>
    public static TheoryData<Action<OctetsStream>, string> Written =>
        new()
        {
            { stream => stream.MarshalInt(1), "01000000" },
            { stream => stream.MarshalShort(-2), "feff" },
            { stream => stream.MarshalUshort(0x0102), "0102" },
            { stream => stream.MarshalFloat(1), "3f800000" },
            { stream => stream.MarshalLong(-2), "feffffffffffffff" },
            { stream => stream.MarshalString("abc").MarshalBool(true), "0300000061626301" },
            { stream => stream.MarshalString(""), "00000000" },
        };

    [Theory]
    [MemberData(nameof(Written), DisableDiscoveryEnumeration = true)]
    public void Values_have_their_place_on_the_wire(Action<OctetsStream> write, string hex)
    {
        var stream = new OctetsStream();
        write(stream);
        Assert.Equal(hex, stream.Data.ToHexString());
    }

    [Fact]
    public void Reading_goes_on_behind_each_value_and_fails_without_moving_when_bytes_lack()
    {
        // Here ushort and float are read low byte first: 2, 1 gives 0x0102. The three values take
        // 2 + 4 + (4 + 3) = 13 bytes, which leaves three, one too few for an int.
        var stream = new OctetsStream(
            new Octets([2, 1, 0, 0, 0x80, 0x3F, 3, 0, 0, 0, 97, 98, 99, 7, 0, 0])
        );
        Assert.Equal(0x0102, stream.UnmarshalUshort());
        Assert.Equal(1f, stream.UnmarshalFloat());
        Assert.Equal("abc", stream.UnmarshalString());
        Assert.Throws<MarshalException>(() => stream.UnmarshalInt());
        Assert.Equal(3, stream.Remaining);
        // Drops the 13 bytes already read, so the position returns to 0 and the three unread bytes
        // stay.
        stream.CompactBuf(13);
        Assert.Equal((0, 3), (stream.Position, stream.Remaining));
        var negative = new OctetsStream().MarshalInt(-1);
        Assert.Throws<MarshalException>(() => negative.UnmarshalSizeBytes());
    }

    [Fact]
    public void The_buffer_doubles_and_keeps_its_bytes()
    {
        // A size of 0 still reserves 128 bytes; 300 appended bytes double that to 256 and then
        // 512.
        var octets = new Octets(0);
        Assert.Equal(128, octets.Capacity);
        for (var i = 0; i < 300; i++)
            octets.Append((byte)i);
        Assert.Equal((512, 300), (octets.Capacity, octets.Count));
        Assert.Equal(Enumerable.Range(0, 300).Select(i => (byte)i), octets.GetBytes());
        // The start becomes 0, 9, 9, 1, 2, and erasing the first two leaves 9, 1, 2.
        octets.Insert(1, [9, 9]);
        octets.Erase(0, 2);
        Assert.Equal([9, 1, 2], octets.GetBytes()[..3]);
        // 300 - 290 leaves 10 bytes, and 16 is the smallest power of two that holds them.
        octets.EraseAndCompact(290, 4);
        Assert.Equal((16, 10), (octets.Capacity, octets.Count));
        Assert.Equal(new Octets(octets.GetBytes()), octets);
        Assert.Equal(new Octets(octets.GetBytes()).GetHashCode(), octets.GetHashCode());
    }

    [Fact]
    public void Wrong_ranges_are_refused_and_change_nothing()
    {
        var octets = new Octets([1, 2, 3]);
        // The second argument is an end, not a count. An end before the start and an end behind
        // the data raise different exceptions, and Assert.Throws accepts only the exact type.
        Assert.Throws<ArgumentException>(() => octets.Erase(3, 2));
        Assert.Throws<ArgumentOutOfRangeException>(() => octets.Erase(0, 4));
        Assert.Throws<ArgumentException>(() => octets.Append([1], 0, 2));
        Assert.Throws<ArgumentNullException>(() => octets.Append((byte[])null!, 0, 1));
        // A null array is accepted as long as no bytes are asked of it.
        octets.Append((byte[])null!, 0, 0);
        Assert.Equal([1, 2, 3], octets.GetBytes());
    }
}
