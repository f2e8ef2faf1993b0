using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ProfileTests : PlayedServer
{
    [Fact]
    public void A_change_is_on_disk_before_its_reply_and_comes_back_as_a_push()
    {
        Client.LogIn(Server);
        var request = new UserRoleRequest { IsShowTip = false };
        string? onDisk = null;
        request.OnSuccess = _ => onDisk = File.ReadAllText(Path.Combine(Folder, "70.json"));
        request.ChangeName("Anna");
        Client.StepUntil(() => onDisk != null);
        Assert.Contains("\"nick\":\"Anna\"", onDisk);
        var role = DataPool.Instance.roleDataMgr;
        Client.StepUntil(() => role.Name == "Anna");
        Assert.False(role.IsFreeChangeName);
        Assert.Equal((int)Refusal.UnfitName, Change("Ann"));
        Assert.Equal((int)Refusal.UnfitName, Change("Löwenherzé!!!"));
        Assert.Equal((int)Refusal.UnfitName, Change("<b>Bea"));
        Assert.Equal(200, Change("Beate"));
        Client.StepUntil(() => role.Diamond == FirstDiamonds - 100);

        int Change(string name) =>
            Client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = name }).Code;
    }

    [Fact]
    public void Who_has_learnt_enough_sees_neither_lessons_nor_the_prologue_again()
    {
        Client.LogIn(Server);
        Assert.Equal((100001, 1), Lesson());
        Complete(100002, 3);
        Assert.Equal((100002, 3), Lesson());
        Assert.Empty(Stages().Items);
        Complete(100014, 13);
        Assert.Equal((0, 1), Lesson());
        Assert.Equal("990101", $"{Assert.Single(Stages().Items)["carbon_id"]}");

        // Players of earlier days have such a mark, and nothing more.
        var player = Server.Players.All.Single();
        player.Change(() =>
        {
            player["carbon"]["carbon_list"] = JsonData.NewArray();
            player["role"]["beginner_guide"] = JsonData.Parse(
                """{"mandatory_guidance_id":100014,"mandatory_guidance_step_id":13}"""
            );
            return Reply.Ok();
        });
        Restart();
        Client.ServerTime = 0;
        Client.LogIn(Server);
        Assert.Equal((0, 1), Lesson());
        Assert.Single(Stages().Items);

        JsonData Stages() => Server.Players.All.Single()["carbon"]["carbon_list"]!;

        (int, int) Lesson()
        {
            var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
            var guide = role["beginner_guide"];
            return (
                JsonUtil.GetInt32(guide, "mandatory_guidance_id", -1),
                JsonUtil.GetInt32(guide, "mandatory_guidance_step_id", -1)
            );
        }

        void Complete(int lesson, int step) =>
            Client.Ask(
                ProtocolRoute.BEGINNER_GUIDE_COMPLETE_STAGE,
                new JsonData { ["guide_id"] = lesson, ["step_id"] = step }
            );
    }

    [Fact]
    public void What_the_player_can_t_pay_changes_nothing()
    {
        Client.LogIn(Server);
        var buy = new JsonData { ["buy_type"] = 1 };
        Assert.Equal(200, Client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code);
        Assert.Equal(
            (int)Refusal.Diamonds,
            Client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code
        );
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(FirstDiamonds - 200, role["diamond"]!.ToInt32());
    }

    [Fact]
    public void The_first_stars_for_the_game_bring_diamonds()
    {
        Client.LogIn(Server);
        Assert.Equal(0, Given());
        Assert.NotEqual(200, Rate(6));
        Assert.Equal(200, Rate(5));
        Assert.Equal(200, Rate(2));
        Assert.Equal(2, Given());
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal(FirstDiamonds + 50, role["diamond"]!.ToInt32());

        int Given() =>
            Client.Ask(ProtocolRoute.STAR_RATINGS_STATE).JsonObject!["star_ratings"]!.ToInt32();

        int Rate(int stars) =>
            Client
                .Ask(ProtocolRoute.STAR_RATINGS_SET_STATE, new JsonData { ["star"] = stars })
                .Code;
    }

    [Fact]
    public void Others_see_a_player_s_best_ships_with_all_that_is_on_them()
    {
        Tables.Ship().Fill("Id;Hp;MainGunNum;Kind;Quality", "301;900;2;3;2");
        Client.LogIn(Server);
        var rival = Client
            .Ask(ProtocolRoute.USER_ROLE_GET_RANK_INFO, new JsonData { ["uid"] = 70 })
            .JsonObject!["role"]!;
        Assert.Equal("[0,0,301,0]", rival["ship_type_list"]!.ToJson());
        Assert.Equal("-1", $"{rival["ship_fight_power"]![0]}");
        var ship = rival["ship_id_list"]![2]!.ToInt32();
        var seen = Client
            .Ask(ProtocolRoute.SHIP_VIEW_GETINFO, new JsonData { ["uid"] = 70, ["ship_id"] = ship })
            .JsonObject!;
        DockSceneParams.Instance.isEnemy = true;
        try
        {
            var pool = DataPool.Instance;
            pool.shipDataMgr.SetListEnemyShipItem(seen["ship_info"]!);
            var shown = pool.shipDataMgr.GetDockShipItemData(ship)!;
            Assert.Equal([401, 401], shown.MainGunList.Select(gun => gun.Type));
            Assert.Equal(401, pool.bagDataMgr.GetGunItemData(shown.MainGunIdList[0])!.GunType);
            var captain = pool.captainDataMgr.GetCaptainItemData(shown.Captain)!;
            Assert.Equal((601, 1), (captain.CaptainType, captain.StarNum));
            Assert.Equal(701, pool.sailorDataMgr.GetSailorType(shown.SailorList[0]));
        }
        finally
        {
            DockSceneParams.Instance.isEnemy = false;
        }
    }
}
