using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Util;

public sealed class DownloadTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly TestServer server = new();
    private readonly string folder = Directory.CreateTempSubdirectory("Downloads").FullName;

    private string Target => Path.Combine(folder, "sub/file");

    public void Dispose()
    {
        server.Dispose();
        app.Dispose();
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("good", true)]
    [InlineData("empty", true)]
    [InlineData("missing", false)]
    [InlineData("broken", false)]
    [InlineData("stalled", false)]
    public async Task An_earlier_file_is_replaced_only_by_a_whole_one(string page, bool isGood)
    {
        var limit = Http.StallLimit;
        if (page == "stalled")
            Http.StallLimit = TimeSpan.FromSeconds(0.5);
        using var hold = new ManualResetEventSlim();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Target)!);
            File.WriteAllText(Target, "earlier");
            server.Give("/good", new byte[40000]);
            server.Give("/empty", "");
            server.BreakOff("/broken", new byte[20000]);
            server.Answers["/stalled"] = context =>
            {
                context.Response.ContentLength64 = 10;
                context.Response.OutputStream.Write("1234"u8);
                context.Response.OutputStream.Flush();
                hold.Wait();
            };
            var end = new TaskCompletionSource<bool>();
            long now = 0,
                total = 0;
            CUtil.DownloadFileAsync(
                server.Address + "/" + page,
                Target,
                (_, _, ok) => end.SetResult(ok),
                (_, _, size, of) => (now, total) = (size, of)
            );
            Assert.Equal(isGood, await end.Task);
            Assert.Equal(isGood, File.ReadAllText(Target) != "earlier");
            if (page == "good")
                Assert.Equal((40000, 40000), (now, total));
        }
        finally
        {
            hold.Set();
            Http.StallLimit = limit;
        }
    }

    [Fact]
    public async Task A_folder_that_goes_meanwhile_is_a_failure_like_any_other()
    {
        var path = Path.Combine(folder, "sub", "file");
        server.Give("/file", new byte[20000]);
        using var transfer = new FileTransfer(
            server.Address + "/file",
            path,
            isGood: _ =>
            {
                Directory.Delete(Path.GetDirectoryName(path)!, true);
                return true;
            }
        );
        Assert.False(await transfer.End);
    }

    [Fact]
    public async Task A_full_disk_doesnt_stop_later_downloads()
    {
        server.Give("/file", new byte[20000]);
        for (var i = 0; i < 10; i++)
        {
            var path = Path.Combine(folder, $"{i}");
            File.CreateSymbolicLink(path + ".tmp", "/dev/full");
            using var failing = new FileTransfer(server.Address + "/file", path);
            Assert.False(await failing.End);
            Assert.Empty(Directory.GetFiles(folder));
        }
        using var transfer = new FileTransfer(server.Address + "/file", Target);
        Assert.True(await transfer.End);
    }

    [Theory]
    [InlineData("/a", "/a?idx=")]
    [InlineData("/a?b=1", "/a?b=1&idx=")]
    public void Every_request_has_an_address_of_its_own(string path, string start)
    {
        server.Give("/a", "text");
        Assert.Equal("text", CUtil.DownloadHttpFileSync(server.Address + path, 10000));
        Assert.Null(CUtil.DownloadHttpFileSync(server.Address + "/missing", 10000));
        Assert.StartsWith(start, server.Asked[0]);
    }

    [Fact]
    public void An_error_page_is_no_replay()
    {
        var ends = new List<bool>();
        server.Give("/replay", "fight");
        foreach (var path in new[] { "/replay", "/missing" })
            CUtil.DownloadFileByWWW(
                server.Address + path,
                Target + path[1..],
                (_, _, ok) => ends.Add(ok),
                null,
                600
            );
        app.StepUntil(() => ends.Count == 2);
        Assert.Equal([false, true], ends.Order());
        Assert.Equal("fight", File.ReadAllText(Target + "replay"));
        Assert.False(File.Exists(Target + "missing"));
    }
}
