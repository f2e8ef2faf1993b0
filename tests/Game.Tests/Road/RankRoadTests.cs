using Saltmere.Game.Activities;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Road;

public sealed class RankRoadTests
{
    private const int Page = 20;

    [Fact]
    public void Lists_of_ranks_grow_by_pages_and_begin_anew_with_another_kind_of_ships()
    {
        using var game = new WholeGame();
        var hand = new Hand(game);
        game.AwaitPort();
        game.Run(2);
        var world = game.Core.World;
        hand.Tap(world.FindFirst<UIMainWindow>()!.btnRank);
        var window = game.AwaitSeen<UIRankListWindow>();
        var ranks = UIRankingDataManager.Instance;
        game.Await(() => ranks.MedalInfo.ListData.Count == Page, "the first trophies");
        Assert.Equal(
            ranks.MedalInfo.ListData.Select(row => row.MedalNum).OrderDescending(),
            ranks.MedalInfo.ListData.Select(row => row.MedalNum)
        );
        // All captains have trophies, and a new player has none.
        Assert.Equal(811, ranks.MedalInfo.MyRank);
        var trophies = game.AwaitSeen<UIRankListTrophyWindow>();
        Assert.DoesNotContain("811", trophies.meRank!.Text);
        for (var pages = 2; pages <= 3; pages++)
        {
            trophies.tableView!.scrollY = trophies.tableView.scrollableHeight;
            game.Await(() => ranks.MedalInfo.ListData.Count == pages * Page, $"page {pages}");
            game.Run(0.5);
        }
        Assert.Equal(3 * Page, ranks.MedalInfo.ListData.Select(row => row.Uid).Distinct().Count());

        window.typeControl!.Choose(RankingType.ShipPower);
        var ships = game.AwaitSeen<UIRankListShipFightingWindow>();
        game.Await(() => ships.typeControl!.Object.IsActiveInTree, "the carriers");
        var carriers = ranks.ShipPowerRankInfo.ListData.Count;
        Assert.InRange(carriers, 5, Page);
        // He has none, and so no place among them.
        Assert.Equal(("0", "0"), (ships.myRank!.Text, ships.maxRank!.Text));
        game.Run(0.5);
        hand.Tap(ships.typeControl!.listData.Find(box => box.TagIndex == ShipType.Chaser));
        game.Await(() => ships.NowType == ShipType.Chaser, "the destroyers");
        Assert.Equal(Page, ranks.ShipPowerRankInfo.ListData.Count);
        Assert.All(
            ranks.ShipPowerRankInfo.ListData,
            row => Assert.True(row.GetShipPower(ShipType.Chaser) > 0)
        );
        game.Run(0.5);
        ships.tableView!.scrollY = ships.tableView.scrollableHeight;
        game.Await(() => ranks.ShipPowerRankInfo.ListData.Count > Page, "the other destroyers");
        // The player has one himself.
        Assert.Contains(
            ranks.ShipPowerRankInfo.ListData,
            row => row.Uid == DataPool.Instance.roleDataMgr.Cid
        );

        ships.OnCellClick(ranks.ShipPowerRankInfo.ListData[0].Uid);
        game.Await(() => game.Scene == "DockScene", "the dock");
        var captain = DataPool.Instance.captainDataMgr.ListEnemyCaptain.Single();
        Assert.NotEqual((0, 0), (captain.StarNum, captain.ListCaptainBuff.Count));
        game.Run(1);
        WayBack.Back();
        game.Await(
            () => world.FindFirst<UIRankListWindow>()?.GetUIRankType() == RankingType.ShipPower,
            "the ships again"
        );
        // What he has seen of the players stays as it was.
        world.FindFirst<UIRankListWindow>()!.typeControl!.Choose(RankingType.Medal);
        game.AwaitSeen<UIRankListTrophyWindow>();
        game.Run(1);
        Assert.Equal(3 * Page, ranks.MedalInfo.ListData.Count);
    }
}
