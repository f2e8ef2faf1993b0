using Saltmere.ContentBuilder.Tables;
using Saltmere.Core.Data;

namespace Saltmere.ContentBuilder.Tests.Tables;

public sealed class TableBuilderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly List<string> complaints = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void TheGameReadsWhatPeopleWrote()
    {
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
        Assert.Equal(4, text.Split('\n').Length);
        var table = new ConfigDEIslandConfigDdata();
        table.LoadFromConfig(text);
        var row = table.GetItem(7)!;
        Assert.Equal(" a b ", row.Name);
        Assert.Equal("[1,1.5]", row.LocalScale!.ToJson());
        Assert.Equal(
            ["a,b", "say \"so\" twice"],
            row.LocalPosition!.Items.Select(i => i.ToString())
        );
        Assert.Equal(0, row.LocalRotation!.Count);
        Assert.Equal("[2]", table.GetItem(8)!.LocalRotation!.ToJson());

        Assert.Contains("MAP_WIDTH = 400", Read("config_const/const.ini"));
        Assert.Equal(2, Read("config_csv/cfg_ship.csv").Split('\n').Length);
        Assert.Equal(164, Directory.GetFiles(Path.Combine(folder, "out/config_csv")).Length);
    }

    [Theory]
    [InlineData("1,x,,,,0,0,0", "2,3: NeedRoleLevel takes a whole number, not 'x'")]
    [InlineData("1,1,ME,,,0,0,0", "2,5: Name takes the name of a text; there is none named 'ME'")]
    [InlineData("1,1,,,\"a,b\",0,0,0", "2,7: TypeIcon can't hold commas or line breaks")]
    [InlineData("1,1,,,\"\n\",0,0,0", "2,7: TypeIcon can't hold commas or line breaks")]
    [InlineData("1,1", "2,3: the line has 2 cells, not 8")]
    [InlineData("1,1,\"LOGIN", "2,5: the cell's quotes don't end where the cell does")]
    [InlineData("1,1,\"LO\"GIN,,,0,0,0", "2,5: the cell's quotes don't end where the cell does")]
    public void ACellThatTheGameCouldNotReadIsNamedWithItsPlace(string line, string expected)
    {
        Write("DailyTask.csv", "Id,NeedRoleLevel,Name,Des,TypeIcon,Type,Value,OpenType\n" + line);
        Build();
        Assert.Equal([$"tables/DailyTask.csv:{expected}"], complaints);
    }

    [Fact]
    public void ColumnsAndFilesThatTheGameDoesNotKnow()
    {
        Write("ShipKind.csv", "Id,Pic,Id");
        Write("Shipkind2.csv", "Id");
        Write("Fog.csv", "");
        Write("SkillTree.csv", "Id,Seq,SkillId");
        Write("const.ini", "MAP_WIDHT = 400");
        Build();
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
        Write(
            "Skill.csv",
            "Id,Type,Icon,Name,Des,Effect,AttrDes,Unit,AreaModel,Voice,Voice2\n5,1,,,,,,,,,"
        );
        Write("SkillTree.csv", "Id,Seq,SkillId\n1,0,5\n1,1,6\n1,3,0\n2,0,-1");
        Write(
            "InitBuild.csv",
            """""
            Id,BuildType,BuildLv,Rotation,Position,IslandType,GunId
            1,0,1,0,0,0,"[0,4,""x""]"
            1,0,1,0,0,0,[]
            """""
        );
        Write(
            "OnlineReward.csv",
            """""
            Id,Note,Day,Reward,DailyFx
            1,LOGIN,1,"[{""reward_type"":10,""reward_id"":3},{""reward_type"":1,""reward_id"":0}]",
            """""
        );
        Write("GiftData.csv", "Id,Seq,Type,ItemId,Amount\n1,0,8,77,1\n1,1,1,0,5");
        Build();
        Assert.Equal(
            [
                "tables/GiftData.csv:2,7: a reward names Ship 77, which isn't there",
                "tables/InitBuild.csv:2,13: GunId names Gun 4, which isn't there",
                "tables/InitBuild.csv:2,13: GunId takes Ids, not 'x'",
                "tables/InitBuild.csv:3,1: the Id 1 is there already",
                "tables/OnlineReward.csv:2,11: a reward names Gun 3, which isn't there",
                "tables/SkillTree.csv:3,5: SkillId names Skill 6, which isn't there",
                "tables/SkillTree.csv:4,3: the next Seq of Id 1 is 2, not 3",
            ],
            complaints.Order(StringComparer.Ordinal)
        );
    }

    private void Build() =>
        TableBuilder.Build(
            Path.Combine(folder, "tables"),
            Path.Combine(folder, "out"),
            (where, text) => complaints.Add($"{where}: {text}")
        );

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(folder, "tables"));
        File.WriteAllText(Path.Combine(folder, "tables", name), text);
    }

    private string Read(string name) => File.ReadAllText(Path.Combine(folder, "out", name));
}
