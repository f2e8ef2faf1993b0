using Saltmere.Game.Activities;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Activities;

public sealed class RankListTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Here no server answers.</summary>
    [Fact]
    public void A_list_that_failed_is_asked_for_again_when_its_tab_is_chosen_again()
    {
        var window = WindowGame
            .Windows.PushWindow(AssetFamilyName.UIRANK, "UIRankList")!
            .Get<UIRankListWindow>()!;
        game.Run(0.5);
        Assert.Equal(1, Asked());
        window.typeControl!.Choose(RankingType.FightPower);
        window.typeControl.Choose(RankingType.Medal);
        game.Run(0.5);
        Assert.Equal(2, Asked());

        int Asked() =>
            game.Core.Lines.Count(line =>
                line.Contains("error null session.route:user.rankHandler.prize")
            );
    }
}
