using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>Answers what a type of captain is, and what the player's own captains do for a ship.</summary>
public sealed class ConfigCaptainService
{
    private static ConfigCaptainService? s_ConfigCaptainService;

    public static ConfigCaptainService Instance
    {
        get => s_ConfigCaptainService ??= new();
        set { }
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public ConfigItemCaptain? GetCaptainInfo(int type) => Tables.Captain().GetItem(type);

    public ConfigItemCaptainBuff? GetCaptainBuffInfo(int id) => Tables.CaptainBuff().GetItem(id);

    /// <summary>What a skill does.</summary>
    public static string TextOf(ConfigItemCaptainBuff row)
    {
        // A share is stored in ten-thousandths and told in per cent.
        const int Share = 2;
        var value = JsonUtil.GetFloat(row.Value, "value", 0);
        return Spelling.Fill(
            row.Des,
            row.Probability,
            row.Time,
            JsonUtil.GetInt32(row.Value, "type", 0) == Share ? value / 100 : value,
            JsonUtil.GetFloat(row.Value, "value2", 0),
            row.TimeInterval
        );
    }

    /// <summary>The skill that a type of captain has from the start.</summary>
    public ConfigItemCaptainBuff? GetFirstSkill(int type) =>
        GetCaptainInfo(type)?.StarSkill1.Elements().FirstOrDefault() is { } id
            ? GetCaptainBuffInfo(id.ToInt32())
            : null;

    public OrderedDictionary<int, ConfigItemCaptainLevel>? GetListCaptainLevelInfo(int id) =>
        Tables.CaptainLevel().GetListItem(id);

    /// <summary>The row of a level, from 1; levels above the highest get that one's.</summary>
    public ConfigItemCaptainLevel? GetCaptainLevelInfo(int id, int lv) =>
        GetListCaptainLevelInfo(id).AtLevelOrTop(lv, row => row.Level);

    public int GetMaxCaptainLv(int captainId) => GetListCaptainLevelInfo(captainId)?.Count ?? 0;

    public int GetFightCapacity(int id, int level) =>
        GetCaptainLevelInfo(id, level)?.FightCapacity ?? 0;

    public int GetQuality(int id) => GetCaptainInfo(id)?.Quality ?? 0;

    public bool IsUp(int lv) => lv < Tables.CaptainRank().GetConfig().Count;

    public string GetCaptainRankIcon(int lv) => GetRank(lv)?.Icon ?? "";

    public string GetCaptainRankSmallIcon(int lv) => GetRank(lv)?.IconSmall ?? "";

    public List<ConfigItemCaptainRank> GetListCaptainRank() =>
        [.. Tables.CaptainRank().GetConfig().Values];

    public string GetCaptainQualityIconName(int quality, string? bgName) =>
        QualityFrames.GetName(quality, bgName);

    public string GetCaptainBgQualityName(int quality) =>
        quality is >= 3 and <= 5 ? $"UICommandCentre_QulityBG{quality - 1:00}" : "";

    /// <summary>
    /// What a captain's buffs and level give an attribute of a ship: agility, armor, radar_range, speed, hp or load.
    /// Of several buffs the last counts.
    /// </summary>
    public float GetCaptainBuff(
        CaptainItemData captainItemData,
        int triggerShipType,
        string? addValueStr
    )
    {
        var type = captainItemData.CaptainType;
        if (GetCaptainLevelInfo(type, captainItemData.CaptainLv) is not { } level)
        {
            DebugHelp.LogError(
                "captainItemData.CaptainType：{0}，captainItemData.CaptainLv：{1}",
                type,
                captainItemData.CaptainLv
            );
            return 0;
        }
        if (GetCaptainInfo(type) is not { } captain)
        {
            DebugHelp.LogError(" Not find configItemCaptain :{0}", type);
            return 0;
        }
        if (ConfigShipService.Instance.GetShipInfo(triggerShipType) is not { } ship)
        {
            DebugHelp.LogError("Not Find configItemShip triggerShipType:{0}", triggerShipType);
            return 0;
        }
        if (GetAttribute(ship, level, addValueStr) is not var (ofShip, ofLevel))
            return 0;
        var result = 0f;
        foreach (var buff in GetBuffs(captain, captainItemData.StarNum))
            if (
                buff.BuffTriggerTarget()?.Contains(BagType.Type.Ship) == true
                && buff.BuffTriggerConditionEvent() == GetCondition(ship.Kind)
                && buff.BuffRiseAtrribute()?.Contains(addValueStr!) == true
            )
            {
                DebugHelp.LogDebug(ofShip + "addBefore");
                DebugHelp.LogDebug(buff.GetValue(ofShip) + "addAfater");
                result = GetAddBuffValue(buff, ofShip) + ofLevel;
            }
        return result;
    }

    private static ConfigItemCaptainRank? GetRank(int lv)
    {
        var ranks = Tables.CaptainRank();
        return ranks.GetItem(Math.Min(lv, ranks.GetConfig().Count - 1));
    }

    private static (float OfShip, float OfLevel)? GetAttribute(
        ConfigItemShip ship,
        ConfigItemCaptainLevel level,
        string? name
    ) =>
        name switch
        {
            "agility" => (ship.Agility, level.Agility),
            "armor" => (ship.Armor, level.Armor),
            "radar_range" => (ship.Radar, level.RadarRange),
            "speed" => (ship.Speed, level.Speed),
            "hp" => (ship.Hp, level.Hp),
            "load" => (ship.Weight, level.Load),
            _ => null,
        };

    /// <summary>Carriers answer the condition for all carriers of a side, not the one for a single carrier.</summary>
    private static int GetCondition(int kind) =>
        kind switch
        {
            ShipType.AircraftCarrier => BuffTriggerCondition.AllShip_HangMu,
            ShipType.BattleShip => BuffTriggerCondition.Ship_ZhanLieJian,
            ShipType.Cruiser => BuffTriggerCondition.Ship_XuYangJian,
            ShipType.Chaser => BuffTriggerCondition.Ship_QuZouJian,
            _ => BuffTriggerCondition.None,
        };

    private static float GetAddBuffValue(BuffBase buff, float ofShip)
    {
        if (buff.ValueType is 1 or 2)
            return buff.ValueType == 1 ? buff.Value : buff.Value2 * ofShip;
        DebugHelp.LogError("cuurent buffBase is inValid");
        return 0;
    }

    /// <summary>The buffs of a captain with exactly this many stars.</summary>
    private IEnumerable<BuffBase> GetBuffs(ConfigItemCaptain captain, int stars)
    {
        var ids = stars switch
        {
            1 => captain.StarSkill1,
            2 => captain.StarSkill2,
            3 => captain.StarSkill3,
            4 => captain.StarSkill4,
            5 => captain.StarSkill5,
            6 => captain.StarSkill6,
            _ => null,
        };
        foreach (var id in ids.Elements())
            if (
                int.TryParse(id.ToString(), out var number)
                && GetCaptainBuffInfo(number) is { } row
                && BuffFactory.GetBuff(Describe(row)) is { } buff
            )
                yield return buff;
    }

    private static JsonData Describe(ConfigItemCaptainBuff row) =>
        new()
        {
            ["type"] = row.Type,
            ["value"] = row.Value,
            ["value2"] = row.Value2,
            ["launch_mode"] = row.LaunchMode,
            ["time"] = row.Time,
            ["time_interval"] = row.TimeInterval,
        };
}
