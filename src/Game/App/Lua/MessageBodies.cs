using System.IO.Compression;
using System.Text;
using MessagePack;

namespace Saltmere.Game.Lua;

/// <summary>Message bodies that the scripts turn into JSON texts.</summary>
public static class MessageBodies
{
    /// <summary>A body that unpacks to more is no message.</summary>
    private const int MostBytes = 64 << 20;

    /// <summary>A text in gzip form.</summary>
    public static string UnpackText(byte[] body)
    {
        using var packed = new GZipStream(new MemoryStream(body), CompressionMode.Decompress);
        using var text = new MemoryStream();
        var block = new byte[64 << 10];
        for (int read; (read = packed.Read(block)) > 0; )
        {
            if (text.Length + read > MostBytes)
                throw new InvalidDataException($"A message unpacks to more than {MostBytes} bytes");
            text.Write(block, 0, read);
        }
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    /// <summary>A table in MessagePack form.</summary>
    public static string TableToJson(byte[] body) =>
        MessagePackSerializer.ConvertToJson(
            body,
            MessagePackSerializerOptions.Standard.WithSecurity(MessagePackSecurity.UntrustedData)
        );
}
