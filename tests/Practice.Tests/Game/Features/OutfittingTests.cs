using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class OutfittingTests : PlayedServer
{
    private const int Battleship = 302;

    public OutfittingTests()
    {
        DataPool.Destroy();
        Fill(Tables);
        Fill(ConfigManager.GetInstance());
        Tables
            .InitShip()
            .Fill(
                "Id;Seq;ShipType;Position;InitMainGun;InitCaptain;InitSailor",
                $$"""1;1;{{Battleship}};2;[{"gun_type":401}];{"type":601,"lv":1};[701]"""
            );
    }

    private static ShipItemData Ship => DataPool.Instance.shipDataMgr.ListShipItem[0];

    private Player Player => Server.Players.Get(70);

    [Fact]
    public void All_that_makes_a_ship_better_gives_the_same_numbers_everywhere()
    {
        LogIn();
        var bag = DataPool.Instance.bagDataMgr;
        var before = Ship.TotalHp;
        Give((Inventory.Gun, 401), (Inventory.Equip, 501), (Inventory.Skin, 801));

        new OneKeyMainGun().SendRequest(Ship.ShipId);
        Client.StepUntil(() => Ship.MainGunIdList.Count == 2);
        Assert.Equal([1, 2], Ship.MainGunList.Select(gun => gun.Position));
        new OneKeyEquip().SendRequest(Ship.ShipId);
        Client.StepUntil(() => Ship.EquipList.Count == 1);
        new ShipRequest().SetSkin(bag.GetShipSkinList()[0].SkinId, Ship.ShipId);
        Client.StepUntil(() => Ship.GetSkinData().SkinTypeId == 801);
        Change(request =>
        {
            request.Player["ship"]["ship_list"]![0]!["transform"]!["lv"] = 2;
            request.Player["building"]["ornament_build"]!.Add(
                new JsonData { ["build_id"] = 901, ["position"] = -1 }
            );
            request.Player["technology_info"]["technology_bb"] = JsonData.Parse(
                """{"1":{"lv":1}}"""
            );
            foreach (var gun in request.Player["bag"]["gun_list"]!.Items)
                gun["transform"] = new JsonData { ["lv"] = 1 };
        });
        Client.Ask(
            ProtocolRoute.BUILDING_ORNAMENT_PLACE,
            new JsonData { ["build_type"] = 901, ["position"] = 7 }
        );

        Restart();
        Client.ServerTime = 0;
        DataPool.Destroy();
        LogIn();

        // 1000 of the hull, 40 + 40 modification, 30 paint, 20 ornament, 100 captain, 10 sailor, 70 technology.
        Assert.Equal((1110, 1310), (before, Ship.TotalHp));
        var values = ShipDataInfoManager.Instance;
        var info = UIShipAssembleManage.Instance.GetShipInfo(Ship.ShipId)!;
        var more = TechnologyCalculationManager.Instance.GetShipAddition(Ship.ShipConfig)!;
        Assert.Equal(Ship.TotalHp, values.GetShipHp(Ship.ShipId));
        Assert.Equal(Ship.TotalHp, info.Hp + info.AddHp + more.Hp);
        Assert.Equal(Ship.FightPower, values.GetShipPower(Ship.ShipId));
        Assert.Equal(Ship.FightPower, info.Power + info.AddPower);
        Assert.Equal(Player["role"]["fight_power"]!.ToInt32(), Ship.FightPower);
        Assert.Equal(
            (info.Def + info.AddDef + more.Armor, 57),
            (values.GetShipDef(Ship.ShipId), values.GetShipDef(Ship.ShipId))
        );
        Assert.Equal(info.MayLoad, values.GetMaxShipCost(Ship.ShipId));
        Assert.Equal(info.OwnLoad, values.GetNowShipLoad(Ship.ShipId));
        var bonuses = BuffDataManager.Instance;
        Assert.Equal(130, bonuses.GetShipBuffClassData(Ship.ShipId).AddHp);
        Assert.Equal(45, bonuses.GetGunBuffData(Ship.MainGunIdList[0], BagType.Type.Gun)!.Power);

        var kept = Player["ship"]["ship_list"]![0]!;
        var sent = new FightShips(Server.Tables).OfPlayer(
            Player.State,
            kept,
            new ShipSums(Server.Tables, Player).Count(kept)
        )!;
        Assert.Equal(801, sent["skin_list"]![0]!["type"]!.ToInt32());
        Assert.All(
            sent["main_gun_id_list"]!.Items,
            gun => Assert.Equal(45, gun["power"]!.ToInt32())
        );
    }

    [Fact]
    public void A_ship_is_filled_by_her_own_load_also_when_her_fleet_gets_too_heavy()
    {
        const int dock = 10001;
        Tables.InitBuild().Fill("Id;BuildType;BuildLv", $"1;{dock};1");
        // Hull and gun weigh 340, and there come equipment of 10 and another gun of 40.
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
            tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", $"{dock};1;1;375");
        LogIn();
        Give((Inventory.Gun, 401), (Inventory.Equip, 501));
        DataPool.Instance.fleetDataMgr.Init(
            Client.Ask(ProtocolRoute.USER_FLEET_INFO).JsonObject!["fleet"]
        );
        Client.StepUntil(() => DataPool.Instance.fleetDataMgr.ListFleetItem.Count == 3);
        new OneKeyShip().SendRequest(Ship.ShipId);
        Client.StepUntil(() => Ship is { EquipList.Count: 1, MainGunIdList.Count: 2 });
    }

    [Fact]
    public void What_is_used_or_too_heavy_or_has_no_place_is_refused_and_changes_nothing()
    {
        LogIn();
        Give(
            (Inventory.Gun, 401),
            (Inventory.Gun, 402),
            (Inventory.Gun, 403),
            (Inventory.Equip, 501)
        );
        var ship = Player["ship"]["ship_list"]![0]!;
        int[] guns = [.. Player["bag"]["gun_list"]!.Items.Select(gun => gun["gun_id"]!.ToInt32())];
        var (used, free, heavy, torpedo) = (guns[^4], guns[^3], guns[^2], guns[^1]);
        var piece = Player["bag"]["equip_list"]![0]!["equip_id"]!;
        var state = ship.ToString();
        foreach (var gun in new[] { used, heavy, torpedo, 99999 })
            Assert.NotEqual(200, Fit("main_gun_list", gun));
        Assert.Equal((int)Refusal.Unfit, Fit("main_gun_list", torpedo));
        Assert.Equal(state, Player["ship"]["ship_list"]![0]!.ToString());

        // One thing that doesn't fit keeps the others away too.
        Assert.NotEqual(200, Fit("main_gun_list", free, ("equip_id_list", 99999)));
        Assert.Equal(state, Player["ship"]["ship_list"]![0]!.ToString());
        Assert.Equal(200, Fit("main_gun_list", free, ("equip_id_list", piece.ToInt32())));
        Assert.NotEqual(200, Fit("main_gun_list", free));
        Give((Inventory.Gun, 401));
        var another = Player["bag"]["gun_list"]!.Items.Last()["gun_id"]!.ToInt32();
        Assert.Equal((int)Refusal.PlacesFilled, Fit("main_gun_list", another));

        Player["ship"]["ship_list"]![0]!["hp"] = Ship.TotalHp / 2;
        Assert.Equal(
            200,
            Client
                .Ask(
                    ProtocolRoute.SHIP_RESET_EQUIP_ONEKEY,
                    new JsonData { ["ship_id"] = Ship.ShipId }
                )
                .Code
        );
        Client.StepUntil(() => Ship.MainGunIdList.Count == 0 && Ship.Captain == 0);
        Assert.Equal(
            (1000, 50),
            (Ship.TotalHp, ShipDataInfoManager.Instance.GetShipHpLoss(Ship.ShipId))
        );
        Assert.True(Ship.IsNotWeapon() && Ship.IsNotSailor());
        Assert.All(
            Player["bag"]["gun_list"]!.Items.Where(gun => !gun.Has("build_id")),
            gun => Assert.False(gun["in_use"]!.ToBoolean())
        );
    }

    [Fact]
    public void A_paint_that_is_lent_comes_off_when_its_time_has_run_out()
    {
        LogIn();
        Give((Inventory.Skin, 801));
        var paint = Player["bag"]["ship_skin_list"]![0]!;
        var end = ServerTime.Now + 5000;
        paint["end_time"] = end;
        new ShipRequest().SetSkin(paint["skin_id"]!.ToInt32(), Ship.ShipId);
        Client.StepUntil(() => Ship.GetSkinData().EndTime == end);
        Client.Ask(ProtocolRoute.SHIP_SKIN_REFRESH, new JsonData { ["ship_id"] = Ship.ShipId });
        Assert.Equal(801, Ship.GetSkinData().SkinTypeId);

        Player["ship"]["ship_list"]![0]!["skin_list"]![0]!["end_time"] = end - 5001;
        new ShipRequest().SetSkinRefresh(Ship.ShipId);
        Client.StepUntil(() => Ship.GetSkinData().SkinTypeId == 0);
    }

    private int Fit(string list, int id, params (string List, int Id)[] more)
    {
        var body = new JsonData
        {
            ["ship_id"] = Ship.ShipId,
            [list] = JsonData.NewArray((JsonData)id),
        };
        foreach (var (name, thing) in more)
            body[name] = JsonData.NewArray((JsonData)thing);
        return Client.Ask(ProtocolRoute.SHIP_SET_EQUIP_ONEKEY, body).Code;
    }

    private void Give(params (Kind Kind, int Type)[] things)
    {
        Change(request =>
        {
            foreach (var (kind, type) in things)
                request.Tell(kind, Inventory.Add(request.Player, kind, type));
        });
        var bag = DataPool.Instance.bagDataMgr;
        Client.StepUntil(() =>
            bag.ListGunsItem.Count == Player["bag"]["gun_list"]!.Count
            && bag.ListEquipsItem.Count == Player["bag"]["equip_list"]!.Count
            && bag.GetShipSkinList().Count == Player["bag"]["ship_skin_list"]!.Count
        );
    }

    private void Change(Action<Request> change)
    {
        var route = $"test.{Guid.NewGuid()}";
        Server.Routes.AddChange(
            route,
            request =>
            {
                change(request);
                return Reply.Ok();
            }
        );
        Assert.Equal(200, Client.Ask(route).Code);
    }

    private void LogIn()
    {
        Client.LogIn(Server);
        var pool = DataPool.Instance;
        pool.bagDataMgr.Init(Client.Ask(ProtocolRoute.USER_BAG_INFO).JsonObject!["bag"]);
        pool.captainDataMgr.Init(
            Client.Ask(ProtocolRoute.USER_CAPTAIN_INFO).JsonObject!["captain"]
        );
        pool.sailorDataMgr.Init(Client.Ask(ProtocolRoute.USER_SAILOR_INFO).JsonObject!["sailor"]);
        pool.buildDataMgr.Init(Client.Ask(ProtocolRoute.USER_BUILD_INFO).JsonObject!["building"]);
        pool.technologyDataMgr.Init(
            Client.Ask(ProtocolRoute.TECHNOLOGY_GET_INFO).JsonObject!["technology_info"]
        );
        pool.shipDataMgr.Init(Client.Ask(ProtocolRoute.USER_SHIP_INFO).JsonObject!["ship"]);
        Client.StepUntil(() =>
            pool.shipDataMgr.ListShipItem.Count == 1 && pool.bagDataMgr.ListGunsItem.Count > 0
        );
        for (var i = 0; i < 5; i++)
            Client.Step();
    }

    private static void Fill(ConfigManager tables)
    {
        tables
            .Buff()
            .Fill(
                "Id;BuffType;ActionObjectType;ActionObjectSubType;ChildActinObjectType;ChildActionObjectSubType",
                "1;1002;1;[1,2,3,4];0;[]",
                "2;1002;1;[2];0;[]",
                "3;2002;3;[1];0;[]"
            );
        tables
            .Ship()
            .Fill(
                "Id;Kind;Hp;Armor;Cost;Weight;MainGunNum;EquipNum;FightCapacity;ShipSkin;SailorTypeList;StrengthenBuffId",
                $"{Battleship};2;1000;50;500;300;2;1;70;[801];[1];[{Bonus(1, 4)},{Bonus(1, 4)}]"
            );
        tables
            .Gun()
            .Fill(
                "Id;GunPosition;AttackType;Power;Weight;FightCapacity;StrengthenBuffId",
                $"401;1;1;30;40;5;[{Bonus(3, 50)}]",
                "402;1;1;90;4000;9;[]",
                "403;4;1;30;40;5;[]"
            );
        tables.Equip().Fill("Id;EquipType;Armor;Weight;FightCapacity", "501;3;7;10;3");
        tables.ShipSkin().Fill("Id;SkinBuff", $"801;[{Bonus(1, 3)}]");
        tables.OrnamentBuild().Fill("Id;Buff", $"901;[{Bonus(2, 2)}]");
        tables.Captain().Fill("Id;StarSkill1", "601;[]");
        tables.CaptainLevel().Fill("Id;Seq;Level;Hp;FightCapacity", "601;1;1;100;11");
        tables.Sailor().Fill("Id;SailorType", "701;1");
        tables.SailorLevel().Fill("Id;Level;Hp", "701;1;10");
        tables
            .TechnologyBB()
            .Fill(
                "Id;Seq;Lv;DefineType;Kind;Value",
                """1;0;0;2;1;{"type1":2,"value1":0}""",
                """1;1;1;2;1;{"type1":2,"value1":7}"""
            );
        tables.BuildLevel().Fill("Id;Seq;Level;OrnamentBuildNum", "10012;0;0;1", "10012;1;1;1");
    }

    private static string Bonus(int id, int percent) =>
        new JsonData
        {
            ["buff"] = new JsonData
            {
                ["id"] = id,
                ["value"] = new JsonData { ["type"] = 2, ["value"] = percent },
            },
        }.ToJson();
}
