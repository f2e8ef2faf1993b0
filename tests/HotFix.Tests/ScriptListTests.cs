/*
 * Signs a list with one script and checks what ScriptList then allows: the listed bytes at the
 * listed path, and only under a matching signature, key and number. The constructor makes a key in
 * a fresh temporary folder and signs list number 7; the tests open that list with right and wrong
 * inputs. Dispose releases the signer before it deletes the folder.
 */
using System.Text;

namespace Saltmere.HotFix.Tests;

public sealed class ScriptListTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("scripts").FullName;
    private readonly ScriptSigner signer;
    private readonly byte[] script = Encoding.UTF8.GetBytes("return 1");
    private readonly byte[] list;
    private readonly byte[] signature;

    public ScriptListTests()
    {
        signer = ScriptSigner.OpenOrCreate(Path.Combine(folder, "keys", "scripts.pem"));
        (list, signature) = signer.Sign(7, [("hotlua_scripts/a.lua", script)]);
    }

    public void Dispose()
    {
        signer.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Letter case and the kind of slash in the path make no difference; other bytes or an unlisted
    /// path do.
    /// </summary>
    [Theory]
    [InlineData("hotlua_scripts/a.lua", "return 1", true)]
    [InlineData("HotLua_Scripts\\A.lua", "return 1", true)]
    [InlineData("hotlua_scripts/a.lua", "return 2", false)]
    [InlineData("hotlua_scripts/b.lua", "return 1", false)]
    public void Only_listed_bytes_run_at_their_path(string path, string text, bool allowed)
    {
        // A list with the same number as the last accepted one still opens; with 8 as the last
        // accepted, number 7 is refused.
        var opened = ScriptList.Open(signer.PublicKey, list, signature, lastAccepted: 7)!;
        Assert.Equal(7, opened.Number);
        Assert.Equal(allowed, opened.Allows(path, Encoding.UTF8.GetBytes(text)));
    }

    [Fact]
    public void A_changed_older_or_foreign_list_is_refused()
    {
        var changed = list.ToArray();
        // One flipped bit is enough to break the signature.
        changed[^3] ^= 1;
        using var other = ScriptSigner.OpenOrCreate(Path.Combine(folder, "other.pem"));
        Assert.Null(ScriptList.Open(signer.PublicKey, changed, signature));
        Assert.Null(ScriptList.Open(signer.PublicKey, list, signature, lastAccepted: 8));
        Assert.Null(ScriptList.Open(other.PublicKey, list, signature));
    }

    [Fact]
    public void The_key_is_made_once_and_only_its_owner_reads_it()
    {
        var file = Path.Combine(folder, "keys", "scripts.pem");
        using var again = ScriptSigner.OpenOrCreate(file);
        Assert.Equal(signer.PublicKey, again.PublicKey);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(
                UnixFileMode.UserRead | UnixFileMode.UserWrite,
                File.GetUnixFileMode(file)
            );
    }
}
