namespace Saltmere.Game.Campaigns;

/// <summary>How far the player has come in the campaigns.</summary>
public sealed class CarbonDataManager() : DataManager("OnCarbon");
