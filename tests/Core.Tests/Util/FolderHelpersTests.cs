using Saltmere.Core.Util;

namespace Saltmere.Core.Tests.Util;

public sealed class FolderHelpersTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("Folders").FullName;

    public void Dispose() => Directory.Delete(root, true);

    [Theory]
    [InlineData(true, new[] { "a.txt", "sub/c.txt" }, new string[0])]
    [InlineData(false, new[] { "a.txt" }, new[] { "sub/c.txt" })]
    public void Moving_keeps_the_sub_folders_that_it_leaves(
        bool isDeep,
        string[] moved,
        string[] kept
    )
    {
        Write("from/a.txt", "new");
        Write("from/B.META", "x");
        Write("from/sub/c.txt", "c");
        Write("to/a.txt", "old");
        Write("to/gone.txt", "x");
        Assert.True(CUtil.MoveFolder(At("from"), At("to"), [".meta"], isDeep));
        Assert.Equal(moved, Files("to"));
        Assert.Equal(kept, Files("from"));
        Assert.Equal("new", File.ReadAllText(At("to/a.txt")));
    }

    [Fact]
    public void A_copy_has_all_but_what_is_left_out_and_nothing_from_before()
    {
        Write("from/a.txt", "new");
        Write("from/sub/c.txt", "c");
        Write("from/sub/C.META", "x");
        Write("to/a.txt", "old");
        Write("to/sub/gone.txt", "x");
        Assert.True(CUtil.CopyFolder(At("from"), At("to"), [".meta"]));
        Assert.Equal(["a.txt", "sub/c.txt"], Files("to"));
        Assert.Equal("new", File.ReadAllText(At("to/a.txt")));
    }

    [Fact]
    public void Without_a_source_the_target_stays_as_it_is()
    {
        Write("to/a.txt", "x");
        Assert.False(CUtil.CopyFolder(At("none"), At("to")));
        Assert.False(CUtil.MoveFolder(At("none"), At("to")));
        Assert.Equal(["a.txt"], Files("to"));
    }

    [Fact]
    public void A_cleared_folder_keeps_its_tree()
    {
        Write("a/b/c.txt", "x");
        CUtil.DeleteFolder(At("a").Replace('/', '\\'));
        Assert.Empty(Files("a"));
        Assert.True(Directory.Exists(At("a/b")));
    }

    [Fact]
    public void Only_what_the_other_folder_lacks_is_copied()
    {
        Write("src/x/1.txt", "1");
        Write("src/x/2.txt", "2");
        Write("dest/x/1.txt", "other");
        CUtil.DiffFolderAndCopySolo(At("src"), At("dest"), At("new"));
        Assert.Equal(["x/2.txt"], Files("new"));
    }

    private string At(string name) => Path.Combine(root, name);

    private IEnumerable<string> Files(string folder) =>
        Directory
            .GetFiles(At(folder), "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(At(folder), file))
            .Order(StringComparer.Ordinal);

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(At(name))!);
        File.WriteAllText(At(name), text);
    }
}
