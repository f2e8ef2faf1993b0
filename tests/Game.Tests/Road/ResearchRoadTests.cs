using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Tests.Road;

/// <summary>What a player learns in his research institute.</summary>
public sealed class ResearchRoadTests : IDisposable
{
    private const int StrongerHulls = 64000;
    private const int DamageControl = 11400;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ResearchRoadTests()
    {
        hand = new Hand(game);
        game.AwaitPort();
        game.ChangePlayer(player =>
            player["building"]["build_list"]!.Add(
                new JsonData
                {
                    ["build_id"] = 9000,
                    ["type"] = BUILD_TYPE.TECHNOLOGY_CENTER,
                    ["lv"] = 3,
                    ["position"] = 0,
                }
            )
        );
        Data.buildDataMgr.Init(
            JsonData.Parse("""{"build_list":[{"build_id":9000,"type":10015,"lv":3}]}""")
        );
        game.Run(1);
        UIMainBuildListCountDownControl.OnToSkillStuyClick();
    }

    /// <summary>The server hasn't answered yet when he taps the other button that ends it.</summary>
    [Fact]
    public void Two_taps_on_stored_time_pay_no_diamonds()
    {
        Find<UITechnologyCenterWindow>().OnCellAction(TechnologyType.Chaser);
        hand.Tap(Item(StrongerHulls));
        var info = Find<UiTechnologyInfo>();
        hand.Tap(info.DevelopmentBtn);
        game.Await(
            () => Data.technologyDataMgr.GetUpgradeingID() == StrongerHulls,
            "the research under way"
        );
        game.ChangePlayer(player =>
            (player["role"]["government_accelerate_time"], player["role"]["diamond"]) = (5, 5000)
        );
        Data.roleDataMgr.Init(
            JsonData.Parse("""{"government_accelerate_time":5,"diamond":5000}""")
        );
        game.Run(2);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(info.DevelopmentBtn);
            hand.Tap(Find<UITechnologyCenterDevelopment>().BtnFast);
        }
        game.Await(() => Data.roleDataMgr.GovernmentAccelerateTime == 0, "the spent time");
        game.Run(1);
        Assert.Equal(5000, Data.roleDataMgr.Diamond);
    }

    private static DataPool Data => DataPool.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_technology_is_chosen_paid_and_finished_and_makes_ships_stronger()
    {
        var ship = Data.shipDataMgr.ListShipItem.First(each => each.ShipConfig!.Kind == 4);
        var (hp, gold) = (ship.TotalHp, Data.roleDataMgr.Gold);
        Find<UITechnologyCenterWindow>().OnCellAction(TechnologyType.Chaser);
        hand.Tap(Item(StrongerHulls));
        var info = Find<UiTechnologyInfo>();
        hand.Tap(info.DevelopmentBtn);
        game.Await(
            () => Data.technologyDataMgr.GetUpgradeingID() == StrongerHulls,
            "the research under way"
        );
        Assert.True(Data.roleDataMgr.Gold < gold);

        // Stored time shortens it at the tap, and diamonds end it once that is gone.
        var end = Data.technologyDataMgr.GetUpgradeEndTime();
        game.ChangePlayer(player => player["role"]["government_accelerate_time"] = 5);
        Data.roleDataMgr.Init(JsonData.Parse("""{"government_accelerate_time":5}"""));
        hand.Tap(info.DevelopmentBtn);
        game.Await(() => Data.technologyDataMgr.GetUpgradeEndTime() == end - 5, "the shorter time");
        game.Await(() => Data.roleDataMgr.GovernmentAccelerateTime == 0, "the spent time");
        hand.Tap(info.DevelopmentBtn);
        hand.Tap(Find<UITacticalCenterFastStudyWindow>().btnConfirm);
        game.Await(
            () => Data.technologyDataMgr.ChaserData.GetTechnologyLv(StrongerHulls) == 1,
            "the end of the research"
        );
        game.Await(() => ship.TotalHp > hp, "the stronger ship");
        Assert.Contains(
            "1</color>/10",
            Item(StrongerHulls).Object.Find("Level")!.Get<Label>()!.Text
        );
    }

    [Fact]
    public void A_skill_is_studied_and_left_ashore()
    {
        hand.Tap(Find<UITechnologyCenterWindow>().BtnSkills);
        var skills = Find<UITacticalCenterMainWindow>();
        hand.Tap(skills.typeControl!.listData.Find(box => box.TagIndex == 30000));
        hand.Tap(skills.cellControl!.listCell[0].selectCell!.BtnStudy);
        game.Await(() => Data.skillDataMgr.IsInStudy(DamageControl), "the study");
        hand.Tap(skills.BtnFast);
        hand.Tap(Find<UITacticalCenterFastStudyWindow>().btnConfirm);
        game.Await(() => Data.skillDataMgr.GetSkillLv(DamageControl) == 2, "the second level");

        hand.Tap(skills.BtnDeploy);
        var bottom = Find<UITacticalCenterDeployBottomControl>();
        hand.Tap(bottom.btnType);
        game.Run(0.5);
        hand.Tap(bottom.typeControl!.Object.Find("Repair")!.Get<Button>());
        game.Run(0.5);
        Assert.False(bottom.isTypePanelShow);
        Assert.Equal(
            DamageControl,
            bottom.Object.GetInChildren<UITacticalCenterDeployListCell>()!.Place!.SkillId
        );
        hand.Tap(Find<UITacticalCenterDeployCellControl>().listCell[0]);
        var uses = Data.skillDataMgr.GetSkillItemData(DamageControl)!.UseCount;
        hand.Tap(Find<UITacticalCenterDeployBuyWindow>().btnBuy);
        game.Await(
            () => Data.skillDataMgr.GetSkillItemData(DamageControl)!.UseCount == uses + 1,
            "another use"
        );
        Assert.Equal($"{uses + 1}", Find<UITacticalCenterDeployBuyWindow>().skillNum!.Text);
        hand.Tap(Find<UITacticalCenterDeployBuyWindow>().btnConfirm);
        game.Await(() => !Data.skillDataMgr.IsSelect(DamageControl), "the empty place");
    }

    private UITechnologyTreeItem Item(int id)
    {
        Find<UITechnologyTreeItem>();
        return game.Core.World.FindAll<UITechnologyTreeItem>().Find(item => item.ID == id)!;
    }

    private T Find<T>()
        where T : Component => game.AwaitSeen<T>();
}
