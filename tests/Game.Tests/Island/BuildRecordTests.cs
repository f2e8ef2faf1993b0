using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.Island;

public sealed class BuildRecordTests : IDisposable
{
    private readonly TestApp app = new();

    public BuildRecordTests() => DataPool.Destroy();

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    public void Dispose() => app.Dispose();

    [Fact]
    public void News_change_what_they_name_and_empty_the_guns()
    {
        Send(
            """{"build_list":[{"build_id":5,"lv":2,"position":9,"gun_id_list":[7],"ship_id_list":[3]},{"build_id":6}]}"""
        );
        var build = Records.GetBuildItemById(5)!;
        Assert.Equal((7, 0), (build.GetGunIdByIndex(0), build.GetGunIdByIndex(1)));
        Send("""{"build_list":{"a":{"build_id":5,"lv":3,"ship_id_list":[4]}}}""");
        Assert.Same(build, Records.GetBuildItemById(5));
        Assert.Equal((3, 9, 0), (build.Lv, build.Position, build.GunList.Count));
        Assert.Equal([4], build.ListShip);
        Assert.Equal([3], build.ListShipClient);
        Assert.Equal([5], Records.ListUpdatedBuildItem);
        Send("{}");
        Assert.Equal([5], Records.ListUpdatedBuildItem);
    }

    [Fact]
    public void A_long_list_takes_the_place_of_the_next_one()
    {
        Records.AddBuildListArr(JsonData.Parse("""{"build_id":1}"""));
        Send("""{"build_list":[{"build_id":2}]}""");
        Assert.Equal(1, Assert.Single(Records.ListBuildItem).BuildId);
    }

    [Fact]
    public void Ornaments_in_the_store_stand_nowhere()
    {
        Send(
            """{"ornament_build":[{"build_id":20001,"position":-1},{"build_id":20002,"position":8}]}"""
        );
        Send("""{"build_list":[]}""");
        Assert.Equal(20002, Assert.Single(Records.GetBuffBuildList()).BuildId);
        Assert.All(Records.ListBuildItem, build => Assert.True(build.IsBuffList));
        Send("""{"ornament_build":[]}""");
        Assert.Empty(Records.GetBuffBuildList());
    }

    [Fact]
    public void The_lowest_building_that_can_rise_is_offered()
    {
        ConfigManager
            .GetInstance()
            .BuildLevel()
            .Fill("Id;Seq;Level", [.. Enumerable.Range(0, 4).Select(lv => $"10006;{lv};{lv}")]);
        Send(
            """{"build_list":[{"build_id":1,"type":10006,"lv":3},{"build_id":2,"type":10006,"lv":2},{"build_id":3,"type":10006,"lv":1,"up_end_time":9}]}"""
        );
        Assert.Equal(3, Records.GetCanUpgradeBuild()!.BuildId);
        Assert.Equal(3, Records.GetUpingBuild()!.BuildId);
    }

    private void Send(string news)
    {
        var told = app.Core.Lines.Count;
        Records.Init(JsonData.Parse(news));
        app.StepUntil(() =>
            app.Core.Lines.Skip(told).Any(line => line.Contains("AnalysisData end"))
        );
    }
}
