/*
 * Checks two parts of the island screens inside a simulated game window: the plunder a source cell
 * displays, and the panel of a computer-held stage. Both tests create a WindowGame, load the real
 * tables, set the player through roleDataMgr.Init and read back what the UI objects show. The
 * tables must be loaded before capacity or stage rows are looked up.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Island;

public sealed class IslandPanelTests
{
    [Theory]
    [InlineData(0, 600)]
    [InlineData(200, 200)]
    public void Plunder_is_what_there_is_and_what_has_room(int stored, int expected)
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        var room = CapacityCalculation.Instance.GetMaxValueByType(RewardType.OIL);
        // For a non-zero case the number is the room left, not the stock: 200 gives oil of room -
        // 200, so only 200 of the 600 looted fit. Zero stands for an empty store, where all 600
        // fit.
        DataPool.Instance.roleDataMgr.Init(
            new JsonData { ["oil"] = stored == 0 ? 0 : room - stored }
        );
        var cell = game.Add<PlayerSourceCell>();
        cell.Num = cell.Object.Add<Label>();
        var loot = JsonData.Parse($$"""[{"reward_type":{{RewardType.OIL}},"reward_num":600}]""");
        var shown = Assert.Single(cell.List(new SceneObject("Lines", cell.Object.Parent), loot));
        Assert.Equal(expected, shown.MaxValue);
    }

    [Fact]
    public void A_stage_shows_its_enemies_by_kind_and_waits_for_the_players_level()
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        DataPool.Instance.roleDataMgr.Init(new JsonData { ["level"] = 1 });
        var tables = ConfigManager.GetInstance();
        // Needs a stage above level 5, so that the level 1 player set before is refused.
        var stage = tables.Carbon().GetConfig().Values.First(row => row.NeedRoleLv > 5);
        var window = UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIResIslandsInfo, false)!
            .Get<UIResIslandsInfoWindow>()!;
        (window.iResIslandInfoType, window.CarbonId) = (ResIslandInfoType.Pve, stage.Id);
        game.Run(0.5);

        var panel = window.pveControl!;
        Assert.False(window.pvpControl!.Object.IsActive);
        var kinds = tables
            .CarbonShip()
            .GetListItem(stage.Id)!
            .Values.CountBy(ship => tables.Ship().GetItem(ship.ShipType)!.Kind);
        Assert.Equal(
            kinds.Select(kind => $"x{kind.Value}"),
            panel.defParent!.Children.Select(cell => cell.Find("ShipNum")!.Get<Label>()!.Text)
        );

        // Pages count from zero, so page 2 lights the third dot.
        panel.pageView!.PageTo = 2;
        Assert.Equal(
            [panel.unPageIcon, panel.unPageIcon, panel.pageIcon],
            panel.listPage.Select(dot => dot.Sprite)
        );

        var fleets = UIShipFleetManager.Instance;
        fleets.CurrentCarboneAttackId = 0;
        // The refused click must leave the id at 0; once the level equals NeedRoleLv exactly, the
        // same attack stores the stage's id.
        game.Click(panel.btnAttack);
        Assert.Equal(0, fleets.CurrentCarboneAttackId);
        DataPool.Instance.roleDataMgr.Init(new JsonData { ["level"] = stage.NeedRoleLv });
        panel.OnPveAttackClick();
        Assert.Equal(stage.Id, fleets.CurrentCarboneAttackId);
    }
}
