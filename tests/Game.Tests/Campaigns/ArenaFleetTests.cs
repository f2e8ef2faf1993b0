using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Campaigns;

/// <summary>The arena's windows without a server.</summary>
public sealed class ArenaFleetTests : IDisposable
{
    private readonly WindowGame game = new();

    public ArenaFleetTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    private static ArenaDataManager Arena => DataPool.Instance.arenaDataMgr;

    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1.00K")]
    [InlineData(1_234_560, "1,234.56K")]
    public void Points_are_short(int score, string text) =>
        Assert.Equal(text, new ArenaBaseInfo(new JsonData { ["score"] = score }).GetScore());

    /// <summary>Each step pays once, so a fall brings none back.</summary>
    [Theory]
    [InlineData(2, 30, 0, 0)]
    [InlineData(2, 30, 2, 30)]
    [InlineData(3, 60, 2, 30)]
    public void The_next_reward_lies_above_the_best_place(int section, int place, int best, int at)
    {
        var info = new ArenaBaseInfo(
            new JsonData
            {
                ["section"] = section,
                ["section_rankings"] = place,
                ["max_section"] = best,
                ["max_section_rankings"] = at,
            }
        );
        Assert.Equal(
            Localization.Instance.GetStringFormat(
                Language.ARENA_RECORD_TIP,
                ArenaBaseInfo.NameOf(2),
                20
            ),
            info.GetNextAvalableRewardTip()
        );
    }

    /// <summary>Whoever attacked and whoever won, the player reads what it means for him.</summary>
    [Theory]
    [InlineData(true, true, true, Language.ARENA_RECORD_WIN_RESULT)]
    [InlineData(true, false, false, Language.ARENA_CHALLENGE_FAIL)]
    [InlineData(false, true, false, Language.ARENA_RECORD_LOST_RESULT)]
    [InlineData(false, false, true, Language.ARENA_CHALLENGE_FAIL)]
    public void A_record_tells_of_the_player(bool isAttack, bool isAttackWon, bool isWon, int text)
    {
        var record = new ArenaRecordData(
            new JsonData
            {
                ["atk_gcid"] = isAttack ? 70L : 5L,
                ["def_gcid"] = isAttack ? 5L : 70L,
                ["is_challenge_success"] = isAttackWon,
                ["atk_section"] = isAttack ? 9 : 1,
                ["def_section"] = isAttack ? 1 : 9,
            }
        );
        record.Init(70);
        Assert.Equal(isWon, record.playerWin);
        var last = ArenaBaseInfo.NameOf(6);
        Assert.Equal(
            Localization.Instance.GetStringFormat(text, last, 0),
            record.GetResultString()
        );
    }

    [Fact]
    public void Records_are_in_order_and_get_their_replays()
    {
        Arena.SetRecordData([Record("b", 2), Record("", 3), Record("a", 1)]);
        Arena.AddRecordData(Record("c", 0));
        Arena.SetRecordDataDic("a", "there");
        Arena.SetRecordDataDic("", "nowhere");
        Assert.Equal(["c", "a", "b", ""], Arena.list.Select(record => record.replay_id));
        Assert.Equal(["", "there", "", ""], Arena.list.Select(record => record.replay_url));

        static ArenaRecordData Record(string replay, int hour) =>
            new(
                new JsonData
                {
                    ["replay_id"] = replay,
                    ["create_time"] = $"2026-05-01 0{hour}:00:00",
                }
            );
    }

    [Theory]
    [InlineData("1:1 9:2", false)]
    [InlineData("9:2 1:1", false)]
    [InlineData("1:1", true)]
    [InlineData("1:1 8:2", true)]
    [InlineData("1:2 9:1", true)]
    public void A_fleet_has_changed_when_a_ship_stands_elsewhere(string known, bool isChanged)
    {
        WindowSamples.GiveShips(fleet: 0);
        var group = new ShipGroupData(Read("1:1 9:2"));
        UICompetitionWindow.groupData = [Read(""), Read(known)];
        Assert.Equal(isChanged, UICompetitionWindow.IsGroupChange([group], isAttack: false));

        static ServerShipGroupData Read(string ships) =>
            new()
            {
                ship_list =
                [
                    .. ships
                        .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                        .Select(ship => ship.Split(':').Select(int.Parse).ToArray())
                        .Select(ship => new ServerShipFleetData(ship[0], ship[1])),
                ],
            };
    }

