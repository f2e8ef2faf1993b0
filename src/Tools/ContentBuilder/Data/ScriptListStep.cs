using System.Text;
using Saltmere.ContentBuilder.Building;
using Saltmere.HotFix;

namespace Saltmere.ContentBuilder.Data;

/// <summary>
/// Lists and signs the scripts that the game may run. The private key stays with whoever builds: beside the
/// user's own files, or where SALTMERE_SCRIPT_KEY says.
/// </summary>
public sealed class ScriptListStep : IStep
{
    private const string PublicKey = ResourceStep.Folder + "script_key.pem";

    private static string PrivateKeyFile =>
        Environment.GetEnvironmentVariable("SALTMERE_SCRIPT_KEY")
        ?? Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Saltmere",
            "keys",
            "script_key.pem"
        );

    public IEnumerable<Job> Plan(Build build)
    {
        var scripts = build.Files(DataFileStep.Source, ".lua");
        using var signer = ScriptSigner.OpenOrCreate(PrivateKeyFile);
        var publicKey = signer.PublicKey;
        var signed = new Lazy<(byte[] List, byte[] Signature)>(() => Sign(build, scripts));
        yield return new Job(
            PublicKey,
            [],
            making => making.Write(Encoding.ASCII.GetBytes(publicKey))
        )
        {
            Key = publicKey,
        };
        yield return new Job(
            DataFileStep.Folder + ScriptList.FileName,
            scripts,
            making => making.Write(signed.Value.List)
        )
        {
            Key = publicKey,
        };
        yield return new Job(
            DataFileStep.Folder + ScriptList.SignatureFileName,
            scripts,
            making => making.Write(signed.Value.Signature)
        )
        {
            Key = publicKey,
        };
    }

    private static (byte[] List, byte[] Signature) Sign(Build build, IEnumerable<string> scripts)
    {
        using var signer = ScriptSigner.OpenOrCreate(PrivateKeyFile);
        var folder = Path.Combine(build.Source, DataFileStep.Source);
        // Seconds rise by themselves, on every machine that builds.
        return signer.Sign(
            DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
            scripts.Select(file => (DataFileStep.NameOf(file, folder), File.ReadAllBytes(file)))
        );
    }
}
