using System.Text;
using Saltmere.ContentBuilder.Building;
using Saltmere.Core.Util;
using Saltmere.HotFix;

namespace Saltmere.ContentBuilder.Data;

/// <summary>
/// Lists and signs the scripts that the game may run. The private key stays with whoever builds: beside the
/// user's own files, or where SALTMERE_SCRIPT_KEY says.
/// </summary>
public sealed class ScriptListStep : IStep
{
    private const string PublicKey = ResourceStep.Folder + "script_key.pem";
    private const string List = DataFileStep.Folder + ScriptList.FileName;
    private const string Signature = DataFileStep.Folder + ScriptList.SignatureFileName;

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
        // A list that stayed alone would get the signature of another one, with a later number.
        string[] pair = [Path.Combine(build.Output, List), Path.Combine(build.Output, Signature)];
        if (!Array.TrueForAll(pair, File.Exists))
            Array.ForEach(pair, CUtil.DeleteFile);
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
        yield return new Job(List, scripts, making => making.Write(signed.Value.List))
        {
            Key = publicKey,
        };
        yield return new Job(Signature, scripts, making => making.Write(signed.Value.Signature))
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
