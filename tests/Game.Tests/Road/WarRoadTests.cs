using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Game.Tests.Road;

/// <summary>A week of war: a fleet, a corps, an attack, its film, the end and the coins.</summary>
public sealed class WarRoadTests : IDisposable
{
    private const int Day = 86400;

    /// <summary>A neutral stronghold beside the own ones.</summary>
    private const int Target = 4;

    private static UIGuildWorldMainWindow Map => Find<UIGuildWorldMainWindow>()!;

    private static GuildCorpsDataManager Corps => DataPool.Instance.guildCorpsDataMgr;

    public void Dispose() => ServerTime.Ahead = 0;

    [Fact]
    public void A_player_takes_a_stronghold_watches_the_fight_and_is_paid()
    {
        using var game = OnMonday();
        game.AwaitPort();
        var server = game.Servers.Game;
        var player = Assert.Single(server.Players.All);
        var fleet = Build(game, 5);
        Found(game);

        Muster(game, fleet);
        UIManager.Instance.PopWindow();
        // A mail tells of the war, and leads there.
        OpenMap(game);
        game.Await(() => Map.Score!.Text == "3 : 3", "the strongholds");

        // The sea looks alike from both of its ends.
        Assert.All(
            WarMap.All,
            id => Assert.Equal(Look(id), Look(WarMap.Capital + WarMap.EnemyCapital - id))
        );

        var hand = new Hand(game);
        hand.Tap(GuildWarMap.PlaceOf(3));
        Assert.Equal(GuildWarMap.NameOf(3), Map.PlaceName!.Text);
        hand.Tap(GuildWarMap.PlaceOf(3) with { X = 1125 });
        Assert.False(Map.Place!.IsActive);
        Order(game, 2, 0);
        Pass(game, 61);
        Order(game, 2, 0);
        game.Run(0.5);
        Map.Orders[0].Click();
        game.Await(() => Corps.HasCorps, "the corps");
        Pass(game, Day);
        Order(game, Target, 0);
        game.Await(() => Corps.AttackData != null, "the attack");
        Pass(game, 301);
        game.Await(() => Map.Score!.Text.StartsWith('4'), "the victory");

        var news = game.AwaitSeen<UIMessageBoxWindow>();
        Assert.Contains(GuildWarMap.NameOf(Target), news.MessageContent);
        hand.Tap(news.btnOk);
        game.Await(() => Find<UnionFightController>() != null, "the film");
        game.Await(() => Find<UnionFightController>()!.Seconds > 3, "its first shots");
        // All ships are in view while they steam along.
        var ship = World.Current.FindAll<UnionShipSail>().First();
        var berth = ship.Object.Position;
        game.Await(() => Vector3.Distance(ship.Object.Position, berth) > 200, "a way");
        Assert.All(
            World.Current.FindAll<UnionShipSail>(),
            each =>
                Assert.InRange(
                    Camera.Main!.WorldToScreen(each.Object.Position).X / Camera.Main.TargetSize.X,
                    0.02f,
                    0.98f
                )
        );
        game.Await(() => Find<ShipSink>() != null, "a ship that goes down", 200);
        // Nobody is lifted by hits, and shells end at their targets.
        Assert.All(
            World.Current.Find("Forces")!.Children,
            ship => Assert.InRange(ship.Position.Y, -60, 1)
        );
        Assert.InRange(World.Current.FindAll<UnionFightBullet>().Count(), 0, 200);
        Find<UnionFightController>()!.SkipBtn!.Click();
        game.Await(() => Find<UIGuildFightEndWindow>() != null, "its end");
        game.Run(0.5);
        Find<UIGuildFightEndWindow>()!.CloseBtn!.Click();
        game.AwaitPort();

        // A mail tells of the fight, too, and shows it.
        OpenMail(game, each => each.GuildReport != 0).watchBtn!.Click();
        game.Await(() => Find<UnionFightController>() != null, "the film again");
        game.Run(1);
        Find<UnionFightController>()!.SkipBtn!.Click();
        game.Await(() => Find<UIGuildFightEndWindow>() != null, "its end");
        game.Run(0.5);
        // The back key leads to where the film was chosen.
        var back = new UIShowQuiteGameMessage();
        back.SetAndroidPopAction(UIManager.Instance);
        game.Await(() => Find<UIMailTabControl>()?.type == MailType.SYSTEM, "the mail again");
        UIManager.Instance.PopWindow();
        OpenMap(game);

        var coins = Coins(player);
        Pass(game, 3 * Day);
        game.Await(() => Coins(player) > coins, "the coins");
        game.Await(() => !Map.Time!.Text.Contains(':'), "the result");
        var isWon = new WarState(server.Guilds.Of(player)!).Winner == WarSide.Own;
        Assert.StartsWith(isWon ? "Victory" : "Defeat", Map.Title!.Text);

        // The back key lets go of the chosen island, and then leads on.
        Map.Choose(Target);
        back.SetAndroidPopAction(UIManager.Instance);
        Assert.False(Map.Place!.IsActive);
        back.SetAndroidPopAction(UIManager.Instance);
        game.Await(() => Find<UIGuildWorldMainWindow>() == null, "the way back");
    }

