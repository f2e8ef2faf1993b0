using Saltmere.Core.Data;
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
    private static UICarbonWindow? Island => Top<UICarbonWindow>();

    private static UISubCarbonWindow? Stage => Top<UISubCarbonWindow>();

    private static UIShipFleetWindow? Fleet => World.Current.FindFirst<UIShipFleetWindow>();

    private const int FirstStage = 10101;

    [Fact]
    public void The_first_island_is_won_stage_by_stage_and_opens_the_second()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var player = Reinforce(game);
        Sail(game);
        game.Run(1);
        var islands = World.Current.FindFirst<ResIslandCarbonLoader>()!;
        islands.SetResIslandCarbon("CarbonIsland2");
        Assert.Null(Island);
        islands.SetResIslandCarbon("CarbonIsland1");
        game.Await(() => Island != null, "the island");
        game.Run(0.5);
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();

        for (var stage = 0; stage < 6; stage++)
        {
            AwaitIsland(game, stage);
            Assert.Equal(Enumerable.Range(0, 6).Select(each => each <= stage), OpenStages());
            Assert.Equal($"{stage}/12", Island!.isCompleteCarbonNum!.Text);
            if (stage == 3)
                OpenFirstBox(game);
            Win(game, stage);
        }

        // The new sea comes before the island, whose window stays closed.
        var mist = World.Current.Find("Ocean/PVE_Fog/FxDarkArea_2/Patch")!.Get<MeshRenderer>()!;
        AwaitBehindRise(game, () => WholeGame.Box != null, "the new sea");
        game.Run(2);
        Assert.True(mist.Enabled);
        Assert.Equal(
            Localization.Instance.GetString(Language.RES_TIP_NEW_REGION),
            game.Answer(box => box.btnOk)
        );
        game.Run(4);
        Assert.False(mist.Enabled);
        Assert.Null(Island);
        World.Current.FindFirst<ResIslandCarbonLoader>()!.SetResIslandCarbon("CarbonIsland2");
        game.Await(() => Island != null, "the second island");
        Island!.OnClose();
        game.Await(() => Island == null, "the map behind it");

        var kept = new PlayerStore(Path.Combine(game.Core.Folder, "practice", "players")).Get(
            player.Id
        );
        // The prologue stands there too.
        Assert.Equal(
            Enumerable.Range(FirstStage, 6),
            kept["carbon"]["carbon_list"]!
                .Items.Select(each => JsonUtil.GetInt32(each, "carbon_id", 0))
                .Where(id => id != 990101)
                .Order()
        );
        Assert.Equal(1, kept["carbon"]["carbon_group_reward_get_state"]![0]![0]!.ToInt32());
    }

    [Fact]
    public void Whoever_loses_with_damaged_ships_hears_how_weak_they_were()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            foreach (var ship in player["ship"]["ship_list"]!.Items)
                ship["hp"] = 1;
        });
        CampaignAttack.Begin(FirstStage, 1);
        AwaitResult(game);
        Assert.Equal(
            Localization.Instance.GetStringFormat(Language.FIGHT_LOST_WEAK, 0, 2000),
            Result!.Advice!.Text
        );
    }

    private static void AwaitIsland(WholeGame game, int stage)
    {
        AwaitBehindRise(game, () => Island != null, $"the island before stage {stage + 1}");
        game.Run(0.5);
        var map = World.Current.FindFirst<UIResIslandMainWindow>()!;
        Assert.Equal(0, map.Object.Find("Window")!.Get<Group>()!.Alpha);
    }

    /// <summary>A victory may have raised the player's level. All else on the map waits until he has read that.</summary>
    private static void AwaitBehindRise(WholeGame game, Func<bool> condition, string what) =>
        game.Await(
            () =>
            {
                if (Top<UIPlayerUpInfoWindow>() is { } rise)
                {
                    Assert.Equal(2, UIManager.Instance.CurrentWindowCount());
                    rise.CloseEvent();
                }
                return condition();
            },
            what
        );

    /// <summary>Adds what a new player could have bought by then, so that chance decides nothing.</summary>
    private static Player Reinforce(WholeGame game) =>
        game.ChangePlayer(player => AddShips(game, player));

    /// <summary>Four cruisers for the first fleet, with a dock that sends them out, and oil.</summary>
    internal static void AddShips(WholeGame game, Player player)
    {
        var yard = new Shipyard(game.Servers.Game.Tables);
        var fleet = player["fleet"]["fleet_list"]![0]!["ship_list"]!;
        foreach (var place in (int[])[3, 4, 5, 6])
        {
            var ship = yard.Build(player, 3011)!;
            Fleets.SetUse(ship, ShipUse.Fleet, true);
            fleet.Add(Fleets.Berth(ship, place));
        }
        player["building"]["build_list"]!.Items.First(building =>
            building["type"]!.ToInt32() == BUILD_TYPE.DOCK
        )["lv"] = 12;
        player["role"]["oil"] = 100_000;
    }

    private static void OpenFirstBox(WholeGame game)
    {
        var gold = DataPool.Instance.roleDataMgr.Gold;
        var boxes = Island!.RewardCells;
        boxes[0].btnReceiveReward!.Click();
        game.Await(() => DataPool.Instance.roleDataMgr.Gold > gold, "the box's gold");
        game.Await(() => boxes[0].BoxOPen!.Enabled, "the open box");
        Assert.False(boxes[1].FxLight!.Enabled);
        game.Run(1);
        while (Top<UICarbonWindow>() == null)
            UIManager.Instance.PopWindow();
    }

    private static void Sail(WholeGame game)
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Await(
            () => game.Scene == "ResIslandScene" && Top<UIResIslandMainWindow>() != null,
            "the map"
        );
    }

    /// <summary>A convoy may be lost by chance, and the player tries again.</summary>
    private static void Win(WholeGame game, int stage)
    {
        for (var tries = 0; tries < 5; tries++)
        {
            AwaitIsland(game, stage);
            Choose(game, stage);
            Stage!.FightBtn!.Click();
            game.Await(() => Fleet != null, "the fleet");
            game.Run(1);
            Fleet!.btnAttack!.Click();
            FightItOut(game);
            game.Await(() => game.Scene == "ResIslandScene", "the map again");
            if (DataPool.Instance.carbonDataMgr.IsComplete(FirstStage + stage))
                return;
        }
        Assert.Fail($"stage {stage + 1} can't be won");
    }

    private static void Choose(WholeGame game, int stage)
    {
        Island!.CarbonParent!.Children[stage].Get<Button>()!.Click();
        game.Await(() => Stage != null, "the stage");
        game.Run(0.5);
    }

    private static bool[] OpenStages() =>
        [.. Island!.CarbonParent!.Children.Select(stage => stage.Get<UICarbonItem>()!.IsOpen)];

    /// <summary>Fights it out at full speed, and ends each talk at once.</summary>
    internal static void FightItOut(WholeGame game)
    {
        AwaitResult(game);
        Result!.BackBtn!.Click();
    }

    private static void AwaitResult(WholeGame game)
    {
        game.Await(() => game.Scene == "FightScene" && Talk != null, "the opening talk");
        var fight = Fight.Current!;
        for (var turns = 0; turns < 2000 && Result == null; turns++)
        {
            Talk?.OnDialogueEnd();
            for (var i = 0; i < 50 && !fight.IsPaused; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        game.Run(0.5);
    }

    private static UIDialogueWindown? Talk => World.Current.FindFirst<UIDialogueWindown>();

    private static UICompleteWindow? Result => Top<UICompleteWindow>();

    private static T? Top<T>()
        where T : Component => UIManager.Instance.GetTopWindowSceneObject()?.Get<T>();
}
