using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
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
        ChooseSailors(ashore);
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
    public void Ashore_a_captain_keeps_a_skill_learns_others_and_rises_and_five_sailors_leave()
    {
        RecruitUntilCaptainIsFree();
        RecruitTen(UICommandRecruteWindown.DrawCardType.LowerTen);
        UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostAshore");
        var panel = game.AwaitSeen<UICommPostInfoControl>();
        game.Run(0.5);
        var captain = DataPool.Instance.captainDataMgr.GetCaptainItemData(
            panel.CaptainInfo.StaffId
        )!;
        // With the third star he has two skills for fights, of which one can stay.
        game.ChangePlayer(player =>
        {
            var kept = player["captain"]["captain_list"]!.Items.Single(each =>
                each["captain_id"]!.ToInt32() == captain.CaptainId
            );
            kept["chip"] = 1000;
        });
        Give("medal", 100_000);
        for (var star = 2; star <= 3; star++)
        {
            new CaptainUpgradeRequest().UpStar(captain.CaptainId);
            game.Await(() => captain.StarNum == star, "a star");
        }
        game.Run(0.5);
        int[] before = [.. captain.ListCaptainBuff];
        var skills = panel.ListSkills.ToArray();
        Assert.Equal(before, skills.Select(cell => cell.SkillId));
        var locked = Array.FindIndex(before, CaptainItemData.CanReplace);
        hand.Tap(skills[locked].Button_SkillInfoBtn);
        hand.Tap(game.AwaitSeen<UICommPostBuffInfoWindow>().btnClick);
        game.Await(() => skills[locked].IsLock, "the lock");
        game.Run(0.3);

        hand.Tap(panel.btnSkillReset);
        game.Await(() => !captain.ListCaptainBuff.SequenceEqual(before), "other skills");
        for (var i = 0; i < before.Length; i++)
        {
            var stays = i == locked || !CaptainItemData.CanReplace(before[i]);
            Assert.Equal(stays, captain.ListCaptainBuff[i] == before[i]);
            Assert.True(skills[i].RefreshEffect!.IsActive);
        }

        game.Run(0.5);
        var level = captain.CaptainLv;
        hand.Tap(panel.btnUpgrade);
        hand.Tap(game.AwaitSeen<UICommPostUpgradeWindow>().btnConfirmUp);
        game.Await(() => captain.CaptainLv == level + 1, "the next level");
        game.Await(
            () => game.Core.World.FindFirst<UICommPostUpgradeWindow>() == null,
            "the end of the comparison"
        );
        Assert.NotNull(game.Core.World.FindFirst<UICommPostWindow>());

        var sailors = DataPool.Instance.sailorDataMgr.ListSailorItem;
        var count = sailors.Count;
        ChooseSailors(game.AwaitSeen<UICommPostWindow>());
        Assert.False(panel.btnUpgrade!.IsInteractable);
        hand.Tap(game.AwaitSeen<UICommPostWindow>().btnBatchDismiss);
        var many = game.AwaitSeen<UICommandPostBatchDismissWindow>();
        game.Run(0.3);
        foreach (var cell in many.people!.Object.GetAllInChildren<UICommPostListCell>().Take(5))
            cell.OnCellClick();
        hand.Tap(many.btnDismiss);
        hand.Tap(game.AwaitSeen<UICommandPostDismissPopUpsWindow>().btnConfirmDismiss);
        game.Await(() => sailors.Count == count - 5, "five sailors to leave");
    }

    [Fact]
    public void Whoever_taps_twice_by_mistake_recruits_once_and_pays_for_nobody_after_the_free_one()
    {
        game.AwaitPort();
        game.Run(2);
        Give("diamond", 1000);
        var sailors = DataPool.Instance.sailorDataMgr.ListSailorItem;
        var count = sailors.Count;
        var offices = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit")!
            .Get<UICommandRecruteWindown>()!;
        game.Run(1);
        Assert.True(offices.lowerSingleBtn!.Object.Find("FreeDes")!.IsActive);
        Recruit(offices.lowerSingleBtn);
        Assert.Equal((1, 1000), (sailors.Count - count, DataPool.Instance.roleDataMgr.Diamond));
        Recruit(offices.lowerTenBtn!);
        Assert.Equal((11, 550), (sailors.Count - count, DataPool.Instance.roleDataMgr.Diamond));

        // Who can't pay is told; the silver office asks the server all the same.
        Give("diamond", 10);
        offices.higherTenBtn!.Click();
        Assert.True(offices.higherTenBtn.IsInteractable);
        game.Run(0.5);
        offices.lowerTenBtn!.Click();
        Assert.False(offices.lowerTenBtn.IsInteractable);
        game.Await(() => offices.lowerTenBtn.IsInteractable, "the refusal");
        Assert.Equal((11, 10), (sailors.Count - count, DataPool.Instance.roleDataMgr.Diamond));

        void Recruit(Button button)
        {
            hand.TapTwice(button, 0.4);
            hand.Tap(game.AwaitSeen<UICommandRecruitResult>().popObject);
            game.Run(1);
        }
    }

    [Fact]
    public void The_older_office_draws_three_cards_and_no_second_time_before_they_lie_there()
    {
        game.AwaitPort();
        game.Run(2);
        Give("diamond", 1000);
        var office = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommPostRecruit")!
            .Get<UICommPostRecruitWindow>()!;
        game.Run(0.5);
        hand.Tap(office.btnThree);
        Assert.False(office.btnInLottery!.IsInteractable);
        game.Await(
            () => office.btnInLottery.Object.IsActiveInTree && office.btnInLottery.IsInteractable,
            "three cards"
        );
        Assert.All(office.threeCards, card => Assert.NotEqual(0, card.Quailty));
        Assert.Equal(600, DataPool.Instance.roleDataMgr.Diamond);

        // A refusal leaves nothing locked.
        Give("diamond", 0);
        DataPool.Instance.roleDataMgr.Init(new JsonData { ["diamond"] = 1000 });
        office.btnInLottery.Click();
        Assert.False(office.btnThree!.IsInteractable);
        game.Await(() => office.btnThree.IsInteractable, "the refusal");
    }

    [Fact]
    public void A_recruited_captain_takes_over_a_ship()
    {
        RecruitUntilCaptainIsFree();
        var captains = DataPool.Instance.captainDataMgr;
        var ship = DataPool.Instance.shipDataMgr.ListShipItem[0];
        var former = ship.Captain;
        ShipCare.FitOut(ship.ShipId, null, WayBack.Here());
        game.Await(
            () => game.Core.World.FindFirst<UIShipDisposition>()?.CanChangeShip == true,
            "the dock"
        );
        game.Run(1);
        hand.Tap(game.AwaitSeen<UIShipDisposition>().MiddleObject!.GetInChildren<Button>());
        var page = game.AwaitSeen<UIShipDispositionDetail>();
        hand.Tap(page.TableView!.Object.GetInChildren<UIShipDispositionDetailCell>()!.Button);
        hand.Tap(
            game.AwaitSeen<UICommandPostCaptainInfoNew>().Image_ButtonPar.GetInChildren<Button>()
        );
        game.Await(() => ship.Captain != former, "the new captain");
        Assert.Equal(ship.ShipId, captains.GetCaptainItemData(ship.Captain)!.ShipID);
    }

    private void ChooseSailors(UICommPostWindow ashore)
    {
        var kinds = ashore.bottomControl!;
        hand.Tap(kinds.btnType);
        hand.Tap(kinds.typeControl!.listButton[1]);
        game.Run(0.5);
        Assert.Equal((StaffType.Sailor, false), (ashore.NowType, kinds.isTypePanelShow));
    }

    /// <summary>Gives the player so much, and lets his client know.</summary>
    private void Give(string what, int amount)
    {
        game.ChangePlayer(player => player["role"][what] = amount);
        DataPool.Instance.roleDataMgr.Init(new JsonData { [what] = amount });
    }

    private void RecruitUntilCaptainIsFree()
    {
        game.AwaitPort();
        game.Run(2);
        Give("diamond", 100_000);
        while (DataPool.Instance.captainDataMgr.ListCaptainId().Count == 0)
            RecruitTen(UICommandRecruteWindown.DrawCardType.HigherTen);
    }

    private void RecruitTen(int box)
    {
        var isAnswered = false;
        new SailorRecruitRequest { OnSuccess = _ => isAnswered = true }.Recruit(
            new JsonData { ["box_id"] = box }
        );
        game.Await(() => isAnswered, "ten recruits");
        game.Run(0.3);
    }
}
