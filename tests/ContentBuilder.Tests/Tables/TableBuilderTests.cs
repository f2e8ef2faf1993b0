/*
 * Feeds small CSV and INI sources to TableBuilder and checks the tables it writes and the
 * complaints it makes, with the line and character they point to. Tests put sources in place with
 * Write, or with Fill where only a few columns matter, then call Build and compare the collected
 * complaints. One test goes past the builder and runs ReferenceCheck on layouts of its own. Note
 * gathers the complaints of both ways in one list.
 */
using System.Text.RegularExpressions;
using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Data;
using Saltmere.Tools.TableGenerator;

namespace Saltmere.ContentBuilder.Tests.Tables;

public sealed class TableBuilderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly List<string> complaints = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void TheGameReadsWhatPeopleWrote()
    {
        // Holds what a spreadsheet or a person may produce: columns in free order, an empty line,
        // spaces around a name, and quoted cells with commas, doubled quotes and line breaks.
        Write(
            "DEIslandConfigDdata.csv",
            """""
            LocalScale,Id,Name,LocalPosition,LocalRotation,IslandblueprintName

            "[1, 1.5]",7, a b ,"[""a,b"", ""say \""so\"" twice""]",[],
            [],8,b,[],"[
              2
            ]",x
            """""
        );
        Write("const.ini", "; changed\nMAP_WIDTH = 400");
        Build();
        Assert.Empty(complaints);

        var text = Read("config_csv/cfg_deislandconfigddata.csv");
        // Two rows make four pieces where the ship table without rows makes two below. So neither
        // the empty line nor the breaks inside a cell have become lines of the output.
        Assert.Equal(4, text.Split('\n').Length);
        var table = new ConfigDEIslandConfigDdata();
        table.LoadFromConfig(text);
        var row = table.GetItem(7)!;
        Assert.Equal(" a b ", row.Name);
        // JSON comes out without the spaces and line breaks of the source, while the spaces of a
        // plain name are kept.
        Assert.Equal("[1,1.5]", row.LocalScale!.ToJson());
        Assert.Equal(
            ["a,b", "say \"so\" twice"],
            row.LocalPosition!.Items.Select(i => i.ToString())
        );
        Assert.Equal(0, row.LocalRotation!.Count);
        Assert.Equal("[2]", table.GetItem(8)!.LocalRotation!.ToJson());

        Assert.Contains("MAP_WIDTH = 400", Read("config_const/const.ini"));
        // No source was written for this table, yet it comes out, only without rows.
        Assert.Equal(2, Read("config_csv/cfg_ship.csv").Split('\n').Length);
        // Counts the tables written, with or without a source, so it has to change when a table is
        // added or dropped.
        Assert.Equal(164, Directory.GetFiles(Path.Combine(folder, "out/config_csv")).Length);
    }

    /// <summary>
    /// Places are given as line and character, both counted from 1. In 1,0,LOGIN,,,0,0,0 the empty
    /// TypeIcon begins at character 12. A cell with a line break is named by where it begins.
    /// </summary>
    [Theory]
    [InlineData("1,x,,,,0,0,0", "2,3: NeedRoleLevel takes a whole number, not 'x'")]
    [InlineData("1,0,LOGIN,,,0,0,0", "2,12: TypeIcon of row 1 needs a picture")]
    [InlineData(
        "1,0,ME,,win,0,0,0",
        "2,5: Name takes the name of a text; there is none named 'ME'"
    )]
    [InlineData("1,0,,,\"a,b\",0,0,0", "2,7: TypeIcon can't hold commas or line breaks")]
    [InlineData("1,0,,,\"\n\",0,0,0", "2,7: TypeIcon can't hold commas or line breaks")]
    [InlineData(
        "1,0,,,Win fights,0,0,0",
        "2,7: TypeIcon can't be translated, and players may see it: 'Win fights'"
    )]
    [InlineData("1,1", "2,3: the line has 2 cells, not 8")]
    [InlineData("1,1,\"LOGIN", "2,5: the cell's quotes don't end where the cell does")]
    [InlineData("1,1,\"LO\"GIN,,,0,0,0", "2,5: the cell's quotes don't end where the cell does")]
    public void ACellThatTheGameCouldNotReadIsNamedWithItsPlace(string line, string expected)
    {
        Write("DailyTask.csv", "Id,NeedRoleLevel,Name,Des,TypeIcon,Type,Value,OpenType\n" + line);
        Build();
        // The whole list is compared, so one fault must not draw a second complaint after it.
        Assert.Equal([$"tables/DailyTask.csv:{expected}"], complaints);
    }

    [Fact]
    public void ColumnsAndFilesThatTheGameDoesNotKnow()
    {
        // Three faults in one line: Pic is unknown, Id comes twice and Icon is missing. A missing
        // column has no place of its own and is reported at the line's start.
        Write("ShipKind.csv", "Id,Pic,Id");
        Write("Shipkind2.csv", "Id");
        Write("Fog.csv", "");
        // Complete and without rows, so it must not be complained of.
        Write("SkillTree.csv", "Id,Seq,SkillId");
        Write("const.ini", "MAP_WIDHT = 400");
        Build();
        // The order counts here: the tables come by name with capitals before small letters, so
        // ShipKind stands before Shipkind2, and the constants follow.
        Assert.Equal(
            [
                "tables/Fog.csv: the line with the names of the columns is missing",
                "tables/ShipKind.csv:1,4: ShipKind has no column Pic",
                "tables/ShipKind.csv:1,8: the column Id is there twice",
                "tables/ShipKind.csv:1,1: the column Icon is missing",
                "tables/Shipkind2.csv: the game has no table of this name",
                "tables/const.ini:1,1: the game has no constant MAP_WIDHT",
            ],
            complaints
        );
    }

    [Fact]
    public void RowsThatAreNotThereAreMissed()
    {
        // A ShipType of 0 or -1 names no ship, while 6 names one that is missing. Seq runs 0, 1, 3
        // for Id 1, so the third row is wrong, and starts again at 0 for Id 2.
        Write(
            "WaveShip.csv",
            "Id,Seq,ShipType,Position,Target,Group,ShipAi,PathType,ShipPath,HpPercent\n1,0,0,0,0,0,0,0,[],0\n1,1,6,0,0,0,0,0,[],0\n1,3,-1,0,0,0,0,0,[],0\n2,0,0,0,0,0,0,0,[],0"
        );
        // In the list of guns 0 means none, 4 is missing and 'x' is no Id. Both faults are
        // reported where the cell begins, at character 13. The second row repeats Id 1, which this
        // table doesn't allow.
        Write(
            "InitBuild.csv",
            """""
            Id,BuildType,BuildLv,Rotation,Position,IslandType,GunId
            1,0,1,0,0,0,"[0,4,""x""]"
            1,0,1,0,0,0,[]
            """""
        );
        // The type of a reward decides where its Id is looked up: 10 leads to Gun here, and 8
        // leads to Ship in GiftData. An Id of 0 with type 1 is accepted in both tables.
        Write(
            "OnlineReward.csv",
            """""
            Id,Note,Day,Reward,DailyFx
            1,LOGIN,1,"[{""reward_type"":10,""reward_id"":3},{""reward_type"":1,""reward_id"":0}]",
            """""
        );
        Write("GiftData.csv", "Id,Seq,Type,ItemId,Amount\n1,0,8,77,1\n1,1,1,0,5");
        Build();
        // Sorted on both sides, so the test doesn't depend on which check runs first.
        Assert.Equal(
            [
                "tables/GiftData.csv:2,7: a reward names Ship 77, which isn't there",
                "tables/InitBuild.csv:2,13: GunId names Gun 4, which isn't there",
                "tables/InitBuild.csv:2,13: GunId takes Ids, not 'x'",
                "tables/InitBuild.csv:3,1: the Id 1 is there already",
                "tables/OnlineReward.csv:2,11: a reward names Gun 3, which isn't there",
                "tables/WaveShip.csv:3,5: ShipType names Ship 6, which isn't there",
                "tables/WaveShip.csv:4,3: the next Seq of Id 1 is 2, not 3",
            ],
            complaints.Order(StringComparer.Ordinal)
        );
    }

    [Fact]
    public void MissionsAndTechnologiesThatNobodyComesTo()
    {
        // 10101 leads to 10102, and 990101 asks for nothing before it. Missions 5 and 6 open only
        // each other, so nobody can get to either.
        Fill(
            "Carbon",
            "Id;NeedPass;NextOpenList",
            "10101;[];[10102]",
            "10102;[10101];[]",
            "990101;[];[]",
            "5;[6];[6]",
            "6;[5];[5]"
        );
        // 2 waits for 3 and 3 waits for 2, so neither can ever begin. 4 waits only for 1, which is
        // free, and passes.
        Fill(
            "TechnologyCA",
            "Id;UpConditions",
            "1;[]",
            "2;[{id:1},{id:3}]",
            "3;[{id:2}]",
            "4;[{id:1}]"
        );
        Build();
        // Takes the folder and the character off each complaint, so "tables/Carbon.csv:5,9: ..."
        // becomes "Carbon.csv:5: ...". Fill writes columns the test doesn't name, and their widths
        // would shift the characters.
        Assert.Equal(
            [
                "Carbon.csv:5: no mission that can be reached opens this one",
                "Carbon.csv:6: no mission that can be reached opens this one",
                "TechnologyCA.csv:3: this technology waits for others that wait for it",
                "TechnologyCA.csv:4: this technology waits for others that wait for it",
            ],
            complaints.Select(each => Regex.Replace(each, "^tables/|,\\d+(?=:)", ""))
        );
    }

    [Fact]
    public void MinesThatNeverGoOff()
    {
        // Only the third row is at fault: building 10017 with a radius of 0 at level 2. The same
        // at level 0 and for building 10014 has to pass.
        Fill("BuildLevel", "Id;Level;Radar", "10017;0;0", "10017;1;200", "10017;2;0", "10014;1;0");
        Build();
        Assert.Contains(
            complaints,
            each =>
                each.StartsWith("tables/BuildLevel.csv:4", StringComparison.Ordinal)
                && each.EndsWith("a mine without a radius never goes off", StringComparison.Ordinal)
        );
        // Looks for the word alone, so that a complaint about one of the other rows would be
        // caught too.
        Assert.Single(complaints, each => each.Contains("radius", StringComparison.Ordinal));
    }

    [Fact]
    public void LessonsThatNobodyCouldFollowAreNamed()
    {
        // The one building there is; the steps below that name 10013, 10014 or 10015 point at
        // nothing.
        Fill("Build", "Id", "10012");
        // The second step has Order 3 where 2 is due, and lesson 100003 has no 100002 before it.
        // IsUI decides what else is checked: with 6 the name of an island, with 0, 1 or 4 the
        // building in ObjValue.
        Fill(
            "Guide",
            "Id;Seq;Order;IsUI;ObjValue;ComponentName;Type",
            "100001;0;1;1;10012;;1",
            "100001;1;3;1;10013;;1",
            "100003;0;1;6;0;Atlantis;1",
            "100004;0;1;0;10014;UIBuildCell;1",
            "100005;0;1;4;10015;;1"
        );
        Build();
        // Leaves out the complaints about rows that the game needs, which these nearly empty
        // tables bring along and which are no matter of this test.
        Assert.Equal(
            [
                "3: this is step 2 of its lesson",
                "3: the step points at Build 10013, which isn't there",
                "4: nothing leads here, as there is no lesson 100002",
                "4: there is no campaign island of this name",
                "5: the step points at Build 10014, which isn't there",
                "6: the step points at Build 10015, which isn't there",
            ],
            complaints
                .Where(each => !each.Contains("the game needs the row"))
                .Select(each => Regex.Replace(each, "^tables/Guide.csv:|,\\d+(?=:)", ""))
        );
    }

    [Fact]
    public void RowsThatTheCodeNamesHaveToBeThere()
    {
        // Leaves a gap at 3. The complaint about it has no line, as there is no row to point at.
        Fill("Queue", "Id;Seq", "1;0", "2;0", "4;0");
        Build();
        Assert.Equal(["tables/Queue.csv: the game needs the row 3, which isn't there"], complaints);
    }

    [Fact]
    public void ACellCanNameARowOfTwoTablesOrAnAsset()
    {
        // Part may name a row of either table. An Icon is looked for in one fixed atlas, a Photo
        // takes its name for the atlas as well, so gun becomes gun/gun, and Tags stand for one
        // text per element.
        var tables = TableLayout
            .Parse(
                """
                One id
                    Id int
                Two id
                    Id int
                Ship id
                    Id int
                    Part int >One|Two
                    Icon string >Sprite/atlas
                    Photo string >Sprite/*
                    Tags array []>String/
                    Name text
                """
            )
            .ToDictionary(
                layout => layout.Name,
                layout =>
                    SourceTable.Read(layout, Text(layout.Name), new FileReport(layout.Name, Note))
            );
        var asks = new List<string>();
        // Missing rows are reported through Note, but assets are only handed to the callback, so
        // the test needs no pictures or texts.
        new ReferenceCheck(tables, ask => asks.Add($"{ask.Where} {ask.Kind} {ask.Path}")).Check(
            tables["Ship"]
        );
        // 1 is found in One and 2 in Two. 3 is in neither and is reported under the first name,
        // and 0 names nothing.
        Assert.Equal(["Ship:4,3: Part names One 3, which isn't there"], complaints);
        Assert.Equal(
            [
                "Ship:2,5 Sprite atlas/sail",
                "Ship:4,5 Sprite atlas/oar",
                "Ship:2,10 Sprite gun/gun",
                "Ship:2,14 String A",
                "Ship:2,14 String B",
                "Ship:4,16 String C",
            ],
            asks
        );

        static string Text(string name) =>
            name switch
            {
                "One" => "Id\n1",
                "Two" => "Id\n2",
                _ => """""
                    Id,Part,Icon,Photo,Tags,Name
                    1,1,sail,gun,"[""A"",""B""]",
                    2,2,sail,gun,[],A
                    3,3,oar,gun,[],C
                    4,0,,,[],
                    """"",
            };
    }

    /// <summary>
    /// Joins place and text in the form in which the tests expect them.
    /// </summary>
    private void Note(string where, string text) => complaints.Add($"{where}: {text}");

    /// <summary>Writes a table of which only some columns matter; members of JSON objects need no quotes.</summary>
    private void Fill(string name, string columns, params string[] rows)
    {
        // Fails at once if the game has no table of this name.
        var layout = TableBuilder.Layouts.First(each => each.Name == name);
        var named = columns.Split(';');
        var lines = rows.Select(row =>
            string.Join(
                ',',
                layout.Columns.Select(column =>
                {
                    // Columns are written in the order of the layout, whatever order the test
                    // names them in; those it doesn't name get the empty value of their kind.
                    var place = Array.IndexOf(named, column.Name);
                    var cell = place >= 0 ? row.Split(';')[place] : Empty(column);
                    // Puts each cell in quotes and doubles those around member names, so {id:1} is
                    // written as "{""id"":1}". Only small letters directly before a colon are
                    // taken for a name.
                    return $"\"{Regex.Replace(cell, "[a-z]+(?=:)", "\"\"$0\"\"")}\"";
                })
            )
        );
        // The first line names all columns of the layout, since a missing one would be complained
        // of.
        Write(
            name + ".csv",
            string.Join(
                '\n',
                [string.Join(',', layout.Columns.Select(column => column.Name)), .. lines]
            )
        );

        // Gives a value that can be read for the column's kind. For numbers that is 0, which as a
        // reference names nothing.
        static string Empty(ColumnLayout column) =>
            column.Kind switch
            {
                "array" => "[]",
                "object" => "{}",
                "string" or "text" or "unread" => "",
                _ => "0",
            };
    }

    /// <summary>
    /// Complaints go through Note into the list and are not thrown, so a test sees all those of a
    /// run together.
    /// </summary>
    private void Build() =>
        TableBuilder.Build(Path.Combine(folder, "tables"), Path.Combine(folder, "out"), Note);

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(folder, "tables"));
        File.WriteAllText(Path.Combine(folder, "tables", name), text);
    }

    private string Read(string name) => File.ReadAllText(Path.Combine(folder, "out", name));
}
