using Saltmere.Core.Files;

namespace Saltmere.Core.Tests.Files;

public sealed class MD5ListTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("Lists").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Later_lines_win_and_bad_ones_are_left_out()
    {
        var file = Path.Combine(folder, "list.txt");
        File.WriteAllText(
            file,
            "a|11|3|5\r\n\r\nb|22|4|no number|src|[then] \r\nshort|1\r\nc|33|many|1\r\na|44|3|6\r\nd\0\0|55|3|6\r\n"
        );
        var list = AssetProfile.LoadMD5ListFromFile(file, MD5FileInfo.RES_LOC.RC_HTTP);
        Assert.Equal(["a", "b"], list.Keys);
        Assert.Equal(("44", 6L, ""), (list["a"].MD5, list["a"].LastWriteTime, list["a"].srcName));
        Assert.Equal((0L, "src"), (list["b"].LastWriteTime, list["b"].srcName));
        Assert.All(list.Values, entry => Assert.Equal(MD5FileInfo.RES_LOC.RC_HTTP, entry.res_loc));
        Assert.Matches(@"^a\|44\|3\|6\|\|\[.+\] $", list["a"].FormatString());
    }

    [Fact]
    public void An_export_keeps_the_time_of_what_is_the_same_and_moves_on_what_changed()
    {
        File.WriteAllText(Path.Combine(folder, "Same.txt"), "same");
        File.WriteAllText(Path.Combine(folder, "changed.txt"), "before");
        File.WriteAllText(Path.Combine(folder, "left.META"), "x");
        var first = Export();
        Assert.Equal(["same.txt", "changed.txt"], first.Keys);

        // Both come out of a checkout with times that say nothing.
        var longAgo = new DateTime(2001, 1, 1);
        File.WriteAllText(Path.Combine(folder, "changed.txt"), "after");
        File.SetLastWriteTime(Path.Combine(folder, "changed.txt"), longAgo);
        File.SetLastWriteTime(Path.Combine(folder, "Same.txt"), longAgo);
        File.Delete(Path.Combine(folder, "md5_version.txt"));
        var second = Export();
        Assert.Equal(first["same.txt"].LastWriteTime, second["same.txt"].LastWriteTime);
        Assert.True(first["changed.txt"].ShouldUpdate(second["changed.txt"]));
        Assert.Contains(":", File.ReadAllText(Path.Combine(folder, "md5_version.txt")));

        Dictionary<string, MD5FileInfo> Export()
        {
            Md5Util.ExportMD5(folder, (_, _) => { });
            return AssetProfile.LoadMD5ListFromFile(
                Path.Combine(folder, "md5.txt"),
                MD5FileInfo.RES_LOC.RC_NONE
            );
        }
    }
}
