using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Campaigns;

/// <summary>How far the player has come in the campaigns.</summary>
public sealed class CarbonDataManager()
    : DataManager(ProtocolFeature.OnCarbon, scripts => scripts.CB_OnCarbonChange);
