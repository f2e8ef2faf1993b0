using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Items;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// What a gun or a torpedo launcher can do in the running fight. Shells keep reading it while they fly, so a buff
/// that ends meanwhile still changes them.
/// </summary>
public sealed partial class ArtilleryData
{
    private float attackRange;

    /// <summary>Damage of one shot.</summary>
    public int Atk { get; set; }

    /// <summary>Seconds between two salvos.</summary>
    public float AttackInterval { get; set; }

    /// <summary>The share of the angle that is left which a turret turns: a half turn takes nine seconds by it.</summary>
    public float RotateTime { get; set; }

    public float Speed { get; set; }
    public float Hits { get; set; }
    public int CriticalStrike { get; set; }

    /// <summary>Shots of a salvo.</summary>
    public int ShootNum { get; private set; }

    public int GunUid { get; private set; }

    /// <summary>The gun's row, of whose values some buffs give a share.</summary>
    public ConfigItemGun? ConfigItemGun { get; private set; }

    /// <summary>What damage to the radar changes the range by, while it lasts; 0 is nothing.</summary>
    public int AttackRangeAddValue { get; private set; }

    public int AttackRangeAddValueType { get; private set; }

    /// <summary>How far it reaches now. What is set is the range without damage to the radar.</summary>
    public float AttackRange
    {
        get =>
            AttackRangeAddValue == 0
                ? attackRange
                : BuffFactory.GetValueByPercent(
                    attackRange,
                    AttackRangeAddValue,
                    AttackRangeAddValueType
                );
        set => attackRange = value;
    }

    /// <param name="power">What the ship adds, as the other three do.</param>
    public void Init(JsonData? data, int power, float gap, int hit, float attackRange)
    {
        if (data == null)
            return;
        Atk = JsonUtil.GetInt32(data, "power", 0) + power;
        AttackInterval = JsonUtil.GetFloat(data, "gap", 0) + gap;
        this.attackRange = JsonUtil.GetFloat(data, "range", 0) + attackRange;
        RotateTime = JsonUtil.GetFloat(data, "rotate", 0);
        Speed = JsonUtil.GetFloat(data, "speed", 0);
        Hits = JsonUtil.GetFloat(data, "hits", 0) + hit;
        CriticalStrike = JsonUtil.GetInt32(data, "critical_strike", 0);
        ShootNum = JsonUtil.GetInt32(data, "shooting_number", 0);
        GunUid = JsonUtil.GetInt32(data, "gun_uid", 0);
        ConfigItemGun = ConfigGunService.Instance.GetGunInfo(JsonUtil.GetInt32(data, "type", 0));
        SetAttackRangeDamage(0, 0);
    }

    public void AddBuffData(JsonData? data)
    {
        Atk = (int)Math.Ceiling((JsonUtil.GetFloat(data, "power", 0) + 100.0) * Atk / 100);
        attackRange += JsonUtil.GetFloat(data, "range", 0);
        RotateTime -= JsonUtil.GetInt32(data, "rotate", 0);
        AttackInterval -= JsonUtil.GetFloat(data, "gap", 0);
        Hits += JsonUtil.GetFloat(data, "hits", 0);
    }

    /// <summary>Adds ten-thousandths of what the gun's row says.</summary>
    public void AddBuffDataByPercen(JsonData? data)
    {
        if (ConfigItemGun is not { } row)
            return;
        attackRange += JsonUtil.GetFloat(data, "range", 0) * row.Range / 10000;
        RotateTime -= JsonUtil.GetInt32(data, "rotate", 0) * row.Rotate / 10000;
        AttackInterval -= JsonUtil.GetFloat(data, "gap", 0) * row.Gap / 10000;
    }

    public void AddRadarData(float range) => attackRange += range;

    public void SetAttackRangeDamage(int value, int valueType) =>
        (AttackRangeAddValue, AttackRangeAddValueType) = (value, valueType);
}
