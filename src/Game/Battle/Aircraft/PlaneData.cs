using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Aircraft;

public static class PlaneQuality
{
    public const int Unknown = 0;
    public const int Green = 1;
    public const int Purple = 2;
    public const int Orange = 3;
    public const int Blue = 4;
}

/// <summary>The planes that take off together from one place of a wing, and what is left of them.</summary>
public sealed class PlaneData
{
    /// <summary>Planes fly at this part of the speed that their data say.</summary>
    private const float Pace = 0.75f;

    private int bombingRaise;

    public int ID;

    /// <summary>The row of the planes.</summary>
    public int Type;

    /// <summary>One of <see cref="PlaneType"/>.</summary>
    public int iPlaneType;

    public int PlaneUid;
    public int iPlaneQuality;
    public ConfigItemPlane? configData;
    public bool IsTakeOff;
    public int OriginalNum;

    /// <summary>Hit points of all together.</summary>
    public int Hp { get; set; }
    public int TotalHp { get; set; }
    public int Atk { get; set; }
    public float Armor { get; set; }
    public float Hits { get; set; }
    public float CriticalStrike { get; set; }
    public float Speed { get; set; }
    public float RadarRange { get; set; }
    public float AttackRange { get; set; }
    public float AttackInterval { get; set; }

    /// <summary>Seconds that a start takes to prepare.</summary>
    public float TakeOffInterval { get; set; }

    /// <summary>When they last landed, on the fight's clock.</summary>
    public int ReturnTime { get; set; } = -99999;

    /// <summary>Planes of a full formation.</summary>
    public int Num { get; set; }

    /// <summary>Attacks left before they must land.</summary>
    public int Bullets { get; set; }
    public int OriginalBullets { get; set; }
    public float Agility { get; set; }

    public void Init(JsonData? json)
    {
        if (json == null)
            return;
        ID = JsonUtil.GetInt32(json, "plane_id", 0);
        iPlaneType = JsonUtil.GetInt32(json, "plane_type", 0);
        Hp = TotalHp = JsonUtil.GetInt32(json, "hp", 0);
        Atk = JsonUtil.GetInt32(json, "power", 0);
        TakeOffInterval = JsonUtil.GetFloat(json, "supply", 0);
        AttackInterval = JsonUtil.GetFloat(json, "gap", 0);
        AttackRange = JsonUtil.GetFloat(json, "range", 0);
        RadarRange = JsonUtil.GetFloat(json, "radar", 0);
        Num = OriginalNum = JsonUtil.GetInt32(json, "formation_num", 0);
        Bullets = OriginalBullets = JsonUtil.GetInt32(json, "bullets", 0);
        CriticalStrike = JsonUtil.GetInt32(json, "critical_strike", 0);
        Agility = JsonUtil.GetFloat(json, "agility", 0);
        Type = JsonUtil.GetInt32(json, "type", 0);
        configData = ConfigPlaneService.Instance.GetPlaneInfo(Type);
        iPlaneQuality = configData?.Quality ?? 0;
        PlaneUid = JsonUtil.GetInt32(json, "plane_uid", 0);
        Speed = JsonUtil.GetInt32(json, "speed", 0) * Pace;
    }

    /// <summary>How many still fly; what is left of a damaged one counts whole.</summary>
    public int GetLetfPlaneNum() =>
        TotalHp == 0 ? 0 : (int)Math.Ceiling((double)Hp / TotalHp * Num);

    /// <summary>The attack of those that are left.</summary>
    public int GetCurrentAtk() =>
        Num == 0 ? 0 : (int)Math.Ceiling((double)GetLetfPlaneNum() * Atk / Num);

    /// <summary>They have landed. What they lost stays lost.</summary>
    public void Retun(int currentTime)
    {
        ReturnTime = currentTime;
        Bullets = OriginalBullets;
        IsTakeOff = false;
    }

    public void SuperimposedBuff(BuffData? buffData)
    {
        switch (buffData?.iSailorBuffType)
        {
            case SailorBuffType.FlightControl:
                TakeOffInterval = Raise(TakeOffInterval, buffData);
                break;
            case SailorBuffType.FlightHit:
                Hits = Raise(Hits, buffData);
                break;
            case SailorBuffType.FlightCritical:
                CriticalStrike = Raise(CriticalStrike, buffData);
                break;
        }
    }

    /// <summary>What the side's technology adds to the planes of a carrier.</summary>
    public void HandleAddition(TechnologyAdditionManager additions)
    {
        TakeOffInterval = Add(TechnologyAdditionType.PlaneReoladTime, TakeOffInterval);
        var (hp, num) = iPlaneType switch
        {
            PlaneType.Fighter => (
                TechnologyAdditionType.FighterHp,
                TechnologyAdditionType.FighterNum
            ),
            PlaneType.Torpedo => (
                TechnologyAdditionType.TorpedoPlaneHp,
                TechnologyAdditionType.TorpedoPlaneNum
            ),
            PlaneType.Bombing => (
                TechnologyAdditionType.BomberHp,
                TechnologyAdditionType.BomberNum
            ),
            _ => (0, 0),
        };
        if (hp == 0)
            return;
        Hp = (int)Add(hp, Hp);
        Num = (int)Add(num, Num);
        AdjustPlaneNum();
        // Whole planes are as many as the formation has, however much was added.
        TotalHp = Hp;

        float Add(int type, float value) =>
            additions.GetShipAddition(ShipType.AircraftCarrier, type, value);
    }

    /// <summary>Each added plane brings the hit points of one.</summary>
    public void AdjustPlaneNum()
    {
        if (Num != OriginalNum && OriginalNum > 0)
            Hp += Hp / OriginalNum * (Num - OriginalNum);
    }

    public void AddPlaneBuffData(JsonData? json) =>
        TakeOffInterval -= JsonUtil.GetFloat(json, "supply", 0);

    public void AddPlaneBuffDataPercen(JsonData? json) =>
        TakeOffInterval -= JsonUtil.GetFloat(json, "supply", 0) * TakeOffInterval;

    /// <summary>Raises the attack for a while; a value of no known type raises nothing.</summary>
    internal void RaiseAttack(int value, int valueType)
    {
        ResetAttack();
        bombingRaise = valueType switch
        {
            1 => value,
            2 => value * Atk / 10000,
            _ => 0,
        };
        Atk += bombingRaise;
    }

    /// <summary>Takes back exactly what was given.</summary>
    internal void ResetAttack()
    {
        Atk -= bombingRaise;
        bombingRaise = 0;
    }

    private static float Raise(float value, BuffData buff) =>
        BuffFactory.GetValue(value, buff.Value, buff.ValueType);
}
