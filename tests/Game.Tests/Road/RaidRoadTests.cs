using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.Lua;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.UI;
using Saltmere.HotFix;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>Islands are taken and yield, rivals are raided, and raid back by night.</summary>
public sealed class RaidRoadTests : IDisposable
{
    private const int GoldIsland = 11;

    private readonly WholeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_sea_feeds_the_port_and_raids_go_both_ways()
    {
        game.AwaitPort();
        ComeBackLater(Strengthen);
        TakeIsland();
        Guard();

        ComeBackLater(player =>
            player["res_island"]["held"]![$"{GoldIsland}"] =
                TimeSync.Instance.GetServerTime() - 3000
        );
        game.Await(() => Find<ResIslandGain>() != null, "the cargo ship");
        game.Run(1);
        var gold = DataPool.Instance.roleDataMgr.Gold;
        Find<ResIslandGain>()!.Object.Get<BuildGain>()!.OnButtonBuildGain();
        game.Await(() => DataPool.Instance.roleDataMgr.Gold > gold, "her gold");

        Raid();
        Assert.True(Player["role"]["prize"]!.ToInt32() > 0);
        Assert.Equal(2, Player["mail"]["report_mail_list"]!.Count);
        WatchAgain();

        ComeBackLater(player =>
        {
            player["pvp_island"]["seen"] = TimeSync.Instance.GetServerTime() - 40_000;
            player["res_island"]["guard"] = JsonData.NewArray();
        });
        Revenge();

        game.StopServers();
        game.Answer(box => box.btnOk);
        game.StartServers();
        game.Await(() => WholeGame.Box != null || game.Scene == "MainScene", "the restart");
        if (WholeGame.Box != null)
            game.Answer(box => box.btnOk);
        game.AwaitPort();
        game.Await(() => Reports.Count == 6, "all reports");
        Assert.Equal(
            [0, GoldIsland],
            Reports.Where(report => report.Revenge).Select(report => report.IslandType).Order()
        );
        game.Run(1);
        Assert.Null(WholeGame.Box);
    }

    [Fact]
    public void Where_a_port_can_t_be_shown_its_raid_may_be_tried_again()
    {
        GoAgainstSomebody();
        using (new MissingFile("data/scene_fight"))
        {
            ChooseFleet();
            Assert.False(Find<UIShipFleetWindow>()!.btnAttack!.IsInteractable);
            game.Answer(box => box.btnOk);
        }
        game.Run(0.5);
        Find<UIShipFleetWindow>()!.btnAttack!.Click();
        // The oil is that of the fleet which goes; there is nobody in the second one.
        var (landing, _) = AwaitLanding();
        Assert.True(landing.Oil!.Object.IsActiveInTree);
        landing.OnSelect(1);
        Assert.False(landing.Oil.Object.IsActiveInTree);
        landing.OnSelect(0);
        Land();
    }

    [Fact]
    public void Whoever_leaves_a_raid_with_a_star_hears_that_he_has_won()
    {
        GoAgainstSomebody();
        ChooseFleet();
        Land();
        Fight.Current!.DataSources.AddFightStar();
        game.Run(0.5);
        var (map, stars) = (Find<MiniMapManager>()!, Find<FightStarControl>()!);
        map.OnMiniMapClick();
        Assert.Equal(0, stars.Object.Get<Group>()!.Alpha);
        map.OnClose();
        Assert.Equal(1, stars.Object.Get<Group>()!.Alpha);
        new Hand(game).Tap(Find<FightReplayManager>()!.ExitBtn);
        Assert.Equal(
            Localization.Instance.GetString(Language.RAID_END_NOW),
            game.Answer(box => box.btnCancel)
        );
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        Assert.True(Reports.Single().IsVictory);
    }

    private static IReadOnlyList<MailRecordItemData> Reports =>
        DataPool.Instance.mailDataMgr.ListMailRecordData;

    private Player Player => game.Servers.Game.Players.All.Single();

    private static UICompleteWindow? Result =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();

    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();

