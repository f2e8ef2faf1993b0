using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class FightRoadTests
{
    [Fact]
    public void New_players_fight_the_prologue_before_they_see_their_port()
    {
        using var game = new WholeGame(isTaught: true);
        FightToTheEnd(game);
        game.AwaitPort();
        Assert.True(DataPool.Instance.carbonDataMgr.IsComplete(990101));

        // From then on the login leads straight home.
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login after the prologue");
        game.AwaitPort();
        Assert.Null(Fight.Current);
    }

    [Fact]
    public void A_stage_is_fought_and_leads_back_to_the_map()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        Assert.Equal(10101, CampaignAttack.NextStage);
        CampaignAttack.Begin(CampaignAttack.NextStage, 1);
        var window = FightToTheEnd(game);
        game.Await(() => game.Scene == "ResIslandScene", "the map after the fight");
        // Chance may be against the player, who then tries again.
        Assert.Equal(
            window.Contains("Success", StringComparison.Ordinal) ? 10102 : 10101,
            CampaignAttack.NextStage
        );
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>With ships chosen he looks at the empty sea, and takes his time.</summary>
    [Fact]
    public void View_stays_with_a_player_who_looks_for_a_place_until_he_has_given_his_order()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        CampaignAttack.Begin(CampaignAttack.NextStage, 1);
        game.Await(() => game.Scene == "FightScene" && Talk != null, "the opening talk");
        Talk!.OnDialogueEnd();
        var fight = Fight.Current!;
        game.Await(() => !fight.IsPaused, "the first step");
        game.Run(1);
        var world = game.Core.World;
        var manager = world.FindFirst<FightReplayManager>()!;
        var place = new Vector3(1200, 0, 5600);
        var card = manager.ShowShipList[0];
        card.ShipBtn!.Click();
        manager.StayAt(place);
        game.Run(8);
        Assert.True(IsInSight(place));

        var hand = new Hand(game);
        hand.Tap(place);
        var ship = card.TargetShip!;
        Assert.Equal(place.X, ship.SelectControl!.Goal!.Value.X, 60f);
        game.Run(4);
        Assert.True(IsInSight(ship.Position));

        bool IsInSight(Vector3 at) =>
            Hand.Seen(at) / world.Drawing.ScreenSize is { X: > 0 and < 1, Y: > 0 and < 1 };
    }

    [Fact]
    public void Who_is_logged_out_in_a_fight_has_a_whole_one_next_time()
    {
        using var game = new WholeGame();
        for (var fights = 0; fights < 2; fights++)
        {
            game.AwaitPort();
            CampaignAttack.Begin(CampaignAttack.NextStage, 1);
            game.Await(() => game.Scene == "FightScene" && Talk != null, "the opening talk");
            Talk!.OnDialogueEnd();
            game.Await(() => Fight.Current is { IsPaused: false }, "the first step");
            game.Run(1);
            FightTipManager.Instance.ShowTip("All hands on deck", FightTipType.Neutral);
            game.Run(1);
            LoginGame.Instance.LogoutGame(true);
            game.Await(() => game.Scene == "LoginScene", "the way out");
        }
        Assert.DoesNotContain(game.Core.Lines, line => line.StartsWith("Exception"));
        Assert.DoesNotContain(game.Core.Lines, line => line.Contains("is destroyed"));
    }

    /// <summary>Ends the talk, lets the fleets fight it out at full speed, and closes the result, whose window it names.</summary>
    private static string FightToTheEnd(WholeGame game)
    {
        game.Await(() => game.Scene == "FightScene" && Talk != null, "the opening talk");
        var fight = Fight.Current!;
        Assert.True(fight.IsPaused);
        Talk!.OnDialogueEnd();
        game.Await(() => !fight.IsPaused, "the first step");
        for (var seconds = 0; seconds < 300 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(
            () =>
            {
                // A victory may have its own words.
                Talk?.OnDialogueEnd();
                return Result is { IsActiveAndEnabled: true };
            },
            "the result"
        );
        game.Run(0.5);
        var name = Result!.Object.Name;
        Result.BackBtn!.Click();
        return name;
    }

    private static UIDialogueWindown? Talk => World.Current.FindFirst<UIDialogueWindown>();

    private static UICompleteWindow? Result =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();
}
