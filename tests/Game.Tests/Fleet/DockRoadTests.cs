using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Fleet;

/// <summary>A new player in his dock and at his fleet, with the practice server.</summary>
public sealed class DockRoadTests : IDisposable
{
    private const int FirstStage = 10101;

    private readonly WholeGame game = new();

    public DockRoadTests() => game.AwaitPort();

    private static List<ShipItemData> Ships => DataPool.Instance.shipDataMgr.ListShipItem;

    private World World => game.Core.World;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_ship_has_her_guns_before_the_bag_knows_them()
    {
        var ship = Ships.First(each => each.MainGunList.Count > 0);
        var gun = ship.MainGunList[0];
        DataPool.Instance.bagDataMgr.RemoveGun(gun.GunId);
        var mount = ShipModels.Load(ship)!.Find($"ShipObject/MainGun0{gun.Position}")!;
        Assert.NotEmpty(mount.Children);
    }

    [Fact]
    public void A_hurt_ship_is_repaired_and_the_fleet_changes_its_order()
    {
        var player = game.ChangePlayer(known => known["ship"]["ship_list"]![1]!["hp"] = 900);
        DataPool.Instance.shipDataMgr.Init(player["ship"]);
        var hurt = Ships.Single(ship => !ship.GetFullHp());
        UIMainWindow.OnBtnDockClick();
        game.Await(() => World.FindAll<UINewDockListCell>().Count >= 2, "the dock's ships");
        World.FindAll<UINewDockListCell>().Single(cell => cell.ShipId == hurt.ShipId).OnCellClick();
        game.Run(0.2);
        Press("BtnRepair");
        game.Await(() => World.FindFirst<UIShipRepairWindow>() != null, "the repair's price");
        game.Run(0.2);
        World.FindFirst<UIShipRepairWindow>()!.OnConfirmRepairClick();
        game.Await(() => hurt.RepairEndTime != 0, "the repair");
        game.Await(() => World.FindFirst<UIShipRepairWindow>() == null, "the end of its window");
        new ShipDirectRepairRequest().DirectRepair(hurt.ShipId);
        game.Await(hurt.GetFullHp, "the whole ship");

        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        game.Await(
            () => World.FindFirst<FleetShipMoveControl>()?.Items.Count(p => p.GetID() != 0) == 2,
            "both ships on the water"
        );
        var formation = World.FindFirst<FleetShipMoveControl>()!;
        var (first, second) = (formation.Items[0].GetID(), formation.Items[1].GetID());
        formation.BeginMove(first);
        formation.OnFingerDown(formation.Items[1].Object);
        game.Await(
            () => (formation.Items[0].GetID(), formation.Items[1].GetID()) == (second, first),
            "the exchange"
        );
        formation.BeginMove(second);
        World.FindFirst<UIShipFleetWindow>()!.OnUninstallBtnClick();
        game.Await(() => formation.Items.Count(place => place.GetID() != 0) == 1, "her leave");
        Assert.Equal(0, formation.Items[0].GetID());
        FleetPlan.Put(second, FleetPlan.FreePlace);
        game.Await(() => formation.Items[0].GetID() == second, "her return");

        // The back key closes a ship's buttons first, and then leads home.
        formation.OnFingerDown(formation.Items[0].Object);
        Assert.NotNull(World.FindFirst<UIShipFleetButtonItem>());
        var back = new UIShowQuiteGameMessage();
        back.SetAndroidPopAction(UIManager.Instance);
        Assert.Null(World.FindFirst<UIShipFleetButtonItem>());
        game.Run(0.5);
        Assert.Equal("FleetScene", game.Scene);
        back.SetAndroidPopAction(UIManager.Instance);
        game.Await(() => game.Scene != "FleetScene", "the way out of the fleet");
    }

