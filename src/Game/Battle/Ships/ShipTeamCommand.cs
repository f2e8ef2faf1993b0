using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Ships;

/// <summary>All ships of one side.</summary>
public partial class ShipTeamCommand : CommandBase;
