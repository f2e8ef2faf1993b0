using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>A port that is built up by a finger on the screen.</summary>
public sealed class PortPlayTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public PortPlayTests()
    {
        hand = new Hand(game);
        AwaitBuildings();
    }

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    private BuildLoader Port => game.Core.World.FindFirst<BuildLoader>()!;

    private SelectBuildPanel? Panel => game.Core.World.FindFirst<SelectBuildPanel>();

    private JsonData Role => game.Servers.Game.Players.All.First()["role"];

    public void Dispose() => game.Dispose();

    /// <summary>The tutorial speaks while he still thinks about the price.</summary>
    [Fact]
    public void A_talk_over_a_building_s_upgrade_leaves_the_port_its_buttons()
    {
        var port = game.Core.World.FindFirst<UIMainWindow>()!;
        port.SetSelectBuild(Object(Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!), true);
        port.OnBtnSelectBuildUpgrade();
        game.Core.World.FindFirst<MoveBuildGestures>()!.UnSelectBuild(false);
        game.Run(1);
        new Pupil(game).Escape();
        hand.Tap(port.btnMail);
        Assert.Equal("uimail", UIManager.Instance.GetTopWndName());
    }

    [Fact]
    public void What_the_player_collects_upgrades_and_moves_is_so_the_next_day()
    {
        var mine = Records.GetBuildItemData(BUILD_TYPE.GOLD_MINE)!;
        var gold = DataPool.Instance.roleDataMgr.Gold;
        hand.Tap(
            () => SignOver(mine)?.Find("ButtonBuild")?.Get<Button>(),
            "the sign over the mine"
        );
        game.Await(() => DataPool.Instance.roleDataMgr.Gold > gold, "the gold");
        var bubble = Object(mine).BuildSceneObject.Get<BuildGain>()!;
        game.Await(() => bubble.GainNum!.Text.StartsWith('+'), "what came in");
        bubble.Show();
        Assert.Equal("", bubble.GainNum!.Text);
        bubble.Hide();

        var post = Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!;
        foreach (var quick in new[] { post, mine })
        {
            Upgrade(quick);
            game.Await(() => quick is { Lv: 2, UpEndTime: 0 }, "the end of the work");
        }
        var dock = Records.GetBuildItemData(BUILD_TYPE.DOCK)!;
        Upgrade(dock);
        var diamonds = DataPool.Instance.roleDataMgr.Diamond;
        hand.Tap(
            () => game.Core.World.Find("Canvas/PanelBuildUpgrade")?.GetInChildren<Button>(),
            "the way to end it now"
        );
        var offer = game.AwaitSeen<UIMainQueueRepidWindow>();
        Assert.Equal(diamonds, DataPool.Instance.roleDataMgr.Diamond);
        hand.Tap(offer.btnConfirm);
        game.Await(() => dock is { Lv: 2, UpEndTime: 0 }, "the end by diamonds");
        game.Await(() => Object(mine).BuildSceneObject.Get<BuildUpgrade>() == null, "no site");

        var cell = mine.Position;
        Lift(mine);
        // Nothing else is offered, and no other building is taken up, until it is put down.
        Panel!.SetTarget(Object(mine).BuildSceneObject);
        Assert.False(Panel.btnBuildUp!.Object.IsActive);
        Assert.True(Panel.btnSelectMoveOk!.Object.IsActive);
        hand.Hold(Object(post).BuildSceneObject.Position);
        Assert.Equal(mine.BuildId, Panel.BuildId);
        hand.Tap(Place(mine, 7, 7));
        hand.Tap(Panel!.btnSelectMoveCancel);
        game.Run(0.5);
        Assert.Equal((cell, cell), (mine.Position, Object(mine).Cell));

        Lift(mine);
        hand.Drag(Object(mine).BuildSceneObject.Position, Place(mine, 7, 7));
        hand.Tap(Panel!.btnSelectMoveOk);
        game.Await(() => mine.Position != cell, "the new place");
        Assert.Equal(mine.Position, Object(mine).Cell);

        var moved = mine.Position;
        LogInAgain();
        mine = Records.GetBuildItemData(BUILD_TYPE.GOLD_MINE)!;
        Assert.Equal((2, moved), (mine.Lv, mine.Position));
        Assert.Equal(moved, Object(mine).Cell);
    }

    /// <summary>Another order that was refused puts it back where it stood.</summary>
    [Fact]
    public void An_upgrade_shows_on_a_building_that_was_made_anew_since()
    {
        var post = Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!;
        Choose(post);
        hand.Tap(Panel!.btnBuildUp);
        game.Core.Lines.Clear();
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(game.Core.World.FindFirst<UIMainBuildInfoControl>(inactive: true)?.btnUp);
            Port.ResetBuild(post.BuildId);
            game.Run(0.1);
        }
        game.Await(
            () => Object(post).BuildSceneObject.Get<BuildUpgrade>() != null,
            "the building site"
        );
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Error: "));
    }

    [Fact]
    public void What_the_server_refuses_is_undone_on_the_screen()
    {
        var mine = Records.GetBuildItemData(BUILD_TYPE.GOLD_MINE)!;
        // The server doesn't know the mine any more.
        game.Servers.Game.Players.All.First()["building"]["build_list"]!.Items.First(each =>
            each["build_id"]!.ToInt32() == mine.BuildId
        )["build_id"] = 99999;
        Lift(mine);
        hand.Tap(Place(mine, 7, 7));
        hand.Tap(Panel!.btnSelectMoveOk);
        game.Await(() => Object(mine).Cell == mine.Position, "the old place");

        game.Await(() => SignOver(mine) != null, "the bubble");
        hand.Tap(
            () => SignOver(mine)?.Find("ButtonBuild")?.Get<Button>(),
            "the sign over the mine"
        );
        game.Run(3);
        Assert.NotNull(SignOver(mine));
    }

    /// <summary>It tells no price, and a finger that wants something else hits it easily.</summary>
    [Fact]
    public void The_sign_over_a_building_site_asks_before_it_takes_stored_time()
    {
        var post = Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!;
        Upgrade(post);
        game.Await(() => post is { Lv: 2, UpEndTime: 0 }, "the end of the work");
        var dock = Records.GetBuildItemData(BUILD_TYPE.DOCK)!;
        Upgrade(dock);
        var end = dock.UpEndTime;
        var offer = OpenOffer();
        Assert.Equal((5, end), (Role["government_accelerate_time"]!.ToInt32(), dock.UpEndTime));
        hand.Tap(offer.btnConfirm);
        game.Await(() => dock.UpEndTime == end - 5, "the shorter time");

        // Another work takes the time while he still looks at the offer.
        offer = OpenOffer();
        Store(0);
        var diamonds = DataPool.Instance.roleDataMgr.Diamond;
        offer.btnConfirm!.Click();
        Assert.Equal($"{offer.CostValue}", offer.repidCost!.Text);
        game.Run(1);
        Assert.Equal(diamonds, DataPool.Instance.roleDataMgr.Diamond);

        UIMainQueueRepidWindow OpenOffer()
        {
            Store(5);
            hand.Tap(
                () => game.Core.World.Find("Canvas/PanelBuildUpgrade")?.GetInChildren<Button>(),
                "the sign over the site"
            );
            game.Run(1);
            return game.AwaitSeen<UIMainQueueRepidWindow>();
        }

        void Store(int seconds)
        {
            game.ChangePlayer(own => own["role"]["government_accelerate_time"] = seconds);
            DataPool.Instance.roleDataMgr.Init(
                new JsonData { ["government_accelerate_time"] = seconds }
            );
        }
    }

    [Fact]
    public void Islands_are_added_dragged_and_changed_and_mines_built()
    {
        // Deep in the game, the next day.
        var role = Role;
        foreach (var (name, value) in new[] { ("level", 8), ("gold", 30000), ("diamond", 2000) })
            role[name] = value;
        LogInAgain();
        var world = game.Core.World;
        var window = world.FindFirst<UIMainWindow>()!;

        window.OnShopBuild(BUILD_TYPE.GOLD_MINE);
        game.Run(1.5);
        var mine = window.CreateBuildGestures!.GetBuild()!;
        var ok = world.FindFirst<CreateBuildPanel>()!.btnBuildOk!;
        hand.Drag(
            mine.BuildSceneObject.Position,
            Object(Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!).BuildSceneObject.Position
        );
        hand.Tap(ok);
        game.Run(0.5);
        Assert.Equal("There is no room for it.", world.FindFirst<UITipWindow>()!.TipText);
        Assert.False(window.GetCreateBuildActive());
        Assert.Equal(1500, world.FindFirst<CameraManagerEx>()!.GetTargetDis());
        window.OnShopBuild(BUILD_TYPE.GOLD_MINE);
        game.Run(1.5);
        hand.Tap(ok);
        game.Await(() => Records.GetHasBuildNumber(BUILD_TYPE.GOLD_MINE) == 2, "the new mine");

        window.OnBuildEnterMoveIsland();
        game.Run(1.5);
        world.FindFirst<UIMainEnterMoveIslandWindow>()!.OnButtonCreateIsland();
        game.Run(0.5);
        var picker = world.FindFirst<UISelectIslandWindow>()!;
        Assert.Contains("40", picker.txtAllBuildGridCount!.Text);
        Assert.IsType<TargetTexture>(picker.imageIsland!.Texture);
        hand.Tap(picker.btnSelect);
        game.Run(1.5);
        var editor = world.FindFirst<UIMainEnterMoveIslandWindow>()!;
        // Its buttons may lie beyond the screen.
        game.PressBack();
        game.Run(1);
        Assert.Equal((1, true), (Port.GetIslandList().Count, editor.TopButtonEnabled));
        editor.OnButtonCreateIsland();
        game.Run(0.5);
        hand.Tap(world.FindFirst<UISelectIslandWindow>()!.btnSelect);
        game.Run(1.5);
        var added = Port.GetIslandList()[^1];
        var before = added.Cell;
        var middle = added.IslandSceneObject.Position;
        hand.Drag(middle, middle + new Vector3(0, 0, BuildPositionUtil.WidthOneCell * 2));
        Assert.NotEqual(before, added.Cell);
        hand.Tap(world.FindFirst<CreateIslandPanel>()!.btnCreateIslandOk);
        game.Await(() => Records.GetIslandNum() == 2, "the new island");
        Assert.Equal(added.Cell, Records.GetIslandItemById(added.IslandId)!.Position);

        var home = Port.GetIslandByCell(Records.GetBuildItemData(BUILD_TYPE.DOCK)!.Position)!;
        var post = Records.GetBuildItemData(BUILD_TYPE.COMMAND_POST)!;
        var (island, building) = (home.Cell, post.Position);
        editor.OnOwnerIsland(home.IslandId);
        game.Run(1);
        Assert.True(editor.MoveButtonEnabled);
        editor.OnMoveIsland();
        game.Run(1.5);
        game.PressBack();
        game.Run(1);
        Assert.Equal((0, true), (editor.currentSelectId, editor.TopButtonEnabled));
        editor.OnOwnerIsland(home.IslandId);
        game.Run(1);
        editor.OnMoveIsland();
        game.Run(1.5);
        middle = home.IslandSceneObject.Position;
        hand.Drag(middle, middle + new Vector3(0, 0, BuildPositionUtil.WidthOneCell));
        game.Await(() => post.Position != building, "the island's new place");
        Assert.Equal(home.Cell - island, post.Position - building);

        game.Run(1);
        var former = added.IslandType;
        editor.OnOwnerIsland(added.IslandId);
        game.Run(1);
        editor.OnButtonChangeIsland();
        game.Run(0.5);
        hand.Tap(world.FindFirst<UISelectIslandWindow>()!.btnSelect);
        game.Await(
            () => Records.GetIslandItemById(added.IslandId)!.Type != former,
            "the island's new kind"
        );

        // Whoever leaves the editor stays where he looked.
        game.Run(1);
        middle = added.IslandSceneObject.Position;
        var view = world.FindFirst<CameraManagerEx>()!;
        view.SetPosition(middle, 1300);
        game.Run(0.1);
        hand.Tap(editor.topControl!.TopNode.btnPop);
        game.Run(1.5);
        Assert.Equal(3000, view.GetTargetDis());
        Assert.InRange(Vector2.Distance(Hand.Seen(middle), world.Drawing.ScreenSize / 2), 0, 50);

        LogInAgain();
        Assert.Equal(2, Port.GetIslandList().Count);
        Assert.Equal(home.Cell, Port.GetIslandById(home.IslandId)!.Cell);
        Assert.True(Port.CheckPath());
    }

    [Fact]
    public void A_changed_island_can_be_arranged_by_hand()
    {
        const int second = 900;
        var server = game.Servers.Game.Players.All.First();
        foreach (var (name, value) in new[] { ("level", 20), ("gold", 30000), ("diamond", 2000) })
            server["role"][name] = value;
        var islands = server["building"]["island_list"]!;
        islands.Add(
            new JsonData
            {
                ["island_id"] = second,
                ["type"] = 2001,
                ["position"] = islands.Items.First()["position"]!.ToInt32() + 22,
                ["rotation"] = 0,
            }
        );
        LogInAgain();
        var world = game.Core.World;
        var window = world.FindFirst<UIMainWindow>()!;
        var island = Port.GetIslandById(second)!;
        world.FindFirst<CameraManagerEx>()!.SetPosition(island.IslandSceneObject.Position, 1300);
        game.Run(0.5);
        window.OnShopBuild(BUILD_TYPE.GOLD_MINE);
        game.Run(1.5);
        hand.Tap(world.FindFirst<CreateBuildPanel>()!.btnBuildOk);
        game.Await(() => Records.GetHasBuildNumber(BUILD_TYPE.GOLD_MINE) == 2, "the new mine");
        var mine = Records.ListBuildItem[^1];
        Assert.Equal(second, Object(mine).IslandIdBelong);

        window.OnBuildEnterMoveIsland();
        game.Run(1.5);
        var editor = world.FindFirst<UIMainEnterMoveIslandWindow>()!;
        editor.OnOwnerIsland(second);
        game.Run(1);
        editor.OnButtonChangeIsland();
        game.Run(0.5);
        hand.Tap(world.FindFirst<UISelectIslandWindow>()!.btnSelect);
        PlaceAndSave();
        game.Await(() => Records.GetIslandItemById(second)!.Type != 2001, "the new kind");
        Assert.Equal(1500, DataPool.Instance.roleDataMgr.Diamond);
        Assert.Equal(second, Port.GetIslandByCell(mine.Position)!.IslandId);

        // The same once more changes nothing, and costs nothing.
        game.Run(1);
        var (cell, kept) = (mine.Position, Records.GetIslandItemById(second)!);
        window.OnChangeIsland(second, kept.Type, kept.Rotation);
        game.Run(0.1);
        PlaceAndSave();
        game.Run(1);
        Assert.Equal(cell, Object(mine).Cell);
        Assert.Equal(1500, DataPool.Instance.roleDataMgr.Diamond);

        // A mine that he puts on his other island comes back when he gives it up, and else stays there.
        var home = Port.GetIslandList().Find(each => each.IslandId != second)!;
        foreach (var isSaved in new[] { false, true })
        {
            window.OnChangeIsland(second, kept.Type, kept.Rotation);
            game.Run(0.1);
            var change = PutDown(() =>
            {
                var free = Records.GetBuildItemData(BUILD_TYPE.GOLD_MINE)!;
                var view = world.FindFirst<CameraManagerEx>()!;
                view.SetPosition(Object(free).BuildSceneObject.Position, 3000);
                game.Run(0.1);
                hand.Drag(Object(mine).BuildSceneObject.Position, Place(free, 7, 7));
            });
            if (isSaved)
                Save(change);
            else
                change.OnButtonPopEvent();
            game.Run(1);
            Assert.Equal(
                isSaved ? home.IslandId : second,
                Port.GetIslandByCell(mine.Position)!.IslandId
            );
            Assert.Equal(mine.Position, Object(mine).Cell);
        }

        void PlaceAndSave() => Save(PutDown(() => { }));

        UIMainChangeIslandWindow PutDown(Action move)
        {
            var change = world.FindFirst<UIMainChangeIslandWindow>()!;
            change.OnBuildItemClicked(mine.BuildId);
            game.Run(1);
            move();
            hand.Tap(world.FindFirst<ReCreateBuildPanel>()!.btnBuildOk);
            return change;
        }

        void Save(UIMainChangeIslandWindow change)
        {
            hand.Tap(change.m_btnSave);
            hand.Tap(world.FindFirst<UIChangeIslandConfirmWindow>()!.confirmBtn);
        }
    }

    [Fact]
    public void A_gun_from_the_store_stands_on_its_battery_the_next_day()
    {
        var server = game.Servers.Game.Players.All.First();
        server["role"]["level"] = 20;
        var guns = server["bag"]["gun_list"]!;
        var spare = JsonData.Parse(guns.Items.First().ToJson());
        (spare["gun_id"], spare["in_use"], spare["ship_id"]) = (901, false, 0);
        guns.Add(spare);
        LogInAgain();
        var world = game.Core.World;
        var battery = BuildAndEnter(BUILD_TYPE.GUN_PLATFORM);
        hand.Tap(world.FindAll<UIFortListCell>().Find(cell => cell.GunId == 901)?.BtnClick);
        game.Run(0.5);
        var panel = world.FindFirst<UICommandPostEquipShipInfoNew>()!;
        hand.Tap(panel.Button_Lock);
        game.Await(() => panel.Image_Lock!.IsActive, "the lock on the gun");
        hand.Tap(panel.Image_ButtonPar!.GetInChildren<Button>());
        game.Await(() => battery.GunList.Contains(901), "the gun in its place");

        LogInAgain();
        battery = Records.GetBuildItemData(BUILD_TYPE.GUN_PLATFORM)!;
        Assert.Equal([901], battery.GunList);
        Assert.NotEmpty(Object(battery).GetBuild()!.Find("GunParent/EmplacementGun01")!.Children);
    }

    [Fact]
    public void A_plane_stays_at_the_airport_until_it_is_taken_off()
    {
        var server = game.Servers.Game.Players.All.First();
        (server["role"]["level"], server["role"]["aluminum"]) = (20, 5000);
        var type = ConfigManager.GetInstance().Plane().GetItemByIndex(0)!.Id;
        server["bag"]["plane_list"]!.Add(
            new JsonData
            {
                ["plane_id"] = 902,
                ["type"] = type,
                ["in_use"] = false,
            }
        );
        LogInAgain();
        var world = game.Core.World;
        var airport = BuildAndEnter(BUILD_TYPE.AIRPORT);
        hand.Tap(world.FindAll<UIAirportListCell>().Find(cell => cell.PlaneId == 902)?.BtnClick);
        Choose();
        game.Await(() => airport.ListPlane.Contains(902), "the plane at its post");
        game.Run(0.2);
        Assert.DoesNotContain(world.FindAll<UIAirportListCell>(), cell => cell.PlaneId == 902);

        hand.Tap(
            world.FindAll<UIAirportPostCell>().Find(post => post.GetAirId() == 902)?.BtnConfirm
        );
        Choose();
        game.Await(() => !airport.ListPlane.Contains(902), "the plane in the store");
        game.Run(0.2);
        Assert.Contains(world.FindAll<UIAirportListCell>(), cell => cell.PlaneId == 902);

        void Choose()
        {
            game.Run(0.5);
            var panel = world.FindFirst<UICommandPostEquipShipInfoNew>()!;
            hand.Tap(panel.Image_ButtonPar!.GetInChildren<Button>());
        }
    }

    /// <summary>Buys a building, waits until it stands, and opens its window by the sign over it.</summary>
    private BuildItemData BuildAndEnter(int type)
    {
        var world = game.Core.World;
        world.FindFirst<UIMainWindow>()!.OnShopBuild(type);
        game.Run(1.5);
        hand.Tap(world.FindFirst<CreateBuildPanel>()!.btnBuildOk);
        game.Await(() => Records.GetBuildItemData(type) is { Lv: 1 }, "the building");
        game.Run(2);
        var building = Records.GetBuildItemData(type)!;
        hand.Tap(() => SignOver(building)?.Get<Button>(), "the sign over the building");
        game.Run(1);
        return building;
    }

    private BuildObject Object(BuildItemData record) => Port.GetBuildById(record.BuildId)!;

    private SceneObject? SignOver(BuildItemData record) =>
        game
            .Core.World.FindAll<UIFollow>()
            .Find(sign =>
                sign is { IsAside: false } && sign.TargetObject == Object(record).BuildSceneObject
            )
            ?.Object;

    /// <summary>A place some cells away from a building.</summary>
    private Vector3 Place(BuildItemData record, int right, int up) =>
        Object(record).BuildSceneObject.Position
        + new Vector3(right, 0, up) * BuildPositionUtil.WidthOneCell;

    private void Choose(BuildItemData record)
    {
        hand.Tap(Object(record).BuildSceneObject.Position);
        game.Await(() => Panel?.BuildId == record.BuildId, "the building's panel");
        game.Run(1);
    }

    private void Upgrade(BuildItemData record)
    {
        Choose(record);
        hand.Tap(Panel!.btnBuildUp);
        hand.Tap(game.Core.World.FindFirst<UIMainBuildInfoControl>(inactive: true)?.btnUp);
        game.Await(() => record.UpEndTime != 0, "the work");
        game.Run(2);
    }

    private void Lift(BuildItemData record)
    {
        Choose(record);
        hand.Tap(Panel!.btnBuildEdit);
        game.Run(1);
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        AwaitBuildings();
    }

    private void AwaitBuildings()
    {
        game.AwaitPort();
        game.Await(
            () =>
                Records.ListBuildItem.Count > 0
                && Port.GetBuildList().Count == Records.ListBuildItem.Count
                && Port.GetIslandList()[0].GetPath().Count > 0,
            "the port with its roads"
        );
        game.Run(4);
    }
}