    [Fact]
    public void The_dock_says_what_ends_all_repairs_and_why_a_ship_is_not_for_sale()
    {
        var end = TimeSync.Instance.GetServerTime() + 7200;
        var player = game.ChangePlayer(known =>
        {
            var ship = known["ship"]["ship_list"]![0]!;
            (ship["hp"], ship["repair_end_time"]) = (1, end);
            (known["role"]["diamond"], known["role"]["military_accelerate_time"]) = (0, 0);
        });
        DataPool.Instance.shipDataMgr.Init(player["ship"]);
        DataPool.Instance.roleDataMgr.Init(player["role"]);
        var hand = new Hand(game);
        UIMainWindow.OnBtnDockClick();
        game.Await(() => World.FindAll<UINewDockListCell>().Count >= 2, "the dock's ships");
        game.Run(0.5);
        hand.Tap(World.FindFirst<UINewDockTabControl>()!.DirectRepairFinishBtn);
        Assert.Matches("^Diamonds: [1-9]", game.Answer(box => box.btnCancel));
        game.Run(0.5);

        hand.Tap(World.FindAll<UINewDockListCell>().First(each => each.ShipId != 0).cellBtn);
        hand.Tap(World.Find("BtnSell")!.Get<Button>());
        Assert.Equal(
            Localization.Instance.GetString(Language.SHIP_IN_USE),
            World.FindFirst<UITipWindow>()!.TipText
        );
    }

    [Theory]
    [InlineData("UIDock")]
    [InlineData("UIDockWindow")]
    public void A_ship_that_has_left_the_fleet_is_sold_for_good(string dock)
    {
        var hand = new Hand(game);
        var ship = Ships[1].ShipId;
        FleetPlan.Remove(ship);
        game.Await(() => !FleetPlan.IsShipUsing(ship), "her leave");
        UIManager.Instance.PushWindow(AssetFamilyName.UIDOCK, dock);
        game.Await(() => World.FindAll<DockTile>().Count >= 2, "the dock's ships");
        game.Run(0.5);
        var tile = World.FindAll<DockTile>().Single(each => each.ShipId == ship);
        if (tile is UINewDockListCell { cellBtn: var button })
            hand.Tap(button);
        hand.Tap((tile as UIDockListCell)?.BtnSell ?? World.Find("BtnSell")!.Get<Button>());
        hand.Tap(World.FindFirst<UIShipSoldWindow>()!.btnYes);
        game.Await(() => !Ships.Exists(each => each.ShipId == ship), "her sale");
        Assert.Contains("You got Gold ", World.FindFirst<UITipWindow>()!.TipText);
        game.Run(1);
        Assert.Single(World.FindAll<DockTile>(), each => each.Object.IsActiveInTree);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        Assert.DoesNotContain(Ships, each => each.ShipId == ship);
    }

