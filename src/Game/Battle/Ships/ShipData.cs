using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Crew;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What a ship is and how she stands in the running fight.</summary>
public sealed class ShipData
{
    /// <summary>The ship's own number in her owner's fleet.</summary>
    public int ID;

    public int FightPower;
    public int shipType;
    public ConfigItemShip? config_ship;
    public string ShipName = "";

    /// <summary>Her number in this fight, which both sides share.</summary>
    public int ShipUid;

    public int Hp { get; set; }
    public int TotalHp { get; set; }

    /// <summary>Hits leave her one hit point.</summary>
    public bool IsUnsinkable { get; set; }
    public float Armor { get; set; }

    /// <summary>World units a second.</summary>
    public float Speed { get; set; }
    public float RadarRange { get; set; }
    public float Agility { get; set; }

    /// <summary>A bomb that falls nearer hits her.</summary>
    public float EffectiveRadius { get; set; }
    public float RotationSpeed { get; set; }

    /// <summary>Seconds more that her planes need to get ready.</summary>
    public float Reload { get; set; }
    public float TorpedoArmor { get; set; }

    /// <summary>One of <see cref="Battle.FightTargetType"/>.</summary>
    public int FightTargetType { get; set; }
    public int Quality { get; set; }
    public int Lv { get; set; }

    /// <summary>What is left of her, from 0 to 1; no number for a ship that never had any hit points.</summary>
    public float HpShare => (float)Hp / TotalHp;

    public void Init(JsonData? json)
    {
        if (json == null)
            return;
        FightPower = JsonUtil.GetInt32(json, "fight_power", 0);
        ID = JsonUtil.GetInt32(json, "ship_id", 0);
        Hp = JsonUtil.GetInt32(json, "remain_hp", 0);
        TotalHp = JsonUtil.GetInt32(json, "hp", 0);
        IsUnsinkable = JsonUtil.GetBool(json, "unsinkable", false);
        RadarRange = JsonUtil.GetFloat(json, "radar", 0);
        Speed = JsonUtil.GetFloat(json, "speed", 0);
        Armor = JsonUtil.GetInt32(json, "armor", 0);
        Agility = JsonUtil.GetFloat(json, "agility", 0);
        InitRotation(JsonUtil.GetInt32(json, "kind", 0));
        Reload = JsonUtil.GetFloat(json, "reload", 0);
        config_ship = ConfigShipService.Instance.GetShipInfo(JsonUtil.GetInt32(json, "type", 0));
        ShipName = config_ship?.ShipName ?? "";
        TorpedoArmor = 0;
        ShipUid = JsonUtil.GetInt32(json, "ship_uid", 0);
        FightTargetType = JsonUtil.GetInt32(json, "target", 0);
        Quality = config_ship?.Quality ?? 0;
        Lv = config_ship?.Level ?? 0;
    }

    public void InitRotation(int type)
    {
        shipType = type;
        RotationSpeed = 0.25f;
    }

    /// <summary>What a kind of sailor does for the ship herself.</summary>
    public void SuperimposedBuff(BuffData? buff)
    {
        switch (buff?.iSailorBuffType)
        {
            case SailorBuffType.ShipMaintenance:
                Armor = BuffFactory.GetValue(Armor, buff.Value, buff.ValueType);
                break;
            case SailorBuffType.ShipAvoidance:
                Agility = BuffFactory.GetValue(Agility, buff.Value, buff.ValueType);
                break;
            case SailorBuffType.ShipView:
                RadarRange = BuffFactory.GetValue(RadarRange, buff.Value, buff.ValueType);
                break;
        }
    }

    public void AddEquipData(JsonData? json)
    {
        RadarRange += JsonUtil.GetFloat(json, "radar", 0);
        Armor += JsonUtil.GetFloat(json, "armor", 0);
        Speed += JsonUtil.GetFloat(json, "speed", 0);
        TorpedoArmor += JsonUtil.GetFloat(json, "torpedo_armor", 0);
        Agility += JsonUtil.GetFloat(json, "agility", 0);
    }

    public void AddBuffData(JsonData? json)
    {
        Agility += JsonUtil.GetFloat(json, "agility", 0);
        Armor += JsonUtil.GetFloat(json, "armor", 0);
        RadarRange += JsonUtil.GetFloat(json, "radar_range", 0);
        Speed += JsonUtil.GetFloat(json, "speed", 0);
    }

    /// <summary>Adds ten-thousandths of what her class has, whatever she has herself.</summary>
    public void AddBuffDataByPercen(JsonData? json)
    {
        if (config_ship is not { } row)
            return;
        Agility += JsonUtil.GetFloat(json, "agility", 0) * row.Agility / 10000;
        Armor += JsonUtil.GetFloat(json, "armor", 0) * row.Armor / 10000;
        RadarRange += JsonUtil.GetFloat(json, "radar_range", 0) * row.Radar / 10000;
        Speed += JsonUtil.GetFloat(json, "speed", 0) * row.Speed / 10000;
    }
}
