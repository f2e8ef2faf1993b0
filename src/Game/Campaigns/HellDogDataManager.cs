namespace Saltmere.Game.Campaigns;

/// <summary>The waves of the event island.</summary>
public sealed class HellDogDataManager() : DataManager();
