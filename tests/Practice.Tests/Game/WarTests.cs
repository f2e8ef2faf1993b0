using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Guild;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Tests.Game;

/// <summary>A guild's war, from the Monday on which its enemy is known to its end.</summary>
public sealed class WarTests : PlayedGuild
{
    private const int Neutral = 4;

    public WarTests()
    {
        Tables
            .Ship()
            .Fill(
                "Id;Kind;Hp;MainGunNum;InitMainGun;Armor;FightCapacity",
                "301;4;900;2;[401,401];5;100",
                "302;2;60;0;[];5;1"
            );
        Tables
            .Gun()
            .Fill(
                "Id;AttackType;Power;Gap;Hits;CriticalStrike;ShootingNumber;Speed",
                "401;1;60;3;50;50;1;900"
            );
        Tables
            .UnionShipTeam()
            .Fill(
                "Id;Cruiser;CruiserNum",
                [.. Enumerable.Range(1, 20).Select(id => $"{id / 4 + 1}00{id % 4 + 1};302;1")]
            );
        // The Friday before.
        ServerTime.Ahead += ServerDay.BeginOf(ServerDay.Monday.AddDays(4)) - ServerTime.Now;
        Assert.Equal(200, Found("Anna's", "ANN"));
    }

    private WarState War => new(Own);

    private int Ship => Player["ship"]["ship_list"]![0]!["ship_id"]!.ToInt32();

    /// <summary>The mails of the war that a player has got.</summary>
    private static List<int> Heard(Player player) =>
        [
            .. Mailbox
                .Of(player, Mailbox.Notices)
                .Select(mail => mail["mail_str_id"]!.ToInt32())
                .Where(mail => mail >= 16000),
        ];

    /// <summary>To a day of the war's week, from 0 for Monday.</summary>
    private void PassTo(int day, int seconds = 60) =>
        Pass(
            (int)(
                ServerDay.BeginOf(ServerDay.MondayOf(DateOnly.FromDayNumber(War.Week)).AddDays(day))
                + seconds
                - ServerTime.Now
            )
        );

    private void PassToWar()
    {
        Pass((int)(ServerDay.BeginOf(ServerDay.Monday.AddDays(7)) + 60 - ServerTime.Now));
        Assert.True(War.IsOn);
    }

    private int Set(params int[] ships) =>
        Ask(
            ProtocolRoute.UNION_FLEET_SET,
            ("fleet_index", 1),
            ("fleet_ship_list", JsonData.NewArray(ships.Select(id => (JsonData)id)))
        );

    /// <summary>A fleet of the player's only ship, on Monday.</summary>
    private void Muster()
    {
        Assert.Equal(
            (int)Refusal.NoWar,
            Ask(ProtocolRoute.GUILD_CREATE_CORPS, ("fleet_index", 1), ("call_type", 1))
        );
        PassToWar();
        // She still sails in the player's own fleet.
        Assert.Equal((int)Refusal.Busy, Set(Ship));
        Assert.Equal(
            200,
            Ask(
                ProtocolRoute.FLEET_SET,
                ("fleet_index", 1),
                ("fleet_ship_list", JsonData.NewArray())
            )
        );
        Assert.Equal(200, Set(Ship));
        Assert.True(Player["ship"]["ship_list"]![0]!["use_status"]![2]!.ToBoolean());
        // From now on she attacks for the guild alone.
        Assert.True(Fleets.IsElsewhere(Player["ship"]["ship_list"]![0]!));
        var berth = JsonData.NewArray(new JsonData { ["ship_id"] = Ship, ["position"] = 1 });
        Assert.Equal(
            (int)Refusal.AtSea,
            Ask(ProtocolRoute.FLEET_SET, ("fleet_index", 1), ("fleet_ship_list", berth))
        );
        // The islands she may guard all the same.
        Assert.Equal(
            200,
            Ask(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, ("fleet_ship_list", berth))
        );
    }