    [Fact]
    public void The_dock_goes_on_with_the_ship_beside_the_one_that_was_sold()
    {
        var player = game.ChangePlayer(known =>
        {
            var yard = new Shipyard(ConfigManager.GetInstance());
            for (var i = 0; i < 3; i++)
                yard.Build(known, Ships[0].Type);
        });
        DataPool.Instance.shipDataMgr.Init(player["ship"]);
        var (sold, next) = (Ships[^2].ShipId, Ships[^1].ShipId);
        ShipCare.FitOut(sold, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        var hand = new Hand(game);
        hand.Tap(World.FindFirst<UIShipDisposition>()!.SellBtn);
        hand.Tap(World.FindFirst<UIShipSoldWindow>()!.btnYes);
        game.Await(() => !Ships.Exists(each => each.ShipId == sold), "her sale");
        game.Run(0.5);
        Assert.Equal(next, World.FindFirst<UIShipDisposition>()!.ShipID);
    }

    [Fact]
    public void The_dock_repairs_each_scratch()
    {
        var player = game.ChangePlayer(known =>
            known["ship"]["ship_list"]![0]!["hp"] = Ships[0].TotalHp - 1
        );
        DataPool.Instance.shipDataMgr.Init(player["ship"]);
        var hand = new Hand(game);
        ShipCare.FitOut(Ships[0].ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        var dock = World.FindFirst<UIShipDisposition>()!;
        hand.Tap(dock.RepairBtn);
        hand.Tap(() => World.FindFirst<UIShipRepairWindow>()?.btnConfirm, "the repair's price");
        game.Await(() => Ships[0].GetFullHp() && !dock.RepairObject!.IsActiveInTree, "the repair");
    }

    [Fact]
    public void A_gun_comes_off_and_goes_back_and_all_of_them_at_once()
    {
        var hand = new Hand(game);
        var ship = Ships[0];
        var guns = ship.MainGunList.Count;
        Assert.NotEqual(0, guns);
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        hand.Tap(World.FindFirst<UIShipDisposition>()!.MiddleObject!.Child(2).Get<Button>());
        game.Await(() => World.FindFirst<UIShipDispositionDetail>() != null, "the guns");
        game.Run(1);
        var page = World.FindFirst<UIShipDispositionDetail>()!;

        hand.Tap(
            page.EquipObject!.GetInChildren<UIShipDispositionMainGunGridCell>()!
                .Object.Get<Button>()
        );
        TapItsButton();
        game.Await(() => ship.MainGunList.Count == guns - 1, "the gun to come off");
        game.Run(1);
        hand.Tap(page.TableView!.Object.GetInChildren<UIShipDispositionDetailCell>()!.Button);
        TapItsButton();
        game.Await(() => ship.MainGunList.Count == guns, "the gun to go back");

        game.Run(1);
        hand.Tap(page.OneKeyUninstallBtn);
        game.Await(() => ship.MainGunList.Count == 0, "the empty mounts");
        game.Run(1);
        hand.Tap(page.OneKeyBtn);
        game.Await(() => ship.MainGunList.Count == guns, "the guns");

        // In the window that tells of what was tapped.
        void TapItsButton()
        {
            game.Run(1);
            hand.Tap(
                World
                    .FindFirst<UICommandPostEquipShipInfoNew>()!
                    .Image_ButtonPar.GetInChildren<Button>()
            );
        }
    }

    [Fact]
    public void Each_kind_of_places_opens_unless_she_has_none()
    {
        var hand = new Hand(game);
        var ship = Ships.First(each => each.ShipConfig!.PlaneNum == 0);
        DataPool.Instance.sailorDataMgr.ListSailorItem.Clear();
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        var places = World.FindFirst<UIShipDisposition>()!.MiddleObject!;
        var planes = places.Child(5).Get<UIShipDispositionButton>()!;
        Assert.Equal("", planes.Num!.Text);
        hand.Tap(planes.EquipBtn);
        game.Await(
            () =>
                World.FindFirst<UITipWindow>()?.TipText
                == Localization.Instance.GetString(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL),
            "the word that she has no place"
        );
        hand.Tap(places.Child(1).Get<Button>());
        game.Await(
            () => World.FindFirst<UIShipDispositionDetail>()?.Equip is UIShipDispositionSailorEquip,
            "the sailors' places"
        );
    }

    [Fact]
    public void A_paint_changes_ships_at_a_tap()
    {
        var player = game.ChangePlayer(known =>
            new Shipyard(ConfigManager.GetInstance()).Build(known, Ships[0].Type)
        );
        DataPool.Instance.shipDataMgr.Init(player["ship"]);
        var (ship, other) = (Ships[0], Ships[^1]);
        var paint = ship.ShipConfig!.ShipSkin![0]!.ToInt32();
        new UserRequest().BuyShipSkin(other.ShipId, paint);
        game.Await(() => DataPool.Instance.bagDataMgr.IsHaveSkin(paint), "her paint");
        new ShipRequest().SetSkin(paint, other.ShipId);
        game.Await(() => other.IsUseSkin(paint), "the painted ship");

        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        var hand = new Hand(game);
        hand.Tap(World.FindFirst<UIShipDisposition>()!.SkinBtn);
        game.Run(1);
        var paints = World.FindFirst<UIShipDispositionSkinWindow>()!;
        Assert.True(paints.UsedObject!.IsActiveInTree);
        hand.Tap(paints.TableView!.GetCellColumn(1));
        Assert.False(paints.UsedObject.IsActiveInTree);
        hand.Tap(paints.UseBtn);
        game.Await(() => ship.IsUseSkin(paint) && !other.IsUseSkin(paint), "the change");
        game.Await(() => paints.UsedObject.IsActiveInTree, "the word that she wears it");
    }

    [Fact]
    public void A_ship_is_stripped_and_fitted_out_again_under_another_name()
    {
        var hand = new Hand(game);
        var ship = Ships[0];
        var before = Carried();
        Assert.True(before is { Crew: > 0, Guns: > 0 });
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        var dock = World.FindFirst<UIShipDisposition>()!;
        hand.Tap(dock.OneKeyUninstallBtn);
        game.Await(() => Carried() == default, "the empty ship");
        game.Run(1);
        hand.Tap(dock.OneKeyArmedBtn);
        game.Await(() => Carried() == before, "her old strength");

        hand.Tap(dock.ChangeBtn);
        game.Run(1);
        var names = World.FindFirst<UIShipAsseChangeNameWindow>()!;
        hand.Tap(names.inputField);
        names.inputField!.Type("Graf Spee");
        Assert.False(names.btnConfirm!.IsInteractable);
        Assert.Contains("“ ”", names.Wrong!.Text);
        names.inputField.Text = "";
        names.inputField.Type("Admin");
        game.Await(
            () =>
                World.FindFirst<UITipWindow>()?.TipText
                == Localization.Instance.GetString(Language.NAME_ILLEGAL_MESSAGE),
            "a word about what no name may have"
        );
        names.inputField.Text = "";
        names.inputField.Type("GrößeElf and more");
        Assert.Equal("", names.inputField.Text);
        names.inputField.Type("GrößeElf");
        hand.Tap(names.btnConfirm);
        game.Await(() => ship.Name == "GrößeElf", "her new name");
        game.Await(() => dock.ShipName!.Text.Contains("GrößeElf"), "the name on the screen");

        (int Crew, int Guns, int Equipment) Carried() =>
            (
                (ship.Captain == 0 ? 0 : 1) + ship.GetSailorCount(),
                ship.MainGunList.Count + ship.SecondaryGunList.Count + ship.TorpeodList.Count,
                ship.EquipList.Count
            );
    }

    [Fact]
    public void On_another_players_ship_all_can_be_seen_and_nothing_changed()
    {
        var hand = new Hand(game);
        var (ship, uid) = (Ships[0], DataPool.Instance.roleDataMgr.Cid);
        var guns = ship.MainGunList.Count;
        ForeignShip.Visit(uid, ship.ShipId, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.CanChangeShip == true, "the dock");
        game.Run(1);
        hand.Tap(World.FindFirst<UIShipDisposition>()!.MiddleObject!.Child(2).Get<Button>());
        game.Await(() => World.FindFirst<UIShipDispositionDetail>() != null, "the guns");
        game.Run(1);
        var page = World.FindFirst<UIShipDispositionDetail>()!;
        var places = page.EquipObject!.GetAllInChildren<UIShipDispositionMainGunGridCell>()
            .ConvertAll(place => place.Object.Get<Button>()!);
        Assert.Equal(guns, places.Count(place => place.IsInteractable));
        Assert.False(
            page.OneKeyBtn!.Object.IsActiveInTree || page.TableView!.Object.IsActiveInTree
        );
        // News about the own ships leaves her as she was.
        new OneKeyMainGun().SendUninstallRequest(ship.ShipId);
        game.Await(() => ship.MainGunList.Count == 0, "the own ship's empty mounts");
        game.Run(0.2);
        Assert.Equal(guns, places.Count(place => place.IsInteractable));
        hand.Tap(places[0]);
        game.Run(1);
        var panel = World.FindFirst<UICommandPostEquipShipInfoNew>()!;
        Assert.NotEqual("", panel.Text_CaptainName.Text);
        Assert.False(
            panel.Image_ButtonPar.IsActiveInTree || panel.Button_Lock.Object.IsActiveInTree
        );

        UIManager.Instance.PopWindow();
        hand.Tap(page.BackBtn);
        game.Run(1);
        var dock = World.FindFirst<UIShipDisposition>()!;
        var carried = dock.TonnagerText!.Text;
        hand.Tap(dock.BackBtn);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnShip);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnCaptain);
        Assert.Equal(carried, dock.TonnagerText.Text);
    }

