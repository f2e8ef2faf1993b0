using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Util;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Core.Tests.Files;

public sealed class AssetProfileTests : IDisposable
{
    private const string Table = "gamedata_encrypt/data_other/table.csv";

    private readonly Installation game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_shipped_file_is_read_deciphered_and_kept_locally()
    {
        var container = GameDataEncryptor.Instance.Encrypt("a,b\r\n1,2\r\n"u8.ToArray());
        Directory.CreateDirectory(Path.Combine(game.Shipped, Path.GetDirectoryName(Table)!));
        File.WriteAllBytes(Path.Combine(game.Shipped, Table), container);
        game.Start();

        Assert.Equal("a,b\n1,2\n", CoreIO.encrypdata_readTextFileAll("data_other/table.csv"));
        Assert.Equal(["a,b", "1,2", ""], CoreIO.encrypdata_readTextFile("data_other/table.csv")!);
        Assert.True(File.Exists(Path.Combine(game.Local, Table)));
        Installation.Restart();
        Assert.Equal(RES_LOC.RC_LOCAL, AssetProfile.Instance.getFile_Real(Table)!.res_loc);
        Assert.Empty(game.App.Core.Errors);
    }

    [Fact]
    public void Threads_that_ask_for_the_same_files_all_get_them()
    {
        for (var i = 0; i < 40; i++)
            game.Ship($"data/{i}", $"text {i}");
        game.Start();
        Parallel.For(
            0,
            400,
            new ParallelOptions { MaxDegreeOfParallelism = 8 },
            i =>
                Assert.Equal(
                    Encoding.UTF8.GetBytes($"text {i / 10}"),
                    CoreIO.data_readFileAll($"{i / 10}")!
                )
        );
        Assert.Empty(game.App.Core.Errors);
    }

    [Theory]
    [InlineData("same", 0, "local")]
    [InlineData("new", 1, "shipped")]
    [InlineData("new", -1, "local")]
    public void The_other_copy_counts_only_when_it_is_different_and_newer(
        string digest,
        int later,
        string expected
    )
    {
        var profile = AssetProfile.Instance;
        profile.md5_from_local["a"] = new("a", "same", 1, 5) { res_loc = RES_LOC.RC_LOCAL };
        profile.md5_from_stream_asset["a"] = new("a", digest, 1, 5 + later)
        {
            res_loc = RES_LOC.RC_STREAM_ASSETS,
        };
        var found = profile.getFile_Real("A")!.res_loc;
        Assert.Equal(expected == "local" ? RES_LOC.RC_LOCAL : RES_LOC.RC_STREAM_ASSETS, found);
    }

    [Fact]
    public void A_newer_copy_on_the_server_is_fetched_and_listed()
    {
        game.Ship("data/ship", "old");
        game.Start();
        game.Offer("data/ship", "new");
        var path = AssetProfile.Instance.getFileRealPath("data/ship", out var rc);
        Assert.Equal(RES_LOC.RC_LOCAL, rc);
        Assert.Equal("new", File.ReadAllText(path));
        Installation.Restart();
        Assert.Equal("new"u8, CoreIO.data_readFileAll("ship")!);
    }

    [Theory]
    [InlineData("broken")]
    [InlineData("missing")]
    [InlineData("wrong digest")]
    public void The_shipped_copy_serves_when_the_newer_one_fails(string fault)
    {
        game.Ship("data/ship", "old");
        game.Start();
        game.Offer("data/ship", "new", fault == "wrong digest" ? "00" : null);
        if (fault == "broken")
            game.Server.BreakOff($"{game.Base}/data/ship", "new"u8.ToArray());
        if (fault == "missing")
            game.Server.Answers.Clear();

        Assert.Equal("old"u8, CoreIO.data_readFileAll("ship")!);
        Assert.Equal("old"u8, CoreIO.data_readFileAll("ship")!);
        Assert.Single(game.Server.Asked);
        Assert.NotEqual(
            AssetProfile.Instance.md5_from_http["data/ship"].MD5,
            AssetProfile.Instance.md5_from_local["data/ship"].MD5
        );
    }

    [Fact]
    public void A_silent_server_holds_the_game_only_once()
    {
        var limit = Http.HeldStallLimit;
        Http.HeldStallLimit = TimeSpan.FromSeconds(0.3);
        using var hold = new ManualResetEventSlim();
        try
        {
            foreach (var name in new[] { "a", "b" })
                game.Ship("data/" + name, "old");
            game.Start();
            foreach (var name in new[] { "a", "b" })
            {
                game.Offer("data/" + name, "new");
                game.Server.Answers[$"{game.Base}/data/{name}"] = _ => hold.Wait();
            }
            Assert.Equal("old"u8, CoreIO.data_readFileAll("a")!);
            Assert.Equal("old"u8, CoreIO.data_readFileAll("b")!);
            Assert.DoesNotContain(game.Server.Asked, path => path.Contains("data/b"));
        }
        finally
        {
            hold.Set();
            Http.HeldStallLimit = limit;
        }
    }

    [Fact]
    public void A_shipped_file_that_cant_be_copied_isnt_listed_as_local()
    {
        game.Ship("data/ship", "x");
        game.Start();
        File.Delete(Path.Combine(game.Shipped, "data/ship"));
        AssetProfile.Instance.getFileRealPath("data/ship", out var rc);
        Assert.Equal(RES_LOC.RC_STREAM_ASSETS, rc);
        Assert.Empty(AssetProfile.Instance.md5_from_local);
    }

