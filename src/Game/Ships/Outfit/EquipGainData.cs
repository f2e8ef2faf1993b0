using Saltmere.Core.Json;

namespace Saltmere.Game.Ships;

/// <summary>What all equipment of a ship adds to her arms in a fight.</summary>
public sealed class EquipGainData
{
    public float AttackRange;
    public float Hits;
    public int CriticalStrike;
    public float Speed;

    /// <param name="jsonData">One piece of equipment.</param>
    public void AddGain(JsonData? jsonData)
    {
        AttackRange += JsonUtil.GetFloat(jsonData, "attack_range", 0);
        CriticalStrike += JsonUtil.GetInt32(jsonData, "critical_strike", 0);
        Hits += JsonUtil.GetFloat(jsonData, "hits", 0);
        Speed += JsonUtil.GetFloat(jsonData, "speed", 0);
    }
}
