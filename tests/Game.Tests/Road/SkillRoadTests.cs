using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;
using Saltmere.HotFix;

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
        Assert.True(ship.SelectControl!.IsChosen);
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
                    new JsonData
                    {
                        ["skill_id"] = SkillType.StrategicBombing,
                        ["cd"] = 60,
                        ["value"] = new JsonData { ["value1"] = 3 },
                    },
                    new JsonData { ["skill_id"] = SkillType.EmergencyRepair }
                ),
                ["global_cd"] = 4,
            }
        );
        fight.Last.Add(bombing);
        manager.SkillManager.Init(bombing, manager.ShowShips, manager.ShowShipList);
        game.Run(0.1);
        var bar = manager.SkillManager.SkillList;
        Assert.Equal(bar, manager.SkillManager.Object.GetAllInChildren<SkillItem>());
        using var lua = new LuaState(GameClasses.All, canPatch: true);
        lua.Run(Script, "script");
        hand.Tap(bar[0].Object.GetInChildren<Button>());
        hand.Tap(ship.Position + new Vector3(0, 0, 260));
        Assert.Single(bombing.SkillEffectCommand.CommandList);
        game.Await(() => bombing.SkillEffectCommand.CommandList.Count == 0, "the bomber's leave");
        lua.Run("seen = tell()", "script");
        Assert.Equal(
            "runs, uses 1, effects 1, shells 3; 1 use, 0 and 0 left, pause 4",
            lua["seen"]
        );

        // On land a repair zone is refused, while the bar still tells what it does.
        hand.Tap(bar[1].Object.GetInChildren<Button>());
        Assert.True(bar[1].IsClick);
        bar[1].ReleaseAt(Land());
        Assert.False(bar[1].IsClick);
        game.Await(
            () =>
                World.Current.FindFirst<UITipWindow>()?.TipText
                == Localization.Instance.GetString(Language.CAN_NOT_RELEASE_ON_ISLAND),
            "the refusal"
        );
    }

    private static Vector3 Land()
    {
        for (var x = 0; ; x += 45)
        for (var z = 0; z < 7200; z += 45)
            if (Ground.IsIsland(new Vector3(x, 0, z)))
                return new Vector3(x, 0, z);
    }

    /// <summary>Counts what goes through the bar.</summary>
    private const string Script = """
        local bar, count = game.SkillManager.Instance, { Run = 0, UseSkill = 0, AddSkillEffect = 0, AddShell = 0 }
        for name in pairs(count) do
          hotfix.patch(game.SkillManager, name, function(self, ...)
            count[name] = count[name] + 1
            hotfix.own(game.SkillManager, name, self, ...)
          end)
        end
        function tell()
          return ("%s, uses %d, effects %d, shells %d; %d use, %d and %d left, pause %d"):format(
            count.Run > 100 and "runs" or "rests", count.UseSkill, count.AddSkillEffect, count.AddShell,
            bar.SkillUsedTable[11100].Count, bar.SkillEffectCommand.CommandList.Count, bar.ShellCommand.CommandList.Count, bar.GlobalCD)
        end
        """;
}
