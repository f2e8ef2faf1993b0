using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class RaidRoadTests
{
    [Fact]
    public void A_rival_is_raided_from_the_map_and_the_way_leads_back_there()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var player = Assert.Single(game.Servers.Game.Players.All);
        player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = 10106 });
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        var rivals = DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem;
        game.Await(() => game.Scene == "ResIslandScene" && rivals.Count > 0, "the rivals");
        RaidRoad.ChooseFleet(rivals[0].PvpIslandId);
        game.Await(() => Find<UIShipFleetWindow>()?.OnSelectFleetClick != null, "the fleets");
        game.Run(1);
        Find<UIShipFleetWindow>()!.OnBtnAttackClick();
        game.Await(() => Find<UIPlayerMainWindow>()?.IslandArea.MaxX > 0, "the landing");
        game.Run(0.5);
        var window = Find<UIPlayerMainWindow>()!;
        var fight = Fight.Current!;
        Assert.NotEmpty(fight.DataSources.GetBuildings(true));
        var area = window.IslandArea;
        var place = FightMap.Instance.GetAreaPosition((area.MinX + area.MaxX) / 2, area.MinY - 3);
        Protect(hours: 8);
        window.OnClick(place);
        game.Run(0.5);
        Find<UIPvpProtectTipWindow>()!.CancelBtn!.Click();
        game.Run(0.5);
        Assert.Null(Find<UIPvpProtectTipWindow>());
        Assert.True(fight.IsPaused);
        window.OnClick(place);
        game.Run(0.5);
        Find<UIPvpProtectTipWindow>()!.FightBtn!.Click();
        game.Await(() => !fight.IsPaused, "the raid's first step");
        for (var seconds = 0; seconds < 200 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        game.Run(0.5);
        Result!.BackBtn!.Click();
        game.Await(() => game.Scene == "ResIslandScene", "the map after the raid");
        Assert.Single(player["mail"]["report_mail_list"]!.Items);
        WatchAgain(game);
    }

    /// <summary>From the report into the replay, and back to the mail.</summary>
    private static void WatchAgain(WholeGame game)
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);
        game.AwaitPort();
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Await(
            () => Find<UIReportResultCtrl>()?.playback_Button is { IsInteractable: true },
            "the report with its replay"
        );
        game.Run(0.5);
        Find<UIReportResultCtrl>()!.playback_Button!.Click();
        game.Await(() => Find<ReplayManager>() is { lastFrame: > 100 }, "the replay");
        var replay = Find<ReplayManager>()!;
        Assert.Contains(
            Enumerable.Range(1, 200).Select(replay.GetItem),
            item => item is { iReplayItemType: ReplayItemType.Ship, Transform.IsActive: true }
        );
        replay.SkipBtn!.Click();
        game.Await(
            () => game.Scene == "MainScene" && UIManager.Instance.GetTopWndName() == "uimail",
            "the mail after the replay"
        );
    }

    /// <summary>Has the client know of a protection that the player bought.</summary>
    private static void Protect(int hours) =>
        DataPool.Instance.roleDataMgr.Init(
            new JsonData { ["protect_end_time"] = TimeSync.Instance.GetServerTime() + hours * 3600 }
        );

    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();

    private static UICompleteWindow? Result =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();
}
