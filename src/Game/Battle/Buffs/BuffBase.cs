using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>
/// A bonus that a captain or sailor brings into a fight. What it raises and for whom, its kind answers. It changes
/// nothing by itself, but can run by the fight's clock: once, or at intervals.
/// </summary>
public sealed class BuffBase
{
    private readonly CaptainBuffKind kind;
    private Action<int>? startBuffAction;
    private Action<int>? overBuffAction;
    private bool isBuffStart;
    private bool isBuffEffectOver = true;
    private float offsetTime;

    internal BuffBase(JsonData jsonData, CaptainBuffKind kind, CommandContext? context)
    {
        this.kind = kind;
        var value = JsonUtil.GetJsonObject(jsonData, "value");
        ID = JsonUtil.GetInt32(jsonData, "buff_id", 0);
        iBuffType = JsonUtil.GetInt32(jsonData, "type", 0);
        Probability = JsonUtil.GetInt32(jsonData, "probability", 0);
        Time = JsonUtil.GetInt32(jsonData, "time", 0) * 1000;
        Time_interval = JsonUtil.GetInt32(jsonData, "time_interval", 0) * 1000;
        ValueType = JsonUtil.GetInt32(value, "type", 0);
        Value = JsonUtil.GetFloat(value, "value", 0);
        Value2 = JsonUtil.GetFloat(JsonUtil.GetJsonObject(jsonData, "value2"), "value", 0);
        TriggerType = JsonUtil.GetInt32(jsonData, "launch_mode", 0);
        StartTime = context?.currentTime ?? 0;
        if (ConfigManager.GetInstance().CaptainBuff().GetItem(ID) is not { } row)
            return;
        EffectName = row.Effect;
        SkillName = row.Name;
    }

    /// <summary>The row that describes it.</summary>
    public int ID { get; }

    /// <summary>One of <see cref="BuffType"/>.</summary>
    public int iBuffType { get; }

    /// <summary>When it acts; some kinds are for other ships by it.</summary>
    public int TriggerType { get; }

    public int Probability { get; private set; }

    /// <summary>Milliseconds between two of its effects; 0 for one that has only one.</summary>
    public int Time_interval { get; }

    /// <summary>In milliseconds.</summary>
    public float Time { get; private set; }

    public float StartTime { get; private set; }

    /// <summary>1 for an amount, 2 for parts of ten thousand.</summary>
    public int ValueType { get; }

    public float Value { get; private set; }

    public float Value2 { get; private set; }

    /// <summary>Somebody has used its value; its time takes the mark away again.</summary>
    public bool IsTrigger { get; private set; }

    public string SkillName { get; } = "";

    public string EffectName { get; } = "";

    /// <summary>The value with the bonus.</summary>
    public float GetValue(float original)
    {
        IsTrigger = kind.Mark ?? IsTrigger;
        return kind.IsWhole ? Value : CaptainBuffKind.Raise(original, Value, ValueType);
    }

    public void ModifyProbability(int probability) => Probability = probability;

    public void ModifyValue(float value) => Value = value;

    public void ModifyValue2(float value) => Value2 = value;

    public void ModifyTime(float time) => Time = time;

    public void SetIsTrigger(bool isTrigger) => IsTrigger = isTrigger;

    /// <summary>One of <see cref="BuffTriggerCondition"/>.</summary>
    public int BuffTriggerConditionEvent() => kind.GetCondition(TriggerType);

    /// <summary>The kinds of things that it acts on, as the bag numbers them.</summary>
    public IReadOnlyList<int>? BuffTriggerTarget() => kind.Targets;

    /// <summary>The names of the attributes that it raises, such as "load".</summary>
    public IReadOnlyList<string> BuffRiseAtrribute() => kind.Attributes;

    public IReadOnlyList<int>? GetPlaneType() => kind.PlaneTypes;

    /// <summary>The place of the guns that it is for, as the bag numbers them.</summary>
    public int isMainGunEvent() => kind.GunPosition;

    /// <summary>Begins it: the start runs now, or at each interval of one that has them; the end runs after its time.</summary>
    public void StartBuffEffect(Action<int>? start, Action<int>? over)
    {
        isBuffEffectOver = false;
        isBuffStart = true;
        if (Time_interval != 0)
            startBuffAction = start;
        else
            start?.Invoke(ID);
        overBuffAction = over ?? overBuffAction;
    }

    public void Run(CommandContext context)
    {
        if (kind.IsTimeless)
            return;
        var now = context.currentTime;
        if (now - StartTime >= Time)
            IsTrigger = false;
        if (isBuffStart)
        {
            isBuffStart = false;
            StartTime = offsetTime = now;
        }
        if (isBuffEffectOver)
            return;
        if (Time_interval == 0)
        {
            if (now - StartTime < Time)
                return;
            isBuffEffectOver = true;
            overBuffAction?.Invoke(ID);
        }
        else if (now - StartTime <= Time && now - offsetTime >= Time_interval)
        {
            offsetTime = now;
            startBuffAction?.Invoke(ID);
        }
    }
}
