using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Game;
using Saltmere.Game.Campaigns;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ExpeditionTests : PlayedServer, IDisposable
{
    private const int Base = 3;
    private const int Stage = 10103;
    private const int Hour = 3600;

    private readonly int[] ships;

    public ExpeditionTests()
    {
        foreach (var tables in new[] { Tables, ConfigManager.GetInstance() })
        {
            tables
                .Ship()
                .Fill(
                    "Id;Hp;Kind;Quality;Level;MainGunNum;InitMainGun",
                    """301;900;4;1;2;1;[{"gun_type":401}]""",
                    """302;900;3;3;2;1;[{"gun_type":401}]""",
                    "303;900;4;1;2;0;[]"
                );
            tables.Gun().Fill("Id;Power;Weight", "401;30;0");
            tables
                .expeditionConditio()
                .Fill(
                    "Id;Probability;Num;Level;Quality;Kind;ShipId",
                    "1;100;1;0;0;3;0",
                    "2;100;4;0;0;4;0",
                    "3;100;5;2;0;0;0",
                    "4;100;1;0;4;0;0",
                    "5;100;1;0;0;1;0",
                    "6;100;1;0;0;0;999"
                );
            tables
                .Expedition()
                .Fill(
                    "Id;CarbonId;Model;Time;CoolingTime;RandomInterval;TriggerProbability;Resources;RewardId;Condition",
                    """3;10103;Isle;7200;600;1800;100;{"gold":0.7,"oil":0.1};9;[]"""
                );
            tables
                .expeditionReward()
                .Fill("Id;GroupId;Probability;Type;ItemId;Amount", "91;9;1;5;0;4");
        }
        Tables.Carbon().Fill("Id", "10103");
        Client.LogIn(Server);
        Pass(0);
        Player["ship"]["ship_list"] = JsonData.NewArray();
        ships = [.. new[] { 301, 301, 301, 301, 302, 301, 303 }.Select(Build)];
        DataPool.Instance.shipDataMgr.Init(Player["ship"]);
        DataPool.Instance.carbonDataMgr.Init(
            JsonData.Parse($$"""{"carbon_list":[{"carbon_id":{{Stage}}}]}""")
        );
    }

    void IDisposable.Dispose()
    {
        ServerTime.Ahead = 0;
        Pass(0);
        ConfigManager.Destroy();
        Dispose();
    }

    private Player Player => Server.Players.Get(70);

    private static ExpeditionDataManager Bases => DataPool.Instance.expeditionDataMgr;

    private static int State => UIExpeditionManager.GetExpeditionStateByBaseId(Base);

    /// <summary>What the window promises is what comes home.</summary>
    [Theory]
    [InlineData("[4,5,6]", 0, Hour, 2520)]
    [InlineData("[1,5,6]", 1, Hour, 3024)]
    [InlineData("[1,2,5]", 2, Hour, 3528)]
    [InlineData("[1,2,3]", 3, Hour, 4032)]
    [InlineData("[1,2,3]", 3, 59, 65)]
    [InlineData("[1,2,3]", 3, 9 * Hour, 8064)]
    public void A_fleet_brings_home_what_the_window_shows(
        string conditions,
        int met,
        int seconds,
        int gold
    )
    {
        Open();
        Own["condition"] = JsonData.Parse(conditions)!;
        Assert.Equal(200, Start(ships[..5]).Code);
        Client.StepUntil(() => State == ExpeditionState.IN_EXPEDITION);
        Pass(seconds);

        var fleet = Bases.GetExpeditionShipFleetByBaseId(Base)!;
        Assert.Equal(met, UIExpeditionManager.GetInstance().GetConditionOkNum(fleet, Base));
        var shown = UIOnAnExpeditionWindow.CountAddNum(
            UIExpeditionManager.GetNowGoldIncomeByBaseId(Base),
            met
        );
        Assert.InRange(shown, gold, gold + 3);
        var before = Number("gold");
        var spoils = Ask(ProtocolRoute.USER_EXPEDITION_REWARD_INFO).JsonObject!;
        Assert.Equal(before, Number("gold"));
        var reply = Ask(ProtocolRoute.USER_EXPEDITION_FINISH).JsonObject!;
        Assert.InRange(Number("gold") - before, shown, shown + 3);
        Assert.Equal(Number("gold") - before, reply["resources_reward"]!["gold"]!.ToInt64());
        Assert.Equal($"{spoils["reward_list"]}", $"{reply["extra_reward_list"]}");
    }

    [Fact]
    public void A_base_opens_with_its_stage_and_rests_after_each_fleet()
    {
        Assert.Empty(
            Ask(ProtocolRoute.USER_EXPEDITION_GETINFO).JsonObject!["expedition_base_list"]!.Members
        );
        Open();
        Assert.Equal(ExpeditionState.IDLE, State);
        Assert.NotEqual(Base, Bases.GetServerWaterIndexByBaseId(Base));
        Assert.NotEqual(200, Ask(ProtocolRoute.USER_EXPEDITION_FINISH).Code);

        // Too few, one of them twice, and one without weapons.
        Assert.NotEqual(200, Start(ships[..4]).Code);
        Assert.NotEqual(200, Start([.. ships[..4], ships[0]]).Code);
        Assert.Equal((int)Refusal.NoWeapons, Start([.. ships[..4], ships[6]]).Code);

        // One serves the guild: nobody proposes her.
        var guildShip = Player["ship"]["ship_list"]![0]!;
        Fleets.SetUse(guildShip, ShipUse.GuildFleet, true);
        DataPool.Instance.shipDataMgr.Init(Player["ship"]);
        Assert.Equal(ships[1..6], UIExpeditionManager.GetInstance().ConfigUserShip(Base).Order());
        Fleets.SetUse(guildShip, ShipUse.GuildFleet, false);

        Assert.Equal(200, Start(ships[..5]).Code);
        Client.StepUntil(() => State == ExpeditionState.IN_EXPEDITION);
        Assert.Equal((int)Refusal.Busy, Start(ships[..5]).Code);
        var sale = Client.Ask(ProtocolRoute.SHIP_SELL, new JsonData { ["ship_id"] = ships[0] });
        Assert.Equal((int)Refusal.Taken, sale.Code);
        Assert.Equal(
            Bases.GetServerWaterIndexByBaseId(Base),
            DataPool.Instance.shipDataMgr.GetShipItemData(ships[0])!.Expedition_BaseId
        );

        Pass(2 * Hour);
        Assert.Equal(ExpeditionState.IN_COMPLETE, State);
        var found = Ask(ProtocolRoute.USER_EXPEDITION_FINISH).JsonObject!["extra_reward_list"]!;
        Assert.Equal(16, Assert.Single(found.Items)["reward_num"]!.ToInt32());
        Client.StepUntil(() => State == ExpeditionState.IN_PREPARE);
        Assert.Equal(0, DataPool.Instance.shipDataMgr.GetShipItemData(ships[0])!.Expedition_BaseId);
        Assert.Equal((int)Refusal.Busy, Start(ships[..5]).Code);
        Pass(600);
        Assert.Equal(ExpeditionState.IDLE, State);
        Assert.Equal(200, Start(ships[..5]).Code);
    }

    private JsonData Own => Player["role"]["expedition_base_list"]!.Members.Single().Value;

    private int Build(int type) =>
        JsonUtil.GetInt32(new Shipyard(Tables).Build(Player, type), "ship_id", 0);

    private void Open()
    {
        Player["carbon"]["carbon_list"] = JsonData.Parse($$"""[{"carbon_id":{{Stage}}}]""")!;
        var reply = Ask(ProtocolRoute.USER_EXPEDITION_GETINFO);
        Bases.Init(reply.JsonObject!["expedition_base_list"]);
    }

    private TesselNet.RequestData Start(int[] fleet) =>
        Client.Ask(
            ProtocolRoute.USER_EXPEDITION_START,
            new JsonData
            {
                ["expedition_base_id"] = Bases.GetServerWaterIndexByBaseId(Base),
                ["ship_id_list"] = JsonData.NewArray(fleet.Select(id => (JsonData)id)),
            }
        );

    private TesselNet.RequestData Ask(string route) =>
        Client.Ask(
            route,
            new JsonData { ["expedition_base_id"] = Bases.GetServerWaterIndexByBaseId(Base) }
        );

    private long Number(string name) => JsonUtil.GetInt64(Player["role"], name, 0);

    /// <summary>Time goes by on both sides.</summary>
    private static void Pass(int seconds)
    {
        ServerTime.Ahead += seconds;
        TimeSync.Instance.SyncServerTime((int)ServerTime.Now);
    }
}
