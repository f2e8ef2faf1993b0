/*
 * Runs a step of the fight: both teams' ships, then both sides' buildings, then the replay's
 * record of all four. Init creates the four commands before it calls AddAllCommand; until then the
 * fields are null, and Run would fail.
 */
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The root of a fight: both sides' ships and buildings. "My" is always the attacking side.</summary>
public abstract partial class FightCommand : CommandBase
{
    public ShipTeamCommand MyTeam = null!;
    public ShipTeamCommand EnemyTeam = null!;
    public BuildCommand EnemyBuildCommand = null!;
    public BuildCommand MyBuildCommand = null!;

    /// <summary>
    /// Run names each command itself, so the order of adding here doesn't set the order of a step.
    /// </summary>
    public void AddAllCommand()
    {
        AddCommand(MyTeam);
        AddCommand(EnemyTeam);
        AddCommand(EnemyBuildCommand);
        AddCommand(MyBuildCommand);
    }

    public override void Run(CommandContext context)
    {
        EnemyTeam.Run(context);
        MyTeam.Run(context);
        EnemyBuildCommand.Run(context);
        MyBuildCommand.Run(context);
        // Recording waits until all four have run, so each detail shows the same finished step.
        if (context.fightReplayDetail is not { } recorder)
            return;
        recorder.AddDetail(MyTeam);
        recorder.AddDetail(EnemyTeam);
        recorder.AddDetail(MyBuildCommand);
        recorder.AddDetail(EnemyBuildCommand);
    }
}
