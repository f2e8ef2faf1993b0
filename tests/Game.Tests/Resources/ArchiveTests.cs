/*
 * Checks that zip, LZMA, 7z and gzip archives give back what was packed, and that broken ones are
 * refused. The tests lay out files in a TempFolder, pack them, unpack them beside the originals
 * and compare names or bytes. The nested Listener goes into the calls as their callback and turns
 * reports into short lines, so that a test can assert their order and number. Where the work may
 * outlast the call that starts it, Listener.Wait must come before the lines are read.
 */
using ICSharpCode.SharpZipLib.Zip;
using Saltmere.Core.Files;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class ArchiveTests : IDisposable
{
    private readonly TempFolder folder = new();
    private readonly Listener heard = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_zipped_folder_comes_out_again()
    {
        folder.Write("data/a.txt", "a");
        folder.Write("data/b/c.txt", "c");
        Assert.True(ZipGo.Instance.Zip([folder["data"]], folder["x.zip"], "pass", null, 9));
        Assert.True(ZipGo.Instance.Unzip(folder["x.zip"], folder["out"], "pass", heard));
        Assert.Equal(["data/a.txt", "data/b/c.txt"], folder.Files("out"));
        // Folders are reported as entries of their own, ahead of their contents, and the names
        // begin with the name of the zipped folder itself.
        Assert.Equal(
            ["begin", "data/", "data/a.txt", "data/b/", "data/b/c.txt", "end True"],
            heard.Lines
        );
    }

    [Theory]
    [InlineData("missing.zip")]
    [InlineData("text.zip")]
    [InlineData("")]
    public void What_is_no_archive_is_reported_once(string name)
    {
        folder.Write("text.zip", "A text, and no archive");
        // The empty name goes in as an empty path and isn't resolved against the folder.
        var path = name == "" ? "" : folder[name];
        Assert.False(ZipGo.Instance.Unzip(path, folder["out"], null, heard));
        // Whether "begin" was reported before the failure is left open; what counts is a single
        // "end False".
        Assert.Equal(["end False"], heard.Lines.Where(line => line != "begin"));
        Assert.Empty(folder.Files("out"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    [InlineData(300_000)]
    public void A_file_survives_the_LZMA_layout(int size)
    {
        var bytes = new byte[size];
        // The first half is noise and the rest stays zero: 300,000 bytes hold 150,000 that hardly
        // compress and 150,000 that compress well. The size is also the seed, so a failure can be
        // repeated.
        new Random(size).NextBytes(bytes.AsSpan(0, size / 2));
        LzmaGo.Instance.Compress(folder.Write("in", bytes), folder["in.lzma"], heard);
        // The LZMA header takes 13 bytes: one for the properties, where 0x5D is 93 = (2 * 5 + 0) *
        // 9 + 3, four for the dictionary size, here 4 MiB, and eight for the unpacked length.
        var header = File.ReadAllBytes(folder["in.lzma"])[..13];
        Assert.Equal(0x5D, header[0]);
        Assert.Equal(1 << 22, BitConverter.ToInt32(header, 1));
        Assert.Equal(size, BitConverter.ToInt64(header, 5));
        LzmaGo.Instance.Decompress(folder["in.lzma"], folder["out"], heard);
        Assert.Equal(bytes, File.ReadAllBytes(folder["out"]));
        // There is no Wait here, so both calls must have reported by the time they return.
        Assert.Equal(["end True", "end True"], heard.Lines);
    }

    [Theory]
    [InlineData(true, "end True")]
    [InlineData(false, "end False")]
    public void A_chain_ends_once_and_leaves_nothing_between(bool isGood, string end)
    {
        folder.Write("data/a.txt", "a");
        // The preparing calls get no listener, because their "end" would set its event and Wait
        // would return before the chain is done.
        ZipGo.Instance.Zip([folder["data"]], folder["x.zip"], null, null, 6);
        LzmaGo.Instance.Compress(folder["x.zip"], folder["x.lzma"], null);
        // The cut at 60 bytes leaves the 13-byte header whole and 47 bytes of data, so the failure
        // comes while decoding. An archive shorter than 60 bytes would make the slice throw.
        if (!isGood)
            File.WriteAllBytes(folder["x.lzma"], File.ReadAllBytes(folder["x.lzma"])[..60]);
        ZipGo.Instance.LzmaFolderDecompressAsync(folder["x.lzma"], folder["out"], heard);
        heard.Wait();
        Assert.Equal(end, heard.Lines.Last());
        Assert.Equal(isGood ? ["data/a.txt"] : [], folder.Files("out"));
        Assert.False(File.Exists(folder["x.lzma.zip"]));
    }

    [Fact]
    public void A_7z_archive_keeps_its_tree_and_extracts_chosen_names()
    {
        folder.Write("data/a.txt", "a");
        folder.Write("data/b/c.txt", "c");
        Directory.CreateDirectory(folder["data/b/empty"]);
        ZipGo.Instance.LzmaFolderCompress(folder["data"], folder["x.7z"], heard);
        heard.Wait();
        Assert.Equal("end True", heard.Lines.Last());

        var septa = new SeptaGo { archiveFileName = folder["x.7z"], outputPath = folder["all"] };
        septa.SetCallBack(heard);
        septa.ExtractFiles(true);
        // Unlike the zip above, the 7z archive holds paths relative to the packed folder, without
        // a leading "data/".
        Assert.Equal(["a.txt", "b/c.txt"], folder.Files("all"));
        Assert.True(Directory.Exists(folder["all/b/empty"]));
        septa = new SeptaGo { archiveFileName = folder["x.7z"], outputPath = folder["one"] };
        septa.fileNames.Add("b/c.txt");
        septa.ExtractFiles(false);
        // Extracted with false, the chosen b/c.txt lands directly in the output folder as c.txt.
        Assert.Equal(["c.txt"], folder.Files("one"));

        septa = new SeptaGo { archiveFileName = folder["missing"] };
        septa.SetCallBack(heard);
        septa.ExtractFiles(true);
        Assert.Equal("error", heard.Lines.Last());
    }

    [Theory]
    [InlineData("x.gz")]
    [InlineData("x.zip")]
    [InlineData("x.7z")]
    public void A_damaged_archive_never_counts_as_good(string name)
    {
        // One seeded generator makes both the texts and the damage, so another draw added before
        // the loop changes the damage that is tried.
        var random = new Random(1);
        var texts = Enumerable
            .Range(0, 3)
            .Select(_ => string.Concat(Enumerable.Range(0, 2000).Select(_ => random.Next(99))))
            .ToArray();
        foreach (var (number, text) in texts.Index())
            folder.Write($"data/{number}", text);
        if (name == "x.gz")
            DataZip.ZipFile(folder["data/0"], folder[name]);
        else if (name == "x.zip")
            ZipGo.Instance.Zip(Directory.GetFiles(folder["data"]), folder[name], null, null, 9);
        else
            new SeptaGo
            {
                archiveFileName = folder[name],
                fileNames = { folder["data"] },
            }.CompressFiles();
        var whole = File.ReadAllBytes(folder[name]);
        // Without this check the test would also pass if the archive were refused undamaged.
        Assert.True(IsGood());
        var passed = 0;
        for (var i = 0; i < 200; i++)
        {
            // Even rounds keep the length and flip one bit; odd rounds cut the archive to between
            // 0 and Length - 1 bytes. The range copies the array, so damage doesn't add up from
            // round to round.
            var damaged = whole[..(i % 2 == 0 ? whole.Length : random.Next(whole.Length))];
            if (i % 2 == 0)
                damaged[random.Next(whole.Length)] ^= (byte)(1 << random.Next(8));
            File.WriteAllBytes(folder[name], damaged);
            if (!IsGood())
                continue;
            passed++;
            // Times and flags may be damaged without harm.
            var wanted = name == "x.gz" ? texts[..1] : texts;
            Assert.Equal(wanted, folder.Files("out").Select(file => folder.Read("out/" + file)));
        }
        // The upper bound is what can fail: at most 40 of the 200 damaged archives may unpack, and
        // those have already shown the right texts.
        Assert.InRange(passed, 0, 40);

        // Unpacks into an emptied folder with an emptied listener, since files or an "error" line
        // from the round before would falsify the answer. A refusal is a false result, an "error"
        // line or an InvalidDataException; other exceptions fail the test.
        bool IsGood()
        {
            if (Directory.Exists(folder["out"]))
                Directory.Delete(folder["out"], true);
            Directory.CreateDirectory(folder["out"]);
            heard.Lines.Clear();
            try
            {
                if (name == "x.gz")
                    return DataZip.UnzipFile(folder[name], folder["out/0"]);
                if (name == "x.zip")
                    return ZipGo.Instance.Unzip(folder[name], folder["out"], null, heard);
                var septa = new SeptaGo
                {
                    archiveFileName = folder[name],
                    outputPath = folder["out"],
                };
                septa.SetCallBack(heard);
                septa.ExtractFiles(true);
                return !heard.Lines.Contains("error");
            }
            catch (InvalidDataException)
            {
                return false;
            }
        }
    }

    private sealed class Listener : UnzipCallback, LzmaGo.ICallback, ISeptaCallback
    {
        /// <summary>
        /// It is never reset, so Wait tells of the first end a listener hears, and later calls
        /// return at once.
        /// </summary>
        private readonly ManualResetEventSlim end = new();

        public List<string> Lines { get; } = [];

        public void Wait() => Assert.True(end.Wait(TimeSpan.FromMinutes(1)));

        public void OnBeginUnzip(long lTotalLength) => Lines.Add("begin");

        public bool OnPreUnzip(ZipEntry entry)
        {
            Lines.Add(entry.Name);
            return true;
        }

        public void OnFilePercent(ZipEntry entry, long size, long total) { }

        public void OnPostUnzip(ZipEntry entry) { }

        public void OnFinished(bool _result, string? strErrorLog)
        {
            // The line is added before the event is set, so a test that comes back from Wait finds
            // it.
            Lines.Add("end " + _result);
            end.Set();
        }

        public void OnBegin(long lFileLength) { }

        public void OnPercent(long lProcessSize, long lTotalSize, string strPrecent) { }

        void ISeptaCallback.OnBegin() { }

        void ISeptaCallback.OnPercent(float fNowFilePercent) { }

        public void OnError(string strErrorInfo) => Lines.Add("error");
    }
}
