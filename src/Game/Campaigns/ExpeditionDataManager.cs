namespace Saltmere.Game.Campaigns;

/// <summary>The expeditions under way.</summary>
public sealed class ExpeditionDataManager()
    : DataManager(null, scripts => scripts.CB_OnExpeditionChange);
