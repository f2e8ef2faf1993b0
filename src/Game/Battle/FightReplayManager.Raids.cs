using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>What a raid shows beside the fight.</summary>
/// <param name="Rewards">All that there is to plunder.</param>
/// <param name="Oil">What the raid cost.</param>
public sealed record RaidInfo(string EnemyName, int EnemyLv, JsonData? Rewards, int Oil);

/// <summary>Raids: the player first chooses where his fleet enters, and wins stars.</summary>
public sealed partial class FightReplayManager
{
    private FightStarControl? fightStar;

    /// <summary>
    /// Opens the choice of a landing place, which ends with <see cref="OnPvpFightStart"/>. The raids' own feature
    /// sets it; without one the fleet enters where the server put it.
    /// </summary>
    public static Action<FightReplayManager>? ChooseLanding { get; set; } =
        Island.UIPlayerMainWindow.Open;

    private void InitPvpFight()
    {
        HideUI();
        ShowNames(fight!.DataSources);
        var post = fight!
            .DataSources.GetBuildings(true)
            .Find(building => building.BuildType == BUILD_TYPE.COMMAND_POST);
        if (post != null)
            view?.LookAt(post.Position, atOnce: true);
        StopFight(FightPause.StartCell);
        if (ChooseLanding != null)
            ChooseLanding(this);
        else
            OnPvpFightStart(
                FightCommand.GetStartIndex(Params.JsonAttacker),
                new RaidInfo("", 0, null, 0)
            );
    }

    public void OnPvpFightStart(int cell, RaidInfo raid)
    {
        Params.SelectCell = cell;
        SelectStartPoint(cell);
        fight!.Context.fightReplayDetail?.AddPvpRewardData(raid.Rewards);
        fightStar = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFIGHT, "FightStar", true)
            ?.Get<FightStarControl>();
        if (fightStar != null)
        {
            fightStar.SkipAction = EndFight;
            fightStar.InitInfo(raid.EnemyName, raid.EnemyLv, raid.Rewards, raid.Oil);
            fight.DataSources.SetFightStarControl(fightStar);
        }
        ShowUI();
        ContinueFight(FightPause.StartCell);
    }

    /// <summary>Puts the player's fleet at a cell.</summary>
    public void SelectStartPoint(int cell)
    {
        var (sources, context) = (fight!.DataSources, fight.Context);
        var attacker = Params.JsonAttacker;
        fight.Command.SetPvpMyName(
            sources,
            JsonUtil.GetString(attacker, "name", "")!,
            JsonUtil.GetInt32(attacker, "lv", 0)
        );
        sources.StartCell = cell;
        fight.Command.MyTeam.InitPvpData(
            sources,
            attacker,
            false,
            context,
            fight.Command.EnemyBuildCommand.CommandPostCell,
            FightMap.Instance.GetPositionByCell(cell),
            FightBloodColorType.Blue
        );
        Join();
        Enabled = true;
    }
}
