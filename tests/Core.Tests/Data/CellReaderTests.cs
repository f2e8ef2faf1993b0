/*
 * Checks how CellReader turns the cells of a CSV line into values, and what happens to cells that
 * don't fit. The reader goes through the line from left to right, one cell for each call, so the
 * order of the calls must match the order of the cells. Bad numbers throw, while bad JSON gives
 * null and a line in the log, and the row that is being read decides whether that is fatal.
 */
using Saltmere.Core.Data;

namespace Saltmere.Core.Tests.Data;

public sealed class CellReaderTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose() => core.Dispose();

    [Theory]
    [InlineData("-12", -12)]
    [InlineData(" 7\t", 7)]
    [InlineData("+7", 7)]
    [InlineData("7.0", null)]
    [InlineData("1 000", null)]
    [InlineData("2147483648", null)]
    [InlineData("", null)]
    public void WholeNumbers(string cell, int? expected)
    {
        int Read() => new CellReader(cell).Int();
        if (expected == null)
            Assert.Throws<FormatException>(() => Read());
        else
            Assert.Equal(expected, Read());
    }

    [Fact]
    public void OtherKinds()
    {
        // Strings keep their outer spaces, and the comma at the end makes one more, empty cell.
        // LOGIN is skipped and so never looked up, while x is looked up as a text id, isn't found,
        // and comes back as it is with an error.
        var cells = new CellReader("4294967295,1.5,-2e3, a b ,,LOGIN,x,");
        Assert.Equal(uint.MaxValue, cells.Uint());
        Assert.Equal(1.5f, cells.Float());
        Assert.Equal(-2000, cells.Float());
        Assert.Equal(" a b ", cells.String());
        Assert.Equal("", cells.String());
        cells.Skip();
        Assert.Equal("x", cells.Text());
        Assert.Equal("", cells.String());
        Assert.Equal(["Error: Language id:x not found in languange enum."], core.Errors);
    }

    [Theory]
    [InlineData("[1^^2^^3]", "[1,2,3]")]
    [InlineData("\"[\"\"a\"\"^^2]\"", """["a",2]""")]
    [InlineData("[]", "[]")]
    [InlineData("{}", null)]
    [InlineData("", null)]
    [InlineData("[1", null)]
    public void JsonCells(string cell, string? expected)
    {
        // Commas part the cells, so an array is written with ^^ in their place, as in [1^^2^^3].
        var cells = new CellReader(cell);
        Assert.Equal(expected, cells.Array()?.ToJson());
        // An empty cell and a broken one are logged as invalid. {} is valid JSON but no array, so
        // it gives null without a word.
        Assert.Equal(cell is "" or "[1" ? 1 : 0, core.Lines.Count(IsJsonError));

        static bool IsJsonError(string line) => line.Contains("[ERROR] Invalid JSON string");
    }

    [Fact]
    public void BadJsonFailsARowOnlyWhereTheTableIsStrict()
    {
        // This row takes a broken array without an exception. The strict one below throws for a
        // broken array, for an object and for a missing last cell.
        new ConfigItemSceneLoadData().LoadFromConfig("1,name,[1");
        var strict = new ConfigItemInitBuild();
        Assert.Throws<FormatException>(() => strict.LoadFromConfig("1,1,1,1,1,1,[1"));
        Assert.Throws<FormatException>(() => strict.LoadFromConfig("1,1,1,1,1,1,{}"));
        Assert.Throws<FormatException>(() => strict.LoadFromConfig("1,1,1,1,1,1"));
        strict.LoadFromConfig("1,1,1,1,1,1,[2]");
        Assert.Equal("[2]", strict.GunId!.ToJson());
    }
}