    [Fact]
    public void The_wharf_shows_a_ship_of_its_own_or_one_of_a_class()
    {
        var ship = Ships[0];
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>() != null, "the dock");
        var own = World.Find("DockShip")!;
        var wharf = WharfSceneParams.Instance;
        Assert.NotNull(wharf.CameraManager);
        wharf.UpdateShipModelInfo();

        wharf.ShipId = ship.ShipId;
        wharf.IsWharfShow = true;
        var isWhole = false;
        wharf.nowShipModelControl!.OnShipModelInitComplete = () => isWhole = true;
        game.Await(() => isWhole, "the whole ship");
        Assert.False(own.IsActive);
        Assert.Equal(ship.MainGunList.Count, Guns(wharf.shipModePanel!));
        new OneKeyMainGun().SendUninstallRequest(ship.ShipId);
        game.Await(() => ship.MainGunList.Count == 0, "the new record");
        wharf.UpdateShipModelInfo();
        game.Await(() => Guns(wharf.shipModePanel!) == 0, "the empty mounts");

        Assert.NotNull(wharf.SetPreviewSkin(Ships[1].Type, true)!.targetObj);
        Assert.False(wharf.shipModePanel!.IsActive);
        wharf.RemovePreviewSkin(true);
        game.Run(0.1);
        Assert.True(wharf.shipModePanel.IsActive);
        Assert.Equal(0, wharf.previewShipModePanel!.ChildCount);

