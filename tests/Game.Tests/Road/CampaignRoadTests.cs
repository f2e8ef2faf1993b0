using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>From the port over the map into the first campaign island, and back.</summary>
public sealed class CampaignRoadTests
{
    /// <summary>What the players of other tests have seen is nothing to this one.</summary>
    public CampaignRoadTests()
    {
        ResIslandParams.Destroy();
        CarbonManager.Destroy();
    }

    private static UICarbonWindow? Island => Top<UICarbonWindow>();

    private static UISubCarbonWindow? Stage => Top<UISubCarbonWindow>();

    private static UIShipFleetWindow? Fleet => World.Current.FindFirst<UIShipFleetWindow>();

    [Fact]
    public void The_map_leads_into_a_stage_and_comes_back_with_its_island_open()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        Sail(game);
        game.Run(1);
        var islands = World.Current.FindFirst<ResIslandCarbonLoader>()!;
        islands.SetResIslandCarbon("CarbonIsland2");
        Assert.Null(Island);
        islands.SetResIslandCarbon("CarbonIsland1");
        game.Await(() => Island != null, "the island");
        game.Run(0.5);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        Assert.Equal([true, false, false, false, false, false], OpenStages());

        WinFirstStage(game);
        game.Await(() => Island != null, "the island again");
        game.Run(0.5);
        Assert.Equal([true, true, false, false, false, false], OpenStages());
        Assert.Equal("1/12", Island!.isCompleteCarbonNum!.Text);

        Island.OnClose();
        game.Await(() => Island == null, "the map behind it");
    }

    [Fact]
    public void A_new_sea_comes_before_the_island_whose_boxes_pay()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        // All but the first stage are won already, so that its victory opens the second sea.
        var player = game.Servers.Game.Players.All.Single();
        player.Change(() =>
        {
            foreach (var stage in Enumerable.Range(10102, 5))
                player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = stage });
            return Reply.Ok();
        });
        Sail(game);
        game.Run(1);
        UICarbonWindow.Open("CarbonIsland1");
        game.Run(0.5);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        WinFirstStage(game);
        game.Await(() => WholeGame.Box != null, "the new sea");
        game.Run(2);
        // The victory has raised the player's level, which is told over it.
        if (Top<UIPlayerUpInfoWindow>() != null)
            UIManager.Instance.PopWindow();
        Assert.Equal(
            Localization.Instance.GetString(Language.RES_TIP_NEW_REGION),
            game.Answer(box => box.btnOk)
        );
        game.Run(4);
        Assert.Null(Island);

        World.Current.FindFirst<ResIslandCarbonLoader>()!.SetResIslandCarbon("CarbonIsland2");
        game.Await(() => Island != null, "the second island");
        Island!.OnClose();
        game.Run(0.5);
        UICarbonWindow.Open("CarbonIsland1");
        game.Run(0.5);
        var gold = DataPool.Instance.roleDataMgr.Gold;
        var boxes = Island!.RewardCells;
        boxes[0].btnReceiveReward!.Click();
        game.Await(() => DataPool.Instance.roleDataMgr.Gold > gold, "the box's gold");
        game.Await(() => boxes[0].BoxOPen!.Enabled, "the open box");
        Assert.True(boxes[1].FxLight!.Enabled);
        Assert.False(boxes[2].FxLight!.Enabled);
    }

    private static void Sail(WholeGame game)
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Await(
            () => game.Scene == "ResIslandScene" && Top<UIResIslandMainWindow>() != null,
            "the map"
        );
    }

    /// <summary>Chance may be against the player, who then tries again from the island's window.</summary>
    private static void WinFirstStage(WholeGame game)
    {
        for (var tries = 0; tries < 6 && CampaignAttack.NextStage == 10101; tries++)
        {
            game.Await(() => Island != null, "the island");
            game.Run(0.5);
            Choose(game, 0);
            Stage!.FightBtn!.Click();
            game.Await(() => Fleet != null, "the fleet");
            game.Run(1);
            Fleet!.btnAttack!.Click();
            FightItOut(game);
            game.Await(() => game.Scene == "ResIslandScene", "the map again");
        }
    }

    private static void Choose(WholeGame game, int stage)
    {
        Island!.CarbonParent!.Children[stage].Get<Button>()!.Click();
        game.Await(() => Stage != null, "the stage");
        game.Run(0.5);
    }

    private static bool[] OpenStages() =>
        [.. Island!.CarbonParent!.Children.Select(stage => stage.Get<UICarbonItem>()!.IsOpen)];

    /// <summary>Ends the talk, and fights it out at full speed.</summary>
    private static void FightItOut(WholeGame game)
    {
        game.Await(() => game.Scene == "FightScene" && Talk != null, "the opening talk");
        var fight = Fight.Current!;
        Talk!.OnDialogueEnd();
        game.Await(() => !fight.IsPaused, "the first step");
        for (var seconds = 0; seconds < 300 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        game.Run(0.5);
        Result!.BackBtn!.Click();
    }

    private static UIDialogueWindown? Talk => World.Current.FindFirst<UIDialogueWindown>();

    private static UICompleteWindow? Result => Top<UICompleteWindow>();

    private static T? Top<T>()
        where T : Component => UIManager.Instance.GetTopWindowSceneObject()?.Get<T>();
}