    [Fact]
    public void A_player_helps_in_time_and_watches_the_fight_as_its_defender_to_the_end()
    {
        using var game = OnMonday();
        game.AwaitPort();
        var server = game.Servers.Game;
        var player = Assert.Single(server.Players.All);
        var fleet = Build(game, 2);
        OpenProfile(game).ToUnionBtn!.Click();
        game.AwaitSeen<UIGuildSearchWindow>();
        UIManager.Instance.PopWindow();
        UIManager.Instance.PopWindow();
        Found(game);
        Muster(game, fleet);
        UIManager.Instance.PopWindow();
        game.Run(1);
        OpenProfile(game).ToUnionBtn!.Click();
        game.Await(() => Find<UIGuildWorldMainWindow>() != null, "the map");
        game.Await(() => Map.Score!.Text == "3 : 3", "the strongholds");
        Pass(game, Day);

        var war = new WarState(server.Guilds.Of(player)!);
        game.ChangePlayer(own =>
        {
            var request = new Request(own, "", new JsonData(), server.Find(own.Id)!, server);
            var enemy = war.Fleets.First(each => each is { Side: WarSide.Enemy, IsFree: true });
            var corps = war.AddCorps(enemy.Uid, "Fenwick", WarSide.Enemy, 8);
            enemy.Rest(8, UnitStatus.IN_CORPS);
            enemy.Corps = corps.Id;
            new WarCourse(request, war).Attack(corps, war.Hold(2)!, ServerTime.Now);
        });
        Pass(game, 1);
        UIGuildWarNewsCell? Help() =>
            World
                .Current.FindAll<UIGuildWarNewsCell>()
                .FirstOrDefault(cell =>
                    cell.Text!.Text.Contains("Fenwick") && cell.BtnHelp!.Object.IsActive
                );
        game.Await(() => Help() != null, "the enemy's attack");
        Help()!.BtnHelp!.Click();
        game.Await(() => war.Fleet(player.Id, 1)!.Status == UnitStatus.SUPPORT, "the way there");
        Pass(game, 61);
        Assert.Equal(2, war.Fleet(player.Id, 1)!.At);
        // Who lies there already has nothing more to do.
        game.Await(() => Help() == null, "the arrival");
        Pass(game, 240);

        var report = server.Guilds.Of(player)!.State["war"]!["last_report"]!.ToInt32();
        GuildFightReplay.Play(report, WayBack.Here());
        game.Await(() => Find<UnionFightController>() != null, "the film");
        Assert.False(GuildFightReplay.Instance.IsAttacker);
        game.Await(() => Find<UIGuildFightEndWindow>() != null, "its own end", 250);
        Assert.Equal("Anna's", Find<UIGuildFightEndWindow>()!.MyName!.Text);
        game.Run(0.5);
        Find<UIGuildFightEndWindow>()!.CloseBtn!.Click();
        game.AwaitPort();
    }

    /// <summary>Nothing of it is told before.</summary>
    [Fact]
    public void Whoever_comes_in_again_finds_his_corps_on_the_map()
    {
        using var game = OnMonday();
        game.AwaitPort();
        var fleet = Build(game, 1);
        Found(game);
        Muster(game, fleet);
        new GuildCorpsRequest().Create(1, 1);
        game.Await(() => Corps.CallData != null, "the call");
        var (id, end) = (Corps.ID, Corps.CallData!.CallEndTime);

        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        Assert.Null(Corps.CallData);
        OpenMap(game);
        game.Await(() => Corps.HasCorps, "the corps");
        Assert.Equal((id, end), (Corps.ID, Corps.CallData?.CallEndTime));
    }

    [Fact]
    public void A_ship_leaves_the_own_fleet_for_the_guilds_after_one_question()
    {
        using var game = OnMonday();
        game.AwaitPort();
        Found(game);
        UIGuildMyFleetWindow.Open();
        GuildFleetStripCell? cell = null;
        game.Await(
            () =>
                (
                    cell = World
                        .Current.FindAll<GuildFleetStripCell>()
                        .FirstOrDefault(each => FleetPlan.FleetsOf(each.ShipId).Count > 0)
                )
                    is not null,
            "a ship of the own fleet"
        );
        var ship = cell!.ShipId;
        cell.OnClickGoButton();
        new Hand(game).Tap(game.AwaitSeen<UIMessageBoxWindow>().btnOk);
        game.Await(
            () => DataPool.Instance.guildFleetDataMgr.GetUnionShipFleetNum(1) == 1,
            "the guild's ship"
        );
        game.Await(() => FleetPlan.FleetsOf(ship).Count == 0, "her leave");
    }

