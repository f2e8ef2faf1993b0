using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>The player's captains.</summary>
public sealed class CaptainDataManager() : DataManager(ProtocolFeature.OnCaptain);
