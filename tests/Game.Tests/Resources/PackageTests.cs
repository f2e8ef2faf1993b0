using Saltmere.Core.Files;
using Saltmere.Core.Util;
using Saltmere.Game.Resources;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Resources;

/// <summary>Additional packages as the scripts fetch them: download a folder, unpack it, merge it.</summary>
public sealed class PackageTests : IDisposable
{
    private readonly Installation game = new();
    private readonly TempFolder folder = new();
    private readonly LuaState lua = new(new ScriptClasses());
    private readonly List<string> heard = [];

    public PackageTests()
    {
        lua["say"] = (Action<string>)heard.Add;
        lua.Run(
            """
            reports = setmetatable({}, { __index = function(_, name)
                return function(_, ...)
                    local line = name
                    for _, value in ipairs { ... } do line = line .. " " .. tostring(value) end
                    say(line)
                end
            end })
            """,
            "reports.lua"
        );
    }

    private LuaTable Reports => lua.GetTable("reports")!;

    private string Local => folder["local"];

    public void Dispose()
    {
        lua.Dispose();
        folder.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_folder_is_mirrored_and_fetched_again_only_where_it_changed()
    {
        Publish(("a", "one"), ("sub/b", "two"));
        Assert.Equal(["a", "sub/b"], Download());
        Assert.Equal("two", folder.Read("local/sub/b"));
        Assert.Empty(Download());

        folder.Write("local/a", "kept: its digest is listed as it was");
        Publish(("a", "one"), ("sub/b", "changed"), ("c", "new"));
        Assert.Equal(["c", "sub/b"], Download());
        Assert.Equal("changed", folder.Read("local/sub/b"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("broken")]
    [InlineData("spoilt")]
    public void A_failed_file_ends_the_run_and_the_next_one_fetches_all(string fault)
    {
        Publish(("a", "one"), ("b", "two"), ("c", "three"));
        if (fault == "missing")
            game.Server.Answers.TryRemove("/pack/b", out _);
        if (fault == "broken")
            game.Server.BreakOff("/pack/b", "t"u8.ToArray());
        if (fault == "spoilt")
            game.Server.Give("/pack/b", "owt");
        Assert.Equal(["a", "b"], Download("OnDownloadFail b"));
        Assert.False(File.Exists(folder["local/b"]));
        Assert.NotEqual("download_finished", CUtil.get_finished_tag("pack", Local));

        Publish(("a", "one"), ("b", "two"), ("c", "three"));
        Assert.Equal(["a", "b", "c"], Download());
    }

    [Fact]
    public void Archives_are_unpacked_and_merged()
    {
        Archive("x.lzma", "data/x", "from a package");
        new FileSplitAndCombin().SplitFile(folder["x.lzma"], 1024, true, false, "");
        folder.Write("in/data/y", "from an archive");
        ZipX.Instance.ZipFileInDir(folder["in"], folder["down/y.zip"]);
        folder.Write("pak/data/z", "from a pack");
        new DataFilePack().PackCreate(folder["pak"], folder["down/sub/z.pak"]);
        File.Delete(folder["down/sub/z.pak_version.txt"]);
        File.Move(folder["x.lzma"], folder["down/x.lzma"]);
        folder.Write("down/plain.txt", "passed over");
        Md5Util.ExportMD5(folder["down"], (_, _) => { });

        for (var i = 0; i < 2; i++)
        {
            heard.Clear();
            Assert.True(
                StubDownloadFolderUnzip.Instance.DownloadFolderUnzip(folder["down"], Reports)
            );
            Until("UnzipFinishedAll true");
            Until("OnUnzipPakFinished true");
            var root = GameClientBase.Instance.GetFolderGameTemp() + "/unzip";
            Assert.Equal("from a package", File.ReadAllText(root + "/x_lzma/data/x"));
            game.App.StepUntil(() => File.Exists(root + "/y_zip/data/y"));
            Assert.Equal("from a pack", File.ReadAllText(root + "/sub/z_pak/data/z"));
        }

        var unpacked = GameClientBase.Instance.GetFolderGameTemp() + "/unzip/x_lzma";
        Md5Util.ExportMD5(unpacked, (_, _) => { });
        stubMergeFolderWithMD5.MergeFolderWithMD5(unpacked, Reports);
        Until("OnMergeFinish");
        Assert.Contains("OnMergeProgress 1 1 data/x", heard);
        Assert.Equal("from a package", CoreIO.readCachedFileText("data/x"));
    }

    [Fact]
    public void A_folder_without_archives_says_so()
    {
        folder.Write("down/plain.txt", "x");
        Assert.False(StubDownloadFolderUnzip.Instance.DownloadFolderUnzip(folder["down"], null));
        Md5Util.ExportMD5(folder["down"], (_, _) => { });
        Assert.False(StubDownloadFolderUnzip.Instance.DownloadFolderUnzip(folder["down"], null));
    }

    private void Archive(string name, string file, string text)
    {
        folder.Write($"{name}_in/{file}", text);
        var septa = new SeptaGo { archiveFileName = folder[name] };
        septa.fileNames.Add(folder[name + "_in"]);
        Directory.CreateDirectory(folder["down"]);
        Assert.True(septa.CompressFiles());
    }

    private void Publish(params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
            folder.Write("server/" + name, text);
        File.Delete(folder["server/md5_version.txt"]);
        Md5Util.ExportMD5(folder["server"], (_, _) => { });
        folder.Write("server/md5_version.txt", Guid.NewGuid().ToString());
        foreach (var name in folder.Files("server"))
            game.Server.Give("/pack/" + name, File.ReadAllBytes(folder["server/" + name]));
    }

    /// <summary>Runs a download to its end and answers the files that it asked for.</summary>
    private string[] Download(string end = "OnAllDownloadFinished")
    {
        heard.Clear();
        StubDownloadFolderWithMd5.DownloadFolder_WithMd5(
            "pack",
            game.Server.Address + "/pack",
            Local,
            Reports,
            null
        );
        Until(end);
        const string Start = "OnDownloadStart ";
        return
        [
            .. heard
                .Where(line => line.StartsWith(Start))
                .Select(line => line[Start.Length..])
                .Order(),
        ];
    }

    private void Until(string line) => game.App.StepUntil(() => heard.Contains(line));
}
