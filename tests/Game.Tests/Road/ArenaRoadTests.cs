using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Replay;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Arenas;

namespace Saltmere.Game.Tests.Road;

/// <summary>From the last place up the ladder, and what happens there while the player is away.</summary>
public sealed class ArenaRoadTests : IDisposable
{
    private const int Day = 24 * 3600;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ArenaRoadTests() => hand = new Hand(game);

    private static UICompetitionWindow Arena => Find<UICompetitionWindow>()!;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static List<ArenaRecordData> Records => DataPool.Instance.arenaDataMgr.list;

    private static FightSceneParams Params => FightSceneParams.Instance;

    public void Dispose()
    {
        game.Dispose();
        Pass((int)-ServerTime.Ahead);
    }

    [Fact]
    public void A_captain_s_place_is_won_watched_again_lost_and_paid_for()
    {
        game.AwaitPort();
        ComeBackLater(Strengthen);
        hand.Tap(Find<UIMainWindow>()!.btnArena);
        game.AwaitSeen<UICompetitionWindow>();
        Assert.Equal((6, 301), (Role.ArenaSection, Role.ArenaRankings));
        hand.Tap(Part<Button>(Arena, "Button_statistics"));
        var statistics = Part<Component>(Arena, "UIGroup_statistics")!.Object;
        game.Await(() => statistics.IsActive, "the statistics");
        Assert.True(Arena.StepBack());
        Assert.False(statistics.IsActive);
        Assert.False(Arena.StepBack());
        // In another tab there is nothing of them to close.
        hand.Tap(Part<Button>(Arena, "Button_statistics"));
        var tabs = Part<UICSList>(Arena, "UICSList_btns")!;
        tabs.TriggerListItemAction(1);
        Assert.False(Arena.StepBack());
        tabs.TriggerListItemAction(0);

        // Where the fight's scene can't be had, he may try again.
        using (new MissingFile("data/scene_fight"))
        {
            hand.Tap(ChallengeButton);
            game.Answer(box => box.btnOk);
        }

        // His place, and the fight is the same for whoever plays it.
        var place = Challenge();
        var (scene, own, foe) = (
            Params.SceneID,
            JsonData.Parse(Params.JsonAttacker!.ToJson())!,
            JsonData.Parse(Params.JsonDefener!.ToJson())!
        );
        FightItOut();
        hand.Tap(Part<Button>(game.AwaitSeen<UICompetitionNewRecordWindow>(), "Button_sure"));
        Assert.Equal(place, $"{Role.ArenaSection} {Role.ArenaRankings}");
        Assert.Equal(place, Text("Text_des_section", "Text_des_challenge_number"));
        Assert.True(new Again(own, foe).Play(game, scene));
        hand.Tap(Find<UIMainWindow>()!.btnArena);
        game.AwaitSeen<UICompetitionWindow>();
        WatchAgain();

        ChangeFleet();
        BuyChallenge();

        var before = Role.ArenaRankings;

        // Others come while he is away, the season ends, and all of it is there after a restart.
        ComeBackLater(player =>
        {
            Pass(8 * Day);
            player["arena"]["season_num"] = ArenaSeason.Now - 1;
            player["arena"]["fleet_list"]![0]!["ship_list"] = JsonData.NewArray();
        });
        game.Run(0.5);
        Assert.Contains(
            DataPool.Instance.mailDataMgr.ListMailRewardData,
            mail => mail.MailTypes == 15601
        );
        var after = (Role.ArenaSection, Role.ArenaRankings);
        // Three have come each day, of a week at most, and an empty fleet beats nobody.
        Assert.Equal((6, Math.Min(301, before + 21)), after);
        for (var restart = 0; restart < 2; restart++)
        {
            Assert.Equal(after, (Role.ArenaSection, Role.ArenaRankings));
            hand.Tap(Find<UIMainWindow>()!.btnArena);
            game.AwaitSeen<UICompetitionWindow>();
            hand.Tap(Part<Button>(Arena, "Button_comRecord"));
            var records = game.AwaitSeen<UICompetitionRecordWindow>();
            Assert.Equal(20, Records.Count);
            // Nobody has recorded what happened meanwhile.
            game.Run(0.5);
            hand.Tap(ReplayButton(records));
            game.Await(
                () =>
                    Find<UITipWindow>()?.TipText
                    == Localization.Instance.GetString(Language.REPLAY_NONE),
                "why there is nothing to watch"
            );
            Assert.Contains(Records, record => !record.playerAttack && !record.playerWin);
            Restart();
        }
        FollowAlarm();
    }

