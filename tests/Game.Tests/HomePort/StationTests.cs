using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.HomePort;

/// <summary>The windows in which guns and planes get their places at a building.</summary>
public sealed class StationTests : IDisposable
{
    private const int Fort = 7;
    private const int Airport = 8;
    private readonly WindowGame game = new("LoginScene");

    public StationTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_airport_shows_its_planes_and_when_its_other_posts_open()
    {
        Own(planes: Planes(3), placed: 1);
        var window = OpenAirport(level: 6);
        var posts = window.postControl!.listData;

        Assert.Equal([200, 0, 0, 0, 0, 0], posts.Select(post => post.GetAirId()));
        Assert.Equal([true, true, true, false, false, false], posts.Select(IsOpen));
        Assert.Equal("Level 10", posts[3].OpenLv!.Text);
        Assert.Equal(Planes(1)[0].FightCapacity.ToString(), window.postControl.fightPower!.Text);
        Assert.Equal(
            [201, 202, 0, 0, 0, 0],
            Shown<UIAirportListCell>().Select(cell => cell.PlaneId).Order(ZeroLast)
        );

        static bool IsOpen(UIAirportPostCell post) => post.BtnConfirm!.Enabled;
    }

    [Fact]
    public void Planes_are_chosen_by_tabs_and_by_the_list_of_all_kinds()
    {
        Own(planes: [PlaneOf(1), PlaneOf(4), PlaneOf(3)], placed: 0);
        var bottom = OpenAirport(level: 6).bottomControl!;

        game.Click(bottom.btnType);
        game.Run(0.3);
        Assert.Equal(418, bottom.TypePanelRect!.Height);
        bottom.typeControl!.OnClick(bottom.typeControl.listButton[4].Object);
        game.Run(1);
        Assert.Equal(0, bottom.TypePanelRect.Height);
        Assert.Equal([201], Filled());
        Assert.DoesNotContain(Tabs(), tab => tab.IsSelect);

        game.Click(Tabs()[3].Object.Get<Button>());
        game.Run(1);
        Assert.Equal([202], Filled());
        Assert.Single(bottom.listControl!.Object.GetAllInChildren<HorizontalTabelView>());

        List<CheckBox> Tabs() => bottom.checkBoxControl!.Object.GetAllInChildren<CheckBox>();

        IEnumerable<int> Filled() =>
            Shown<UIAirportListCell>().Select(cell => cell.PlaneId).Where(id => id != 0);
    }

    [Fact]
    public void A_chosen_gun_stands_out_until_its_panel_is_left()
    {
        Own(guns: [GunOf(1), GunOf(4), GunOf(2)]);
        OpenFort();
        // A torpedo tube has no place on a battery.
        var cells = Shown<UIFortListCell>();
        Assert.Equal([100, 102, 0, 0, 0, 0], cells.Select(cell => cell.GunId).Order(ZeroLast));
        var gun = cells.Find(cell => cell.GunId == 102)!;
        var rest = gun.Object.LocalPosition.Y;

        game.Click(gun.BtnClick);
        game.Run(0.5);
        Assert.Equal(rest + 15, gun.Object.LocalPosition.Y, 0.01f);

        // It was locked, say.
        Own(guns: [GunOf(1), GunOf(4), GunOf(2)]);
        game.Run(0.1);
        gun = Assert.Single(Shown<UIFortListCell>(), cell => cell.IsSelected);
        Assert.Equal(102, gun.GunId);
        Assert.Equal(rest + 15, gun.Object.LocalPosition.Y, 0.01f);

        game.Click(game.World.FindFirst<UICommandPostEquipShipInfoNew>()!.Button_exit);
        game.Run(0.5);
        Assert.Equal(rest, gun.Object.LocalPosition.Y, 0.01f);
        Assert.False(gun.IsSelected);
    }

    [Fact]
    public void Whoever_has_no_free_gun_is_shown_the_way_to_the_factory()
    {
        Own();
        var window = OpenFort();
        Assert.True(window.returnBtn!.Object.IsActiveInTree);
        Assert.Equal(-250, window.borromControl!.Object.LocalPosition.Y);

        Own(guns: [GunOf(3)]);
        game.Run(0.1);
        Assert.False(window.returnBtn.Object.IsActiveInTree);
        Assert.Equal(0, window.borromControl.Object.LocalPosition.Y);
    }

    [Fact]
    public void The_way_to_the_factory_chooses_what_is_missing()
    {
        Own();
        var window = OpenAirport(1);
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":9,"type":10003,"lv":1}]}""")
        );
        window.OnClickReturnBtn();
        game.Run(0.5);
        Assert.Equal(
            [BagType.Type.Plane, BagType.Type.Plane, BagType.Type.Plane],
            game.World.FindAll<UIFactoryArmsCellIdleControl>().Select(slot => slot.NowType ?? 0)
        );
    }

    private static Comparer<int> ZeroLast =>
        Comparer<int>.Create((a, b) => (a == 0, a).CompareTo((b == 0, b)));

    private static ConfigItemPlane PlaneOf(int kind) =>
        ConfigManager.GetInstance().Plane().GetItems().First(row => row.PlaneType == kind);

    private static List<ConfigItemPlane> Planes(int count) =>
        [.. Enumerable.Repeat(PlaneOf(1), count)];

    private static ConfigItemGun GunOf(int position) =>
        ConfigManager.GetInstance().Gun().GetItems().First(row => row.GunPosition == position);

    /// <summary>Gives the player guns from 100 on, and planes from 200 on, of which the first are on the airport.</summary>
    private static void Own(
        List<ConfigItemGun>? guns = null,
        List<ConfigItemPlane>? planes = null,
        int placed = 0
    ) =>
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["gun_list"] = JsonData.NewArray(
                    (guns ?? []).Select(
                        (row, i) => new JsonData { ["gun_id"] = 100 + i, ["type"] = row.Id }
                    )
                ),
                ["plane_list"] = JsonData.NewArray(
                    (planes ?? []).Select(
                        (row, i) =>
                            new JsonData
                            {
                                ["plane_id"] = 200 + i,
                                ["type"] = row.Id,
                                ["in_use"] = i < placed,
                            }
                    )
                ),
            }
        );

    private UIAirportWindow OpenAirport(int level)
    {
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse(
                $$"""{"build_list":[{"build_id":{{Airport}},"type":10002,"lv":{{level}},"plane_id_list":[200]}]}"""
            )
        );
        var window = Open<UIAirportWindow>("uiairport", "UIAirport");
        window.BuildId = Airport;
        game.Run(1);
        return window;
    }

    private UIFortWindow OpenFort()
    {
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse($$"""{"build_list":[{"build_id":{{Fort}},"type":10016,"lv":4}]}""")
        );
        var window = Open<UIFortWindow>("uifort", "UIFort");
        window.BuildId = Fort;
        game.Run(1);
        return window;
    }

    private static T Open<T>(string family, string name)
        where T : Component => UIManager.Instance.PushWindow(family, name)!.Get<T>()!;

    private List<T> Shown<T>()
        where T : HorizontalTabelViewCell =>
        game.World.FindAll<T>().FindAll(cell => cell.Object.IsActiveInTree);
}
