/*
 * Holds one harm on one ship: its table values, its end and the hooks that subclasses fill. Init
 * must come first; then AddDeBuff starts the effect, RefreshByFixBuff sets the end and Run marks
 * IsEnd once the clock reaches it. Run undoes nothing itself: DeBuffManager sees the mark and
 * calls RemoveDeBuff.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>
/// The numbers are also row ids of the fixed buff table: Init looks them up, and FixBuffBase takes
/// its kind from there.
/// </summary>
public static class DeBuffType
{
    public const int CatchFire = 1;
    public const int LeakingWater = 2;
    public const int TurbineDamage = 3;
    public const int GunDamage = 4;
    public const int DeckDamage = 5;
    public const int RadarDamage = 6;
    public const int TorpedoDamage = 7;
}

/// <summary>Harm that a ship suffers for a while.</summary>
public class DeBuffBase
{
    public int deBuffType;

    /// <summary>On the fight's clock, in milliseconds.</summary>
    public int EndTime;

    public string StrIcon = "";
    public string BuffName = "";
    public bool IsEnd;
    public int Value;
    public int ValueType;
    public int Value2;
    public int ValueType2;

    /// <summary>In milliseconds.</summary>
    public int TimeInterval;

    public void Init(int type)
    {
        deBuffType = type;
        // Without a row the values stay 0 and the names empty, but the harm still exists and runs
        // out as usual.
        if (ConfigManager.GetInstance().FixedBuff().GetItem(type) is not { } row)
        {
            DebugHelp.LogError("there is no fixed buff {0}", type);
            return;
        }
        StrIcon = row.Icon;
        BuffName = row.Name;
        // The table gives seconds: 3 becomes 3000.
        TimeInterval = row.Interval * 1000;
        var values = row.Value?.Items ?? [];
        if (values.Count > 0)
            (Value, ValueType) = Read(values[0]);
        // The second pair is read only from a list of exactly two; with three entries Value2 and
        // ValueType2 stay 0.
        if (values.Count == 2)
            (Value2, ValueType2) = Read(values[1]);
    }

    /// <summary>Lasts from now on as long as the hit says, be it longer or shorter than before.</summary>
    public void RefreshByFixBuff(FixBuffBase fixBuff, CommandContext context)
    {
        IsEnd = false;
        // Counted from this hit, not added to what was left: 5 seconds given at 12000 end at
        // 17000.
        EndTime = context.currentTime + fixBuff.Time * 1000;
    }

    public Sprite? GetIcon() => AssetLoader.Instance.LoadSprite("atlas_blood", StrIcon);

    public virtual void ShowStartEffect(ShipBase ship) => ship.ShowDeBuffName(BuffName);

    public virtual void StartTrigger(ShipBase ship, CommandContext context) { }

    public virtual void EndTrigger(ShipBase ship, CommandContext context) { }

    public virtual void Run(CommandContext context)
    {
        if (!IsEnd && context.currentTime >= EndTime)
            IsEnd = true;
    }

    public void AddDeBuff(ShipBase ship, CommandContext context)
    {
        StartTrigger(ship, context);
        ShowStartEffect(ship);
    }

    public void RemoveDeBuff(ShipBase ship, CommandContext context) => EndTrigger(ship, context);

    /// <summary>The raise alone: 1 is an amount, 2 hundredths of the base, anything else the base itself.</summary>
    public float GetValue(float baseValue, float amount, int valueKind) =>
        valueKind switch
        {
            1 => amount,
            2 => amount / 100 * baseValue,
            _ => baseValue,
        };

    /// <summary>
    /// A missing field reads as 0, and GetValue takes type 0 as the whole base value.
    /// </summary>
    private static (int Value, int Type) Read(JsonData entry) =>
        (JsonUtil.GetInt32(entry, "value", 0), JsonUtil.GetInt32(entry, "type", 0));
}
