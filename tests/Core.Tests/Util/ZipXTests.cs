using System.Text;
using ICSharpCode.SharpZipLib.Zip;
using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Util;

public sealed class ZipXTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly string folder = Directory.CreateTempSubdirectory("Zip").FullName;
    private readonly Listener heard = new();

    private string Archive => Path.Combine(folder, "x.zip");

    private string Target => Path.Combine(folder, "target");

    public void Dispose()
    {
        app.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_folder_is_packed_with_its_tree()
    {
        Write("a/x.txt", "x");
        Write("a/b/y.txt", "y");
        Write("a/left/z.txt", "z");
        heard.Refused = "a/left/";
        Assert.True(ZipX.Instance.Zip([Path.Combine(folder, "a")], Archive, "", heard));
        using (var zip = new ZipFile(Archive))
            Assert.Equal(
                ["a/", "a/x.txt", "a/b/", "a/b/y.txt"],
                zip.Cast<ZipEntry>().Select(entry => entry.Name)
            );
        Assert.Equal("zipped True", heard.Lines.Last());
        Assert.False(ZipX.Instance.Zip([Path.Combine(folder, "none")], Archive, "", heard));
        Assert.Equal("zipped False", heard.Lines.Last());
    }

    [Fact]
    public void A_full_disk_ends_the_packing_once()
    {
        if (!File.Exists("/dev/full"))
            return;
        Directory.CreateDirectory(Path.Combine(folder, "a"));
        var noise = new byte[100_000];
        new Random(1).NextBytes(noise);
        File.WriteAllBytes(Path.Combine(folder, "a/noise"), noise);
        File.CreateSymbolicLink(Archive, "/dev/full");
        Assert.False(ZipX.Instance.Zip([Path.Combine(folder, "a")], Archive, "", heard));
        Assert.Equal("zipped False", Assert.Single(heard.Lines, line => line.StartsWith("zipped")));
        Assert.False(File.Exists(Archive));
    }

    [Theory]
    [InlineData("")]
    [InlineData("secret")]
    public void One_file_comes_out_a_frame(string password)
    {
        Write("in/1", "one");
        Write("in/2", "two");
        Write("in/3", "three");
        Write("in/deep/4", "four");
        ZipX.Instance.ZipFileInDir(Path.Combine(folder, "in"), Archive, password);
        Assert.True(ZipX.Instance.Unzip(Archive, Target, password, heard));
        for (var files = 1; files <= 4; files++, app.Step())
            Assert.Equal(
                files,
                Directory.GetFiles(Target, "*", SearchOption.AllDirectories).Length
            );
        Assert.Equal("four", File.ReadAllText(Path.Combine(Target, "deep/4")));
        Assert.Equal(["end True"], heard.Ends);
    }

    [Theory]
    [InlineData("../out.txt")]
    [InlineData("/tmp/abcde")]
    public void Names_that_lead_out_of_the_folder_are_refused(string name)
    {
        // The library cleans names as it writes, so the bad one is put in afterwards.
        const string Placeholder = "0123456789";
        Write("in/" + Placeholder, "x");
        ZipX.Instance.ZipFileInDir(Path.Combine(folder, "in"), Archive);
        var bytes = Encoding.Latin1.GetString(File.ReadAllBytes(Archive));
        File.WriteAllBytes(Archive, Encoding.Latin1.GetBytes(bytes.Replace(Placeholder, name)));

        ZipX.Instance.Unzip(Archive, Target, "", heard);
        app.Step();
        app.Step();
        Assert.Equal(["end False", "end True"], heard.Ends);
        Assert.False(File.Exists(Path.Combine(Target, name)));
    }

    [Fact]
    public void A_chain_goes_on_once_for_each_archive_whatever_failed_in_it()
    {
        Write("in/a", "a");
        Write("in/b", "b");
        ZipX.Instance.ZipFileInDir(Path.Combine(folder, "in"), Archive);
        // A folder stands where the first file is to go.
        Directory.CreateDirectory(Path.Combine(Target, "a"));
        var damaged = Path.Combine(folder, "damaged.zip");
        File.WriteAllBytes(damaged, File.ReadAllBytes(Archive)[..40]);
        Write("good/c", "c");
        var good = Path.Combine(folder, "good.zip");
        ZipX.Instance.ZipFileInDir(Path.Combine(folder, "good"), good);

        string[] archives = [Archive, damaged, Path.Combine(folder, "missing.zip"), good];
        ZipX.Instance.UnzipFiles(archives, Target, "", heard);
        app.StepUntil(() => heard.Ends.Contains("all"));
        app.Step();
        Assert.Equal(["one False", "one False", "one False", "one True", "all"], heard.Ends);
        Assert.Equal("b", File.ReadAllText(Path.Combine(Target, "b")));
        Assert.Equal("c", File.ReadAllText(Path.Combine(Target, "c")));
    }

    private void Write(string name, string text)
    {
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private sealed class Listener : ZipCallback, IUnzipCallback, IUnzipMultiCallback
    {
        public List<string> Lines { get; } = [];

        public List<string> Ends { get; } = [];

        public string Refused { get; set; } = "";

        public bool OnPreZip(string file) => file != Refused;

        public void OnPostZip(string file) => Lines.Add(file);

        public void OnZipFinished(bool _result) => Lines.Add("zipped " + _result);

        public bool OnPreUnzip(string file) => file != Refused;

        public void OnPostUnzip(string file) => Lines.Add(file);

        public void OnUnzipFinished(bool _result) => Ends.Add("end " + _result);

        public void OnUnzipFinishedOne(bool _result) => Ends.Add("one " + _result);

        public void OnUnzipFinishedAll() => Ends.Add("all");

        public void OnUnzipProgress(long lenUnzipped, long lenTotal) { }

        public void OnUnzipProgressOne(string file, long lenUnzipped, long lenFileSize) { }
    }
}
