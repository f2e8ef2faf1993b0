using System.Net;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Data;
using Saltmere.ContentBuilder.Releases;
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Practice.Downloads;
using Saltmere.Practice.Web;

namespace Saltmere.Game.Tests.Resources;

/// <summary>An update from end to end: built, laid out on the server, found, fetched and read.</summary>
public sealed class UpdateTests : IDisposable
{
    private readonly TempFolder folder = new();
    private readonly Installation game = new();
    private readonly DownloadFolder downloads;
    private readonly WebServer server;
    private string broken = "none";

    public UpdateTests()
    {
        downloads = new DownloadFolder(folder["server"]);
        server = new WebServer(Answer);
        folder.Write("content/resources/client_version.txt", "1.0.0");
        folder.Write("content/resources/client_version_type.txt", "test");
        folder.Write("content/resources/data_file_key.txt", "thirteen-char\n");
    }

    public void Dispose()
    {
        new GameSettingAssetProfile().ForceReloadGameSettingIniAll();
        server.Dispose();
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void A_release_reaches_an_installed_game()
    {
        Write(("same", "1"), ("changed", "1"), ("removed", "1"), ("broken", "1"), ("spoilt", "1"));
        Build();
        CUtil.CopyFolder(folder["built/streaming"], game.Shipped);
        Start();
        Assert.Equal("1", Read("changed"));

        File.Delete(folder["content/data/setting/removed.ini"]);
        Write(("changed", "2"), ("added", "2"), ("broken", "2"), ("spoilt", "2"));
        Build();
        new Release(folder["built"], folder["server"]).Publish();
        var spoilt = Directory
            .GetFiles(folder["server"], "spoilt.ini", SearchOption.AllDirectories)
            .Single();
        var good = File.ReadAllBytes(spoilt);
        File.WriteAllBytes(spoilt, [.. good[..^1], 0]);
        broken = "broken.ini";

        // Some hosts have a page for everything that is missing.
        var lists = Directory.GetFiles(folder["server"], "md5.txt", SearchOption.AllDirectories);
        var kept = lists.Select(File.ReadAllBytes).ToArray();
        foreach (var list in lists)
            File.WriteAllText(list, "<html>\n<body>Not found</body>\n</html>\n");
        Start();
        Assert.Equal("1", Read("changed"));
        foreach (var (list, text) in lists.Zip(kept))
            File.WriteAllBytes(list, text);

        Start();
        Assert.Equal(["1", "2", "2", "1", "1"], ReadAll());
        Assert.Equal("1", Read("removed"));
        List<string> listed = [];
        CoreIO.getGameDataFilesInDir("setting", ref listed);
        Assert.DoesNotContain("setting/removed.ini", listed);
        Assert.Contains("setting/added.ini", listed);

        File.WriteAllBytes(spoilt, good);
        broken = "none";
        Start();
        Assert.Equal(["1", "2", "2", "2", "2"], ReadAll());
    }

    [Fact]
    public void A_release_for_another_client_version_is_none()
    {
        Write(("same", "1"));
        Build();
        CUtil.CopyFolder(folder["built/streaming"], game.Shipped);
        folder.Write("content/resources/client_version.txt", "2.0.0");
        Write(("same", "2"));
        Build();
        new Release(folder["built"], folder["server"]).Publish();
        Start();
        Assert.Equal("1", Read("same"));
    }

    [Fact]
    public void The_data_pack_of_a_build_is_unpacked_once()
    {
        Write(("packed", "1"));
        Build(new PackStep());
        CUtil.CopyFolder(folder["built/streaming"], game.Shipped);
        Start();
        ProfileSettingCore.bEnableUnpackFromSA = true;
        try
        {
            var ends = new List<bool>();
            for (var i = 1; i <= 2; i++)
            {
                AssetProfile.Instance.UnpackFromSA((_, isUnchanged) => ends.Add(isUnchanged));
                game.App.StepUntil(() => ends.Count == i);
            }
            Assert.Equal([false, true], ends);
            Assert.Contains(
                "gamedata_encrypt/setting/packed.ini",
                AssetProfile.Instance.md5_from_local.Keys
            );
            Assert.Equal("1", Read("packed"));
        }
        finally
        {
            ProfileSettingCore.bEnableUnpackFromSA = false;
        }
    }

    [Fact]
    public void A_tail_package_is_fetched_unpacked_and_merged()
    {
        Write(("same", "1"));
        Build();
        CUtil.CopyFolder(folder["built/streaming"], game.Shipped);
        Write(("later", "2"));
        Build();
        new Release(folder["built"], folder["server"]).PublishTail(
            "extra",
            ["gamedata_encrypt/setting/later"]
        );
        Start();
        Assert.Null(Read("later"));

        var temp = GameClientBase.Instance.GetFolderGameTemp();
        var isFetched = false;
        StubDownloadFolderWithMd5.DownloadFolder_WithMd5(
            "tail_package",
            $"{server.Address}/test/android/tail_package/extra",
            temp + "/tail_package",
            null,
            () => isFetched = true
        );
        game.App.StepUntil(() => isFetched);
        var isUnpacked = false;
        void Hear(LogLevel level, string text, string? stack) =>
            isUnpacked |= text.Contains("UnpackLzma OnFinishedAll:True");
        Log.Written += Hear;
        Assert.True(
            StubDownloadFolderUnzip.Instance.DownloadFolderUnzip(temp + "/tail_package", null)
        );
        game.App.StepUntil(() => isUnpacked);
        Log.Written -= Hear;
        var isMerged = false;
        AssetProfile.Instance.MergeFolderWithMD5(
            temp + "/unzip/android_lzma",
            null,
            () => isMerged = true
        );
        game.App.StepUntil(() => isMerged);
        Assert.Equal("2", Read("later"));
    }

    private static IEnumerable<string?> ReadAll() =>
        [Read("same"), Read("changed"), Read("added"), Read("broken"), Read("spoilt")];

    private static string? Read(string name) =>
        CoreIO.encrypdata_readTextFileAll($"setting/{name}.ini");

    private void Write(params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
            folder.Write($"content/data/setting/{name}.ini", text);
    }

    private void Build(params IStep[] more)
    {
        var build = new Build(folder["content"], folder["built"]);
        build.Run([
            new ResourceStep(),
            new DataFileStep(),
            new FileListStep(),
            .. more,
            new ReleaseListStep(),
        ]);
        Assert.Empty(build.Complaints);
    }

    /// <summary>Starts the game as a new process would, up to the end of the resource check.</summary>
    private void Start()
    {
        new GameSettingAssetProfile().ForceReloadGameSettingIniAll();
        GameSettingCommon.Instance.bEnableUpdateOnStart = true;
        GameSettingCommon.Instance.res_download_server_base = server.Address;
        GameSettingAssetProfile.Instance.bLoadAssetOneByOne = true;
        GameSettingAssetProfile.Instance.bDownloadMD5OnStartup = true;
        GameClientBase.Instance = null!;
        Installation.Restart();
        var isThrough = false;
        var manager = new SceneObject("Facade").Add<UpdateManager>();
        manager.Finished += _ => isThrough = true;
        manager.CheckAllRes();
        game.App.StepUntil(() => isThrough);
        manager.Object.DestroyNow();
    }

    private void Answer(Exchange context)
    {
        if (context.Address.AbsolutePath.EndsWith(broken))
            context.Write(new MemoryStream("half"u8.ToArray()), 100);
        else
            downloads.Answer(context);
    }
}
