using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>How a player comes by his crew.</summary>
public sealed class CrewRoadTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public CrewRoadTests() => hand = new Hand(game);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_recruits_in_the_command_post_and_promotes_his_captain()
    {
        game.AwaitPort();
        game.Run(2);
        var (captains, sailors) = (
            DataPool.Instance.captainDataMgr.ListCaptainItem,
            DataPool.Instance.sailorDataMgr.ListSailorItem
        );
        var people = captains.Count + sailors.Count;
        var main = game.AwaitSeen<UIMainWindow>();
        main.SetSelectBuild(
            main.BuildLoader!.GetBuildByType(BUILD_TYPE.COMMAND_POST).First(),
            true
        );
        game.Run(1);
        hand.Tap(game.AwaitSeen<SelectBuildPanel>().btnBuildEnter);
        hand.Tap(game.AwaitSeen<UICommandPostTabControl>().recruitBtn);

        var offices = game.AwaitSeen<UICommandRecruteWindown>();
        Recruit(offices.higherSingleBtn);
        Assert.Equal(2, captains.Count);
        Recruit(offices.lowerSingleBtn);
        people++;
        Assert.Equal(people + 1, captains.Count + sailors.Count);
        game.Await(
            () => offices.lowerTime!.Object.IsActive,
            "the time until somebody is free again"
        );
        UIManager.Instance.PopWindow();
        game.Run(0.5);

        hand.Tap(game.AwaitSeen<UICommandPostTabControl>().AshoreBtn);
        var ashore = game.AwaitSeen<UICommPostWindow>();
        ashore.OnStaffTpyeChange(StaffType.Sailor);
        game.Run(1);
        const int Medals = 100_000;
        game.ChangePlayer(player => player["role"]["medal"] = Medals);
        hand.Tap(ashore.infoControl!.btnDissolve);
        hand.Tap(game.AwaitSeen<UICommandPostDismissPopUpsWindow>().btnConfirmDismiss);
        game.Await(
            () => captains.Count + sailors.Count == people,
            "the sailor who was let go to leave"
        );
        Assert.True(DataPool.Instance.roleDataMgr.Medal > Medals);
        UIManager.Instance.PopWindow();
        game.Run(0.5);

        var first = DataPool.Instance.captainDataMgr.ListOrderCaptainItem[0];
        game.ChangePlayer(player => player["role"]["medal"] = (int)first.CaptainCuttrnyTotalExp);
        hand.Tap(game.AwaitSeen<UICommandPostCell>().peopleBtn);
        var info = game.AwaitSeen<UICommandPostCaptainInfo>();
        var level = first.CaptainLv;
        hand.Tap(info.BtnLevelUpPanel);
        hand.Tap(info.levelUpBtn);
        game.Await(() => first.CaptainLv > level, "the next level");
        game.Run(0.3);
        UIManager.Instance.PopWindow();
        game.Run(0.5);
        // That took all medals.
        Assert.DoesNotContain(
            game.Core.World.FindAll<UICommandPostCell>(),
            cell => cell.redTip!.IsActive
        );

        void Recruit(Button? one)
        {
            hand.Tap(one);
            hand.Tap(game.AwaitSeen<UICommandRecruitResult>().popObject);
        }
    }

    [Fact]
    public void A_recruited_captain_takes_over_a_ship()
    {
        game.AwaitPort();
        game.Run(2);
        var captains = DataPool.Instance.captainDataMgr;
        game.ChangePlayer(player => player["role"]["diamond"] = 100_000);
        while (captains.ListCaptainId().Count == 0)
        {
            var isAnswered = false;
            new SailorRecruitRequest { OnSuccess = _ => isAnswered = true }.Recruit(
                new JsonData { ["box_id"] = UICommandRecruteWindown.DrawCardType.HigherTen }
            );
            game.Await(() => isAnswered, "ten recruits");
            game.Run(0.3);
        }
        var ship = DataPool.Instance.shipDataMgr.ListShipItem[0];
        var former = ship.Captain;
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(
            () => game.Core.World.FindFirst<UIShipDisposition>()?.CanChangeShip == true,
            "the dock"
        );
        game.Run(1);
        hand.Tap(game.AwaitSeen<UIShipDisposition>().LeftBtnsObj!.GetInChildren<Button>());
        var page = game.AwaitSeen<UIShipDispositionDetail>();
        hand.Tap(page.TableView!.Object.GetInChildren<UIShipDispositionDetailCell>()!.Button);
        hand.Tap(
            game.AwaitSeen<UICommandPostCaptainInfoNew>().Image_ButtonPar.GetInChildren<Button>()
        );
        game.Await(() => ship.Captain != former, "the new captain");
        Assert.Equal(ship.ShipId, captains.GetCaptainItemData(ship.Captain)!.ShipID);
    }
}
