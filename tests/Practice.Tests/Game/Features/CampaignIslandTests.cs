using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Battle;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

/// <summary>A whole campaign island, both forms.</summary>
public sealed class CampaignIslandTests : PlayedServer
{
    private static readonly int[] Normal = [.. Enumerable.Range(10101, 6)];
    private static readonly int[] Hard = [.. Enumerable.Range(20101, 6)];

    public CampaignIslandTests()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;1200");
        // Its hard form opens with the last normal stage.
        int[] all = [.. Normal, .. Hard];
        Tables
            .Carbon()
            .Fill(
                "Id;NeedRoleLv;NeedPass",
                [.. all.Select((id, at) => $"{id};1;{(at == 0 ? "[]" : $"[{all[at - 1]}]")}")]
            );
        Tables.CarbonIsland().Fill("Id;MyPoint", [.. all.Select(id => $"{id};4")]);
        Tables
            .CarbonStage()
            .Fill(
                "Id;Seq;StageId;FinishMission;VictoryCondition",
                [.. all.Select(id => $$"""{{id}};1;1;1;[{"condition":0,"target":1}]""")]
            );
        Tables
            .CarbonShip()
            .Fill(
                "Id;Seq;CarbonStage;ShipType;Position;Target;Group;ShipCamp",
                [.. all.Select(id => $"{id};1;1;301;90;1;1;1")]
            );
        Tables
            .CarbonFixedReward()
            .Fill("Id;Seq;RewardType;RewardNum", [.. all.Select(id => $"{id};1;1;5")]);
        Tables
            .CarbonReward()
            .Fill("Id;Seq;RewardType;RewardNum", [.. all.Select(id => $"{id};1;1;100")]);
        Tables
            .CarbonUi()
            .Fill(
                "Id;CarbonOrder;HardCarbonOrder;StarReward1;StarReward2;StarReward3;StarReward4",
                $"1;[{string.Join(',', Normal)}];[{string.Join(',', Hard)}];{Box(1)};{Box(2)};{Box(3)};{Box(4)}"
            );
        Client.LogIn(Server);
        Player.Change(() =>
        {
            Player["role"]["oil"] = 100_000;
            return Reply.Ok();
        });
    }

    private Player Player => Server.Players.Get(70);

    private int Diamonds => JsonUtil.GetInt32(Player["role"], "diamond", 0);

    private int Gold => JsonUtil.GetInt32(Player["role"], "gold", 0);

    [Fact]
    public void Twelve_stages_open_one_after_another_and_their_boxes_once_each()
    {
        var (gold, diamonds) = (Gold, Diamonds);
        Assert.Null(Record());
        foreach (var (at, stage) in Normal.Concat(Hard).Index())
        {
            if (at < 11)
                Assert.NotEqual(200, Attack(stage + (stage == Normal[^1] ? 9995 : 1)).Code);
            Win(stage);
            if (at % 4 == 0)
                Win(stage);
            for (var box = 1; box <= 4; box++)
                Assert.Equal(
                    at % 3 == 2 && box == (at + 1) / 3 ? 200 : 0,
                    Open(box) == 200 ? 200 : 0
                );
        }
        // Twelve first victories, and three more.
        Assert.Equal(gold + 12 * 105 + 3 * 5, Gold);
        Assert.Equal(diamonds + 10 + 20 + 30 + 40, Diamonds);
        Assert.Equal(12, Player["carbon"]["carbon_list"]!.Count);
        Assert.Equal(
            JsonUtil.GetString(Player["role"], "nick", null),
            JsonUtil.GetString(Record(), "player_name", "nobody")
        );
        // What the last box changed came ahead of this reply.
        Assert.Equal([1, 1, 1, 1], DataPool.Instance.carbonDataMgr.GetCarbonRewardStateDic()[1]);
    }

    private static string Box(int number) =>
        $$"""{"reward":[{"reward_type":5,"reward_id":0,"reward_num":{{number * 10}}}]}""";

    private int Open(int box) =>
        Client
            .Ask(
                ProtocolRoute.CARBON_Reward_Get,
                new JsonData { ["carbon_group"] = 1, ["reward_index"] = box }
            )
            .Code;

    private JsonData? Record() =>
        JsonUtil.GetJsonObject(
            Client
                .Ask(ProtocolRoute.CARBON_TOP, new JsonData { ["carbon_id"] = Normal[0] })
                .JsonObject,
            "carbon_top"
        );

    private TesselNet.RequestData Attack(int stage) =>
        Client.Ask(
            ProtocolRoute.CARBON_ATTACK,
            new JsonData { ["carbon_id"] = stage, ["attack_index"] = 1 }
        );

    private void Win(int stage)
    {
        var before = Gold;
        Assert.Equal(200, Attack(stage).Code);
        var enemy = JsonUtil.GetValues(FightSceneParams.Instance.JsonDefener, "ship_list")[0][
            "ships"
        ]![0]!;
        new FightRequest().TargetDeath(0, JsonUtil.GetInt32(enemy, "ship_uid", 0), 1);
        Client.StepUntil(() => Gold > before);
    }
}
