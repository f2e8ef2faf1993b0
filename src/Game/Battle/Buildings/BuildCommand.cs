using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>All buildings of one side.</summary>
public partial class BuildCommand : CommandBase
{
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
