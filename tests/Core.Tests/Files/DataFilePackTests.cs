using System.Text;
using Saltmere.Core.Files;

namespace Saltmere.Core.Tests.Files;

public sealed class DataFilePackTests : IDisposable
{
    private readonly Installation game = new();
    private readonly string folder = Directory.CreateTempSubdirectory("Pack").FullName;

    private string Pack => Path.Combine(folder, "out/files.pak");

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_pack_has_its_fixed_form()
    {
        Installation.Write(folder, "in/A/b.txt", "xyz");
        Installation.Write(folder, "in/.svn/entries", "x");
        Installation.Write(folder, "in/wc.db", "x");
        Installation.Write(folder, "in/c.meta", "x");
        new DataFilePack().PackCreate(Path.Combine(folder, "in"), Pack, extExclude: [".meta"]);
        Assert.Equal(
            "\b\0\0\0DataPack\u0001\0\0\0\u0012\0\0\0\a\0\0\0A/b.txt\u0003\0\0\0xyz",
            Encoding.ASCII.GetString(File.ReadAllBytes(Pack))
        );
    }

    [Fact]
    public void An_empty_folder_gives_twenty_bytes()
    {
        Directory.CreateDirectory(Path.Combine(folder, "in"));
        new DataFilePack().PackCreate(Path.Combine(folder, "in"), Pack);
        Assert.Equal(20, new FileInfo(Pack).Length);
        Assert.True(new DataFilePack().DoPackLoad(Pack, false, null));
    }

    [Theory]
    [InlineData("no pack at all")]
    [InlineData("\b\0\0\0DataPack\u0001\0\0\0\u0010\0\0\0\a\0\0\0A/b.txt\u0003\0\0\0x")]
    [InlineData("\b\0\0\0DataPack\u0001\0\0\0\u0010\0\0\0\xff\xff\xff\xff")]
    [InlineData("\b\0\0\0DataPack\u0002\0\0\0\0\0\0\0\u0001\0\0\0a\0\0\0\0\u0001\0\0\0a\0\0\0\0")]
    [InlineData("\b\0")]
    public void A_damaged_pack_loads_nothing(string content)
    {
        var pack = new DataFilePack();
        Assert.False(pack.DoPackLoad("x", true, Encoding.Latin1.GetBytes(content)));
        Assert.Null(pack.GetFileBytes("a"));
    }

    [Fact]
    public void A_version_is_unpacked_once_and_only_inside_its_folder()
    {
        Installation.Write(folder, "in/a/b.txt", "xyz");
        Installation.Write(folder, "in/__/c.txt", "out");
        new DataFilePack().PackCreate(Path.Combine(folder, "in"), Pack);
        var bytes = Encoding.Latin1.GetString(File.ReadAllBytes(Pack)).Replace("__/", "../");
        File.WriteAllBytes(Pack, Encoding.Latin1.GetBytes(bytes));

        var target = Path.Combine(folder, "target");
        bool? result = null;
        new DataFilePack().Unpack(Pack, target, false, false, (_, _, ok) => result = ok);
        game.App.StepUntil(() => result != null);
        Assert.True(result);
        Assert.Equal("xyz", File.ReadAllText(Path.Combine(target, "a/b.txt")));
        Assert.False(File.Exists(Path.Combine(folder, "c.txt")));

        File.Delete(Path.Combine(target, "a/b.txt"));
        Assert.True(new DataFilePack().DoUnpack(Pack, target, false, false));
        Assert.False(File.Exists(Path.Combine(target, "a/b.txt")));
    }

    [Fact]
    public void A_merge_takes_what_the_packs_list_has_newer()
    {
        game.Start();
        Installation.Write(folder, "in/data/a", "new a");
        Installation.Write(folder, "in/data/b", "b");
        Md5Util.ExportMD5(Path.Combine(folder, "in"), (_, _) => { });
        new DataFilePack().PackCreate(Path.Combine(folder, "in"), Pack);
        var local = AssetProfile.Instance.md5_from_local;
        local["data/b"] = new("data/b", MD5Util.GetBytesMD5("b"u8.ToArray()), 1, 1);

        var pack = new DataFilePack();
        bool? result = null;
        pack.PackLoad(Pack, false, (_, _) => pack.MergeFileToLocal((_, ok) => result = ok));
        game.App.StepUntil(() => result != null);
        Assert.True(result);
        Assert.Equal("new a", CoreIO.readCachedFileText("data/a"));
        Assert.Equal("", CoreIO.readCachedFileText("data/b"));
        Installation.Restart();
        Assert.Equal(["data/a"], AssetProfile.Instance.md5_from_local.Keys);
    }

    [Theory]
    [InlineData("")]
    [InlineData("a text, a text, a text")]
    public void A_gzipped_file_comes_back(string text)
    {
        Installation.Write(folder, "plain", text);
        DataZip.ZipFile(Path.Combine(folder, "plain"), Path.Combine(folder, "zipped"));
        Assert.Equal([0x1f, 0x8b], File.ReadAllBytes(Path.Combine(folder, "zipped"))[..2]);
        DataZip.UnzipFile(Path.Combine(folder, "zipped"), Path.Combine(folder, "again"));
        Assert.Equal(text, File.ReadAllText(Path.Combine(folder, "again")));
    }
}