    /// <summary>Leads to the fleet that carries too much, and from there to the arena alone.</summary>
    private void FollowAlarm()
    {
        PlayerMainSceneParams.Instance.GetFleetTogInfo(
            2,
            3,
            0,
            0,
            0,
            JsonData.NewArray(Language.SERVER_DEF_FLEET_ARENA, 70)
        );
        game.Run(0.5);
        hand.Tap(Find<UIMainWindow>()!.FleetTogAlarmBtn);
        hand.Tap(game.AwaitSeen<FleetTogOverWindow>().btnGo);
        game.AwaitSeen<UICompetitionShipFleetWindow>();
        game.Run(1);
        Find<UICompetitionTopPanel>()!.OnPopClick();
        game.AwaitSeen<UICompetitionWindow>();
        game.Run(2);
        Assert.Single(World.Current.FindAll<UICompetitionWindow>());
    }

    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();

    private static T? Part<T>(UIComponentCollectWindow window, string name)
        where T : class => window.GetTargetUIComponent<T>(name);

    private static string Text(string section, string number)
    {
        var name = Part<Label>(Arena, section)!.Text;
        var row = ConfigManager.GetInstance().RankData().GetConfig().Values;
        return $"{row.First(each => each.Name == name).Id} {Part<Label>(Arena, number)!.Text}";
    }

    private static UICompleteWindow? Result =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();

    /// <summary>The arena opens with the eighth level.</summary>
    private void Strengthen(Player player)
    {
        player["role"]["level"] = 12;
        foreach (var building in player["building"]["build_list"]!.Items)
            if (building["type"]!.ToInt32() == BUILD_TYPE.DOCK)
                building["lv"] = 30;
        var yard = new Shipyard(game.Servers.Game.Tables);
        var ships = ConfigManager.GetInstance().Ship();
        var best = ships
            .GetConfig()
            .Keys.Select(id => ships.GetItem(id)!)
            .Where(ship => ship.Kind == 2 && ship.Level < 9)
            .MaxBy(ship => ship.FightCapacity)!;
        player["fleet"]["fleet_list"]![0]!["ship_list"] = JsonData.NewArray(
            Enumerable
                .Range(1, 4)
                .Select(place => Fleets.Berth(yard.Build(player, best.Id)!, place))
        );
    }

    private static UICSListItem LastRival =>
        Part<UICSList>(Arena, "UICSList_challenge")!.GetTargetListItemGo(0)!.Get<UICSListItem>()!;

    private static Button ChallengeButton =>
        LastRival.GetTargetUIComponent<Button>("Button_challenge")!;

    /// <summary>Challenges the last of the list, and answers his place.</summary>
    private string Challenge()
    {
        var cell = LastRival;
        var place =
            $"{Section(cell.GetTargetUIComponent<Label>("Text_section")!.Text)} "
            + cell.GetTargetUIComponent<Label>("Text_number_ranknumber")!.Text;
        Params.iFightType = 0;
        var (button, left) = (ChallengeButton, Left());
        hand.Tap(button);
        // Who taps again before the fight is there fights only once.
        if (left > 0)
        {
            game.Run(0.35);
            button.Click();
        }
        game.Await(
            () => Params.iFightType == FightType.Arena || Find<UIOneKeyHarvestWindow>() != null,
            "the challenge"
        );
        Assert.Equal(Math.Max(0, left - 1), Left());
        return place;
    }

    private int Left() =>
        game.Servers.Game.Players.All.First()["arena"]["challenge_times_left"]!.ToInt32();

