using Saltmere.Core.Files;

namespace Saltmere.Core.Tests.Files;

public sealed class SafePathTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("Safe").FullName;

    public void Dispose() => Directory.Delete(root, true);

    [Theory]
    [InlineData("data/ship", true)]
    [InlineData("data\\ship", true)]
    [InlineData("a..b/c", true)]
    [InlineData("./a", true)]
    [InlineData("../outside", false)]
    [InlineData("data/../../outside", false)]
    [InlineData("data\\..\\..\\outside", false)]
    [InlineData("data/..", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("\\etc", false)]
    [InlineData("C:\\windows", false)]
    [InlineData("c:file", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void Only_names_below_the_folder_are_placed(string? name, bool isPlaced)
    {
        var path = SafePath.Place(root, name);
        Assert.Equal(isPlaced, path != null);
        if (path != null)
            Assert.StartsWith(root + "/", path);
    }

    [Fact]
    public void Links_are_refused()
    {
        var inside = Path.Combine(root, "inside");
        Directory.CreateDirectory(inside);
        Directory.CreateSymbolicLink(Path.Combine(inside, "out"), Path.GetTempPath());
        Assert.Null(SafePath.Place(inside, "out/file"));
        Assert.Null(SafePath.Place(inside, "out"));
    }
}
