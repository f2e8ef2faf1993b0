using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;
using Saltmere.Core.Net;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Chance;

/// <summary>One direction of a connection.</summary>
/// <param name="joins">Whether what was said in several frames may arrive in one.</param>
/// <param name="listen">Hears how each packet begins, as soon as it is said.</param>
internal sealed class Way(Socket from, Socket to, bool joins, Action<string> listen)
{
    /// <summary>So many letters say what a packet is about.</summary>
    private const int Opening = 200;

    /// <summary>Bytes that come through in one frame; so many are always read at once.</summary>
    private const int Width = 16 << 10;

    private readonly byte[] input = new byte[64 << 10];
    private readonly Octets said = new();
    private readonly Queue<(double Due, byte[] Bytes, int Number)> under = new();
    private int whole;
    private double last;

    /// <summary>The number of the last packet that was said.</summary>
    public int Heard { get; private set; }

    /// <summary>The number of the last packet that has arrived.</summary>
    public int Delivered { get; private set; }

    public bool HasEnded { get; private set; }

    public bool IsEmpty => under.Count == 0;

    /// <summary>Listens until all is said.</summary>
    public void Hear(Func<bool> isAll) =>
        BadLine.Await(() =>
        {
            Read();
            return HasEnded || isAll();
        });

    /// <summary>What was said in one frame travels together, and nothing overtakes.</summary>
    public void Send(Func<double> findArrival)
    {
        if (whole == 0)
            return;
        last = Math.Max(last, findArrival());
        foreach (var part in said.ByteArray[..whole].Chunk(Width))
            under.Enqueue((last, part, Heard));
        said.Erase(0, whole);
        whole = 0;
    }

    /// <summary>Hands over what has arrived, and answers whether anything has.</summary>
    public bool Deliver()
    {
        var bytes = new List<byte>();
        var first = under.TryPeek(out var head) ? head.Number : 0;
        while (
            under.TryPeek(out var next)
            && next.Due <= Clock.Now
            && (joins || next.Number == first)
            && bytes.Count + next.Bytes.Length <= Width
        )
        {
            bytes.AddRange(next.Bytes);
            under.Dequeue();
            if (under.Count == 0 || under.Peek().Number != next.Number)
                Delivered = next.Number;
        }
        if (bytes.Count == 0)
            return false;
        try
        {
            to.Send([.. bytes]);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            HasEnded = true;
        }
        return true;
    }

    public void Close()
    {
        HasEnded = true;
        from.Dispose();
    }

    private void Read()
    {
        try
        {
            while (from.Poll(0, SelectMode.SelectRead))
            {
                var count = from.Receive(input);
                if (HasEnded = count == 0)
                    return;
                said.Append(input.AsSpan(0, count));
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            HasEnded = true;
        }
        while (said.Count - whole >= PKG_HEAD.PKG_HDR_SIZE)
        {
            var packet = said.ByteArray.AsSpan(whole, said.Count - whole);
            var size = BinaryPrimitives.ReadInt32LittleEndian(packet);
            if (size > packet.Length)
                return;
            Heard = BinaryPrimitives.ReadInt32LittleEndian(packet[17..]);
            whole += size;
            var body = packet[PKG_HEAD.PKG_HDR_SIZE..size];
            listen(Encoding.Latin1.GetString(body[..Math.Min(body.Length, Opening)]));
        }
    }
}
