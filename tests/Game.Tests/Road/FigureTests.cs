using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.Tests.Chance.Rules;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Game.Tests.Road;

/// <summary>What windows tell of a thing, held against what it is worth to the server.</summary>
public sealed class FigureTests : IDisposable
{
    private const int Battery = 9001;
    private const int Airport = 9002;
    private const int SailorsLoad = 41;

    /// <summary>Two days and five and a half hours: what passes in the test doesn't change how it is told.</summary>
    private const int LongResearch = 192_600;

    private readonly WholeGame game = new();

    private Player player = null!;

    private ConfigManager Tables => game.Servers.Game.Tables;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Windows_tell_what_things_are_worth_to_the_server()
    {
        game.AwaitPort();
        player = game.ChangePlayer(Furnish);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        Assert.Empty(new SumsAgree().InPort(game));

        var ship = player["ship"]["ship_list"]![0]!;
        var worth = new ShipSums(Tables, player).Count(ship)!;
        var port = new GuardedPort(game.Servers.Game, player).Defend(new FightShips(Tables));
        var guns = Arms(BUILD_TYPE.GUN_PLATFORM, "gun_list");
        var planes = Arms(BUILD_TYPE.AIRPORT, "plane_list");
        var sailor = DataPool.Instance.sailorDataMgr.ListSailorItem.First(each =>
            Tables.SailorLevel().GetItem(each.SailorType)!.Load > 0
        );
        (string Figure, Func<string> Shown, double Known)[] figures =
        [
            (
                "an improved gun's power, ashore",
                () =>
                {
                    UIMainWindow.Enter(BUILD_TYPE.GUN_PLATFORM, Battery);
                    game.AwaitSeen<UIFortWindow>().SetFortGun(GunAshore(0), false);
                    return Row(
                        game.AwaitSeen<UICommandPostEquipShipInfoNew>(),
                        Localization.Instance.GetString(Language.COMMAND_ABILITY_POWER)
                    );
                },
                guns[0].Int("power")
            ),
            (
                "a battery's worth",
                () =>
                {
                    UIMainWindow.Enter(BUILD_TYPE.GUN_PLATFORM, Battery);
                    return game.AwaitSeen<UIFortWindow>().infoControl!.fightCapacity!.Text;
                },
                guns.Sum(gun => Tables.Gun().GetItem(gun.Int("type"))!.FightCapacity)
            ),
            (
                "an improved plane's power, ashore",
                () =>
                {
                    UIMainWindow.Enter(BUILD_TYPE.AIRPORT, Airport);
                    game.AwaitSeen<UIAirportWindow>()
                        .OnCellClick(
                            DataPool.Instance.buildDataMgr.GetBuildItemById(Airport)!.ListPlane[0],
                            false
                        );
                    return Row(
                        game.AwaitSeen<UICommandPostEquipShipInfoNew>(),
                        Localization.Instance.GetString(Language.COMMAND_ABILITY_POWER)
                    );
                },
                planes[0].Int("power")
            ),
            (
                "the power of a battery's guns",
                () =>
                {
                    var info = game.AwaitSeen<UIMainWindow>()
                        .Object.GetInChildren<UIMainBuildInfoControl>(inactive: true)!;
                    (info.BuildId, info.BuildType) = (Battery, BUILD_TYPE.GUN_PLATFORM);
                    info.InitBuildInfo();
                    return Row(info, Localization.Instance.GetString(Language.DAMAGE_SEA));
                },
                guns.Sum(gun => gun.Int("power"))
            ),
            (
                "a sailor's load",
                () =>
                {
                    UICommandPostDataCtrl.OpenSailor()!.SetSailorDataNew(sailor, null, null);
                    return Row(
                        game.AwaitSeen<UICommandPostSaillorInfoNew>(),
                        ConfigAbilityInForService.Instance.GetNameById(SailorsLoad)
                    );
                },
                Tables.SailorLevel().GetItem(sailor.SailorType)!.Load
            ),
            (
                "what a ship's guns do to ships",
                () => Page(ship).items[4].Num!.Text,
                worth.Total.SeaAttack
            ),
            (
                "what a ship carries",
                () => Page(ship).TonnageValue!.Text.Split('/')[0],
                worth.CarriedLoad
            ),
        ];
        foreach (var (figure, shown, known) in figures)
        {
            Assert.Equal($"{figure}: {known}", $"{figure}: {Number(shown())}");
            while (UIManager.Instance.GetTopWndName() != "uimain")
            {
                UIManager.Instance.PopWindow();
                game.Run(0.6);
            }
        }

        UIManager.Instance.PushWindow(AssetFamilyName.UITACTICALCENTER, "UITechnologyCenter");
        var research = game.AwaitSeen<UITechnologyCenterDevelopment>();
        Assert.Equal(
            Timestamp.ToTimeString(
                player["technology_info"]["technology_current_upgrade"].Int("up_end_time")
                    - (int)ServerTime.Now,
                0
            ),
            research.TimeValue!.Text
        );

        IReadOnlyList<JsonData> Arms(int building, string list) =>
            port.Buildings.Single(each => each.Int("type") == building)[list]!.Items;
    }

