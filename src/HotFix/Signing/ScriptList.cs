using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Saltmere.HotFix;

/// <summary>
/// The signed list of the scripts that may run, with the digest of each. A script is checked against it right before it runs.
/// </summary>
public sealed class ScriptList
{
    /// <summary>The list's file: a number that rises with each release, then a digest and a path a line.</summary>
    public const string FileName = "scripts.sha256";

    public const string SignatureFileName = FileName + ".sig";

    private readonly Dictionary<string, byte[]> digests = new(StringComparer.OrdinalIgnoreCase);

    private ScriptList(long number) => Number = number;

    /// <summary>Rises with each release; a list with a lower number than the last accepted one is an old release played back.</summary>
    public long Number { get; }

    public int Count => digests.Count;

    /// <summary>
    /// Reads a list when the key's owner signed it and it isn't older than the last accepted one; otherwise answers null.
    /// </summary>
    /// <param name="publicKey">The PEM text that came with the installed program, never with a download.</param>
    public static ScriptList? Open(
        string publicKey,
        ReadOnlySpan<byte> list,
        ReadOnlySpan<byte> signature,
        long lastAccepted = 0
    )
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(publicKey);
        if (!key.VerifyData(list, signature, HashAlgorithmName.SHA256))
            return null;
        var lines = Encoding
            .UTF8.GetString(list)
            .Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var opened = new ScriptList(long.Parse(lines[0], CultureInfo.InvariantCulture));
        foreach (var line in lines.AsSpan(1))
        {
            var gap = line.IndexOf(' ');
            opened.digests[line[(gap + 1)..]] = Convert.FromHexString(line.AsSpan(0, gap));
        }
        return opened.Number < lastAccepted ? null : opened;
    }

    /// <summary>Whether the release has a script at this path.</summary>
    public bool Names(string path) => digests.ContainsKey(path.Replace('\\', '/'));

    /// <summary>Whether exactly these bytes may run as the script at this path.</summary>
    public bool Allows(string path, ReadOnlySpan<byte> script)
    {
        Span<byte> digest = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(script, digest);
        return digests.TryGetValue(path.Replace('\\', '/'), out var listed)
            && digest.SequenceEqual(listed);
    }
}
