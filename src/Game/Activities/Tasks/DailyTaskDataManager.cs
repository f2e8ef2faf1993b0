using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Activities;

/// <summary>The tasks of the day.</summary>
public sealed class DailyTaskDataManager()
    : DataManager(ProtocolFeature.OnDailyTask, scripts => scripts.CB_OnDailyTaskChange);
