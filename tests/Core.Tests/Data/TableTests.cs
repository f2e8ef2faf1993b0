/*
 * Checks how config tables read their text or JSON and how rows are found afterwards. Each test
 * loads a table through LoadFromConfig or LoadFromJson and compares the rows, their order and the
 * errors that TestCore collected. ConfigPvp parses its rows at load, ConfigEquip at the first
 * look-up, and ConfigSkillTree holds several rows per Id. Many tests load twice, because a second
 * load has to replace the first instead of adding to it.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Tests.Data;

public sealed class TableTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose() => core.Dispose();

    [Fact]
    public void ATableKeepsTheOrderOfItsFileAndLeavesBadRowsOut()
    {
        var table = new ConfigPvp();
        // The first two lines are headers and are not read as data. Row numbers in the errors
        // count from zero and include headers and blank lines, so the second line for Id 7 is row
        // 5. The first row of an Id stays, and spaces around numbers are accepted.
        for (var i = 0; i < 2; i++)
            table.LoadFromConfig("h\nh\n7,1,1\n\n3,2,2\n7,9,9\n5,x,2\n6,1\n -1 ,4,4\n2,3, 3 \n");
        Assert.Equal([7, 3, -1, 2], table.pvpDict.Keys);
        Assert.Equal(1, table.GetItem(7)!.PvpId);
        Assert.Equal(3, table.GetItemByIndex(3)!.StartPoint);
        Assert.Null(table.GetItem(6));
        Assert.Null(table.GetItemByIndex(4));
        Assert.Null(table.GetItemByIndex(-1));
        Assert.Equal(
            [
                "Error: invalid config data.configName:Pvp,Row:5. Id 7 is there already",
                "Error: invalid config data.configName:Pvp,Row:6. Column 1 is not a whole number: 'x'",
                "Error: invalid config data.configName:Pvp,Row:7. Column 2 is missing",
            ],
            core.Errors.Take(3)
        );
    }

    /// <summary>
    /// Null text is an error, while empty text or headers alone are not. The table holds a row
    /// beforehand, so each case also proves that loading clears it.
    /// </summary>
    [Theory]
    [InlineData(null, "faile to read json:Pvp.")]
    [InlineData("", null)]
    [InlineData("h\nh", null)]
    public void ATableWithoutRowsIsEmpty(string? text, string? error)
    {
        var table = new ConfigPvp();
        table.LoadFromConfig("h\nh\n1,1,1");
        table.LoadFromConfig(text);
        Assert.Empty(table.GetConfig());
        Assert.Equal(error == null ? [] : ["Error: " + error], core.Errors);
    }

    [Fact]
    public void RowsOfSomeTablesAreReadWhenTheyAreLookedUp()
    {
        var table = new ConfigEquip();
        for (var i = 0; i < 2; i++)
        {
            table.LoadFromConfig(
                $"h\nh\n{Equip(5, "7")}\n{Equip(6, "x")}\n{Equip(5, "9")}\n,1\nz\n"
            );
            // The row object exists before it is read, with an Id of -1. A look-up fills this same
            // object, so a reference taken early sees the values later. The keys must be compared
            // before GetItem, which sets the Id.
            var held = table.equipDict[5];
            Assert.Equal(
                [(5, -1), (6, -1)],
                table.GetConfig().Select(row => (row.Key, row.Value.Id))
            );
            Assert.Same(held, table.GetItem(5));
            Assert.Same(held, table.GetItemByIndex(0));
            Assert.Equal((5, 7), (held.Id, held.EquipType));
            Assert.Equal(["[1,2]", "5"], [held.TagList!.ToJson(), held.StrengthenExp.ToString()]);
            // The type 'x' can't be read, so the look-up gives null each time and the Id remains
            // -1.
            Assert.Null(table.GetItem(6));
            Assert.Null(table.GetItem(6));
            Assert.Equal(-1, table.equipDict[6].Id);
        }
        Assert.Contains("Error: IndexOf fail:,1 Row:5 dataFileName:Equip", core.Errors);
        Assert.Contains("Error: IndexOf fail:z Row:6 dataFileName:Equip", core.Errors);
    }

    [Fact]
    public void SeveralRowsOfAnIdAreToldApartBySeq()
    {
        var table = new ConfigSkillTree();
        for (var i = 0; i < 2; i++)
        {
            // The log is emptied before each load, so both passes must report the same two errors.
            // Rows left from the first pass would show up as further duplicates.
            core.Lines.Clear();
            table.LoadFromConfig("h\nh\n9,0,,90\n4,0,any,40\n9,2,,92\n9,0,,99\n9,1,,91\nbad\n");
            Assert.Equal(
                [
                    "Error: invalid config data.configName:SkillTree,Id:9,Seq:0.",
                    "Error: invalid config data.configName:SkillTree,Row:7. Column 0 is not a whole number: 'bad'",
                ],
                core.Errors
            );
        }
        Assert.Equal([9, 4], table.skilltreeDict.Keys);
        Assert.Equal([0, 2, 1], table.GetListItem(9)!.Keys);
        Assert.Equal(40, table.GetItem(4, 0)!.SkillId);
        // The second argument is a place in the list, not a Seq: place 1 of Id 9 holds the row
        // with Seq 2, because the list keeps the order of the file.
        Assert.Equal(92, table.GetItem(9, 1)!.SkillId);
        // Here 1 finds the row whose Seq is 1, unlike GetItem above.
        Assert.Equal(91, table.GetItemByIndex(1)!.SkillId);
        Assert.Null(table.GetItemByIndex(3));
        Assert.Null(table.GetItemByIndex(-1));
        Assert.Null(table.GetListItem(5));

        // Clearing leaves just the errors of the three look-ups below. An unknown Id and a place
        // out of range are worded differently.
        core.Lines.Clear();
        Assert.Null(table.GetItem(5, 0));
        Assert.Null(table.GetItem(9, 3));
        Assert.Null(table.GetItem(9, -1));
        Assert.Equal(
            [
                "Error: faile to GetConfigItem .TypeID:5,name:SkillTree",
                "Error:    SkillTree  invalid Index:3",
                "Error:    SkillTree  invalid Index:-1",
            ],
            core.Errors
        );
    }

    [Fact]
    public void RowsOfJsonTakeDefaultsForWhatIsMissing()
    {
        var table = new ConfigactiveTasks();
        table.LoadFromJson(
            JsonData.Parse(
                """{"b":{"Id":2,"Num":5,"Desc__ids":"NO_SUCH_TEXT"},"a":{"Id":1},"c":5,"d":{"Id":2}}"""
            )
        );
        // The Id inside each object is the key, not the property name. The entry that is no object
        // is left out, and the second object with Id 2 does not replace the first, whose Num of 5
        // remains.
        Assert.Equal([2, 1], table.activetasksDict.Keys);
        // A text key that is not known is shown as it is.
        Assert.Equal((5, "NO_SUCH_TEXT"), (table.GetItem(2)!.Num, table.GetItem(2)!.Desc));
        Assert.Equal(0, table.GetItemByIndex(1)!.Num);
        table.LoadFromJson(null);
        Assert.Empty(table.GetConfig());
        new ConfigItemGrowthFund().LoadFromJson(null);
        new ConfigItemActivityData().LoadFromJson(null);
        // TakeLast leaves aside what the first load may have logged.
        Assert.Equal(
            [
                "Error: faile to read json:activeTasks.",
                "Error: json File Read Error:GrowthFund.",
                "Error: failed to read json file:ActivityData.",
            ],
            core.Errors.TakeLast(3)
        );
    }

    /// <summary>
    /// Clone copies the fields but not the objects behind them, so a change inside TagList would
    /// show in both rows.
    /// </summary>
    [Fact]
    public void ACopySharesTheJsonOfItsRow()
    {
        var row = new ConfigItemEquip();
        row.LoadFromConfig(Equip(5, "7"));
        var copy = row.Clone();
        copy.EquipType = 8;
        Assert.Equal(7, row.EquipType);
        Assert.Same(row.TagList, copy.TagList);
        Assert.Null(row.csvRaw);
    }

    /// <summary>
    /// Names are case-sensitive, and a field that is no number reads as null and ignores being set.
    /// A whole-number field keeps 12 of 12.5.
    /// </summary>
    [Fact]
    public void BuffsReachTheNumbersOfARowByName()
    {
        var row = new ConfigItemEquip { Armor = 5, Hits = 0.4f };
        Assert.Equal(5, row.GetNumber("Armor"));
        Assert.Equal(0.4f, row.GetNumber("Hits"));
        Assert.Null(row.GetNumber("EquipName"));
        Assert.Null(row.GetNumber("armor"));
        row.SetNumber("Armor", 12.5);
        row.SetNumber("Hits", 12.5);
        row.SetNumber("EquipName", 1);
        Assert.Equal((12, 12.5f), (row.Armor, row.Hits));
    }

    /// <summary>A line of the equipment table with a few cells filled.</summary>
    private static string Equip(int id, string type)
    {
        // Zeros fill the cells so that a row fails only through the type a test passes in.
        var cells = Enumerable.Repeat("0", 35).ToArray();
        cells[ConfigItemequip_FiledIndex.FiledIndex_Id] = id.ToString();
        cells[ConfigItemequip_FiledIndex.FiledIndex_EquipType] = type;
        // Cells are joined by commas, so a comma inside a cell is written as ^^ and becomes one
        // again when the row is read.
        cells[ConfigItemequip_FiledIndex.FiledIndex_TagList] = "[1^^2]";
        cells[ConfigItemequip_FiledIndex.FiledIndex_StrengthenExp] = "5";
        return string.Join(',', cells);
    }
}
