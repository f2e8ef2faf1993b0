/*
 * Sends files, replays and the game's log to the practice servers' storage and compares what
 * arrives there with what was sent. Upload and Download pass through Await, which runs frames
 * until the callback of OrbekStorageService has come and returns its two values. Stored files are
 * looked up on disk beneath Kept, in a folder named for how long they are to stay. The log has no
 * callback here, so its test watches that folder instead.
 */
using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Game.Sdk;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Tests.Sdk;

public sealed class UploadTests : IDisposable
{
    private readonly KitGame game = new();

    private string Kept => Path.Combine(game.Folder, "storage");

    public void Dispose()
    {
        // SdkSetting.Instance is shared with other tests, and one test here points storage_host to
        // a wrong place, so the settings are loaded again.
        new SdkSetting().ForceReloadGameSettingIniAll();
        game.Dispose();
    }

    /// <summary>
    /// Files ending in .gz, and pictures meant for the CDN, are stored as they are; the others are
    /// packed and get .gz added. The ending is compared with its case, so a.GZ is packed and
    /// becomes a.GZ.gz.
    /// </summary>
    [Theory]
    [InlineData("a.gz", OrbekStorageTime.Three, true, "data_3days/a.gz", false)]
    [InlineData("a.bz", OrbekStorageTime.Thirty, false, "data_30days/a.bz.gz", true)]
    [InlineData("a.txt", OrbekStorageTime.None, false, "permanent/a.txt.gz", true)]
    [InlineData("a.png", OrbekStorageTime.None, true, "permanent/a.png", false)]
    [InlineData("a.png", OrbekStorageTime.None, false, "permanent/a.png.gz", true)]
    [InlineData("a.GZ", OrbekStorageTime.None, true, "permanent/a.GZ.gz", true)]
    public void AFileIsPackedUnlessItIsAlready(
        string name,
        OrbekStorageTime time,
        bool isCdn,
        string kept,
        bool isPacked
    )
    {
        // The same plain text goes into each file, even a.gz, so the name decides about packing
        // and not the content.
        var content = "a replay"u8.ToArray();
        var (isDone, reply) = Upload(game.Core.Write(name, "a replay"), time, isCdn);
        Assert.True(isDone);
        Assert.Equal(0, reply!.errcode);
        Assert.EndsWith("/storage/" + kept, reply.data);
        var bytes = File.ReadAllBytes(Path.Combine(Kept, kept));
        Assert.Equal(content, isPacked ? DataZip.Unzip(bytes) : bytes);
    }

    [Fact]
    public void AReplayComesBackFromItsAddressAndIsFetchedOnce()
    {
        var (_, stored) = Upload(
            game.Core.Write("fight7", "a replay"),
            OrbekStorageTime.Three,
            true
        );
        var (isDone, reply) = Download(stored!.data!);
        Assert.True(isDone);
        // After an upload data is an address, after a download it is the path of a local file,
        // already unpacked and without the added .gz.
        Assert.Equal("a replay", File.ReadAllText(reply!.data!));
        Assert.Equal("fight7", Path.GetFileName(reply.data));

        // With the servers stopped, the second download can only come from the copy already
        // fetched. The other address, not asked for before, must fail, which shows that the
        // servers are really out of reach.
        game.Servers.Dispose();
        Assert.Equal(
            (true, reply.data),
            (Download(stored.data!) is var (again, same) && again, same!.data)
        );
        Assert.False(Download("http://127.0.0.1:8098/storage/data_3days/other.gz").IsDone);
    }

