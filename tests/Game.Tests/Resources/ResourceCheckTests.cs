using Saltmere.Core.Files;
using Saltmere.Core.Util;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class ResourceCheckTests : IDisposable
{
    private readonly Installation game = new();
    private readonly Owner owner = new();

    public void Dispose() => game.Dispose();

    // Digest and time of the server's, the shipped and the local copy; none where a list lacks the file.
    [Theory]
    [InlineData("a5", null, "a1", false)]
    [InlineData("a5", null, "b6", false)]
    [InlineData("a5", null, "b4", true)]
    [InlineData("a5", null, null, true)]
    [InlineData("a5", "a5", "b4", false)]
    [InlineData("a5", "b4", "b4", true)]
    [InlineData("a5", "b4", "a5", false)]
    [InlineData(null, "a5", null, false)]
    public void Only_what_the_server_alone_has_newest_is_fetched(
        string? offered,
        string? shipped,
        string? local,
        bool isFetched
    )
    {
        var profile = AssetProfile.Instance;
        List(profile.md5_from_http, offered);
        List(profile.md5_from_stream_asset, shipped);
        List(profile.md5_from_local, local);
        new CheckAllRes_Routine().CheckAllRes(owner);
        game.App.StepUntil(() => owner.Ends.Count > 0);
        Assert.Equal(isFetched ? 1 : 0, game.Server.Asked.Length);

        static void List(Dictionary<string, MD5FileInfo> list, string? copy)
        {
            if (copy != null)
                list["file"] = new("file", copy[..1], 1, copy[1] - '0');
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Failed_files_are_planned_again_and_the_end_comes_once(bool isThreaded)
    {
        game.Ship("data/old", "old");
        game.Start();
        game.Offer("data/old", "new");
        game.Offer("data/added", "added");
        game.Offer("data/spoilt", "spoilt", "00");
        game.Offer("data/broken", "broken");
        game.Server.BreakOff($"{game.Base}/data/broken", "bro"u8.ToArray());
        game.Offer("../outside", "x");
        Check();
        Assert.Equal([2L], owner.Ends);
        Assert.Equal("new", CoreIO.readCachedFileText("data/old"));
        Assert.Equal(["data/added", "data/old"], AssetProfile.Instance.md5_from_local.Keys.Order());
        Assert.False(File.Exists(Path.Combine(game.Local, "data/broken")));

        game.Offer("data/broken", "broken");
        game.Offer("data/spoilt", "spoilt");
        AssetProfile.Instance.md5_from_http.Remove("../outside");
        Check();
        Assert.Equal([2L, 2L], owner.Ends);
        Assert.Equal("broken", CoreIO.readCachedFileText("data/broken"));

        void Check()
        {
            var ends = owner.Ends.Count;
            if (isThreaded)
                new CheckAllRes_MutilThread().CheckAllRes(owner);
            else
                new CheckAllRes_Routine().CheckAllRes(owner);
            game.App.StepUntil(() => owner.Ends.Count > ends);
            game.App.Step();
        }
    }

    [Fact]
    public void A_server_that_goes_silent_is_given_up_for_all_files()
    {
        var limit = Http.StallLimit;
        Http.StallLimit = TimeSpan.FromSeconds(0.5);
        using var hold = new ManualResetEventSlim();
        try
        {
            for (var i = 0; i < 40; i++)
            {
                game.Offer($"data/{i}", "new");
                game.Server.Answers[$"{game.Base}/data/{i}"] = _ => hold.Wait();
            }
            new CheckAllRes_Routine().CheckAllRes(owner);
            game.App.StepUntil(() => owner.Ends.Count > 0);
            Assert.Equal([0L], owner.Ends);
            // As many as run at once, and those that followed before all heard of it.
            Assert.InRange(game.Server.Asked.Length, 0, 12);
        }
        finally
        {
            hold.Set();
            Http.StallLimit = limit;
        }
    }

    [Theory]
    [InlineData(1048576, "1.0MB")]
    [InlineData(1048575, "1023KB")]
    [InlineData(500, "0KB")]
    public void The_prompt_names_the_size(long size, string text) =>
        Assert.Equal(text, CheckAllRes_Base.FormatSize("{0}MB", size));

    private sealed class Owner : IUpdateProgress
    {
        public List<long> Ends { get; } = [];

        public void SetDownloading(bool bDownloading) { }

        public void SetResUpdateProgress(
            string strResLocal,
            long progress,
            long total,
            long delta,
            long lDownloadingCount
        ) { }

        public void ResDownloadFinish(long lTotoalUpdateCount) => Ends.Add(lTotoalUpdateCount);
    }
}
