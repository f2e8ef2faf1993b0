using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>
/// An ability of a captain: it sleeps until its occasion comes, mostly draws whether it begins, and ends after its
/// time on the fight's clock.
/// </summary>
public class CaptainBuffBase
{
    public int CaptainBuffType;
    public int TriggerType;

    /// <summary>It works now.</summary>
    public bool IsTrigger;

    public bool IsTriggerOnce;
    public bool IsAlreadyTrigger;
    public int BuffId;

    /// <summary>In percent.</summary>
    public int Probability;

    /// <summary>In milliseconds.</summary>
    public float Time;

    public int Value;
    public int ValueType;
    public int Value2;
    public int ValueType2;

    /// <summary>In seconds.</summary>
    public int TimeInterval;

    public int StartTime;

    /// <summary>When it last did what it does at intervals.</summary>
    public int LastTriggerTime = -99999;

    /// <summary>The kinds of ships that it is for; for some buffs of planes too.</summary>
    public List<int> TriggerParament = [];

    public bool IsIncludeFriendly;
    public JsonData? SummonPlane;
    public ShipBase OwnwrShip = null!;
    public int Radius;
    public SceneObject? EffectTrans;

    /// <summary>The effect that shows it on the ship.</summary>
    private string effect = "";

    public virtual void InitConfig(
        ConfigItemCaptainBuff configBuff,
        CommandContext context,
        ShipBase ownerShip
    )
    {
        CaptainBuffType = configBuff.BuffType;
        TriggerType = configBuff.Trigger;
        IsTriggerOnce = configBuff.IsTriggerOnce == 1;
        BuffId = configBuff.Id;
        Probability = configBuff.Probability;
        Time = configBuff.Time * 1000;
        Value = JsonUtil.GetInt32(configBuff.Value, "value", 0);
        ValueType = JsonUtil.GetInt32(configBuff.Value, "type", 0);
        Value2 = JsonUtil.GetInt32(configBuff.Value2, "value", 0);
        ValueType2 = JsonUtil.GetInt32(configBuff.Value2, "type", 0);
        TimeInterval = configBuff.TimeInterval;
        TriggerParament =
        [
            .. configBuff.TriggerParament?.Items.Select(item => item.ToInt32()) ?? [],
        ];
        IsIncludeFriendly = configBuff.IsIncludeFriendly == 1;
        SummonPlane = configBuff.Summon;
        Radius = configBuff.Radius;
        effect = configBuff.Effect;
        OwnwrShip = ownerShip;
    }

    /// <summary>Whether it begins now. Ships that it isn't for make no draw.</summary>
    public virtual void Check(ShipBase shipBase, CommandContext context)
    {
        if (
            !IsFor(shipBase)
            || (IsTriggerOnce && IsAlreadyTrigger)
            || context.random.Range(0, 100) > Probability
        )
            return;
        Begin(shipBase, context);
    }

    /// <summary>Its time runs out.</summary>
    public virtual void Run(CommandContext context)
    {
        if (IsTrigger && context.currentTime - StartTime >= Time)
            IsTrigger = false;
    }

    public virtual void HandleBuffStart(ShipBase ship, CommandContext context) { }

    public virtual void HandleBuffFinish(ShipBase ship, CommandContext context) { }

    public virtual void AddEffect(ShipBase ship, CommandContext context)
    {
        if (effect == "" || context.effectPool?.GetTransform(effect) is not { } shown)
            return;
        EffectTrans = shown;
        shown.SetParent(ship.SceneObject, keepWorld: false);
    }

    public virtual void DeleteEffect(ShipBase ship, CommandContext context)
    {
        context.effectPool?.Despawn(EffectTrans, 0.1f);
        EffectTrans = null;
    }

    public void ShowCaptainDialogue(ShipBase shipBase) => shipBase.ShowCaptainDialogue(BuffId);

    /// <summary>The raise alone: 1 is an amount, 2 ten-thousandths of the base, anything else the base itself.</summary>
    public float GetValue(float original, float addValue, int valeType) =>
        valeType switch
        {
            1 => addValue,
            2 => addValue / 10000 * original,
            _ => original,
        };

    /// <summary>The nearest ship of the other side; of two at the same distance the earlier one.</summary>
    public ShipBase? GetRecentlyShip(ShipBase ship, CommandContext context)
    {
        ShipBase? nearest = null;
        var distance = float.PositiveInfinity;
        foreach (var other in context.dataSources.GetShips(!ship.IsEnemy))
        {
            var away = ship.GetDistance(other);
            if (away >= distance)
                continue;
            nearest = other;
            distance = away;
        }
        return nearest;
    }

    protected bool IsFor(ShipBase ship) => TriggerParament.Contains(ship.ShipData.shipType);

    protected void Begin(ShipBase ship, CommandContext context)
    {
        ShowCaptainDialogue(ship);
        IsTrigger = true;
        StartTime = context.currentTime;
        IsAlreadyTrigger = true;
    }

    /// <summary>An interval has passed since it last did what it does.</summary>
    protected bool IsDue(CommandContext context, int last) =>
        IsTrigger && context.currentTime - last >= TimeInterval * 1000;
}