    [Fact]
    public void TheLogGoesToTheStorageWholeOrInParts()
    {
        var folder = Path.Combine(Kept, "permanent");
        GameSettingCommon.Instance.bEnableLogEx = true;
        // The account name becomes part of the log's file name. Its slash has to turn into "_", as
        // the pattern "*_.._Jo.log.gz" below expects, or the name would lead out of the folder.
        GameClient.Instance.login_account = "../Jo";
        ProfileSettingEx.Instance.perLogFileSizeMaxMB = 1024;
        // Random ids pack badly, so 400 of them keep the packed log large enough to be sent in
        // more than two parts.
        for (var i = 0; i < 400; i++)
            XLogger.Instance.WriteLogToFileEx($"{Guid.NewGuid()}", LogTypeEx.App, null, false);

        var old = Path.Combine(XLogger.Instance.getLogDir(), "Log1001_Jo.log.gz");
        File.WriteAllText(old, "sent long ago");
        // Two days of age make this log old enough to be cleared away, which is checked after the
        // uploads.
        File.SetLastWriteTimeUtc(old, DateTime.UtcNow.AddDays(-2));
        ProfileSettingEx.Instance.iUploadLogTo = enumUploadLogTo.UPLOAD_LOG_TO_ORBEK_STORAGE;
        App.Instance!.UploadLog("test", false);
        game.StepUntil(() => Find("*.log.gz").Length == 1);
        ProfileSettingEx.Instance.iUploadLogTo = enumUploadLogTo.UPLOAD_LOG_TO_ORBEK_STORAGE_SPLIT;
        App.Instance.UploadLog("test", false);
        game.StepUntil(() => Find("*.json.gz").Length == 1);
        // The list is read as plain text, although its name ends in .gz. It names the parts, and
        // their number tells how long to wait for the rest.
        var list = JsonData.Parse(File.ReadAllText(Find("*.json.gz")[0]));
        var count = list["mapHashPackageInfo"]![0]!["listSubPackName"]!.Count;
        game.StepUntil(() => Find("*.log.gz_??.gz").Length == count);
        XLogger.Instance.Close();

        Assert.False(File.Exists(old));
        Assert.True(count > 2);
        var whole = Unzip(Find("*_.._Jo.log.gz"));
        // The parts are slices of one packed file, so their bytes are joined in the order of their
        // names before unpacking. The log may have grown since the first upload, hence the whole
        // one need only be the beginning of the later one.
        Assert.StartsWith(whole, Unzip(Find("*.log.gz_??.gz").Order()));

        string[] Find(string pattern) =>
            Directory.Exists(folder) ? Directory.GetFiles(folder, pattern) : [];

        static string Unzip(IEnumerable<string> parts) =>
            Encoding.UTF8.GetString(DataZip.Unzip([.. parts.SelectMany(File.ReadAllBytes)]));
    }

    [Fact]
    public void WhoSendsAFileHearsThatItDidntArrive()
    {
        var file = game.Core.Write("fight7", "a replay");
        (string, bool)? end = null;
        // There is no account for the FTP server.
        UploadHelper.Instance.UploadFile(
            file,
            false,
            "",
            (sent, isSent) => end = (sent, isSent),
            true
        );
        game.StepUntil(() => end != null);
        Assert.Equal((file, false), end);

        // A page answers there, and no service.
        SdkSetting.Instance.storage_host = "127.0.0.1:8098/sdk/signin?at=";
        Assert.Equal((false, null), Upload(file, OrbekStorageTime.Three, true));
    }

    private (bool IsDone, OrbekStorageService.WebRequestReturn? Reply) Upload(
        string file,
        OrbekStorageTime time,
        bool isCdn
    ) =>
        Await(answer =>
            OrbekStorageService.shareInstance().UploadFile(time, file, answer, null, isCdn)
        );

    private (bool IsDone, OrbekStorageService.WebRequestReturn? Reply) Download(string url) =>
        Await(answer => OrbekStorageService.shareInstance().DownloadFile(url, answer));

    /// <summary>
    /// The whole tuple is nullable because a null reply is a valid answer, as in the test above.
    /// </summary>
    private (bool, OrbekStorageService.WebRequestReturn?) Await(
        Action<OrbekStorageService.RequestCallback> ask
    )
    {
        (bool, OrbekStorageService.WebRequestReturn?)? answer = null;
        ask((isDone, reply) => answer = (isDone, reply));
        game.StepUntil(() => answer != null);
        return answer!.Value;
    }
}