    /// <summary>
    /// Gives him a battery with an improved gun and a plain one, a research under way, and all cards, of which every other one has run out.
    /// </summary>
    private void Furnish(Player player)
    {
        var type = Tables
            .Gun()
            .GetItems()
            .First(row => row is { GunPosition: 1, AttackType: 1, Power: > 100 })
            .Id;
        var guns = JsonData.NewArray();
        foreach (var level in new[] { 10, 0 })
        {
            var gun = Inventory.Add(player, Inventory.Gun, type, "build_id", Battery);
            gun["transform"]!["lv"] = level;
            guns.Add(gun["gun_id"]!);
        }
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = Battery,
                ["type"] = BUILD_TYPE.GUN_PLATFORM,
                ["lv"] = 1,
                ["position"] = 0,
                ["gun_id_list"] = guns,
            }
        );
        var plane = Inventory.Add(
            player,
            Inventory.Plane,
            Tables.Plane().GetItems().First(row => row.Power > 100).Id,
            "build_id",
            Airport
        );
        plane["transform"]!["lv"] = 10;
        player["building"]["build_list"]!.Add(
            new JsonData
            {
                ["build_id"] = Airport,
                ["type"] = BUILD_TYPE.AIRPORT,
                ["lv"] = 1,
                ["position"] = 0,
                ["plane_id_list"] = JsonData.NewArray(plane["plane_id"]!),
            }
        );
        player["technology_info"]["technology_current_upgrade"] = new JsonData
        {
            ["technology_type"] = TechnologyType.Chaser,
            ["technology_id"] = 64000,
            ["lv"] = 1,
            ["up_end_time"] = ServerTime.Now + LongResearch,
            ["need_time"] = LongResearch,
        };
        player["role_shop"]["roleshop_card_list"] = Cards(Tables.RoleShop().GetItems());
        player["role"]["month_card_list"] = Cards(Tables.MonthlyCard().GetItems());
    }

    private static JsonData Cards(IEnumerable<ConfigItem> rows) =>
        JsonData.NewArray(
            rows.Select(
                (row, at) =>
                    new JsonData
                    {
                        ["card_id"] = row.Id,
                        ["end_time"] = ServerTime.Now + (at % 2 == 0 ? LongResearch : -1),
                    }
            )
        );

    private int GunAshore(int place) =>
        DataPool.Instance.buildDataMgr.GetBuildItemById(Battery)!.GunList[place];

    private UIShipDispositionDetail Page(JsonData ship)
    {
        var page = UIShipDispositionDetail.Open(ship.Int("ship_id"), FittingKind.MainGuns)!;
        game.Run(0.5);
        return page;
    }

    /// <summary>The value that stands beside a name.</summary>
    private static string Row(Component window, string name)
    {
        var title = window.Object.GetAllInChildren<Label>(true).Find(label => label.Text == name);
        Assert.True(title != null, $"{name} in {window}");
        Label? value = null;
        for (var row = title.Object.Parent; value == null; row = row.Parent)
            value = row!
                .GetAllInChildren<Label>(true)
                .Find(label => label != title && label.Text.Any(char.IsDigit));
        return value.Text;
    }

    private static double Number(string text) =>
        double.Parse(text.Replace(",", ""), CultureInfo.InvariantCulture);
}
