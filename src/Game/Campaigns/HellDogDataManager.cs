/*
 * Keeps the last known state of the event island, which HellDogLoader and HellDogWindos read
 * through DataPool.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Campaigns;

/// <summary>The waves of the event island.</summary>
public sealed class HellDogDataManager() : DataManager()
{
    public bool isOpen { get; private set; }

    public int currentWaveIndex { get; private set; }

    public int endTime { get; private set; }

    /// <summary>Which rewards were taken, one state a reward.</summary>
    public List<int> rewarStateList { get; } = [];

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        isOpen = JsonUtil.GetInt32(jo, "isOpen", 0) == 1;
        currentWaveIndex = JsonUtil.GetInt32(jo, "hell_dog_cur_wave", 0);
        // Refilled in place, because HellDogWindos holds a reference to this very list.
        rewarStateList.Clear();
        if (JsonUtil.GetObjAsHash(jo, "hell_dog_reward_get_state") is not { } states)
            return;
        while (states.MoveNext())
            rewarStateList.Add(int.TryParse(states.Current?.ToString(), out var state) ? state : 0);
        // A message without end_time keeps the earlier value, so the countdown does not drop to
        // zero.
        endTime = JsonUtil.GetInt32(jo, "end_time", endTime);
    }
}