    private static int Section(string name) =>
        ConfigManager
            .GetInstance()
            .RankData()
            .GetConfig()
            .Values.First(each => each.Name == name)
            .Id;

    private void FightItOut()
    {
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the fight");
        var fight = Fight.Current!;
        game.Await(() => !fight.IsPaused, "the first step");
        for (var seconds = 0; seconds < 300 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        Leave();
    }

    private void Leave()
    {
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        game.Run(0.5);
        Result!.BackBtn!.Click();
        game.Await(() => game.Scene == "MainScene", "the way back");
        game.AwaitSeen<UICompetitionWindow>();
    }

    /// <summary>The latest battle's.</summary>
    private static Button? ReplayButton(UICompetitionRecordWindow records) =>
        Part<UICSList>(records, "UICSList_record")!
            .GetTargetListItemGo(0)!
            .Get<UICSListItem>()!
            .GetTargetUIComponent<Button>("Button_replay");

    /// <summary>From the records into the replay, and back to them.</summary>
    private void WatchAgain()
    {
        hand.Tap(Part<Button>(Arena, "Button_comRecord"));
        var records = game.AwaitSeen<UICompetitionRecordWindow>();
        game.Await(() => Records[0].replay_url != "", "the recording");
        game.Run(0.5);
        hand.Tap(ReplayButton(records));
        game.Await(() => Find<ReplayManager>() is { lastFrame: > 100 }, "the replay");
        hand.Tap(Find<ReplayManager>()!.SkipBtn);
        records = game.AwaitSeen<UICompetitionRecordWindow>();
        Assert.Single(World.Current.FindAll<UICompetitionWindow>());
        hand.Tap(Part<Button>(records, "Button_quit"));
    }

    /// <summary>One ship is moved and another comes; both wait while one of them is in the dock.</summary>
    private void ChangeFleet()
    {
        hand.Tap(Part<Button>(Arena, "Button_defenceFormation"));
        var window = game.AwaitSeen<UICompetitionShipFleetWindow>();
        game.Run(1);
        VisitShop();
        var places = game.Core.World.Find("3DUI_attack")!.Children;
        var moved = places[0].Get<UICompetitionFleetGrid>()!.GetID();
        hand.Tap(places[0].Position);
        hand.Tap(Part<Button>(window, "Button_Move"));
        hand.Tap(places[7].Position);
        Assert.Equal(moved, places[7].Get<UICompetitionFleetGrid>()!.GetID());
        hand.Tap(places[7].Position);
        hand.Tap(Part<Button>(window, "Button_MoveEquip"));
        game.Await(() => Find<UIShipDisposition>()?.ShipID == moved, "the dock");
        game.Run(1);
        hand.Tap(Find<UIShipDisposition>()!.BackBtn);
        window = game.AwaitSeen<UICompetitionShipFleetWindow>();
        game.Run(1);
        places = game.Core.World.Find("3DUI_attack")!.Children;
        Assert.Equal(moved, places[7].Get<UICompetitionFleetGrid>()!.GetID());
        Assert.Equal(0, places[0].Get<UICompetitionFleetGrid>()!.GetID());
        World.Current.FindFirst<UICompetitionTopPanel>()!.OnPopClick();
        game.Answer(box => box.btnOk);
        game.AwaitSeen<UICompetitionWindow>();
        Assert.Contains(
            UICompetitionWindow.groupData[0].ship_list,
            ship => ship.ship_id == moved && ship.position == 8
        );
    }

    private void VisitShop()
    {
        var bar = Find<UICompetitionTopPanel>()!;
        hand.Tap(bar.resGem!.Object.Find("ResIcon")!.Get<Button>());
        var shop = game.AwaitSeen<UINewShopWindow>();
        shop.Object.GetInChildren<UITopPanelTempBase>()!.OnPopClick();
        game.Await(() => UIManager.Instance.CurrentWindowCount() == 0, "the way out of the shop");
        game.Run(1);
    }

    /// <summary>The free ones are used up. Whoever leaves the fight has lost.</summary>
    private void BuyChallenge()
    {
        game.ChangePlayer(player => player["arena"]["challenge_times_left"] = 0);
        var (diamonds, place) = (Role.Diamond, (Role.ArenaSection, Role.ArenaRankings));
        Challenge();
        game.Run(0.5);
        hand.Tap(Find<UIOneKeyHarvestWindow>()!.btnOk);
        game.Await(() => game.Scene == "FightScene" && Fight.Current != null, "the paid fight");
        Assert.Equal(diamonds - 50, Role.Diamond);
        game.Await(() => !Fight.Current!.IsPaused, "its first step");
        Params.ExitFight();
        Leave();
        Assert.Equal(place, (Role.ArenaSection, Role.ArenaRankings));
        Assert.False(Records[^1].playerWin);
    }

    private void ComeBackLater(Action<Player> meanwhile)
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.ChangePlayer(meanwhile);
        game.AwaitPort();
        game.Run(1);
    }

