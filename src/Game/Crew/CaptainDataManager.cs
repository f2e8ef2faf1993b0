namespace Saltmere.Game.Crew;

/// <summary>The player's captains.</summary>
public sealed class CaptainDataManager() : DataManager("OnCaptain");
