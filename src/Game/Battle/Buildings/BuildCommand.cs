using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>All buildings of one side.</summary>
public partial class BuildCommand : CommandBase;
