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
                "Id;Kind;Hp;MainGunNum;Armor;FightCapacity",
                "301;4;900;2;5;100",
                "302;2;60;0;5;1"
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

    /// <summary>To a day of the war's week, from 0 for Monday.</summary>
    private void PassTo(int day, int seconds = 60) =>
        Pass(
            (int)(
                ServerDay.BeginOf(ServerDay.MondayOf(DateOnly.FromDayNumber(War.Week)).AddDays(day))
                + seconds
                - ServerTime.Now
            )
        );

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
        Pass((int)(ServerDay.BeginOf(ServerDay.Monday.AddDays(7)) + 60 - ServerTime.Now));
        Assert.True(War.IsOn);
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
        // From now on she is the guild's alone.
        Assert.True(Fleets.IsElsewhere(Player["ship"]["ship_list"]![0]!));
        var berth = JsonData.NewArray(new JsonData { ["ship_id"] = Ship, ["position"] = 1 });
        Assert.Equal(
            (int)Refusal.AtSea,
            Ask(ProtocolRoute.FLEET_SET, ("fleet_index", 1), ("fleet_ship_list", berth))
        );
        Assert.Equal(
            (int)Refusal.HasPost,
            Ask(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, ("fleet_ship_list", berth))
        );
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
        var (gained, points) = WarPay.Worth(WarPay.Of(War, 70), War.Winner == WarSide.Own);
        Assert.True(gained >= 250 && points > gained);
        Assert.Equal((coins + gained, points), (Number("union_coin"), Number("union_point")));
        var mail = Assert.Single(
            Mailbox.Of(Player, Mailbox.Notices),
            each => each["mail_str_id"]!.ToInt32() is 16005 or 16006
        );
        Assert.Equal(War.Winner == WarSide.Own ? 16005 : 16006, mail["mail_str_id"]!.ToInt32());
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