    /// <summary>While one of its ships was fitted out in the dock, another one was given for her.</summary>
    [Fact]
    public void A_ship_that_is_gone_leaves_the_changed_fleet()
    {
        WindowSamples.GiveShips(fleet: 0);
        var ships = DataPool.Instance.shipDataMgr;
        var (kept, gone) = (ships.ListShipItem[0].ShipId, ships.ListShipItem[1].ShipId);
        UICompetitionWindow.groupData = [new ServerShipGroupData()];
        Arena.Draft = new ShipGroupData(
            new ServerShipGroupData
            {
                ship_list = [new ServerShipFleetData(1, kept), new ServerShipFleetData(2, gone)],
            }
        );
        ships.Init(JsonData.Parse($$"""{"ship_list":[{"ship_id":{{gone}},"del":true}]}"""));
        var window = OpenFleet();
        Assert.True(window.IsInFleet(kept));
        Assert.False(window.IsInFleet(gone));
    }

    /// <summary>A tenth ship finds no place; a fleet that weighs too much is neither sent nor left by mistake.</summary>
    [Fact]
    public void A_full_or_heavy_fleet_says_so()
    {
        WindowSamples.GiveShips(fleet: 0);
        var ships = DataPool.Instance.shipDataMgr.ListShipItem;
        UICompetitionWindow.groupData =
        [
            new ServerShipGroupData
            {
                ship_list =
                [
                    .. ships
                        .Take(9)
                        .Select((ship, at) => new ServerShipFleetData(at + 1, ship.ShipId)),
                ],
            },
        ];
        var window = OpenFleet();
        var isSaved = false;
        window.SaveFleet(() => isSaved = true);
        Assert.False(isSaved);
        Assert.Contains(Text(Language.MAX_TONNAGE).Split("{0}")[1], Told());
        window.ButtonGoFleet(ships[0]);
        Assert.Contains(Text(Language.FORMATION_SHIP_USED), Told());
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":1,"type":10001,"lv":30}]}""")
        );
        game.Core.Step(0.1);
        game.Core.Step(0.1);
        window.ButtonGoFleet(ships.Skip(9).First(ship => !ship.IsNotWeapon()));
        Assert.Contains(Text(Language.FLEETSHIP_FULL), Told());

        string Text(int id) => Localization.Instance.GetString(id);
        string Told()
        {
            var told = "";
            for (var i = 0; i < 40; i++)
            {
                game.Core.Step(0.1);
                told += World.Current.FindFirst<UITipWindow>()?.TipText;
            }
            return told;
        }
    }

    [Fact]
    public void The_strip_lists_the_kind_that_is_chosen_above_it()
    {
        WindowSamples.GiveShips(fleet: 0);
        UICompetitionWindow.groupData = [new ServerShipGroupData()];
        var bar = OpenFleet().Ships!;
        var ships = DataPool.Instance.shipDataMgr;
        Assert.Equal(
            ships.ListShipItem.Count,
            bar.listControl!.shipFleetListBase!.ListShipType.Count
        );
        game.Click(bar.typeControl!.Object.Find("Carrier")!.Get<Button>());
        Assert.Equal(
            ships.GetShipDataList(ShipType.AircraftCarrier).Select(ship => ship.ShipId),
            bar.listControl.shipFleetListBase.ListShipType
        );
    }

    [Fact]
    public void The_strip_begins_anew_with_each_ship_and_one_that_is_refused_keeps_her_buttons()
    {
        WindowSamples.GiveShips(fleet: 0);
        UICompetitionWindow.groupData = [new ServerShipGroupData()];
        var window = OpenFleet();
        var strip = window.Ships!.listControl!.tableView!;
        var light = window
            .Ships.listControl.shipFleetListBase!.ListShipType.Select((ship, at) => (ship, at))
            .Last(one =>
                !DataPool.Instance.shipDataMgr.GetShipItemData(one.ship)!.IsNotWeapon()
                && ShipDataInfoManager.Instance.GetNowShipLoad(one.ship) < 2000
            );
        Assert.True(light.at > 3);
        Go();
        Assert.True(window.IsInFleet(light.ship));
        Assert.Equal(0, strip.ScrollX);
        var refused = Go();
        Assert.NotEqual(0, strip.ScrollX);
        Assert.True(refused.buttonPanel!.IsActive);

        UICompetitionFleetCell Go()
        {
            strip.ScrollX = strip.GetScrollXForColumn(light.at, true);
            game.Run(0.1);
            var cell = (UICompetitionFleetCell)strip.GetCellColumn(light.at)!;
            Assert.False(cell.buttonPanel!.IsActive);
            cell.OnClickbtnShipInfo();
            cell.OnClickGoButton();
            game.Run(0.1);
            return cell;
        }
    }

    private UICompetitionShipFleetWindow OpenFleet()
    {
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_ARENAFLEET, false);
        UICompetitionShipFleetWindow? window = null;
        game.Core.StepUntil(() =>
            (window = World.Current.FindFirst<UICompetitionShipFleetWindow>()) != null
        );
        game.Core.Step(0.5);
        return window!;
    }
}