        wharf.IsWharfShow = false;
        game.Run(0.1);
        Assert.Null(wharf.nowShipModelControl);
        Assert.Equal(0, wharf.shipModePanel.ChildCount);
        Assert.True(own.IsActive);

        static int Guns(SceneObject ship) =>
            ship.GetAllInChildren<MeshRenderer>()
                .Count(mesh =>
                    mesh.Object.Parent!.Name.StartsWith("MainGun", StringComparison.Ordinal)
                );
    }

    [Fact]
    public void The_dock_shows_a_ship_with_what_she_carries_and_wears()
    {
        var ship = Ships[0];
        var guns = ship.MainGunList.Count;
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(() => World.FindFirst<UIShipDisposition>()?.ShipID == ship.ShipId, "the dock");
        var shown = World.FindFirst<UIDockShip>()!;
        game.Await(() => Mounted() == guns, "her guns");
        new OneKeyMainGun().SendUninstallRequest(ship.ShipId);
        game.Await(() => Mounted() == 0, "the empty mounts");

        var paint = ship.ShipConfig!.ShipSkin![0]!.ToInt32();
        new UserRequest().BuyShipSkin(ship.ShipId, paint);
        game.Await(() => DataPool.Instance.bagDataMgr.IsHaveSkin(paint), "her paint");
        new ShipRequest().SetSkin(paint, ship.ShipId);
        game.Await(() => shown.SkinId == paint && shown.IsSpecialSkin, "the painted ship");
        game.Run(1);
        var model = Assert.Single(
            shown.Object.Children,
            child => child.Find("ShipObject") != null && child.IsActive
        );
        var painted = ConfigShipSkinService.Instance.GetShipSkin(paint)!.Model;
        Assert.EndsWith("Racing", painted, StringComparison.Ordinal);
        Assert.StartsWith(painted, model.Name, StringComparison.Ordinal);

        var window = World.FindFirst<UIShipDisposition>()!;
        window.RightBtn!.Click();
        game.Await(() => shown.m_ShipID != ship.ShipId, "the next ship");
        game.Await(() => Mounted() == Ships[1].MainGunList.Count, "the next ship's guns");
        game.Run(0.5);
        window.BackBtn!.Click();
        game.Await(() => game.Scene == "MainScene", "the port");

        int Mounted() =>
            shown
                .Object.GetAllInChildren<MeshRenderer>()
                .Count(part => part.Object.Parent?.Name.StartsWith("MainGun0") == true);
    }

    [Fact]
    public void A_fleet_sails_from_its_screen_into_a_stage()
    {
        var fleets = UIShipFleetManager.Instance;
        fleets.NowShipFleetType = ShipFleetType.CarbonAttack;
        fleets.CurrentCarboneAttackId = FirstStage;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        game.Await(
            () => World.FindFirst<UIShipFleetWindow>()?.OnSelectFleetClick != null,
            "the fleet screen"
        );
        game.Run(0.5);
        var window = World.FindFirst<UIShipFleetWindow>()!;
        Assert.Equal(2, FleetPlan.Ships.Count);
        var oil = DataPool.Instance.roleDataMgr.Oil;
        window.btnAttack!.Click();
        // The next one has to wait until the fight's scene is there.
        game.Await(() => DataPool.Instance.roleDataMgr.Oil < oil, "the oil that it costs");
        game.Run(0.1);
        Assert.False(window.btnAttack!.IsInteractable);
        game.Await(() => game.Scene == "FightScene", "the fight");
        Assert.Equal(oil - window.CostOil, DataPool.Instance.roleDataMgr.Oil);
    }

    private void Press(string button) => World.Find(button)!.Get<Button>()!.Clicked.Raise();
}
