using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>The groups of sailors; a ship has a place for each.</summary>
public static class SailorGroupType
{
    public const int Unknown = 0;
    public const int FirepowerGroup = 1;
    public const int DamageGroup = 2;
    public const int LogisticsGroup = 3;
    public const int TurbineGroup = 4;
}

/// <summary>One sailor, with what his type makes of him.</summary>
public sealed class SailorItemData
{
    public int SailorId;
    public int SailorLv;

    /// <summary>The Id of its row.</summary>
    public int SailorType;

    public int SailorQuality;
    public string SailorName = "";
    public string SailorHeadIconName = "";
    public string SailorHeadIconNameNew = "";
    public int FightCapacity;

    /// <summary>The ship that he serves on; 0 for none.</summary>
    public int ShipID;

    public List<int> ListSailorBuff { get; } = [];

    public List<string> TagList { get; } = [];

    /// <summary>What he adds to his ship, by attribute.</summary>
    public Dictionary<int, AddAtrributeClass> all_atrr_list { get; } = [];

    public bool IsUsed => ShipID != 0;

    /// <summary>What he leaves when he is let go.</summary>
    public int FarewellMedals => Farewell.OfSailor(ConfigManager.GetInstance(), SailorType);

    /// <summary>Takes over what the server sent; one without a ship is free, one without buffs has none.</summary>
    public void Init(JsonData json)
    {
        SailorId = JsonUtil.GetInt32(json, "sailor_id", SailorId);
        SailorType = JsonUtil.GetInt32(json, "type", SailorType);
        SailorLv = JsonUtil.GetInt32(json, "lv", SailorLv);
        ShipID = JsonUtil.GetInt32(json, "ship", 0);
        var row = ConfigSailorService.Instance.GetSailorInfo(SailorType);
        SailorQuality = row?.Quality ?? 0;
        SailorName = row?.SailorName ?? "";
        SailorHeadIconName = row?.HeadIcon ?? "";
        SailorHeadIconNameNew = row?.HeadIcon1 ?? "";
        SetAtrre(SailorType, SailorLv);
        ListSailorBuff.Clear();
        ListSailorBuff.AddRange(
            JsonUtil.GetValues(json, "buff_list").Select(number => number.ToInt32())
        );
        TagList.Clear();
        TagList.AddRange(row?.TagList.Elements().Select(tag => tag.ToString()) ?? []);
    }

    public void SetAtrre(int sailorType, int sailorLevel)
    {
        all_atrr_list.Clear();
        var row = ConfigSailorService.Instance.GetSailorLevelInfo(sailorType, sailorLevel);
        FightCapacity = row?.FightCapacity ?? 0;
        if (row != null)
            AddAtrributeClass.Fill(
                all_atrr_list,
                (row.Hp, 3),
                (row.Armor, 5),
                (row.Speed, 32),
                (row.Load, 41),
                (row.Agility, 26),
                (row.RadarRange, 17),
                (row.Power, 8),
                (row.Power, 9),
                (row.Power, 38),
                (row.Range, 15),
                (row.Gap, 20),
                (row.Hits, 24),
                (row.CriticalStrike, 28)
            );
    }
}
