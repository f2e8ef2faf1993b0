using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>A victory finds another island; five ships sail from there and come home.</summary>
public sealed class ExpeditionRoadTests : IDisposable
{
    private const int ThirdStage = 10103;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ExpeditionRoadTests() => hand = new Hand(game);

    private static UIExpeditionMainWindow Main => Find<UIExpeditionMainWindow>()!;

    private static long Gold => DataPool.Instance.roleDataMgr.Gold;

    public void Dispose()
    {
        game.Dispose();
        Pass((int)-ServerTime.Ahead);
    }

    [Fact]
    public void Fleets_sail_from_a_new_island_and_bring_home_what_they_promised()
    {
        game.AwaitPort();
        ComeBackLater(Reinforce);
        CampaignAttack.Begin(ThirdStage, 1);
        CampaignRoadTests.FightItOut(game);
        game.Await(() => Find<UIResIslandMainWindow>() != null, "the map after the fight");
        LookAround();

        // By hand, and then with one key.
        Sail(1);
        Assert.Empty(Main.ReadyToExpeditionShipIds);
        var tables = ConfigManager.GetInstance();
        var row = tables.Expedition().GetItem(1)!;
        Assert.Equal(ExpeditionFinds.Of(tables, row).Count, Main.Finds!.List!.ChildCount);
        var cell = Find<UIExpeditionMainListCell>()!;
        hand.Tap(cell.btnShipInfo);
        hand.Tap(cell.btnGoBattle);
        Assert.Equal([cell.ShipId], Main.ReadyToExpeditionShipIds);
        hand.Tap(Main.btnGoExpedition);
        Assert.Equal("ExpeditionScene", game.Scene);
        FitOut(cell.ShipId);
        hand.Tap(Main.RepairBtn);
        var fleet = Main.ReadyToExpeditionShipIds;
        Assert.Equal(5, fleet.Count);
        Leave();
        Pass(900);
        hand.Tap(Find<UIOnAnExpeditionWindow>()!.btnSpoils);
        game.AwaitSeen<UIExpeditionSpoilsWindow>();
        hand.Tap(Find<UIExpeditionSpoilsWindow>()!.ButtonSelect);

        // She is away, and her fleet comes back by itself.
        Assert.NotEqual(
            0,
            DataPool.Instance.shipDataMgr.GetShipItemData(fleet[0])!.Expedition_BaseId
        );
        var gold = Gold;
        var promised = ExpeditionIncome.AddBonus(
            ExpeditionIncome.Gather(row, ExpeditionIncome.RateOf(row, "gold"), row.Time),
            UIExpeditionManager.GetInstance().GetConditionOkNum(fleet, 1)
        );
        Assert.NotEqual(0, promised);
        Pass(row.Time);
        game.AwaitSeen<UIExpeditionRewardWindow>();
        Assert.InRange(Gold - gold, promised, long.MaxValue);
        Collect();

        // From the second island a fleet is called back early.
        Sail(2);
        hand.Tap(Main.RepairBtn);
        Leave();
        Pass(600);
        gold = Gold;
        hand.Tap(Find<UIOnAnExpeditionWindow>()!.btnCancleExpedition);
        game.Answer(box => box.btnOk);
        Collect();
        Assert.True(Gold > gold);

        // All is as it was after a restart: one base rests, the other one's fleet is at sea.
        Pass(1800);
        game.Run(1.5);
        hand.Tap(Find<UIResIslandMainWindow>()!.btnExpedition);
        hand.Tap(Find<UIResIslandIndexExpeditionCell>()!.m_GOHeadTask);
        game.AwaitSeen<UIExpeditionMainWindow>();
        hand.Tap(Main.RepairBtn);
        Leave();
        gold = Gold;
        ComeBackLater(_ => { });
        Assert.Equal(gold, Gold);
        Assert.Equal(ExpeditionState.IN_EXPEDITION, State(1));
        Assert.Equal(ExpeditionState.IDLE, State(2));
        Assert.Equal(
            5,
            DataPool.Instance.shipDataMgr.ListShipItem.Count(ship => ship.Expedition_BaseId != 0)
        );
    }

    private static int State(int type) => UIExpeditionManager.GetExpeditionStateByBaseId(type);

    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();

    /// <summary>The island is on the map, in the index and on the chart.</summary>
    private void LookAround()
    {
        game.Await(
            () => game.Core.World.Find("Ocean/Building/ExpeditionIsland1")?.IsActive == true,
            "the new island"
        );
        while (UIManager.Instance.CurrentWindowCount() > 1)
        {
            UIManager.Instance.PopWindow();
            game.Run(1);
        }
        var map = Find<UIResIslandMainWindow>()!;
        hand.Tap(map.btnExpedition);
        var rows = game.Core.World.FindAll<UIResIslandIndexExpeditionCell>();
        Assert.Equal(2, rows.Count);
        foreach (var row in rows)
        {
            hand.Tap(row.m_TitleName);
            Assert.Equal([row], rows.Where(each => each.Object.Find("SelectBG")!.IsActive));
        }
        hand.Tap(map.btnExpedition);
        hand.Tap(map.btnMap);
        game.Run(0.5);
        var chart = Find<UIResIslandMapWindow>()!;
        Assert.True(chart.MapBg!.Find("Area1/expedition")!.IsActive);
        hand.Tap(chart.BtnBack);
    }

    /// <summary>The chosen fleet waits for one of its ships.</summary>
    private void FitOut(int ship)
    {
        hand.Tap(Find<UIExpeditionMainListCell>()!.btnShipInfo);
        hand.Tap(Find<UIExpeditionMainListCell>()!.btnEquip);
        game.Await(() => Find<UIShipDisposition>()?.ShipID == ship, "the dock");
        game.Run(1);
        hand.Tap(Find<UIShipDisposition>()!.BackBtn);
        game.AwaitSeen<UIExpeditionMainWindow>();
        Assert.Equal([ship], Main.ReadyToExpeditionShipIds);
    }

    /// <summary>Taps a base on the map.</summary>
    private void Sail(int type)
    {
        game.Await(() => game.Scene == "ResIslandScene", "the map");
        game.Run(1.5);
        var island = $"Ocean/Building/ExpeditionIsland{type}";
        Find<UIResIslandMainWindow>()!.FlyTo(island, 0.1f);
        game.Run(1);
        hand.Tap(game.Core.World.Find(island)!.Position);
        game.AwaitSeen<UIExpeditionMainWindow>();
    }

    private void Leave()
    {
        hand.Tap(Main.btnGoExpedition);
        game.AwaitSeen<UIOnAnExpeditionWindow>();
    }

    private void Collect()
    {
        game.AwaitSeen<UIExpeditionRewardWindow>().SkipShowReward();
        game.Run(0.3);
        hand.Tap(Find<UIExpeditionRewardWindow>()!.ButtonSelect);
        game.Await(() => game.Scene == "ResIslandScene", "the map behind the spoils");
    }

    private void ComeBackLater(Action<Player> meanwhile)
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.ChangePlayer(meanwhile);
        game.AwaitPort();
    }

    /// <summary>Ships that win, and all stages but one that the two bases need.</summary>
    private void Reinforce(Player player)
    {
        foreach (var stage in (int[])[10101, 10102, 10203])
            player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = stage });
        CampaignRoadTests.AddShips(game, player);
        player["role"]["level"] = 6;
    }

    private static void Pass(int seconds)
    {
        ServerTime.Ahead += seconds;
        TimeSync.Instance.SyncServerTime((int)ServerTime.Now);
    }
}
