using Saltmere.Core.Files;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Resources;

public sealed class FtpTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly FakeFtpServer server = new();
    private readonly TempFolder folder = new();
    private readonly List<string> ends = [];

    public void Dispose()
    {
        folder.Dispose();
        server.Dispose();
        app.Dispose();
    }

    private static string PrivateFile => Path.Combine(Device.PersistentPath, "private.ini");

    [Theory]
    [InlineData(true, "client_log/a.log")]
    [InlineData(false, "client_log/a.log.gz")]
    public void A_file_goes_up_under_its_name(bool isRaw, string remote)
    {
        SetAccount("secret", false);
        var file = folder.Write("a.log", "a long log");
        Assert.True(new FtpUpload().UploadFile("client_log/", file, false, isRaw, Note));
        app.StepUntil(() => ends.Count > 0);
        Assert.Equal([$"{file} True"], ends);
        folder.Write("got", server.Files["/" + remote]);
        if (!isRaw)
            DataZip.UnzipFile(folder["got"], folder["got2"]);
        Assert.Equal("a long log", folder.Read(isRaw ? "got" : "got2"));
    }

    [Fact]
    public void A_file_comes_down_and_is_unpacked()
    {
        SetAccount("secret", false);
        DataZip.ZipFile(folder.Write("a", "a fight"), folder["a.gz"]);
        server.Files["/rec/1234"] = File.ReadAllBytes(folder["a.gz"]);
        server.Files["/rec/text"] = "no gzip"u8.ToArray();
        foreach (var name in new[] { "1234", "text", "missing" })
            Assert.True(
                new FtpDownload().DownloadFile(
                    "rec/" + name,
                    folder["rec/" + name],
                    (remote, _, ok) => ends.Add($"{remote} {ok}")
                )
            );
        app.StepUntil(() => ends.Count == 3);
        Assert.Equal(["rec/1234 True", "rec/missing False", "rec/text False"], ends.Order());
        Assert.Equal("a fight", folder.Read("rec/1234"));
        Assert.Equal(["Download finished:{0}.", "Download finished:{0}."], app.Messages);
    }

    [Theory]
    [InlineData("wrong", false)]
    [InlineData("secret", true)]
    public void Without_the_right_account_or_TLS_nothing_is_sent(string password, bool usesTls)
    {
        SetAccount(password, usesTls);
        new FtpUpload().UploadFile("", folder.Write("a.log", "log"), false, true, Note);
        app.StepUntil(() => ends.Count > 0);
        Assert.EndsWith("False", Assert.Single(ends));
        Assert.Empty(server.Files);
        Assert.DoesNotContain(app.Core.Errors, text => text.Contains(password));
    }

    [Fact]
    public void A_transfer_that_cant_start_says_so()
    {
        var file = folder.Write("a.log", "log");
        Assert.False(new FtpUpload().UploadFile("", file, false, true, Note));
        Assert.False(new FtpUpload().UploadFile("", folder["missing"], false, true, Note));
        Assert.False(new FtpDownload().DownloadFile("a", folder["a"], null));
        app.Step();
        Assert.Empty(ends);
    }

    private void Note(string file, bool isGood) => ends.Add($"{file} {isGood}");

    private void SetAccount(string password, bool usesTls)
    {
        Directory.CreateDirectory(Device.PersistentPath);
        File.WriteAllText(
            PrivateFile,
            $"FTPHost={server.Address}\nFTPUserName=player\nFTPPassword={password}\n"
                + $"FTPUseTls={(usesTls ? "true" : "false")}\n"
        );
    }
}
