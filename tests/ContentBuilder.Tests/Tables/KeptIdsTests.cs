/*
 * Checks how TableBuilder deals with tables/ids.txt, the list that ties each Id to a kind and
 * words. Small lists show which ones it refuses and which line it proposes. A larger test copies
 * the real tables, builds them, puts new entries at the head of their lists, adds the lines that
 * the build asks for and compares the rows before and after. Build writes each result into a
 * folder of its own but adds to one common list of complaints.
 */
using System.Runtime.CompilerServices;
using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Data;

namespace Saltmere.ContentBuilder.Tests.Tables;

/// <summary>The Ids that players' files hold stay, whatever is written beside what stands behind them.</summary>
public sealed class KeptIdsTests : IDisposable
{
    private const string Ids = "tables/ids.txt";

    private readonly string folder = Directory.CreateTempSubdirectory("ids").FullName;
    private readonly List<string> complaints = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The script asks for fog b and fog a, in that order. What it no longer asks for has to be
    /// marked as gone. In these cases the proposed Id lies as far beyond the highest as that one
    /// lies beyond its neighbour: 3 and 7 give 11, as do 7 and 9, while a lone 7 gives 17.
    /// </summary>
    [Theory]
    [InlineData("7 fog a\n9 fog b", "")]
    [InlineData("9 fog b\n7 fog a\n5 fog c (gone)", "")]
    [InlineData("7 fog a", "1,1: fog b is new. Add the line: 17 fog b")]
    [InlineData("3 fog c (gone)\n7 fog a", "2,1: fog b is new. Add the line: 11 fog b")]
    [InlineData("7 fog a\n9 fog b\n11 fog c", "3,1: players know fog c by this Id, ")]
    [InlineData(
        "7 fog a\n9 fog b\n9 fog c (gone)",
        "3,1: 9 is taken already. The next free one is 11"
    )]
    [InlineData("7 fog a\n9 fog b\n11 fog a", "3,1: fog a has an Id already")]
    [InlineData("7 fog a\n9 fog b\n11 fog", "3,1: a line has an Id, a kind and words, ")]
    public void The_build_refuses_a_list_that_does_not_fit(string list, string expected)
    {
        Write(
            "tables/a.lua",
            "for _, name in ipairs { 'b', 'a' } do row('Fog', { Id = id_of('fog', name) }) end"
        );
        Write(Ids, list);
        Build("out");
        // Handled apart, because an empty expectation in StartsWith would only ask for the list's
        // name and a colon, not for silence.
        if (expected == "")
            Assert.Empty(complaints);
        else
            Assert.StartsWith($"{Ids}:{expected}", Assert.Single(complaints));
    }

