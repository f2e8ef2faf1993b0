using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>From the world map into the player's own port, which raiders attack.</summary>
public sealed class EventRoadTests : IDisposable
{
    private const int Week = 7 * 86400;

    /// <summary>A Saturday in the year 2000.</summary>
    private const int Saturday = 946_728_000;

    private static HellDogWindos? Event => Find<HellDogWindos>();

    public void Dispose() => GoToToday();

    /// <summary>Moves the server's clock to the next day on which the island is open; the game has to stand, whose clock it is.</summary>
    internal static void GoToSaturday() =>
        ServerTime.Ahead = Week - (ServerTime.Now - Saturday) % Week;

    internal static void GoToToday() => ServerTime.Ahead = 0;

    [Fact]
    public void A_battery_beats_off_three_waves_and_the_third_brings_its_reward()
    {
        using var game = new WholeGame();
        Arm(game);
        Moor(game);
        game.Run(0.2);
        for (var wave = 1; wave <= 3; wave++)
        {
            Assert.False(Event!.blockImage!.IsActive);
            Event!.singleAttackBtn!.Click();
            FightItOut(game);
            Assert.Equal($"{wave}/20", Event!.NextWaveRewardDes!.Text);
        }
        var diamonds = DataPool.Instance.roleDataMgr.Diamond;
        Assert.True(Event!.blockImage!.IsActive);
        Event.reciverBtn!.Click();
        game.Await(() => DataPool.Instance.roleDataMgr.Diamond > diamonds, "the reward");
        game.Await(() => DataPool.Instance.hellDogDataMgr.rewarStateList[0] == 1, "its state");
        Assert.False(Event.blockImage.IsActive);
    }