    /// <summary>Another server takes over what is on the disk.</summary>
    private void Restart()
    {
        game.StopServers();
        game.Answer(box => box.btnOk);
        game.StartServers();
        game.Await(() => WholeGame.Box != null || game.Scene == "MainScene", "the restart");
        if (WholeGame.Box != null)
            game.Answer(box => box.btnOk);
        game.AwaitPort();
        game.Run(1);
    }

    private static void Pass(int seconds)
    {
        ServerTime.Ahead += seconds;
        TimeSync.Instance.SyncServerTime((int)ServerTime.Now);
    }

    /// <summary>Plays a challenge from what the server sent, with nobody watching.</summary>
    private sealed class Again : LocalJudge
    {
        public Again(JsonData own, JsonData foe)
        {
            var tables = ConfigManager.GetInstance();
            Skills = new DeployedSkills(tables, LocalFight.Deploy([]), new FightShips(tables));
            var sides = new[] { Read(own, isEnemy: false), Read(foe, isEnemy: true) };
            Referee = new DuelReferee(
                sides[0].Id,
                sides.SelectMany(side => side.Units),
                Tell,
                end =>
                {
                    HasWon = end.IsVictory;
                    return new JsonData { ["reward_list"] = JsonData.NewArray() };
                }
            );
            foreach (var message in sides.SelectMany(side => side.Messages()))
                Receive(message);
        }

        protected override IReferee Referee { get; }

        protected override DeployedSkills Skills { get; }

        public bool Play(WholeGame game, int scene)
        {
            var isHome = false;
            Left = () => isHome = true;
            Enter(scene, FightType.Arena, new JsonData());
            game.Await(() => Fight.Current?.IsPaused == false, "the fight again");
            var (fight, manager) = (Fight.Current!, Find<FightReplayManager>()!);
            var context = fight.Context;
            context.effectPool =
                context.BulletPool =
                context.PlanePool =
                context.BuffNamePool =
                    null;
            (context.screen, context.fightReplayDetail) = (null, null);
            while (HasWon == null)
            {
                fight.Step();
                if (manager.GetResult() != FightResult.Continue)
                    Referee.TimeOut();
            }
            FightRoad.LeadHome();
            Assert.True(isHome);
            WayBack.Back();
            game.AwaitPort();
            return HasWon.Value;
        }

        private static FightSide Read(JsonData data, bool isEnemy)
        {
            var side = new FightSide(isEnemy)
            {
                Id = JsonUtil.GetInt64(data, "id", 0),
                Name = JsonUtil.GetString(data, "name", "")!,
                Level = JsonUtil.GetInt32(data, "lv", 1),
                Extra = new JsonData { ["technology"] = data["technology"] ?? new JsonData() },
            };
            foreach (var group in data["ship_list"]!.Items)
                side.AddGroup(
                    JsonUtil.GetInt32(group, "start_point", 0),
                    JsonUtil.GetInt32(group, "rotation", 0),
                    JsonUtil.GetValues(group, "ships")
                );
            return side;
        }
    }
}
