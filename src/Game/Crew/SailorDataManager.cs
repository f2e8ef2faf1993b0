using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>The player's sailors.</summary>
public sealed class SailorDataManager() : DataManager(ProtocolFeature.OnSailor);
