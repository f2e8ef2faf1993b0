using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Saltmere.HotFix;

/// <summary>Writes and signs the list of scripts, on the machine that builds the content.</summary>
public sealed class ScriptSigner : IDisposable
{
    private readonly ECDsa key;

    private ScriptSigner(ECDsa key) => this.key = key;

    /// <summary>The PEM text that the installed program carries.</summary>
    public string PublicKey => key.ExportSubjectPublicKeyInfoPem();

    /// <summary>Reads the private key from a file that only its owner can read; the first use makes it.</summary>
    public static ScriptSigner OpenOrCreate(string keyFile)
    {
        if (!File.Exists(keyFile))
            Create(keyFile);
        var key = ECDsa.Create();
        key.ImportFromPem(File.ReadAllText(keyFile));
        return new ScriptSigner(key);
    }

    /// <param name="number">Higher than that of the last release.</param>
    /// <param name="scripts">Each script's path as the game names it, and the bytes that will run.</param>
    public (byte[] List, byte[] Signature) Sign(
        long number,
        IEnumerable<(string Path, byte[] Script)> scripts
    )
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{number}\n");
        foreach (var (path, script) in scripts.OrderBy(each => each.Path, StringComparer.Ordinal))
        {
            if (path.Contains('\n'))
                throw new ArgumentException($"A script's path can't hold a line end: {path}");
            text.Append(Convert.ToHexString(SHA256.HashData(script))).Append(' ');
            text.Append(path.Replace('\\', '/')).Append('\n');
        }
        var list = Encoding.UTF8.GetBytes(text.ToString());
        return (list, key.SignData(list, HashAlgorithmName.SHA256));
    }

    public void Dispose() => key.Dispose();

    private static void Create(string keyFile)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(keyFile))!;
        Directory.CreateDirectory(folder);
        using var made = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var own = Path.Combine(folder, Path.GetRandomFileName());
        var options = new FileStreamOptions
        {
            Mode = FileMode.CreateNew,
            Access = FileAccess.Write,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var writer = new StreamWriter(own, options))
            writer.Write(made.ExportPkcs8PrivateKeyPem());
        try
        {
            File.Move(own, keyFile);
        }
        catch (IOException) when (File.Exists(keyFile))
        {
            File.Delete(own); // another build made it at the same moment
        }
    }
}
