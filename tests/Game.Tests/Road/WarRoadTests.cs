using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>A week of war: a fleet, a corps, an attack, its film, the end and the coins.</summary>
public sealed class WarRoadTests : IDisposable
{
    private const int Day = 86400;

    /// <summary>A neutral stronghold beside the own ones.</summary>
    private const int Target = 4;

    public WarRoadTests() => GoTo(ServerDay.BeginOf(ServerDay.Monday.AddDays(7)) + Day / 2);

    private static UIGuildWorldMainWindow Map => Find<UIGuildWorldMainWindow>()!;

    public void Dispose() => ServerTime.Ahead = 0;

    [Fact]
    public void A_player_takes_a_stronghold_watches_the_fight_and_is_paid()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var server = game.Servers.Game;
        var player = Assert.Single(server.Players.All);
        int[] fleet = [];
        game.ChangePlayer(own =>
        {
            var yard = new Shipyard(server.Tables);
            var strongest = server
                .Tables.Ship()
                .GetConfig()
                .Values.MaxBy(ship => ship.FightCapacity)!
                .Id;
            fleet =
            [
                .. Enumerable
                    .Repeat(strongest, 5)
                    .Select(type => yard.Build(own, type)!["ship_id"]!.ToInt32()),
            ];
        });
        new GuildRequest().Create("Anna's", 1, "ANN", 1, 0, 1);
        game.Await(() => DataPool.Instance.roleDataMgr.GuildID != 0, "the guild");
        GuildEntry.Load(() => { });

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
        UIManager.Instance.PopWindow();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_GUILDMAIN, false);
        game.Await(() => Find<UIGuildWorldMainWindow>() != null, "the map");
        game.Await(() => Map.Score!.Text == "3 : 3", "the strongholds");

        Order(game, 2, 0);
        Pass(game, 61);
        Order(game, 2, 0);
        game.Run(0.5);
        Map.Orders[0].Click();
        game.Await(() => DataPool.Instance.guildCorpsDataMgr.HasCorps, "the corps");
        Pass(game, Day);
        Order(game, Target, 0);
        game.Await(() => DataPool.Instance.guildCorpsDataMgr.AttackData != null, "the attack");
        Pass(game, 301);
        game.Await(() => Map.Score!.Text.StartsWith('4'), "the victory");

        var report = server.Guilds.Of(player)!.State["war"]!["last_report"]!.ToInt32();
        GuildFightReplay.Play(report, WayBack.Here());
        game.Await(() => Find<UnionFightController>() != null, "the film");
        game.Await(() => Find<UnionFightController>()!.Seconds > 3, "its first shots");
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
        game.Await(() => Find<UIGuildWorldMainWindow>() != null, "the map again");

        var coins = Coins(player);
        Pass(game, 3 * Day);
        game.Await(() => Coins(player) > coins, "the coins");
        game.Await(() => !Map.Time!.Text.Contains(':'), "the result");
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
