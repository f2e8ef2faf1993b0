using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>From the port over the map into the first campaign island, and back.</summary>
public sealed class CampaignRoadTests
{
    private static UICarbonWindow? Island => Top<UICarbonWindow>();

    private static UISubCarbonWindow? Stage => Top<UISubCarbonWindow>();

    private static UIShipFleetWindow? Fleet => World.Current.FindFirst<UIShipFleetWindow>();

    [Fact]
    public void The_map_leads_into_a_stage_and_comes_back_with_its_island_open()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Await(
            () => game.Scene == "ResIslandScene" && Top<UIResIslandMainWindow>() != null,
            "the map"
        );
        game.Run(1);
        var islands = World.Current.FindFirst<ResIslandCarbonLoader>()!;
        islands.SetResIslandCarbon("CarbonIsland2");
        Assert.Null(Island);
        islands.SetResIslandCarbon("CarbonIsland1");
        game.Await(() => Island != null, "the island");
        game.Run(0.5);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        Assert.Equal([true, false, false, false, false, false], OpenStages());

        // Chance may be against the player, who then tries again.
        for (var tries = 0; tries < 6 && CampaignAttack.NextStage == 10101; tries++)
        {
            Choose(game, 0);
            Stage!.FightBtn!.Click();
            game.Await(() => Fleet != null, "the fleet");
            game.Run(1);
            Fleet!.btnAttack!.Click();
            FightItOut(game);
            game.Await(() => game.Scene == "ResIslandScene" && Island != null, "the island again");
            game.Run(0.5);
        }
        Assert.Equal([true, true, false, false, false, false], OpenStages());
        Assert.Equal("1/12", Island!.isCompleteCarbonNum!.Text);

        Island.OnClose();
        game.Await(() => Island == null, "the map behind it");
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