    /// <summary>They would never take a stronghold, so its power has no end.</summary>
    [Fact]
    public void A_side_without_guns_can_read_the_map()
    {
        PassToWar();
        Assert.Equal(200, Set(new Shipyard(Tables).Build(Player, 302)!["ship_id"]!.ToInt32()));
        var map = Client.Ask(ProtocolRoute.GUILD_STRONGHOLD_LIST).JsonObject;
        foreach (var hold in JsonUtil.GetValues(map, "stronghold_list"))
        {
            var read = new GuildStrongholdData();
            read.Init(hold);
            Assert.True(read.Power >= 0);
        }
    }

    [Fact]
    public void A_corps_takes_a_stronghold_and_the_fight_can_be_seen_again()
    {
        Muster();
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_MOVE, ("fleet_index", 1), ("end_pos", 2)));
        Assert.Equal(UnitStatus.MOVE, War.Fleet(70, 1)!.Status);
        Pass(61);
        Assert.Equal((2, UnitStatus.DEF), (War.Fleet(70, 1)!.At, War.Fleet(70, 1)!.Status));
        Assert.Equal((int)Refusal.NotInCapital, Set());

        Assert.Equal(
            200,
            Ask(ProtocolRoute.GUILD_CREATE_CORPS, ("fleet_index", 1), ("call_type", 1))
        );
        Assert.Equal(UnitStatus.CALL, War.CorpsOf(70)!.Status);
        Pass(301);
        Assert.Equal(UnitStatus.STAND, War.CorpsOf(70)!.Status);
        // No attacks on Monday, and none at what lies far away.
        Assert.Equal(
            (int)Refusal.NoWar,
            Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", Neutral))
        );
        PassTo(1);
        Assert.Equal(
            (int)Refusal.TooFar,
            Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", 8))
        );
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", Neutral)));
        var diamonds = Number("diamond");
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CORPS_SPRRD_UP_ATTACK, ("speed_up_type", 1)));
        Assert.Equal(diamonds - 10, Number("diamond"));
        Assert.Equal(WarSide.Own, War.Hold(Neutral)!.Owner);
        Assert.Equal(Neutral, War.CorpsOf(70)!.At);

        Client.Leave();
        Restart();
        Client.LogIn(Server);
        var note = Own.State["log"]!.Items.Last(line => line["log_event_id"]!.ToInt32() == 17);
        var report = Client
            .Ask(
                ProtocolRoute.UNION_REPORT_REPLAY,
                new JsonData { ["report_id"] = int.Parse($"{note["param_list"]![2]}") }
            )
            .JsonObject!["report"]!;
        var again = new FleetBattle(report["forces"]!, report["seed"]!.ToInt32());
        Assert.True(again.IsVictory);
        Assert.Equal(
            report["rank_list"]![0]!["hurt"]!.ToInt32(),
            (int)again.Tally.ResultDataTable[70][1].TotalHurt
        );
    }

    [Fact]
    public void Who_comes_back_to_his_guild_puts_his_fleets_together_anew()
    {
        Own.Add(Server.Captains.All.First(each => Server.Guilds.Of(each.Id) == null).Id, 5);
        // Keeps him.
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Muster();
        var guild = Own.Id;
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
        Pass(1801);
        // A captain presides now, who takes ten minutes, however often somebody asks.
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", guild)));
        Pass(500);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", guild)));
        Pass(101);
        Assert.Equal(guild, Own.Id);
        Assert.Null(War.Fleet(70, 1));
    }

    /// <summary>Nobody leaves a place that is attacked itself, and a place that isn't keeps half of its fleets.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Captains_help_their_neighbours_only_as_far_as_they_can(bool isBothAttacked)
    {
        PassToWar();
        var war = War;
        var request = new Request(Player, "", new JsonData(), Server.Find(70)!, Server);
        var course = new WarCourse(request, war);
        var captains = new WarCaptains(Server, war, course);
        var free = Server
            .Captains.All.Where(each => Server.Guilds.Of(each.Id) == null)
            .Select(each => each.Id)
            .ToList();
        foreach (var (number, id) in free.Take(8).Index())
            war.AddFleet(id, 1, WarSide.Own).Rest(number < 4 ? 2 : 3);
        var attacks = (isBothAttacked ? (int[])[2, 3] : [2])
            .Select(at =>
            {
                var corps = war.AddCorps(free[at * 10], "", WarSide.Enemy, at + 2);
                foreach (var id in free.Skip(at * 10).Take(8))
                    war.AddFleet(id, 1, WarSide.Enemy).Corps = corps.Id;
                return (Corps: corps, Hold: war.Hold(at)!);
            })
            .ToList();
        foreach (var (corps, hold) in attacks)
            course.Attack(corps, hold, ServerTime.Now);
        foreach (var (corps, hold) in attacks)
            captains.Help(corps, hold, ServerTime.Now);
        Assert.Equal(
            isBothAttacked ? 0 : 2,
            war.Fleets.Count(fleet => fleet is { Side: WarSide.Own, IsUnderWay: true })
        );
    }

    /// <summary>A friend is in the game, too, and a third player who has no fleet for the war.</summary>
    [Fact]
    public void A_week_of_war_with_two_players()
    {
        using var friend = RawClient.Enter(Server, 71);
        using var idler = RawClient.Enter(Server, 72);
        foreach (
            var id in Server
                .Captains.All.Select(each => each.Id)
                .Where(id => Server.Guilds.Of(id) == null)
                .Take(17)
                .Concat([71, 72])
                .ToList()
        )
            Own.Add(id, 5);
        // Keeps them.
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Muster();
        var (his, none) = (Server.Players.Get(71), JsonData.NewArray());
        var ship = his["ship"]["ship_list"]![0]!["ship_id"]!;
        (string, JsonData) first = ("fleet_index", 1);
        Assert.Equal(200, friend.Ask(ProtocolRoute.FLEET_SET, first, ("fleet_ship_list", none)));
        Assert.Equal(
            200,
            friend.Ask(
                ProtocolRoute.UNION_FLEET_SET,
                first,
                ("fleet_ship_list", JsonData.NewArray(ship))
            )
        );

        // Captains fill the corps, and one of them gives way to the friend.
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CREATE_CORPS, first, ("call_type", 1)));
        Assert.Equal(WarMap.FleetsInCorps, Corps().Count);
        Assert.Equal(
            200,
            friend.Ask(
                ProtocolRoute.UNION_FLEET_BEGIN_CALL,
                first,
                ("corps_id", War.CorpsOf(70)!.Id)
            )
        );
        Assert.Equal((WarMap.FleetsInCorps, true), (Corps().Count, Corps().Contains(71)));
        Pass(301);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CORPS_MOVES, ("end_pos", 2)));
        Pass(61);

        // On Tuesday all enemies lie at their target, on Wednesday only its garrison.
        PassTo(1, 3600);
        War.Hold(Neutral)!.Owner = WarSide.Enemy;
        foreach (var enemy in War.Fleets.Where(fleet => fleet.Side == WarSide.Enemy))
        {
            enemy.Rest(Neutral);
            enemy.Wounds.Set([900], ServerTime.Now);
        }
        Attack();
        Assert.Equal(
            (WarSide.Enemy, UnitStatus.BACK),
            (War.Hold(Neutral)!.Owner, War.CorpsOf(70)!.Status)
        );
        foreach (var player in (Player[])[Player, his])
        {
            Assert.Contains(17301, Heard(player));
            player["ship"]["ship_list"]![0]!["hp"] = 900;
        }
        // With some dice the captains would end the war until then.
        War.Decided = ServerTime.Now + 2 * Day;
        PassTo(2, 3600);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CORPS_MOVES, ("end_pos", 2)));
        Pass(61);
        foreach (var enemy in War.Fleets.Where(fleet => fleet.Side == WarSide.Enemy))
            enemy.Rest(WarMap.EnemyCapital);
        // One fleet of wrecks is still there; the beaten sail home.
        var last = War.Fleets.First(fleet => fleet.Side == WarSide.Enemy);
        last.Rest(Neutral);
        last.Wounds.Set([900], ServerTime.Now);
        War.Hold(Neutral)!.Owner = WarSide.Enemy;
        Attack();
        Assert.Equal(WarSide.Own, War.Hold(Neutral)!.Owner);
        Assert.Equal(UnitStatus.BACK, War.Fleet(last.Uid, last.Index)!.Status);

        // On Friday the friend is told once, however often others are refused.
        var coins = JsonUtil.GetInt32(his["role"], "union_coin", 0);
        ServerTime.Ahead += 3 * Day;
        for (var i = 0; i < 12; i++)
            Assert.Equal((int)Refusal.NoWar, Ask(ProtocolRoute.GUILD_CORPS_DISMISS));
        Assert.Equal(200, friend.Ask(ProtocolRoute.UNION_FLEET_INFO));
        Assert.Equal(200, friend.Ask(ProtocolRoute.UNION_FLEET_INFO));
        var paid = WarPay.Earned(War, 71).Coins;
        Assert.True(paid > 0);
        Assert.Equal(coins + paid, JsonUtil.GetInt32(his["role"], "union_coin", 0));
        foreach (var player in (Player[])[Player, his])
        {
            Assert.Single(Heard(player), mail => mail is >= 16005 and <= 16007);
            Assert.Contains(17300, Heard(player));
        }
        Assert.Equal(200, idler.Ask(ProtocolRoute.UNION_FLEET_INFO));
        Assert.Empty(Heard(Server.Players.Get(72)));

        List<int> Corps() => [.. War.FleetsOf(War.CorpsOf(70)!).Select(fleet => fleet.Uid)];
        void Attack()
        {
            Assert.Equal(200, Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", Neutral)));
            Pass(301);
        }
    }

    [Fact]
    public void Each_member_hears_once_of_a_war_that_is_still_on()
    {
        PassToWar();
        PassTo(1);
        PassTo(2);
        var mail = Assert.Single(Begun(70));
        Assert.Equal(War.EnemyName, $"{mail["param_list"]!["p0"]}");

        // Somebody joins on the last day, and both come back weeks later, when this week's war is over.
        using var friend = RawClient.Enter(Server, 71);
        Own.Add(71, 5);
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Assert.Equal(200, friend.Ask(ProtocolRoute.UNION_FLEET_REFRESH_MOVE));
        Assert.Single(Begun(71));
        PassTo(28 + 5);
        Assert.Equal(200, friend.Ask(ProtocolRoute.UNION_FLEET_REFRESH_MOVE));
        Assert.False(War.IsOn);
        Assert.Equal((1, 1), (Begun(70).Count, Begun(71).Count));

        PassTo(7);
        Assert.True(War.IsOn);
        Assert.Equal((2, 1), (Begun(70).Count, Begun(71).Count));

        List<JsonData> Begun(int player) =>
            [
                .. Mailbox
                    .Of(Server.Players.Get(player), Mailbox.Notices)
                    .Where(each => each["mail_str_id"]!.ToInt32() == 17303),
            ];
    }

    [Fact]
    public void A_clock_that_is_behind_for_a_while_costs_nobody_his_coins()
    {
        PassToWar();
        PassTo(1);
        WarPay.Add(War, 70, 1_000_000);
        foreach (var days in (int[])[-365, 365])
        {
            ServerTime.Ahead += days * Day;
            Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        }
        Assert.NotEqual(0, Number("union_coin"));
    }

    [Fact]
    public void Who_is_expelled_keeps_what_the_war_has_earned_him()
    {
        using var friend = RawClient.Enter(Server, 71);
        Own.Add(71, 5);
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Muster();
        PassTo(1);
        WarPay.Add(War, 71, 1_000_000);
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        var earned = WarPay.Earned(War, 71).Coins;
        Assert.True(earned > 0);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_KICK_MEMBER, ("kick_cid", 71)));
        Assert.Equal(200, friend.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME));
        Assert.Equal(200, friend.Ask(ProtocolRoute.UNION_FLEET_REFRESH_MOVE));
        var his = Server.Players.Get(71);
        Assert.Equal(earned, JsonUtil.GetInt32(his["role"], "union_coin", 0));
        Assert.Single(
            Mailbox.Of(his, Mailbox.Notices),
            mail => mail["mail_str_id"]!.ToInt32() == 17302
        );
    }

    [Fact]
    public void Scripts_see_attacks_call_them_off_and_put_reports_away()
    {
        Muster();
        Assert.Equal(
            200,
            Ask(ProtocolRoute.GUILD_MOVING_FLEET, ("fleet_index", 1), ("stronghold_target", 2))
        );
        Pass(61);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CREATE_CORPS, ("fleet_index", 1)));
        PassTo(1);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", Neutral)));
        var attacks = Count(ProtocolRoute.GUILD_GET_ATTACK_CORPS, "corps_list");
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_CANCEL_ATTACK));
        Assert.Equal(attacks - 1, Count(ProtocolRoute.GUILD_GET_ATTACK_CORPS, "corps_list"));

        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, ("attack_pos", Neutral)));
        Pass(301);
        var reports = Count(ProtocolRoute.GUILD_REPORT_INFO, "report_list");
        Assert.True(reports > 0);
        var last = War.NextReport() - 1;
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_REPORT_REMOVE, ("report_id", last)));
        Assert.Equal(reports - 1, Count(ProtocolRoute.GUILD_REPORT_INFO, "report_list"));

        int Count(string route, string list) =>
            Client.Ask(route, new JsonData { ["stronghold_id"] = Neutral }).JsonObject![
                list
            ]!.Count;
    }

    [Fact]
    public void Half_of_the_free_captains_answer_a_call_which_the_news_tell_once()
    {
        foreach (
            var captain in Server
                .Captains.All.Where(each => Server.Guilds.Of(each.Id) == null)
                .Take(6)
                .ToList()
        )
            Own.Add(captain.Id, 5);
        // Keeps them.
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Muster();
        Assert.Equal(
            200,
            Ask(ProtocolRoute.GUILD_CREATE_CORPS, ("fleet_index", 1), ("call_type", 1))
        );
        Assert.Equal(4, War.FleetsOf(War.CorpsOf(70)!).Count());
        Pass(150);
        Assert.Single(War.FleetsOf(War.CorpsOf(70)!), fleet => fleet.IsUnderWay);

        Client.StepUntil(() => DataPool.Instance.roleDataMgr.GuildID == Own.Id);
        var news = UIUnionWarInfoManger.Instance;
        news.InitWarInfo();
        news.InitWarInfo();
        Ask(ProtocolRoute.UNION_FLEET_INFO);
        Client.StepUntil(() => news.ListWarInfo.Count > 0);
        Assert.Single(news.ListWarInfo);
    }

    [Fact]
    public void Who_has_lost_with_as_many_islands_reads_that_the_damage_decided()
    {
        Muster();
        // The captains stay at home.
        War.Decided = ServerTime.Now + 7 * Day;
        foreach (var (place, hold) in War.Holds.Index())
            hold.Owner = place % 2 == 0 ? WarSide.Own : WarSide.Enemy;
        WarPay.Add(War, 70, 1_000);
        War.AddDamage(WarSide.Enemy, 1_000_000);
        PassTo(4);
        Assert.Equal((false, WarSide.Enemy), (War.IsOn, War.Winner));
        Assert.Contains(16007, Heard(Player));
    }

    [Fact]
    public void The_war_ends_on_Friday_with_coins_for_the_damage_and_ships_as_hurt_as_they_are()
    {
        Muster();
        PassTo(1);
        WarPay.Add(War, 70, 1_000_000);
        PlayerFleets.Wound(War, 70, Ship, 300);
        PassTo(1, 120);
        Assert.Equal(300, Player["ship"]["ship_list"]![0]!["hp"]!.ToInt32());
        var coins = Number("union_coin");
        PassTo(4);

        Assert.False(War.IsOn);
        Assert.NotEqual(WarSide.Nobody, War.Winner);
        var (gained, points) = WarPay.Earned(War, 70);
        Assert.True(gained >= 250 && points > gained);
        Assert.Equal((coins + gained, points), (Number("union_coin"), Number("union_point")));
        var mail = Assert.Single(
            Mailbox.Of(Player, Mailbox.Notices),
            each => each["mail_str_id"]!.ToInt32() is >= 16005 and <= 16007
        );
        Assert.Equal(War.Winner == WarSide.Own, mail["mail_str_id"]!.ToInt32() == 16005);
        Assert.Equal(
            (War.EnemyName, $"{gained}"),
            ($"{mail["param_list"]!["p0"]}", $"{mail["param_list"]!["p1"]}")
        );
        PassTo(5);
        Assert.Equal(coins + gained, Number("union_coin"));

        // Next week there is another enemy; who leaves the guild takes his ships along.
        var enemy = War.EnemyId;
        PassTo(7);
        Assert.True(War.IsOn);
        Assert.NotEqual(enemy, War.EnemyId);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
        Pass(10);
        Assert.False(Player["ship"]["ship_list"]![0]!["use_status"]![2]!.ToBoolean());
    }

    [Fact]
    public void A_repaired_ship_fights_though_her_owner_is_away()
    {
        Muster();
        PassTo(1);
        var (ship, end) = (Player["ship"]["ship_list"]![0]!, ServerTime.Now + 60);
        (ship["hp"], ship["repair_end_time"]) = (0, end);
        Assert.Equal((0, 900), (HpAt(end - 1), HpAt(end)));

        // She is hit before he hears that she was whole.
        PlayerFleets.Wound(War, 70, Ship, 300);
        Pass(61);
        ship = Player["ship"]["ship_list"]![0]!;
        Assert.Equal(("300", "0"), ($"{ship["hp"]}", $"{ship["repair_end_time"]}"));

        int HpAt(long time) => Server.WarShips.Of(War, War.Fleet(70, 1)!, time).Single().Hp;
    }

    [Fact]
    public void What_members_choose_for_their_defence_outlasts_a_higher_level()
    {
        Own.SetBuilding(GuildBuildType.MILITARY_PORT, 2, 0);
        Assert.Equal(200, Ask(ProtocolRoute.UNION_BUILDING_PORT_SET_FLEET, ("fleet_type", 3002)));
        Assert.Equal(
            200,
            Ask(
                ProtocolRoute.UNION_BUILDING_GUM_PLATFORM_SET_ATK_TYPE,
                ("build_id", 10007),
                ("attack_type", 3)
            )
        );
        Assert.NotEqual(200, Ask(ProtocolRoute.UNION_BUILDING_PORT_SET_FLEET, ("fleet_type", 9)));
        Own.SetBuilding(GuildBuildType.MILITARY_PORT, 3, 0);

        var chosen = Client
            .Ask(
                ProtocolRoute.UNION_GETSHIPHANDLER_GETINFO,
                new JsonData { ["build_id"] = 14000001 }
            )
            .JsonObject!;

        Assert.Equal(3003, chosen["fleet_index"]!.ToInt32());
        Assert.Equal(3, chosen["attack_type_list"]!["10007"]!.ToInt32());
    }
}
