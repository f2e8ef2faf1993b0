using Saltmere.Core.Json;

namespace Saltmere.Game.Activities;

/// <summary>The activity centre's knowledge of the gifts for time spent online.</summary>
public sealed class UIActivityCenter
{
    public static UIActivityCenter Instance { get; } = new();

    /// <summary>Seconds, as the server first told them.</summary>
    public float OnlineTime { get; private set; }

    public JsonData? RewardStates { get; private set; }

    public void SetOnlineRewardTime(JsonData? array, float onlineTime)
    {
        if (OnlineTime == 0)
            OnlineTime = onlineTime;
        RewardStates = array ?? RewardStates;
    }
}
