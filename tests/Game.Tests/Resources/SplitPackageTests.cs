using Saltmere.Core.Files;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class SplitPackageTests : IDisposable
{
    private readonly TempFolder folder = new();
    private readonly FileSplitAndCombin splitter = new();
    private readonly byte[] bytes = new byte[2500];

    public SplitPackageTests() => new Random(1).NextBytes(bytes);

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_split_file_is_joined_again(bool withTime)
    {
        var file = folder.Write("log.gz", bytes);
        Assert.False(splitter.SplitFile(file, 1023, true, withTime, ".gz"));
        Assert.Single(folder.Files());
        Assert.True(splitter.SplitFile(file, 1024, true, withTime, ".gz"));
        Assert.Equal(withTime ? 1024 : 2500, new FileInfo(file).Length);
        if (!withTime)
            Assert.Equal(
                [
                    "log.gz",
                    "log.gz_00.gz",
                    "log.gz_01.gz",
                    "log.gz_02.gz",
                    "log.gz_PackageCfg.json",
                ],
                folder.Files()
            );
        Assert.StartsWith(
            "{\"mapHashPackageInfo\":{\"" + MD5Util.GetFileMD5(file),
            folder.Read("log.gz_PackageCfg.json")
        );
        Assert.Equal(file + "_full.pack", splitter.CombinFile(file));
        Assert.Equal(bytes, File.ReadAllBytes(file + "_full.pack"));
    }

    [Fact]
    public void Splitting_again_deletes_only_its_own_parts()
    {
        var file = folder.Write("log", bytes);
        folder.Write("log.old", "someone else's");
        folder.Write("catalog", "someone else's");
        splitter.SplitFile(file, 1024, false, false, "");
        splitter.SplitFile(file, 2048, true, false, "");
        Assert.Equal(
            ["catalog", "log", "log.old", "log_00", "log_01", "log_PackageCfg.json"],
            folder.Files()
        );
    }

    [Theory]
    [InlineData("changed")]
    [InlineData("missing")]
    [InlineData("outside")]
    public void A_damaged_part_joins_nothing(string fault)
    {
        var file = folder.Write("sub/log", bytes);
        splitter.SplitFile(file, 1024, true, false, "");
        if (fault == "changed")
            folder.Write("sub/log_01", "x");
        if (fault == "missing")
            File.Delete(folder["sub/log_01"]);
        if (fault == "outside")
        {
            File.Move(folder["sub/log_01"], folder["log_01"]);
            var list = folder.Read("sub/log_PackageCfg.json").Replace("log_01", "../log_01");
            folder.Write("sub/log_PackageCfg.json", list);
        }
        Assert.Equal(file, splitter.CombinFile(file));
        Assert.False(File.Exists(file + "_full.pack"));
    }

    [Theory]
    [InlineData(true, new[] { "begin", "error", "bad False", "all False" })]
    [InlineData(false, new[] { "begin", "error", "all False" })]
    public void A_run_ends_with_the_first_bad_package_or_goes_on(bool isStopping, string[] expected)
    {
        folder.Write("bad", "no archive");
        var good = Package("good");
        var unpacker = new UnpackLzmas();
        unpacker.SetErrorStop(isStopping);
        Assert.True(unpacker.Push(folder["bad"], folder["out"]));
        Assert.True(unpacker.Push(good, folder["out"]));
        Assert.False(unpacker.Push(good, folder["out"]));
        var heard = new Listener();
        Assert.True(unpacker.StartAsync(heard));
        heard.Wait();
        Assert.Equal(expected, heard.Lines);
        Assert.Equal(isStopping ? [] : ["a.txt"], folder.Files("out"));
        Assert.Single(unpacker.TakeNowErrorInfo()!);
        Assert.Null(unpacker.TakeNowErrorInfo());
    }

    [Fact]
    public void A_split_package_is_joined_and_extracted()
    {
        var package = Package("big");
        new FileSplitAndCombin().SplitFile(package, 1024, true, true, "");
        var unpacker = new UnpackLzmas();
        unpacker.Push(package, folder["out"]);
        var heard = new Listener();
        unpacker.StartAsync(heard);
        heard.Wait();
        Assert.Equal(["begin", "big True", "all True"], heard.Lines);
        Assert.Equal(bytes, File.ReadAllBytes(folder["out/a.txt"]));
        Assert.Equal("100.00", unpacker.GetNowTotalPercent());
    }

    private string Package(string name)
    {
        folder.Write(name + "_in/a.txt", bytes);
        var septa = new SeptaGo { archiveFileName = folder[name] };
        septa.fileNames.Add(folder[name + "_in"]);
        Assert.True(septa.CompressFiles());
        return folder[name];
    }

    private sealed class Listener : IUnpackLzmasCB
    {
        private readonly ManualResetEventSlim end = new();

        public List<string> Lines { get; } = [];

        public void Wait() => Assert.True(end.Wait(TimeSpan.FromMinutes(1)));

        public void OnBegin() => Lines.Add("begin");

        public void OnPercent(float fNowTotalPercent) { }

        public void OnFinishedOne(string path, bool bSuccess) =>
            Lines.Add($"{Path.GetFileName(path)} {bSuccess}");

        public void OnFinishedAll(bool bSuccess)
        {
            Lines.Add("all " + bSuccess);
            end.Set();
        }

        public void OnError(string strError) => Lines.Add("error");
    }
}
