using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>A kind of lasting harm that a hit can do, with its chance and the ships that it can strike.</summary>
public sealed class FixBuffBase
{
    /// <summary>One of <see cref="DeBuffType"/>.</summary>
    public int FixBuffType;

    /// <summary>In thousandths of the hits.</summary>
    public int Probability;

    public int TimeInterval;

    /// <summary>Seconds that the harm lasts.</summary>
    public int Time;

    public JsonData? Value;
    public int Duplicate;
    public List<int> AttackShipType = [];

    public void Init(ConfigItemFixedBuff configData)
    {
        FixBuffType = configData.Id;
        Probability = configData.Probability;
        TimeInterval = configData.Interval;
        Time = configData.Time;
        Value = configData.Value;
        Duplicate = configData.Duplicate;
        AttackShipType = [.. configData.ShipType?.Items.Select(item => item.ToInt32()) ?? []];
    }

    /// <summary>Draws only for ships that it can strike; a draw that equals the chance still holds.</summary>
    public bool IsTrigger(CommandContext context, int targetShipType) =>
        AttackShipType.Contains(targetShipType) && context.random.Range(0, 1000) <= Probability;
}
