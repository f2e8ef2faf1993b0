using System.Text;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>
/// The container of the game data files: a marker, then the file under a fixed keystream. It keeps tables
/// from being plain text on the device; it protects nothing secret.
/// </summary>
public sealed partial class GameDataEncryptor
{
    public const string KeyResource = "data_file_key";

    private static readonly Lazy<GameDataEncryptor> Shared = new(() =>
        new GameDataEncryptor(CUtil.LoadResourceFileNotEmpty(KeyResource)?.Trim())
    );

    private readonly byte[] key;

    /// <param name="key">The text that builder and client share; without one only plain files can be read.</param>
    public GameDataEncryptor(string? key) => this.key = Encoding.Latin1.GetBytes(key ?? "");

    public static GameDataEncryptor Instance => Shared.Value;

    public static ReadOnlySpan<byte> ENCRYPT_S_PREFIX => "@o@tavik"u8;

    /// <summary>Answers the container; the given array holds the ciphertext afterwards.</summary>
    public byte[] Encrypt(byte[] bytes) => AddPrefix(EnDeCrypt(bytes));

    /// <summary>The plain bytes; a file without the marker comes back as it is, with <paramref name="bOK"/> false.</summary>
    public byte[]? Decrypt(byte[]? bytes, out bool bOK)
    {
        var match = MatchPrefix(bytes);
        bOK = match == 0;
        if (bOK && key.Length == 0)
        {
            DebugHelp.LogError("No data file can be read: the text {0} holds no key.", KeyResource);
            return null;
        }
        if (bOK)
            return EnDeCrypt(RemovePrefix(bytes)!);
        DebugHelp.LogError(
            "[Encrypt:Decrypt] no encrypt prefix found, return:{0}  len：{1}.",
            match,
            bytes?.Length ?? 0
        );
        return bytes;
    }

    /// <summary>Applies a fresh keystream in place; doing it twice gives the first bytes back.</summary>
    public byte[] EnDeCrypt(byte[] srcbytes)
    {
        Span<byte> sbox = stackalloc byte[256];
        RC4Initialize(sbox);
        byte i = 0,
            j = 0;
        foreach (ref var value in srcbytes.AsSpan())
        {
            i++;
            var a = sbox[i];
            j += a;
            var b = sbox[j];
            sbox[i] = b;
            sbox[j] = a;
            value ^= sbox[(byte)(a + b)];
        }
        return srcbytes;
    }

    public static byte[] AddPrefix(byte[]? bytes) => [.. ENCRYPT_S_PREFIX, .. bytes ?? []];

    /// <summary>0 when the marker is there, 90 without input, -10 for a short input, -20 for other bytes.</summary>
    public static int MatchPrefix(byte[]? bytes) =>
        bytes == null ? 90
        : bytes.Length < ENCRYPT_S_PREFIX.Length ? -10
        : bytes.AsSpan().StartsWith(ENCRYPT_S_PREFIX) ? 0
        : -20;

    public static byte[]? RemovePrefix(byte[]? bytes) =>
        bytes == null || bytes.Length < ENCRYPT_S_PREFIX.Length
            ? bytes
            : bytes[ENCRYPT_S_PREFIX.Length..];

    /// <summary>The plain bytes of a resolved data file, or null when it can't be read.</summary>
    public static byte[]? readGameDataFile(string path, MD5FileInfo.RES_LOC rc)
    {
        var bytes = CoreIO.readFileBytes(path, rc);
        if (bytes == null)
            DebugHelp.LogApp("[ERROR] readGameDataFile failed.path:{0} ", path);
        var plain = Instance.Decrypt(bytes, out var isMarked);
        if (!isMarked)
            DebugHelp.LogError("failed to decrypt 2. file :{0}.", path);
        return plain;
    }

    public static string? readTextFileAll(string path, MD5FileInfo.RES_LOC rc) =>
        ToText(readGameDataFile(path, rc));

    public static string[]? readTextFile(string path, MD5FileInfo.RES_LOC rc) =>
        readTextFileAll(path, rc)?.Split('\n');

    internal static string? ToText(byte[]? bytes) =>
        bytes == null ? null : Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF').Replace("\r", "");

    private void RC4Initialize(Span<byte> sbox)
    {
        if (key.Length == 0)
            throw new InvalidOperationException($"The text {KeyResource} holds no key");
        for (var i = 0; i < 256; i++)
            sbox[i] = (byte)i;
        byte j = 0;
        for (var i = 0; i < 256; i++)
        {
            j += (byte)(sbox[i] + key[i % key.Length]);
            (sbox[i], sbox[j]) = (sbox[j], sbox[i]);
        }
    }
}