    [Fact]
    public void A_port_fights_as_soon_as_anything_is_armed_and_hears_afterwards_what_it_lacked()
    {
        using var game = new WholeGame();
        GoToSaturday();
        game.AwaitPort();
        Change(player =>
        {
            player["role"]["level"] = 6;
            Build(player, player.NextId(), BUILD_TYPE.GUN_PLATFORM, "gun_id_list", 0);
        });
        Sail(game);
        Assert.True(Event!.singleAttackBtn!.IsIdle);
        Event.singleAttackBtn.Click();
        game.Await(
            () =>
                Find<UITipWindow>()?.TipText
                == Localization.Instance.GetString(Language.HellDOG_NOPARTAKE_TIP),
            "what is missing"
        );
        Change(player =>
        {
            var (airport, type) = (
                player.NextId(),
                ConfigManager.GetInstance().Plane().GetConfig().Keys.First()
            );
            var plane = Inventory.Add(player, Inventory.Plane, type, "build_id", airport);
            Build(player, airport, BUILD_TYPE.AIRPORT, "plane_id_list", plane["plane_id"]);
        });
        game.Run(0.5);
        Assert.False(Event.singleAttackBtn.IsIdle);
        Event.singleAttackBtn.Click();
        game.Await(
            () => game.Scene == "FightScene" && Fight.Current is { IsPaused: false },
            "the fight"
        );
        Find<FightReplayManager>()!.SendExitFightRequest();
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the defeat");
        Assert.Equal(
            Localization.Instance.GetString(Language.SIEGE_LOST_UNARMED),
            Result!.Advice!.Text
        );

        void Change(Action<Player> change)
        {
            var known = game.ChangePlayer(change);
            DataPool.Instance.buildDataMgr.Init(known["building"]);
            DataPool.Instance.roleDataMgr.Init(known["role"]);
        }

        static void Build(Player player, int id, int type, string places, JsonData? content) =>
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = id,
                    ["type"] = type,
                    ["lv"] = 1,
                    ["position"] = 155 + 7 + (122 + 2) * 350 + 1,
                    [places] = JsonData.NewArray(content),
                }
            );
    }

    [Fact]
    public void View_finds_back_from_the_empty_sea_to_the_port()
    {
        using var game = new WholeGame();
        Arm(game);
        game.Run(0.2);
        Event!.singleAttackBtn!.Click();
        game.Await(
            () => game.Scene == "FightScene" && Fight.Current is { IsPaused: false },
            "the fight"
        );
        game.Run(1);
        Assert.True(IsPortSeen());
        Find<FightReplayManager>()!.StayAt(new Vector3(200, 0, 200));
        game.Run(2);
        Assert.False(IsPortSeen());
        game.Run(10);
        Assert.True(IsPortSeen());

        static bool IsPortSeen() =>
            Fight
                .Current!.DataSources.GetBuildings(false)
                .Exists(building =>
                    Hand.Seen(building.Position) / World.Current.Drawing.ScreenSize
                        is { X: > 0 and < 1, Y: > 0 and < 1 }
                );
    }

    /// <summary>Leads a player who may defend the island there, on a day when it is open, and gives it a battery.</summary>
    private static void Arm(WholeGame game)
    {
        GoToSaturday();
        game.AwaitPort();
        var player = Assert.Single(game.Servers.Game.Players.All);
        player["role"]["level"] = 6;
        DataPool.Instance.roleDataMgr.Init(player["role"]);
        Sail(game);
        AddBattery(game);
    }

    /// <summary>Taps the event's island on the map.</summary>
    private static void Sail(WholeGame game)
    {
        if (game.Scene != "ResIslandScene")
            SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        game.Await(
            () => game.Scene == "ResIslandScene" && DataPool.Instance.hellDogDataMgr.isOpen,
            "the map"
        );
        game.Run(1.5);
        Find<UIResIslandMainWindow>()!.FlyTo("Ocean/Building/HellDog_Island", 0.1f);
        game.Run(0.5);
        new Hand(game).Tap(game.Core.World.Find("Ocean/Building/HellDog_Island")!.Position);
        game.Await(() => Event != null, "the event");
        game.Run(0.5);
    }

    /// <summary>Builds a battery with a gun of its own, on the server and here.</summary>
    internal static void AddBattery(WholeGame game)
    {
        var known = game.ChangePlayer(player =>
        {
            var building = player.NextId();
            var type = ConfigManager.GetInstance().BuildEquip().GetItem(1)!.GunType;
            var gun = Inventory.Add(player, Inventory.Gun, type, "build_id", building);
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = building,
                    ["type"] = BUILD_TYPE.GUN_PLATFORM,
                    ["lv"] = 3,
                    ["position"] = 155 + 7 + (122 + 2) * 350 + 1,
                    ["gun_id_list"] = JsonData.NewArray(gun["gun_id"]),
                }
            );
        });
        DataPool.Instance.buildDataMgr.Init(known["building"]);
    }

    /// <summary>Two naval bases on one island, each with a ship.</summary>
    private static void Moor(WholeGame game) =>
        game.ChangePlayer(player =>
        {
            foreach (var ship in player["ship"]["ship_list"]!.Items.Take(2))
                player["building"]["build_list"]!.Add(
                    new JsonData
                    {
                        ["build_id"] = player.NextId(),
                        ["type"] = BUILD_TYPE.MILITARY_AIRPORT,
                        ["lv"] = 3,
                        ["position"] = player["building"]["build_list"]![0]!["position"],
                        ["ship_id_list"] = JsonData.NewArray(ship["ship_id"]),
                    }
                );
        });

    private static void CheckBerths(Fight fight)
    {
        var ships = fight.DataSources.GetShips(false);
        var post = fight.DataSources.GetBuildings(false)[0];
        Assert.True(ships.Count is 1 or 2, $"{ships.Count} ships");
        Assert.All(ships, ship => Assert.InRange(ship.GetDistance(post), 100, 900));
        if (ships.Count == 2)
            Assert.True(ships[0].GetDistance(ships[1]) > 60);
    }

    private static void FightItOut(WholeGame game)
    {
        game.Await(
            () => game.Scene == "FightScene" && Fight.Current is { IsPaused: false },
            "the first step"
        );
        var fight = Fight.Current!;
        CheckBerths(fight);
        for (var seconds = 0; seconds < 320 && !fight.IsPaused && Result == null; seconds++)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        game.Await(() => Result is { IsActiveAndEnabled: true }, "the result");
        Assert.Empty(fight.DataSources.GetShips(true));
        game.Run(0.5);
        Result!.BackBtn!.Click();
        game.Await(() => game.Scene == "ResIslandScene", "the map after the fight");
        game.Await(() => Event != null, "the event behind the fight");
        game.Run(0.5);
    }

    private static T? Find<T>()
        where T : class => World.Current.FindFirst<T>();

    private static UICompleteWindow? Result =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>();
}