    [Theory]
    [InlineData("data/ship", "")]
    [InlineData("data/ship", "y")]
    [InlineData("md5_from_stream_asset.txt", "")]
    [InlineData("md5_local.txt", "data/ship|12")]
    public void What_was_damaged_locally_is_taken_anew(string file, string left)
    {
        game.Ship("data/ship", "x");
        game.Start();
        CoreIO.data_readFileAll("ship");
        Installation.Write(game.Local, file, left);
        Installation.Restart();
        Assert.Equal("x"u8.ToArray(), CoreIO.data_readFileAll("ship")!);
        Installation.Restart();
        Assert.Equal(RES_LOC.RC_LOCAL, AssetProfile.Instance.getFile_Real("data/ship")!.res_loc);
    }

    [Fact]
    public void A_file_that_no_list_names_is_looked_for_in_the_local_folder()
    {
        var profile = AssetProfile.Instance;
        Assert.Equal($"{game.Local}/Data/X", profile.getFileRealPath("Data/X", out var rc));
        Assert.Equal(RES_LOC.RC_LOCAL, rc);
        Assert.Equal("/abs/x", profile.getFileRealPath("/abs/x", out _));
        Assert.Equal("./x", profile.getFileRealPath("./x", out _));
    }

    [Fact]
    public void A_new_client_version_forgets_the_lists_but_keeps_the_files()
    {
        game.Ship("data/ship", "x");
        game.Start();
        CoreIO.data_readFileAll("ship");
        Installation.Write(game.Local, "client_version_prev.txt", "0.9");
        Installation.Restart();
        Assert.Empty(AssetProfile.Instance.md5_from_local);
        Assert.Single(AssetProfile.Instance.md5_from_stream_asset);
        Assert.True(File.Exists(Path.Combine(game.Local, "data/ship")));
        Assert.Equal("1.0.0", CoreIO.readCachedFileText("overwrite_installed.txt"));
    }

    [Theory]
    [InlineData("2025-01-31 12:00:00,_b", "2025-01-31 12:00:00", "1.0.0_b")]
    [InlineData("2025-01-31 12:00:00", "2025-01-31 12:00:00", "1.0.0")]
    [InlineData(" v7 ", " v7 ", "1.0.0v7")]
    public void The_servers_version_text_may_name_a_sub_folder(
        string text,
        string version,
        string folder
    )
    {
        Installation.Write(game.Local, "md5_version_from_http_new.txt", text);
        AssetProfile.Instance.OnMD5VersionDownloadFinshed();
        Assert.Equal(version, CoreIO.readCachedFileText("md5_version_from_http_new.txt"));
        Assert.EndsWith("/" + folder, GameClientBase.Instance.GetResDownloadAddress());
    }

    [Fact]
    public void A_merge_takes_new_good_files_and_always_ends()
    {
        var folder = Path.Combine(game.Shipped, "incoming");
        Installation.Write(folder, "new", "new");
        Installation.Write(folder, "same", "same");
        Installation.Write(folder, "spoilt", "before");
        Md5Util.ExportMD5(folder, (_, _) => { });
        Installation.Write(folder, "spoilt", "after");
        File.AppendAllText(Path.Combine(folder, "md5.txt"), "../outside|00|1|1\ngone|00|1|1\n");
        var profile = AssetProfile.Instance;
        profile.md5_from_local["same"] = new("same", MD5Util.GetBytesMD5("same"u8.ToArray()), 4, 1);

        var progress = new List<string>();
        var isDone = false;
        profile.MergeFolderWithMD5(
            folder,
            (done, total, name) => progress.Add($"{done}/{total} {name}"),
            () => isDone = true
        );
        game.App.StepUntil(() => isDone);

        Assert.Equal(["1/5 new", "2/5 same", "3/5 spoilt", "4/5 ../outside", "5/5 gone"], progress);
        Assert.Equal(["same", "new"], profile.md5_from_local.Keys);
        Assert.Equal("new", CoreIO.readCachedFileText("new"));
        Assert.False(File.Exists(Path.Combine(game.Local, "spoilt")));
    }

    [Fact]
    public void Setting_lines_come_without_comments_and_blanks()
    {
        Installation.Write(
            game.Local,
            "gamedata_encrypt/a.ini",
            "// note\n#note\n\n  \n a = 1  ; note\n;note\nb=//2\n"
        );
        Assert.Equal(["a = 1", "b=//2"], CoreIO.encrypdata_readIniFile("a.ini"));
        Assert.Null(CoreIO.encrypdata_readIniFile("missing.ini"));
    }

    [Fact]
    public void Data_files_of_a_folder_are_listed_sorted_and_once()
    {
        Installation.Write(
            game.Local,
            "gamedata_encrypt/gamedata_file_list.txt",
            "gamedata_encrypt/xproto/b.pb\ngamedata_encrypt\\xproto\\c.pb\n"
                + "gamedata_encrypt/xproto/a.pb\ngamedata_encrypt/xproto2/d.pb\n"
        );
        List<string> files = ["xproto/a.pb"];
        CoreIO.getGameDataFilesInDir("xproto", ref files);
        Assert.Equal(["xproto/a.pb", "xproto/b.pb"], files);
    }
}
