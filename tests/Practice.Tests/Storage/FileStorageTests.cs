using Saltmere.Practice.Storage;
using Saltmere.Practice.Web;

namespace Saltmere.Practice.Tests.Storage;

public sealed class FileStorageTests
{
    [Fact]
    public async Task Whatever_time_a_file_is_kept_for_the_next_one_finds_its_place()
    {
        using var core = new TestCore();
        var folder = Path.Combine(core.Folder, "storage");
        using var server = new WebServer(new FileStorage(folder).Answer);
        using var http = new HttpClient();
        foreach (var days in (string[])["2147483647", "-1", "x", "3"])
        {
            using var form = new MultipartFormDataContent
            {
                { new StringContent(days), "day" },
                { new StringContent("a replay"), "video", $"fight{days}" },
            };
            var reply = await http.PostAsync(server.Address + "/push.php", form);
            Assert.Contains("\"errcode\":0", await reply.Content.ReadAsStringAsync());
        }
        Assert.Equal(
            ["data_2147483647days", "data_3days", "permanent"],
            Directory.GetDirectories(folder).Select(Path.GetFileName).Order()
        );
    }

    [Fact]
    public async Task Files_that_come_at_once_are_all_kept()
    {
        using var core = new TestCore();
        var folder = Path.Combine(core.Folder, "storage");
        using var server = new WebServer(new FileStorage(folder).Answer);
        using var http = new HttpClient();
        await Task.WhenAll(
            Enumerable
                .Range(0, 300)
                .Select(async part =>
                {
                    using var form = new MultipartFormDataContent
                    {
                        { new StringContent("a part"), "video", $"log_{part}" },
                    };
                    using var reply = await http.PostAsync(server.Address + "/push.php", form);
                    Assert.Contains("\"errcode\":0", await reply.Content.ReadAsStringAsync());
                })
        );
        Assert.Equal(300, Directory.GetFiles(Path.Combine(folder, "permanent")).Length);
    }
}