    [Theory]
    [InlineData(GuildBuildType.MILITARY_PORT, typeof(UIUnionMilitaryWindown))]
    [InlineData(GuildBuildType.AIRPORT, typeof(UIUnionPlaneWindown))]
    [InlineData(GuildBuildType.SHORE_GUN2, typeof(ShoreArtilleryWindown))]
    public void The_guilds_defences_are_entered_from_its_port(int type, Type window)
    {
        using var game = new WholeGame();
        game.AwaitPort();
        Found(game);
        game.ChangePlayer(own => game.Servers.Game.Guilds.Of(own)!.SetBuilding(type, 2, 0));
        GuildEntry.Load(() =>
            SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_SOCIATY, false)
        );
        game.Await(() => Find<GuildPort>() != null, "the guild's port");
        game.Run(2);
        var building = World.Current.FindAll<GuildBuilding>().First(each => each.BuildType == type);
        new Hand(game).Tap(building.Object.Position);
        game.Run(0.5);
        Find<GuildSelectBuildPanel>()!.btnBuildEnter!.Click();
        game.Await(
            () => World.Current.FindAll<UIWindow>().Any(each => each.GetType() == window),
            window.Name
        );
    }

    private static WholeGame OnMonday()
    {
        // Only now the server goes by the test's clock.
        var game = new WholeGame();
        GoTo(ServerDay.BeginOf(ServerDay.Monday.AddDays(7)) + Day / 2);
        return game;
    }

    private static string Look(int stronghold) =>
        string.Join(
            ' ',
            Find<GuildWarMap>()!
                .Object.Find($"Stronghold{stronghold}")!
                .Children.Select(part => part.Name)
        );

    private static void OpenMap(WholeGame game)
    {
        OpenMail(game, each => each.MailTypes == MailConfigType.WarBegun).warBtn!.Click();
        game.Await(() => Find<UIGuildWorldMainWindow>() != null, "the map");
    }

    private static UIMailSystemContentWindow OpenMail(
        WholeGame game,
        Predicate<MailSystemItemData> isIt
    )
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Await(() => Find<UIMailTabControl>() != null, "the mail");
        var mail = DataPool.Instance.mailDataMgr.ListMailSystemData.Find(isIt);
        Find<UIMailTabControl>()!.OnSystemMailReplyClick(mail!.MailId);
        game.Run(0.5);
        return Find<UIMailSystemContentWindow>()!;
    }

    private static UIPlayerSystemWindow OpenProfile(WholeGame game)
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "UIPlayerSystem");
        return game.AwaitSeen<UIPlayerSystemWindow>();
    }

    /// <summary>The strongest ships that the game knows.</summary>
    private static int[] Build(WholeGame game, int count)
    {
        int[] fleet = [];
        game.ChangePlayer(own =>
        {
            var tables = game.Servers.Game.Tables;
            var yard = new Shipyard(tables);
            var strongest = tables.Ship().GetConfig().Values.MaxBy(ship => ship.FightCapacity)!.Id;
            fleet =
            [
                .. Enumerable
                    .Repeat(strongest, count)
                    .Select(type => yard.Build(own, type)!["ship_id"]!.ToInt32()),
            ];
        });
        return fleet;
    }

    private static void Found(WholeGame game)
    {
        new GuildRequest().Create("Anna's", 1, "ANN", 1, 0, 1);
        game.Await(() => DataPool.Instance.roleDataMgr.GuildID != 0, "the guild");
        GuildEntry.Load(() => { });
    }

    private static void Muster(WholeGame game, int[] fleet)
    {
        UIGuildMyFleetWindow.Open();
        game.Await(() => Find<UIGuildMyFleetWindow>() != null, "the fleets");
        foreach (var (at, ship) in fleet.Index())
        {
            Find<UIGuildMyFleetWindow>()!.Add(ship);
            game.Await(
                () => DataPool.Instance.guildFleetDataMgr.GetUnionShipFleetNum(1) == at + 1,
                $"ship {at + 1}"
            );
        }
    }

    private static int Coins(Player player) => JsonUtil.GetInt32(player["role"], "union_coin", 0);

    private static T? Find<T>()
        where T : Component => World.Current.FindFirst<T>();

    private static void GoTo(long time) => ServerTime.Ahead += time - ServerTime.Now;

    /// <summary>Time passes on the server, of which the client hears with its next request.</summary>
    private static void Pass(WholeGame game, int seconds)
    {
        ServerTime.Ahead += seconds;
        Map.OnAttackInfo();
        UIGuildMyFleetWindow.Load(() => { });
        game.Run(3);
    }

    private static void Order(WholeGame game, int stronghold, int order)
    {
        Map.Choose(stronghold);
        game.Await(() => Map.Orders[order].Object.IsActive, $"an order for {stronghold}");
        Map.Orders[order].Click();
        game.Run(1);
    }
}
