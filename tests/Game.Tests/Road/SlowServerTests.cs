using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;
using TesselNet;

namespace Saltmere.Game.Tests.Road;

/// <summary>Somebody who taps again before the server has answered.</summary>
public sealed class SlowServerTests : IDisposable
{
    private const int Diamonds = 3000;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public SlowServerTests()
    {
        hand = new Hand(game);
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            (player["role"]["diamond"], player["role"]["medal"]) = (Diamonds, 10_000);
            (player["role"]["level"], player["role"]["gold"]) = (8, 30_000);
            player["captain"]["captain_list"]![0]!["chip"] = 1000;
        });
        LogInAgain();
    }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    private static CaptainItemData Captain =>
        DataPool.Instance.captainDataMgr.ListOrderCaptainItem[0];

    public void Dispose() => game.Dispose();

    /// <summary>It would be a dearer level, a month that isn't offered, or diamonds for what was free.</summary>
    [Fact]
    public void The_second_tap_pays_nothing()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIN, "UIPlayerNameChanage");
        var naming = game.AwaitSeen<UIPlayerNameChanageWindow>();
        naming.inputField!.Text = "Cormorant";
        TapTwice(naming.btnChange);
        Assert.Equal(
            ("Cormorant", false, Diamonds),
            (Role.Name, Role.IsFreeChangeName, Role.Diamond)
        );

        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyMonthCard);
        var card = game.AwaitSeen<UIShopBuyMonthCardCell>();
        TapTwice(card.BtnBuy);
        var price = ConfigManager.GetInstance().MonthlyCard().GetItem(card.CellId)!.Cost;
        Assert.Equal(Diamonds - price, Role.Diamond);
        UIManager.Instance.PopWindow();

        var info = OpenCaptain();
        TapTwice(info.starLeveUpBtn);
        Assert.Equal(2, Captain.StarNum);
        UIManager.Instance.PopWindow();
        info = OpenCaptain();
        hand.Tap(info.BtnLevelUpPanel);
        TapTwice(info.levelUpBtn);
        Assert.Equal(2, Captain.CaptainLv);
    }

    /// <summary>He would be asked to end the work that he has just ordered, and then pay for a level that he hasn't seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_building_rises_one_level_for_two_taps(bool isAnswered)
    {
        game.ChangePlayer(player =>
        {
            player["role"]["gold"] = 0;
            foreach (var building in player["building"]["build_list"]!.Items)
                building["lv"] = building.Int("type") == BUILD_TYPE.COMMAND_POST ? 10 : 5;
        });
        LogInAgain();
        var (dock, panel) = ChooseDock();
        using (game.Servers.Game.Turn.EnterScope())
        {
            if (isAnswered)
            {
                hand.Tap(panel.btnUp);
                hand.Tap(game.AwaitSeen<UIOneKeyHarvestWindow>().btnOk);
            }
            else
                new BuildingUpgradeRequest().Upgrade(dock.BuildId);
            hand.Tap(panel.btnUp);
            game.AwaitSeen<UIOneKeyHarvestWindow>();
        }
        game.Await(DataPool.Instance.buildDataMgr.HasUpgrading, "the work");
        game.Run(1);
        hand.Tap(game.AwaitSeen<UIOneKeyHarvestWindow>().btnOk);
        game.Run(1);
        Assert.Null(game.Core.World.FindFirst<UIOneKeyHarvestWindow>());
        Assert.False(panel.btnUp!.Object.IsActiveInTree);
    }

    [Fact]
    public void Who_agrees_to_spend_stored_time_pays_no_diamonds_when_it_has_gone_meanwhile()
    {
        game.ChangePlayer(player =>
        {
            player["role"]["government_accelerate_time"] = 600;
            var post = player["building"]["build_list"]!.Items.First(building =>
                building.Int("type") == BUILD_TYPE.COMMAND_POST
            );
            (post["lv"], post["up_end_time"]) = (10, Practice.ServerTime.Now + 20_000);
        });
        LogInAgain();
        var (_, panel) = ChooseDock();
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(panel.btnUp);
            hand.Tap(game.AwaitSeen<UIOneKeyHarvestWindow>().btnOk);
            hand.Tap(panel.btnUp);
            game.AwaitSeen<UIOneKeyHarvestWindow>();
        }
        game.Await(() => Role.GovernmentAccelerateTime == 0, "the answer");
        hand.Tap(game.AwaitSeen<UIOneKeyHarvestWindow>().btnOk);
        game.Run(1);
        Assert.Equal(Diamonds, Role.Diamond);
        game.AwaitSeen<UIOneKeyHarvestWindow>();
    }

    [Fact]
    public void Two_guards_that_are_posted_before_the_answer_are_both_shown()
    {
        UIShipFleetManager.Instance.NowShipFleetType = ShipFleetType.ResIslandDefend;
        using (game.Servers.Game.Turn.EnterScope())
            foreach (var (at, ship) in Ships.ListShipItem.Take(2).Index())
                FleetPlan.Put(ship.ShipId, at + 1);
        game.Run(1);
        Assert.Equal(2, FleetPlan.Ships.Count);
    }

    /// <summary>It would be the level after the one that he has just bought, for a price that he hasn't seen.</summary>
    [Fact]
    public void No_study_begins_while_another_is_being_paid()
    {
        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = 9001,
                    ["type"] = BUILD_TYPE.TECHNOLOGY_CENTER,
                    ["lv"] = 10,
                }
            )
        );
        LogInAgain();
        var skills = DataPool.Instance.skillDataMgr;
        var skill = ConfigSkillTreeService
            .Instance.GetInfo(SkillTreeType.FireSupport)!
            .Values.First()
            .SkillId;
        using (game.Servers.Game.Turn.EnterScope())
        {
            new SkillRequest().DirectUp(skill);
            game.Run(1);
            new SkillRequest().Upgrade(skill);
        }
        game.Await(() => skills.IsDeveloped(skill), "the level");
        game.Run(1);
        Assert.False(skills.IsInDeveloping());
    }

    /// <summary>A gun hangs at its battery until the server has answered.</summary>
    [Fact]
    public void What_he_takes_off_twice_is_asked_for_once()
    {
        const int battery = 9001;
        var gun = 0;
        game.ChangePlayer(player =>
        {
            var type = ConfigManager.GetInstance().BuildEquip().GetItem(1)!.GunType;
            gun = Inventory.Add(player, Inventory.Gun, type, "build_id", battery).Int("gun_id");
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = battery,
                    ["type"] = BUILD_TYPE.GUN_PLATFORM,
                    ["lv"] = 1,
                    ["gun_id_list"] = JsonData.NewArray(gun),
                }
            );
        });
        LogInAgain();
        UIMainWindow.Enter(BUILD_TYPE.GUN_PLATFORM, battery);
        var window = game.AwaitSeen<UIFortWindow>();
        game.Core.Lines.Clear();
        using (game.Servers.Game.Turn.EnterScope())
            for (var i = 0; i < 2; i++)
            {
                window.RemoveBuildGun(gun);
                game.Run(1);
            }
        game.Await(() => window.FortEquipBoxList[0].GunID == 0, "the free place");
        game.Run(1);
        AssertAllMadeSense();
    }

    /// <summary>She lies in the dock until the server has answered, and the windows about her stay for longer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ship_that_he_has_sold_takes_no_orders(bool isAnswered)
    {
        var type = Ships.ListShipItem[0].Type;
        game.ChangePlayer(player =>
        {
            var built = new Shipyard(ConfigManager.GetInstance()).Build(player, type)!;
            built["hp"] = 1;
            built["skin_list"] = JsonData.NewArray(new JsonData { ["type"] = 1 });
        });
        LogInAgain();
        var ship = Ships.ListShipItem.Find(each => ShipCare.WhyKept(each) == 0)!.ShipId;
        ShipCare.FitOut(ship, null, WayBack.Here());
        var dock = game.AwaitSeen<UIShipDisposition>();
        game.Run(1);
        hand.Tap(dock.SellBtn);
        var sale = game.AwaitSeen<UIShipSoldWindow>();
        game.Core.Lines.Clear();
        UIShipDispositionSkinWindow paints;
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(sale.btnYes);
            hand.Tap(dock.LockBtn);
            hand.Tap(dock.SkinBtn);
            paints = game.AwaitSeen<UIShipDispositionSkinWindow>();
            hand.Tap(game.AwaitSeen<UIShipDispositionSkinCell>().BgButton);
            ShipCare.Rename(ship);
            game.AwaitSeen<UIShipAsseChangeNameWindow>().inputField!.Text = "Tern";
            ShipCare.Repair(ship);
            game.AwaitSeen<UIShipRepairWindow>();
            if (!isAnswered)
                Order();
        }
        game.Await(() => Ships.GetShipItemData(ship) == null, "the sale");
        if (isAnswered)
            Order();
        game.Run(1);
        AssertAllMadeSense();

        void Order()
        {
            var repair = game.AwaitSeen<UIShipRepairWindow>();
            hand.Tap(repair.btnConfirm);
            UIManager.Instance.PopWindowIfTop(repair.Object);
            hand.Tap(game.AwaitSeen<UIShipAsseChangeNameWindow>().btnConfirm);
            hand.Tap(paints.UseBtn);
        }
    }

    /// <summary>It lies in the warehouse until the server has answered, and the question stays for longer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_he_has_sold_isnt_sold_again(bool isAnswered)
    {
        var gun = GiveGun();
        UIMainWindow.Enter(BUILD_TYPE.ARSENAL, 0);
        var store = game.AwaitSeen<UINewWarehouseTableControl>();
        AgreeTwice(ProtocolRoute.BAG_GUN_SELL, Offer, () => IsGone(gun), isAnswered);

        Button Offer()
        {
            hand.Tap(
                store
                    .Object.GetAllInChildren<UINewWarehouseListCell>()
                    .First(cell => cell.data?.Id == gun)
                    .cellButton
            );
            var about = game.AwaitSeen<UICommandPostEquipShipInfoNew>();
            hand.Tap(about.Image_ButtonPar.Child(0).Get<Button>());
            return game.AwaitSeen<UIArmsSellCommonWindow>().btnYes!;
        }
    }

    /// <summary>He stays on the list until the server has answered, and the question stays for longer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whom_he_has_let_go_isnt_let_go_again(bool isAnswered)
    {
        var sailor = 0;
        game.ChangePlayer(player =>
        {
            var type = ConfigManager.GetInstance().Sailor().GetItemByIndex(0)!.Id;
            sailor = Inventory.Add(player, Inventory.Sailor, type).Int("sailor_id");
        });
        LogInAgain();
        UICommandPostBatchDismissWindow.Open(StaffType.Sailor);
        var list = game.AwaitSeen<UICommandPostBatchDismissWindow>();
        list.Choose(sailor);
        AgreeTwice(
            ProtocolRoute.SAILOR_SELL,
            () =>
            {
                hand.Tap(list.btnDismiss);
                return game.AwaitSeen<UICommandPostDismissPopUpsWindow>().btnConfirmDismiss!;
            },
            () => DataPool.Instance.sailorDataMgr.GetSailorItemData(sailor) == null,
            isAnswered
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_he_has_broken_down_isnt_broken_down_again(bool isAnswered)
    {
        var gun = GiveGun();
        UIManager.Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UIShipModifyWarehouse");
        var picker = game.AwaitSeen<UIShipModifyWeaponWareHou>();
        hand.Tap(
            picker
                .Object.GetAllInChildren<UINewWarehouseListCell>()
                .First(cell => cell.data?.Id == gun)
                .cellButton
        );
        AgreeTwice(
            ProtocolRoute.BAG_MATERILASHANDLER_BREAKDOWN,
            () =>
            {
                picker.OnWarehouseClick();
                return game.AwaitSeen<UIArmsSellCommonWindow>().btnYes!;
            },
            () => IsGone(gun),
            isAnswered
        );
    }

    /// <summary>He chooses another one while the first is on its way, and goes on tapping when the answer comes.</summary>
    [Fact]
    public void What_he_gives_to_improve_a_ship_isnt_given_twice()
    {
        var ship = Ships.ListShipItem[0];
        game.ChangePlayer(player =>
        {
            var yard = new Shipyard(ConfigManager.GetInstance());
            yard.Build(player, ship.Type);
            yard.Build(player, ship.Type);
        });
        LogInAgain();
        UIAllModifyWindow.Open(BagType.Type.Ship, ship.ShipId);
        var improving = game.AwaitSeen<UIAllEquipModifyBottomCtrl>();
        var spares = improving.Object.GetAllInChildren<UIAllModifyListCell>().Take(2).ToArray();
        var count = Ships.ListShipItem.Count;
        game.Core.Lines.Clear();
        using (game.Servers.Game.Turn.EnterScope())
            foreach (var spare in spares)
            {
                hand.Tap(spare.Button_SelectBtn);
                hand.Tap(improving.Button_Modify);
            }
        game.Await(
            () =>
            {
                improving.OnModifyClick();
                return Ships.ListShipItem.Count == count - 2;
            },
            "both improvements"
        );
        AssertAllMadeSense();
    }

    [Fact]
    public void A_captain_who_has_gone_aboard_meanwhile_isnt_sent_there_again()
    {
        var ship = Ships.ListShipItem[0];
        var room = OpenEmptied(ship, FittingKind.Captain);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(room.OneKeyBtn);
            hand.Tap(room.TableView!.Object.GetInChildren<UIShipDispositionDetailCell>()!.Button);
        }
        game.Await(() => ship.Captain != 0, "his return");
        var about = game.AwaitSeen<UICommandPostCaptainInfoNew>();
        hand.Tap(about.Image_ButtonPar.GetInChildren<Button>());
        game.Run(1);
        AssertAllMadeSense();
    }

    [Fact]
    public void A_sailor_who_is_on_his_way_aboard_isnt_sent_there_again()
    {
        var ship = Ships.ListShipItem[0];
        var room = OpenEmptied(ship, FittingKind.Sailors);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(room.OneKeyBtn);
            hand.Tap(room.TableView!.Object.GetInChildren<UIShipDispositionDetailCell>()!.Button);
            var about = game.AwaitSeen<UICommandPostSaillorInfoNew>();
            hand.Tap(about.Image_ButtonPar.GetInChildren<Button>());
            game.Run(0.5);
        }
        game.Await(() => FittingKind.Sailors.CountFitted(ship) > 0, "their return");
        game.Run(1);
        AssertAllMadeSense();
    }

    /// <summary>He would see nothing happen, and wouldn't know why.</summary>
    [Fact]
    public void Whoever_orders_something_else_meanwhile_is_told_to_wait()
    {
        var info = OpenCaptain();
        hand.Tap(info.BtnLevelUpPanel);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.TapTwice(info.levelUpBtn!, 0.5);
            game.Run(0.5);
            Assert.Null(game.Core.World.FindFirst<UITipWindow>());
            UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyMonthCard);
            hand.Tap(game.AwaitSeen<UIShopBuyMonthCardCell>().BtnBuy);
            Assert.Equal(
                Localization.Instance.GetString(Language.ORDER_ON_ITS_WAY),
                game.AwaitSeen<UITipWindow>().TipText
            );
        }
        game.Run(1);
        Assert.Equal((2, Diamonds), (Captain.CaptainLv, Role.Diamond));
    }

    /// <summary>Beside his reward he would read that he has had it already.</summary>
    [Fact]
    public void The_second_tap_asks_for_no_second_reward()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UISIGNIN, "UISign");
        var days = game.AwaitSeen<SignInWindow>();
        TapTwice(days.signButton);
        Assert.Equal(Diamonds + 10, Role.Diamond);
        Assert.Null(game.Core.World.FindFirst<UITipWindow>());

        UIManager.Instance.PopToTopWindow();
        game.Run(60);
        TapTwice(game.Core.World.FindFirst<UIMainWindow>()!.btnOneKeyHarvest);
        game.AwaitSeen<UIOneKeyHarvestWindow>();
        Assert.Null(game.Core.World.FindFirst<UITipWindow>());
    }

    /// <summary>From two of them he could challenge twice for what one challenge costs.</summary>
    [Fact]
    public void The_second_tap_opens_no_second_arena()
    {
        TapTwice(game.Core.World.FindFirst<UIMainWindow>()!.btnArena);
        game.AwaitSeen<UICompetitionWindow>();
        Assert.Single(game.Core.World.FindAll<UICompetitionWindow>());
    }

    [Fact]
    public void Each_form_for_a_letter_gets_the_members_but_a_second_tap_opens_no_second_list()
    {
        game.ChangePlayer(player =>
            game.Servers.Game.Guilds.All.First().Add(player.Id, GuildPosition.NormalMember)
        );
        LogInAgain();
        using (game.Servers.Game.Turn.EnterScope())
        {
            UIMailSendWindow.Open(0);
            game.AwaitSeen<UIMailSendWindow>().PopEvent();
            UIMailSendWindow.Open(0);
            game.AwaitSeen<UIMailSendWindow>();
        }
        game.Run(1);
        var form = game.AwaitSeen<UIMailSendWindow>();
        Assert.True(form.Known!.Options.Count > 1);
        form.PopEvent();

        UIMainWindow.EnterGuild();
        TapTwice(game.AwaitSeen<UIGuildMainWindow>().MemberBtn);
        game.AwaitSeen<UIUnionMemberWindow>();
        Assert.Single(game.Core.World.FindAll<UIUnionMemberWindow>());
    }

    /// <summary>Right after it has worked, he would read that there is nothing to fit out with, take off or give.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_tap_on_an_order_finds_no_fault_with_the_first(bool isSlow)
    {
        var ship = Ships.ListShipItem[0];
        game.ChangePlayer(player =>
            new Shipyard(ConfigManager.GetInstance()).Build(player, ship.Type)
        );
        LogInAgain();
        ShipCare.FitOut(ship.ShipId, Ships.ListShipId(), WayBack.Here());
        var dock = game.AwaitSeen<UIShipDisposition>();
        var room = UIShipDispositionDetail.Open(ship.ShipId, FittingKind.Sailors)!;
        game.Run(1);
        Tap(room.OneKeyUninstallBtn);
        Assert.False(IsManned());
        Tap(room.OneKeyBtn);
        Assert.True(IsManned());
        UIManager.Instance.PopWindow();
        Tap(dock.OneKeyUninstallBtn);
        Assert.False(IsManned());
        Tap(dock.OneKeyArmedBtn);
        Assert.True(IsManned());

        UIAllModifyWindow.Open(BagType.Type.Ship, ship.ShipId);
        var improving = game.AwaitSeen<UIAllEquipModifyBottomCtrl>();
        hand.Tap(game.AwaitSeen<UIAllModifyListCell>());
        Tap(improving.Button_Modify);
        Assert.NotEqual(0, Ship().Modify_RemainingExp + Ship().Modify_Lv);

        ShipItemData Ship() => Ships.GetShipItemData(ship.ShipId)!;

        bool IsManned() => Ship().SailorList.Exists(id => id != 0);

        void Tap(Button? button)
        {
            game.Run(1);
            if (isSlow)
                TapTwice(button);
            else
                hand.TapTwice(button!, 0.5);
            Assert.Null(game.Core.World.FindFirst<UITipWindow>());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_answer_keeps_nobody_from_the_next_payment(bool isLoggedOut)
    {
        var info = OpenCaptain();
        hand.Tap(info.BtnLevelUpPanel);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(info.levelUpBtn);
            if (!isLoggedOut)
            {
                var patience = GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS;
                GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = -1;
                TesselClient.Instance.eventManager.ProcessTimeOut();
                GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = patience;
                game.Run(0.1);
            }
            else
                LoginGame.Instance.LogoutGame(true);
        }
        if (isLoggedOut)
        {
            game.Await(() => game.Scene == "LoginScene", "the login");
            game.AwaitPort();
            info = OpenCaptain();
            hand.Tap(info.BtnLevelUpPanel);
        }
        game.Run(1);
        var level = Captain.CaptainLv;
        hand.Tap(info.levelUpBtn);
        game.Await(() => Captain.CaptainLv == level + 1, "the next level");
    }

    /// <summary>Each answer takes so long that all parts of his data need a minute.</summary>
    [Fact]
    public void A_slow_server_keeps_nobody_out()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        while (game.Scene != "MainScene")
        {
            Assert.Null(WholeGame.Box);
            using (game.Servers.Game.Turn.EnterScope())
                game.Run(2.5);
            // One answer comes; the next request goes out when the game goes on.
            SpinWait.SpinUntil(
                () => GameClient.Instance.session?.Link?.m_listMessage.Count > 0,
                TimeSpan.FromSeconds(1)
            );
        }
        game.AwaitPort();
    }

    /// <summary>Without its buttons he would have to end the program.</summary>
    [Fact]
    public void The_harvest_leaves_the_island_that_he_moves_by_then()
    {
        HarvestAnd(port => port.OnBuildEnterMoveIsland());
        var editor = game.Core.World.FindFirst<UIMainEnterMoveIslandWindow>()!;
        editor.OnOwnerIsland(DataPool.Instance.buildDataMgr.ListIslandItem[0].IslandId);
        editor.OnMoveIsland();
        game.Run(1);
        // The first tap lets it go, the second one ends it.
        hand.Tap(Screen.Size / 2);
        hand.Tap(Screen.Size / 2);
        Assert.True(editor.TopButtonEnabled);
    }

    [Fact]
    public void A_building_in_his_hand_keeps_its_buttons()
    {
        var port = HarvestAnd(port => port.OnShopBuild(BUILD_TYPE.GOLD_MINE));
        var panel = game.Core.World.FindFirst<CreateBuildPanel>()!;
        hand.Tap(panel.btnBuildOk);
        game.Await(
            () => DataPool.Instance.buildDataMgr.GetHasBuildNumber(BUILD_TYPE.GOLD_MINE) == 2,
            "the new mine"
        );
        // Rewards open windows by themselves.
        port.OnShopBuild(BUILD_TYPE.GOLD_MINE);
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Run(1);
        UIManager.Instance.PopWindow();
        hand.Tap(panel.btnBuildCancel);
    }

    /// <summary>Answers come to a port that he has left, and entered anew.</summary>
    [Fact]
    public void What_he_orders_on_his_way_out_is_there_when_he_is_back()
    {
        game.Core.World.FindFirst<UIMainWindow>()!.OnShopBuild(BUILD_TYPE.GOLD_MINE);
        game.Run(1);
        game.Core.Lines.Clear();
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(game.Core.World.FindFirst<CreateBuildPanel>()!.btnBuildOk);
            foreach (
                var scene in new[] { AssetFamilyName.SCENE_RESISLAND, AssetFamilyName.SCENE_MAIN }
            )
            {
                SceneManagerEx.Instance.LoadScene(scene, false);
                game.Await(() => game.Scene == SceneManagerEx.Instance.GetSceneName(scene), scene);
                game.Run(1);
            }
        }
        game.Run(1);
        var port = game.Core.World.FindFirst<BuildLoader>()!;
        Assert.Equal(2, port.GetBuildByType(BUILD_TYPE.GOLD_MINE).Count());
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Error: "));
    }

    /// <summary>The port would go on offering a free one, and the next would cost diamonds.</summary>
    [Fact]
    public void Whoever_leaves_the_office_knows_when_the_next_recruit_is_free()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit");
        var offices = game.AwaitSeen<UICommandRecruteWindown>();
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(offices.lowerSingleBtn);
            UIManager.Instance.PopWindow();
        }
        game.Run(1);
        Assert.NotEqual(0, DataPool.Instance.captainDataMgr.silver_refresh_time);
    }

    [Theory]
    [InlineData(AssetFamilyName.UISIGNIN, "UISign")]
    [InlineData(AssetFamilyName.UINEWS, "UIActivityWindowNew")]
    public void An_answer_for_a_closed_window_is_no_fault(string family, string window)
    {
        game.Core.Lines.Clear();
        using (game.Servers.Game.Turn.EnterScope())
        {
            UIManager.Instance.PushWindow(family, window);
            game.Run(1);
            UIManager.Instance.PopWindow();
            game.Run(1);
        }
        game.Run(1);
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Error: "));
    }

    [Fact]
    public void Nor_is_one_that_comes_in_the_windows_last_frame()
    {
        SceneObject window;
        using (game.Servers.Game.Turn.EnterScope())
        {
            window = UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMailPrivateWindow")!;
            game.Run(0.5);
        }
        Assert.True(
            SpinWait.SpinUntil(
                () => GameClient.Instance.session!.Link!.m_listMessage.Count > 0,
                TestCore.Patience
            )
        );
        game.Core.Lines.Clear();
        window.Destroy();
        game.Run(1);
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Error: "));
    }

    /// <summary>He begins something before the server has told what the mines have yielded.</summary>
    private UIMainWindow HarvestAnd(Action<UIMainWindow> begin)
    {
        game.Run(60);
        var port = game.Core.World.FindFirst<UIMainWindow>()!;
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(port.btnOneKeyHarvest);
            begin(port);
            game.Run(1);
        }
        hand.Tap(game.AwaitSeen<UIOneKeyHarvestWindow>().btnOk);
        game.Run(1);
        return port;
    }

    private UICommandPostCaptainInfo OpenCaptain()
    {
        UICommandPostDataCtrl.OpenOwnCaptain()!.SetCaptainData(Captain, false, null, null);
        return game.AwaitSeen<UICommandPostCaptainInfo>();
    }

    private void TapTwice(Button? button)
    {
        game.Run(1);
        using (game.Servers.Game.Turn.EnterScope())
            hand.TapTwice(button!, 0.5);
        game.Run(1);
    }

    private UIShipDispositionDetail OpenEmptied(ShipItemData ship, FittingKind kind)
    {
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.AwaitSeen<UIShipDisposition>();
        var room = UIShipDispositionDetail.Open(ship.ShipId, kind)!;
        game.Run(1);
        hand.Tap(room.OneKeyUninstallBtn);
        game.Await(() => kind.CountFitted(ship) == 0, "the free places");
        game.Run(1);
        game.Core.Lines.Clear();
        return room;
    }

    /// <summary>The best there is, and in nobody's use.</summary>
    private int GiveGun()
    {
        var gun = 0;
        game.ChangePlayer(player =>
        {
            var best = ConfigManager.GetInstance().Gun().GetItems().MaxBy(row => row.Level)!.Id;
            gun = Inventory.Add(player, Inventory.Gun, best).Int("gun_id");
        });
        LogInAgain();
        return gun;
    }

    private static bool IsGone(int gun) => DataPool.Instance.bagDataMgr.GetGunItemData(gun) == null;

    /// <summary>Only the first time, something is asked of the server. The second question comes before it has answered.</summary>
    /// <param name="ask">Leads to the question, and gives the button that agrees.</param>
    /// <param name="isAnswered">Whether he agrees again only after that.</param>
    private void AgreeTwice(string route, Func<Button> ask, Func<bool> isDone, bool isAnswered)
    {
        game.Core.Lines.Clear();
        Button yes;
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(ask());
            yes = ask();
            if (!isAnswered)
                hand.Tap(yes);
        }
        game.Await(isDone, "the first order");
        if (isAnswered)
            hand.Tap(yes);
        game.Run(1);
        Assert.Single(game.Core.Lines, line => line.Contains($".route={route},"));
    }

    private void AssertAllMadeSense() =>
        Assert.DoesNotContain(game.Core.Lines, line => line.Contains(PlayerConnection.Senseless));

    /// <summary>As who wants its next level.</summary>
    private (BuildObject Dock, UIMainBuildInfoControl Panel) ChooseDock()
    {
        var port = game.Core.World.FindFirst<UIMainWindow>()!;
        var dock = port.BuildLoader!.GetBuildByType(BUILD_TYPE.DOCK)[0];
        port.SetSelectBuild(dock, true);
        port.OnBuildUpgrade(dock);
        return (dock, game.AwaitSeen<UIMainBuildInfoControl>());
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Run(1);
    }
}
