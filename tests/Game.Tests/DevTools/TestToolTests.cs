using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.DevTools;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.DevTools;

public sealed class TestToolTests : IDisposable
{
    private readonly WindowGame game = new("MainScene");

    public void Dispose()
    {
        ProfileSetting.Instance.bHideAllUI = false;
        game.Dispose();
    }

    [Theory]
    [InlineData(30, 90, -10.5f)]
    [InlineData(30, 290, -5f)]
    [InlineData(30, 489, 4.95f)]
    [InlineData(30, 490, null)]
    public void A_shot_from_a_height_takes_its_angle_from_the_distance(
        float height,
        float distance,
        float? angle
    )
    {
        var bench = new SceneObject("Bench").Add<BulletTest>();
        (bench.StartAngle, bench.EndAngle) = (-15, 5);
        var found = bench.FindAngle(new(0, height, 0), new(0, 0, distance));
        Assert.Equal(angle is { } wanted ? wanted : 99, found ?? 99, 0.01f);
    }

    [Fact]
    public void Notes_of_hits_go_into_a_file_of_their_own()
    {
        var notes = SaveFile.Instance;
        notes.AddInfo(3, 4, 50);
        notes.AddInfo(4, 60);
        notes.AddInfo(4, 70, " again");
        notes.Save();
        Assert.Equal("", notes.info);
        var file = Assert.Single(
            Directory.GetFiles(Path.Combine(Device.PersistentPath, "SaveFile"))
        );
        Assert.Equal(
            "3: id: 4, hurt: 50\nid: 4, hurt: 60\nid: 4, hurt: 70 again\n",
            File.ReadAllText(file)
        );
    }

    [Fact]
    public void The_wheel_never_turns_a_stage_upside_down()
    {
        var view = new SceneObject("View").Add<Camera>().Object.Add<CarbonEditorCameraControl>();
        view.InitPos(3, 99, 4);
        Assert.Equal(new Vector3(3, 1300, 4), view.Object.Position);
        for (var turn = 0; turn < 100; turn++)
        {
            game.World.Input.Scroll(default, new Vector2(0, 9));
            game.Core.Step();
        }
        Assert.InRange(view.cameraMine!.OrthographicSize, 1, 100);
    }

    [Fact]
    public void Three_fingers_at_once_hide_the_interface_and_show_it_again()
    {
        var canvas = game.World.Find("Canvas")!;
        Tap(3);
        Assert.True(canvas.IsActive);
        ProfileSetting.Instance.bHideAllUI = true;
        Tap(2);
        Assert.True(canvas.IsActive);
        Tap(3);
        Assert.False(canvas.IsActive);
        Tap(3);
        Assert.True(canvas.IsActive);
    }

    [Fact]
    public void A_fight_can_be_made_of_tables_alone()
    {
        WindowGame.LoadTables();
        var tables = ConfigManager.GetInstance();
        var row = tables.ResIsland().GetItem(999)!;
        var group = tables.ResGroup().GetListItem(row.ResGroup)!.Values.First();
        var buildings = tables.ResBuild().GetListItem(group.ResIslandId)!;
        var fight = FightSceneParams.Instance;
        fight.InitMyData(0, group.MyPoint);
        var ships = fight.JsonAttacker!["ship_list"]![0]!["ships"]!;
        Assert.Equal(tables.ClientInitShip().GetListItem(1)!.Count, ships.Count);
        Assert.All(ships.Items, ship => Assert.True(JsonUtil.GetInt32(ship, "hp", 0) > 0));
        Assert.Equal(buildings.Count, FightSceneParams.GetBuildingData(buildings).Count);
        Assert.Equal(0, FightSceneParams.GetGunData(-1).Count);
        var sailor = tables.SailorLevel().GetConfig().Values.First().Id;
        Assert.Single(
            FightSceneParams
                .GetSailorData(JsonData.NewArray(Sailor(sailor), Sailor(-1), Sailor(sailor)))
                .Items
        );

        static JsonData Sailor(int type) => new() { ["type"] = type, ["lv"] = 1 };
    }

    private void Tap(int fingers)
    {
        for (var finger = 0; finger < fingers; finger++)
            game.World.Input.Press(finger, new Vector2(100 + 50 * finger, 100));
        game.Core.Step();
        for (var finger = 0; finger < fingers; finger++)
            game.World.Input.Release(finger, new Vector2(100 + 50 * finger, 100));
        game.Core.Step();
    }
}
