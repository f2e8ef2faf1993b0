using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Tests.Road;

/// <summary>A player uses his skills in a fight, with his finger.</summary>
public sealed class SkillRoadTests
{
    [Fact]
    public void A_new_player_repairs_a_ship_and_bombers_come_where_the_sea_is_tapped()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        CampaignAttack.Begin(CampaignAttack.NextStage, 1);
        game.Await(
            () =>
                game.Scene == "FightScene" && World.Current.FindFirst<UIDialogueWindown>() != null,
            "the opening talk"
        );
        World.Current.FindFirst<UIDialogueWindown>()!.OnDialogueEnd();
        var fight = Fight.Current!;
        game.Await(() => !fight.IsPaused, "the first step");
        game.Run(0.5);
        var hand = new Hand(game);
        var manager = World.Current.FindFirst<FightReplayManager>()!;
        var ship = fight.DataSources.GetShips(false)[0];
        ship.ShipData.Hp -= 400;

        var repair = Assert.Single(manager.SkillManager!.SkillList);
        hand.Tap(repair.Object.GetInChildren<Button>());
        Assert.True(repair.IsClick);
        var card = manager.ShowShipList.Find(each => each.TargetShip == ship)!;
        hand.Tap(card.ShipBtn);
        Assert.False(ship.SelectControl!.IsChosen);
        Assert.Single(fight.Context.Skills!.SkillUsedTable[SkillType.SingleShipRepair]);
        Assert.False(repair.Skill.IsEndOfCD);
        game.Await(
            () =>
                DataPool
                    .Instance.skillDataMgr.GetSkillItemData(SkillType.SingleShipRepair)
                    ?.UseCount == 19,
            "one use less"
        );

        var bombing = new FightSkills(
            new JsonData
            {
                ["skills"] = JsonData.NewArray(
                    new JsonData { ["skill_id"] = SkillType.StrategicBombing, ["cd"] = 60 }
                ),
            }
        );
        fight.Last.Add(bombing);
        manager.SkillManager.Init(bombing, manager.ShowShips, manager.ShowShipList);
        game.Run(0.1);
        var button = Assert.Single(
            manager.SkillManager.Object.Children,
            child => child.Get<SkillItem>() != null
        );
        hand.Tap(button.GetInChildren<Button>());
        hand.Tap(ship.Position + new Vector3(0, 0, 260));
        Assert.Single(bombing.SkillEffectCommand.CommandList);
    }
}
