namespace Saltmere.Game.Island;

/// <summary>The island of the player who is raided.</summary>
public sealed class PvpIslandDataManager()
    : DataManager(null, scripts => scripts.CB_OnPvpIslandChange);
