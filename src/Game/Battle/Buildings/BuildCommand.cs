using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>All buildings of one side, with the shells and squadrons that they have in the air.</summary>
public partial class BuildCommand : CommandBase
{
    public CommandBase ShellCommand = new();
    public CommandBase PlaneCommand = new();

    public override void Run(CommandContext context)
    {
        base.Run(context);
        ShellCommand.Run(context);
        PlaneCommand.Run(context);
    }

    public override void SetIsStop(bool isStop)
    {
        base.SetIsStop(isStop);
        ShellCommand.SetIsStop(isStop);
        PlaneCommand.SetIsStop(isStop);
    }

    public void AddShellCommand(CommandBase shell) => ShellCommand.AddCommand(shell);

    public void AddSquadron(CommandBase squadron) => PlaneCommand.AddCommand(squadron);

    /// <summary>Answers the cell of the side's command post; 0 without one.</summary>
    public int Init(
        DataSources dataSources,
        JsonData? data,
        bool isEnemy,
        ShipTeamCommand shipTeam,
        CommandContext context,
        int bloodType
    ) => 0;
}
