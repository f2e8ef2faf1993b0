using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>How a player comes by his crew.</summary>
public sealed class CrewRoadTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public CrewRoadTests() => hand = new Hand(game);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_recruits_in_the_command_post_and_promotes_his_captain()
    {
        game.AwaitPort();
        game.Run(2);
        var (captains, sailors) = (
            DataPool.Instance.captainDataMgr.ListCaptainItem,
            DataPool.Instance.sailorDataMgr.ListSailorItem
        );
        var people = captains.Count + sailors.Count;
        var main = game.AwaitSeen<UIMainWindow>();
        main.SetSelectBuild(
            main.BuildLoader!.GetBuildByType(BUILD_TYPE.COMMAND_POST).First(),
            true
        );
        game.Run(1);
        hand.Tap(game.AwaitSeen<SelectBuildPanel>().btnBuildEnter);
        hand.Tap(game.AwaitSeen<UICommandPostTabControl>().recruitBtn);

        var offices = game.AwaitSeen<UICommandRecruteWindown>();
        hand.Tap(offices.lowerSingleBtn);
        hand.Tap(game.AwaitSeen<UICommandRecruitResult>().popObject);
        Assert.Equal(people + 1, captains.Count + sailors.Count);
        game.Await(
            () => offices.lowerTime!.Object.IsActive,
            "the time until somebody is free again"
        );
        UIManager.Instance.PopWindow();
        game.Run(0.5);

        hand.Tap(game.AwaitSeen<UICommandPostCell>().peopleBtn);
        Assert.False(game.AwaitSeen<UICommandPostCaptainInfo>().levelUpBtn!.IsInteractable);
    }
}
