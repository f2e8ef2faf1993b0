using Saltmere.Game.App;

namespace Saltmere.Game.Activities;

/// <summary>Progress of the activities.</summary>
public sealed class ActivityDataManager() : DataManager();
