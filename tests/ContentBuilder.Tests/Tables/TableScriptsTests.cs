/*
 * Runs Lua scripts and CSV tables through the table builder and checks both the rows it writes and
 * the faults it reports. Build writes the given files to a temporary folder, runs TableBuilder
 * over them and gathers each complaint as place and text in one list. The first test reads the
 * written CSV back through the game's own table class, so it covers the way from script to row.
 */
using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Data;

namespace Saltmere.ContentBuilder.Tests.Tables;

public sealed class TableScriptsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("scripts").FullName;
    private readonly List<string> complaints = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ScriptsAddToWhatTheTablesHold()
    {
        // The CSV row stays, and the scripts add two rows of Id 5, numbered 0 and 1 in the order
        // they are made. Because a.lua uses b, b's row comes first and its global is there to
        // read: neat(1234) gives 1200, and 1200 + 1 gives 1201.
        Build(
            (
                "WaveShip.csv",
                "Id,Seq,ShipType,Position,Target,Group,ShipAi,PathType,ShipPath,HpPercent\n4,0,0,9,0,0,0,0,[],0"
            ),
            (
                "a.lua",
                """
                use "b"
                row("WaveShip", { Id = 5, Position = first.Position + 1, ShipPath = { 1, 2.5 } })
                """
            ),
            ("b.lua", """first = row("WaveShip", { Id = 5, Position = neat(1234) })""")
        );
        Assert.Empty(complaints);

        var table = new ConfigWaveShip();
        table.LoadFromConfig(
            File.ReadAllText(Path.Combine(folder, "out/config_csv/cfg_waveship.csv"))
        );
        Assert.Equal(
            [9, 1200, 1201],
            new[] { (4, 0), (5, 0), (5, 1) }.Select(id =>
                table.GetItem(id.Item1, id.Item2)!.Position
            )
        );

        // A row that names no ShipPath gets an empty array, not null.
        Assert.Equal("[]", table.GetItem(5, 0)!.ShipPath!.ToJson());
        Assert.Equal("[1,2.5]", table.GetItem(5, 1)!.ShipPath!.ToJson());
    }

    [Theory]
    [InlineData("row('Shp', { Id = 1 })", "a.lua:2,1: the game has no table Shp")]
    [InlineData("row('Ship', { Id = 1, Pic = 2 })", "a.lua:2,1: Ship has no column Pic")]
    [InlineData("row('Fog', { Id = 'x' })", "a.lua:2,1: Id takes a whole number, not 'x'")]
    [InlineData("get('Ship', 7)", "a.lua:2,1: there is no Ship 7")]
    [InlineData("row(", "a.lua:2,1: unexpected symbol near <eof>")]
    public void AFaultIsNamedWithItsLine(string script, string expected)
    {
        Build(("a.lua", "-- \n" + script));
        Assert.Equal($"tables/{expected}", Assert.Single(complaints));
    }

    private void Build(params (string Name, string Text)[] files)
    {
        var tables = Directory.CreateDirectory(Path.Combine(folder, "tables")).FullName;
        foreach (var (name, text) in files)
            File.WriteAllText(Path.Combine(tables, name), text);
        TableBuilder.Build(
            tables,
            Path.Combine(folder, "out"),
            (where, text) => complaints.Add($"{where}: {text}")
        );
    }
}
