using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>
/// A bonus that a captain or sailor brings into a fight. Its kind answers what it raises and for whom; this base
/// raises nothing.
/// </summary>
public class BuffBase
{
    public int iBuffType;

    /// <summary>1 for an amount, 2 for parts of ten thousand.</summary>
    public int ValueType;

    public float Value;
    public float Value2;

    public void Init(JsonData jsonData)
    {
        var value = JsonUtil.GetJsonObject(jsonData, "value");
        iBuffType = JsonUtil.GetInt32(jsonData, "type", 0);
        ValueType = JsonUtil.GetInt32(value, "type", 0);
        Value = JsonUtil.GetFloat(value, "value", 0);
        Value2 = JsonUtil.GetFloat(JsonUtil.GetJsonObject(jsonData, "value2"), "value", 0);
    }

    /// <summary>The value with the bonus.</summary>
    public virtual float GetValue(float original) => original;

    /// <summary>One of <see cref="BuffTriggerCondition"/>.</summary>
    public virtual int BuffTriggerConditionEvent() => BuffTriggerCondition.None;

    /// <summary>The kinds of things that it acts on, as the bag numbers them.</summary>
    public virtual List<int>? BuffTriggerTarget() => null;

    /// <summary>The names of the attributes that it raises, such as "load".</summary>
    public virtual List<string>? BuffRiseAtrribute() => null;
}
