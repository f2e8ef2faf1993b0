using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Ships;

/// <summary>The fleets that the player has formed.</summary>
public sealed class FleetDataManager() : DataManager(ProtocolFeature.OnFleet);