    /// <summary>Goes the way of somebody new: writes something at the head of each list, and then what the build asks for.</summary>
    [Fact]
    public void What_is_new_moves_nothing_that_players_have()
    {
        // Works on a copy, since the test changes the scripts and the list.
        foreach (var file in Directory.GetFiles(Source()))
            Write($"tables/{Path.GetFileName(file)}", File.ReadAllText(file));
        Build("before");
        Assert.Empty(complaints);

        // A new entry at the head moves all others in its list down by one, so an Id that was
        // counted from the place would change and show in the comparison below.
        Insert(
            "ships",
            "local classes = {",
            "{ 'New', kind = 4, level = 1, trait = { aim = 10 } },"
        );
        Insert(
            "arms",
            "local guns = {",
            "{ 'New', 'x', position = 1, at = 1, mm = 120, barrels = 1, level = 1 },"
        );
        Insert("arms", "local planes = {", "{ 'New', 'x', type = 1, level = 1 },");
        Insert("arms", "local equipment = {", "{ 'New', 'x', type = 1, level = 1, Radar = 200 },");
        Insert(
            "crew",
            "local skills = {",
            "{ 'new', text = 1, icon = 'Shell', always = 18, ships = { 2 }, value = 3, more = 1 },"
        );
        Insert(
            "crew",
            "local captains = {",
            "{ 'New', quality = 2, likes = 4, skills = { 'new', 'brace', 'avenger' } },"
        );
        Insert("tasks", "local line = {", "{ 1, 'duels', 0, 0, 7 },");
        Insert("tasks", "for _, role in ipairs {", "5,");
        Insert("tasks", "for place, step in ipairs { { 5, 60 },", "{ 6, 60 },");
        // The words that players read lack, too.
        Build("first");
        const string advice = "Add the line: ";
        // What follows the advice is a complete line for the list and is taken over word for word,
        // as a person would do it.
        var lines = complaints
            .Where(each => each.Contains(advice))
            .Select(each =>
                each[(each.IndexOf(advice, StringComparison.Ordinal) + advice.Length)..]
            )
            .ToList();
        // Nine entries were put in above, and the build has to ask for just as many lines.
        Assert.Equal(9, lines.Count);
        File.AppendAllLines(Path.Combine(folder, Ids), lines);
        // The complaints of the build before would otherwise still be there and fail the next
        // check.
        complaints.Clear();
        Build("after");
        // Only complaints about the list count here; those about missing words are expected to
        // remain.
        Assert.DoesNotContain(complaints, each => each.StartsWith(Ids, StringComparison.Ordinal));
        // Each row from before has to be found unchanged among those after. Further rows are
        // allowed, as the new entries bring some.
        foreach (var table in (string[])["ship", "gun", "plane", "equip", "captain", "captainbuff"])
            Assert.Empty(Rows("before", table).Except(Rows("after", table)));
        // The place in the main line is no Id.
        Assert.Empty(Goals("before").Except(Goals("after")));
        // Three of the insertions went into the tasks, so there must be three goals more.
        Assert.Equal(Goals("before").Count() + 3, Goals("after").Count());
    }

    /// <summary>Some of those that stood last in their lists when players began to keep them.</summary>
    [Theory]
    [InlineData("4171 destroyer Z52")]
    [InlineData("2161 battleship Yamato")]
    [InlineData("1005211 paint Yamato")]
    [InlineData("40381 gun 610 x4")]
    [InlineData("40221 plane C6N")]
    [InlineData("50151 equipment heavy turbine")]
    [InlineData("1014 captain LegendCaptainHead5")]
    [InlineData("271 skill damage party")]
    [InlineData("1035 main level 10012 0 16")]
    [InlineData("2176 chain raids 0 0 200")]
    [InlineData("3010 goal ACTIVITY_GOAL_POST 30")]
    public void What_players_have_keeps_its_Id(string line) =>
        Assert.Contains(line, File.ReadLines(Path.Combine(Source(), "ids.txt")));

    /// <summary>
    /// Gives the lines of a built table as they stand, the one with the column names included.
    /// </summary>
    private IEnumerable<string> Rows(string build, string table) =>
        File.ReadLines(Path.Combine(folder, build, $"config_csv/cfg_{table}.csv"));

    /// <summary>
    /// Reads the table the way the game does and keeps only the Id and what the goal asks for.
    /// Other columns can then differ between builds without failing the comparison.
    /// </summary>
    private IEnumerable<string> Goals(string build)
    {
        var table = new ConfigAchievement();
        table.LoadFromConfig(string.Join('\n', Rows(build, "achievement")));
        return table
            .GetConfig()
            .Values.Select(row => $"{row.Id}: {row.Sub_type} {row.Param1} {row.Param2} {row.Num}");
    }

    private void Insert(string script, string place, string text)
    {
        var file = Path.Combine(folder, $"tables/{script}.lua");
        var parts = File.ReadAllText(file).Split(place);
        // Two parts mean that the place occurs exactly once. If a script is reworded, the test
        // stops here instead of going on without the new entry or with a wrong one.
        Assert.Equal(2, parts.Length);
        File.WriteAllText(file, $"{parts[0]}{place} {text}{parts[1]}");
    }

    private void Write(string file, string text)
    {
        var path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// Adds to the complaints of earlier builds; a test that wants only the newest has to clear the
    /// list first.
    /// </summary>
    private void Build(string output) =>
        TableBuilder.Build(
            Path.Combine(folder, "tables"),
            Path.Combine(folder, output),
            (where, text) => complaints.Add($"{where}: {text}")
        );

    private static string Source([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(file, "../../../../content/tables"));
}
