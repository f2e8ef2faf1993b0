using System.Buffers.Binary;
using System.Globalization;
using SharpCompress.Compressors.LZMA;

namespace Saltmere.Game.Resources;

/// <summary>Single files in the LZMA-alone layout: properties, dictionary size, length, stream.</summary>
public sealed class LzmaGo
{
    private const int HeaderSize = 13;
    private const int DictionarySize = 1 << 22;
    private const int FastBytes = 32;

    private LzmaGo() { }

    public static LzmaGo Instance { get; } = new();

    /// <summary>Told about one file, on the thread that works on it.</summary>
    public interface ICallback
    {
        void OnBegin(long lFileLength);

        void OnPercent(long lProcessSize, long lTotalSize, string strPrecent);

        void OnFinished(bool bSuccess, string? strErrorInfo);
    }

    public void Compress(string strInFilePath, string strOutFilePath, ICallback? cb)
    {
        try
        {
            using var input = File.OpenRead(strInFilePath);
            using (var output = File.Create(strOutFilePath))
            {
                cb?.OnBegin(input.Length);
                var settings = new LzmaEncoderProperties(false, DictionarySize, FastBytes);
                using var coder = LzmaStream.Create(settings, false, output);
                Span<byte> length = stackalloc byte[8];
                BinaryPrimitives.WriteInt64LittleEndian(length, input.Length);
                output.Write(coder.Properties);
                output.Write(length);
                Copy(input, coder, input.Length, cb);
            }
        }
        catch (Exception failure)
        {
            cb?.OnFinished(false, $"[LzmaGo] compress file failed error [{failure}]");
            return;
        }
        cb?.OnFinished(true, null);
    }

    /// <summary>Decompresses from an open file and closes it.</summary>
    public void Decompress(FileStream inputFS, string strOutFilePath, ICallback? cb)
    {
        try
        {
            using (inputFS)
            using (var output = File.Create(strOutFilePath))
            {
                var header = new byte[HeaderSize];
                inputFS.ReadExactly(header);
                var length = BinaryPrimitives.ReadInt64LittleEndian(header.AsSpan(5));
                if (length < 0)
                    throw new InvalidDataException("The header holds no length");
                cb?.OnBegin(length);
                // The library takes an empty stream for a damaged one.
                if (length != 0)
                {
                    using var coder = LzmaStream.Create(
                        header[..5],
                        inputFS,
                        inputFS.Length - HeaderSize,
                        length,
                        true
                    );
                    Copy(coder, output, length, cb);
                }
            }
        }
        catch (Exception failure)
        {
            Fail(inputFS.Name, strOutFilePath, failure, cb);
            return;
        }
        cb?.OnFinished(true, null);
    }

    public void Decompress(string strInFilePath, string strOutFilePath, ICallback? cb)
    {
        FileStream input;
        try
        {
            input = File.OpenRead(strInFilePath);
        }
        catch (Exception failure)
        {
            Fail(strInFilePath, strOutFilePath, failure, cb);
            return;
        }
        Decompress(input, strOutFilePath, cb);
    }

    public void CompressAsync(string strInFilePath, string strOutFilePath, ICallback? cb) =>
        Worker.Start("Compress LZMA", () => Compress(strInFilePath, strOutFilePath, cb));

    public void DecompressAsync(string strInFilePath, string strOutFilePath, ICallback? cb) =>
        Worker.Start("Decompress LZMA", () => Decompress(strInFilePath, strOutFilePath, cb));

    private static void Fail(string input, string output, Exception failure, ICallback? callback) =>
        callback?.OnFinished(
            false,
            $"[LzmaGo] decompress file [{input}] to [{output}] failed error: [{failure}]"
        );

    private static void Copy(Stream from, Stream to, long length, ICallback? callback)
    {
        var block = new byte[65536];
        for (long done = 0; done < length; )
        {
            var count = from.Read(block, 0, (int)Math.Min(block.Length, length - done));
            if (count <= 0)
                throw new EndOfStreamException($"{done} of {length} bytes");
            to.Write(block, 0, count);
            done += count;
            var percent = MathF.Round((float)done / length * 100, 2);
            callback?.OnPercent(done, length, percent.ToString(CultureInfo.InvariantCulture));
        }
    }
}
