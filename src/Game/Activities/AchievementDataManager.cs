namespace Saltmere.Game.Activities;

/// <summary>Progress of the achievements.</summary>
public sealed class AchievementDataManager() : DataManager();