    /// <summary>Two open seas, and a fleet that wins.</summary>
    private void Strengthen(Player player)
    {
        player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });
        player["role"]["oil"] = 100_000;
        foreach (var building in player["building"]["build_list"]!.Items)
            if (building["type"]!.ToInt32() == BUILD_TYPE.DOCK)
                building["lv"] = 30;
        var ships = ConfigManager.GetInstance().Ship();
        var best = ships
            .GetConfig()
            .Keys.Select(id => ships.GetItem(id)!)
            .Where(row => row.Kind == 2)
            .MaxBy(row => row.Hp)!;
        var yard = new Shipyard(game.Servers.Game.Tables);
        player["fleet"]["fleet_list"]![0]!["ship_list"] = JsonData.NewArray(
            Enumerable
                .Range(4, 4)
                .Select(place => Fleets.Berth(yard.Build(player, best.Id)!, place))
        );
    }

    /// <summary>Logs out, has something happen, and logs in again.</summary>
    private void ComeBackLater(Action<Player> meanwhile)
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Servers.Game.Find(Player.Id) == null, "the logout");
        game.ChangePlayer(meanwhile);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
    }

    private void Sail()
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Await(() => game.Scene == "ResIslandScene" && Island != null, "the map");
        game.Run(1);
    }

    private static ResIslandItemData? Island =>
        DataPool.Instance.resIslandDataMgr.GetResIslandItemData(GoldIsland);

    private void TakeIsland()
    {
        Sail();
        Assert.False(Island!.IsMine);
        Find<ResIslandLoader>()!.Ask(Island);
        game.Await(() => Find<UIResIslandInfoWindow>() != null, "the island");
        game.Run(0.5);
        Find<UIResIslandInfoWindow>()!.m_AttackBtn!.Click();
        ChooseFleet();
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the fight");
        FightItOut();
        Assert.True(Island!.IsMine);
    }

    private void Guard()
    {
        Find<ResIslandLoader>()!.Ask(Island!);
        game.Await(() => Find<UIResIslandInfoWindow>() != null, "the player's island");
        game.Run(0.5);
        Find<UIResIslandInfoWindow>()!.m_ConfigBtn!.Click();
        game.Await(() => Find<UIShipFleetWindow>() != null, "the guard");
        game.Run(1);
        FleetPlan.Put(DataPool.Instance.shipDataMgr.ListShipItem[0].ShipId, 1);
        game.Await(() => Player["res_island"]["guard"]?.Count == 1, "a ship on guard");
    }

    /// <summary>Up to the choice of a fleet.</summary>
    private void GoAgainstSomebody()
    {
        game.AwaitPort();
        ComeBackLater(Strengthen);
        Sail();
        var rivals = DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem;
        game.Await(() => rivals.Count > 0, "the rivals");
        RaidRoad.ChooseFleet(rivals[0].PvpIslandId);
    }

    private void Raid()
    {
        Sail();
        var rivals = DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem;
        game.Await(() => rivals.Count > 0, "the rivals");
        game.Run(1);
        Find<ResIslandPvpLoader>()!.Enter(PlaceOf(rivals[0]));
        game.Await(() => Find<UIPvpPlayerInfoWindow>() != null, "the rival");
        Assert.True(Find<UIResIslandMainWindow>()!.HideState);
        game.Run(0.5);
        Find<UIPvpPlayerInfoWindow>()!.FromationBtn!.Click();
        ChooseFleet();
        WaitTooLong(rivals[0]);
        RaidRoad.ChooseFleet(rivals[0].PvpIslandId);
        ChooseFleet();
        Land(isProtected: true);
        var fight = Find<FightReplayManager>()!;
        game.Await(() => fight.AccelerateBtn!.Object.IsActiveInTree, "the raid");
        new Hand(game).Tap(fight.AccelerateBtn);
        Assert.Equal(2, fight.Multiple);
        Assert.NotEmpty(fight.SkillManager!.SkillList);
        FightItOut();
    }

    private void WaitTooLong(PvpIslandItemData rival)
    {
        var (window, free) = AwaitLanding();
        Protect();
        window.OnClick(free);
        game.Run(0.5);
        Assert.NotNull(Find<UIPvpProtectTipWindow>());
        var time = TimeSync.Instance;
        time.SyncServerTime(time.GetServerTime() + 60);
        game.Await(() => game.Scene == "ResIslandScene", "the way back");
        time.SyncServerTime(time.GetServerTime() - 60);
        game.Run(1);
        Assert.Null(Find<UIPvpProtectTipWindow>());
        // The map shows again where he was.
        var seen = Hand.Seen(PlaceOf(rival).Position);
        Assert.InRange(Vector2.Distance(seen, World.Current.Drawing.ScreenSize / 2), 0, 200);
    }

    /// <summary>His port on the map.</summary>
    private static SceneObject PlaceOf(PvpIslandItemData rival) =>
        World
            .Current.Find("Ocean/Building")!
            .Find(ConfigManager.GetInstance().PvpIsland().GetItem(rival.PvpIslandType)!.Model)!;

    private void Revenge()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Run(1);
        Assert.Equal(MailType.PVP_REPORT, Find<UIMailTabControl>()!.type);
        Assert.Equal(
            [0, GoldIsland],
            Reports.Where(report => !report.IsAttack).Select(report => report.IslandType).Order()
        );
        // The fleet that he looked at last is away.
        var other = DataPool.Instance.shipDataMgr.ListShipItem.First(ship =>
            FleetPlan.FleetsOf(ship.ShipId).Count == 0
        );
        other.Expedition_BaseId = 7;
        DataPool.Instance.fleetDataMgr.ListFleetItem[1].AddShipToFleet(other.ShipId, 1);
        UIShipFleetManager.Instance.NowFleetIndex = 1;
        // For an island, too, it raids the attacker's port.
        foreach (var suffered in Reports.Where(report => !report.IsAttack).Reverse().ToList())
        {
            var revenge = World
                .Current.FindAll<ReportLisCell>()
                .Find(cell => cell.MailId == suffered.MailId)!
                .report_Result_Ctrl!.revenge_Button!;
            revenge.Click();
            revenge.Click();
            Land();
            FightItOut("MainScene");
            game.Await(() => UIManager.Instance.GetTopWndName() == "uimail", "the mail behind it");
            game.Await(() => suffered.Revenge, "the note of the revenge");
            game.Run(1);
        }
    }

    private void ChooseFleet()
    {
        game.Await(() => Find<UIShipFleetWindow>()?.OnSelectFleetClick != null, "the fleets");
        game.Run(1);
        Find<UIShipFleetWindow>()!.OnBtnAttackClick();
    }

    private (UIPlayerMainWindow, Vector3 Free) AwaitLanding()
    {
        game.Await(() => Find<UIPlayerMainWindow>()?.IslandArea.MaxX > 0, "the landing");
        game.Run(0.5);
        var window = Find<UIPlayerMainWindow>()!;
        var area = window.IslandArea;
        return (
            window,
            FightMap.Instance.GetAreaPosition((area.MinX + area.MaxX) / 2, area.MinY - 3)
        );
    }

    private static void Protect() =>
        DataPool.Instance.roleDataMgr.Init(
            new JsonData { ["protect_end_time"] = TimeSync.Instance.GetServerTime() + 8 * 3600 }
        );

    private void Land(bool isProtected = false)
    {
        var (window, place) = AwaitLanding();
        Assert.NotEmpty(Fight.Current!.DataSources.GetBuildings(true));
        if (isProtected)
        {
            Protect();
            window.OnClick(place);
            game.Run(0.5);
            Find<UIPvpProtectTipWindow>()!.CancelBtn!.Click();
            game.Run(0.5);
            Assert.True(Fight.Current!.IsPaused);
            using var lua = new LuaState(GameClasses.All, canPatch: true);
            lua.Run(
                "hotfix.patch(game.UIPlayerMainWindow, 'IsShowTip', function(self) asked = self.Name ~= nil; return true end)",
                "script"
            );
            Enter();
            Assert.Equal(true, lua["asked"]);
            Assert.True(Fight.Current!.IsPaused);
        }
        Enter();
        game.Await(() => !Fight.Current!.IsPaused, "the raid's first step");

        void Enter()
        {
            window.OnClick(place);
            game.Run(0.5);
            Find<UIPvpProtectTipWindow>()?.FightBtn!.Click();
            game.Run(0.5);
        }
    }

    /// <summary>Fights at full speed, and goes back.</summary>
    private void FightItOut(string from = "ResIslandScene")
    {
        var fight = Fight.Current!;
        game.Await(() => !fight.IsPaused, "the first step");
        for (var seconds = 0; seconds < 600 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        Assert.Null(Find<BattleLoseSpEnvironment>());
        game.Run(0.5);
        Result!.BackBtn!.Click();
        game.Await(() => game.Scene == from, "the way back from the fight");
        game.Run(1);
    }

    /// <summary>From the report into the replay, and back to the mail.</summary>
    private void WatchAgain()
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);
        game.AwaitPort();
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Await(() => Playable() != null, "the report with its replay");
        game.Run(0.5);
        Playable()!.Click();
        game.Await(() => Find<ReplayManager>() is { lastFrame: > 100 }, "the replay");
        var replay = Find<ReplayManager>()!;
        Assert.Contains(
            Enumerable.Range(1, 200).Select(replay.GetItem),
            item => item is { iReplayItemType: ReplayItemType.Ship, Transform.IsActive: true }
        );
        Assert.Contains(World.Current.FindAll<PlayerSourceCell>(), cell => cell.MaxValue > 0);
        new Hand(game).Tap(replay.SkipBtn!);
        game.Await(
            () => game.Scene == "MainScene" && UIManager.Instance.GetTopWndName() == "uimail",
            "the mail after the replay"
        );
        game.Run(0.5);
        Assert.Equal(MailType.PVP_REPORT, Find<UIMailTabControl>()!.type);

        static Button? Playable() =>
            World
                .Current.FindAll<UIReportResultCtrl>()
                .Select(report => report.playback_Button)
                .FirstOrDefault(button => button is { IsIdle: false });
    }
}
