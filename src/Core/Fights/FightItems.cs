/*
 * Turns table rows into the JSON objects that describe guns, equipment, planes, captains and
 * sailors in a fight. For guns, equipment and planes, one overload looks the row up by its type
 * and hands it to a static one, which also serves callers that already hold a row. Captains and
 * sailors carry a list of buffs, each looked up by its own id. A missing row becomes null instead
 * of an error, and List drops such nulls, so one unknown id doesn't spoil the rest. Ids reads
 * number lists out of table columns for the other classes of a fight.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>
/// What ships and buildings carry into a fight, made from the game's tables. Null for a type that has no row.
/// </summary>
public sealed class FightItems(ConfigManager tables)
{
    /// <summary>
    /// A type without a row passes null on to the static overload, which answers null in turn.
    /// </summary>
    public JsonData? Gun(int type) => Gun(tables.Gun().GetItem(type));

    /// <summary>
    /// Needs no tables, so a caller can pass a row that it has found or built itself. "type" is the
    /// row's id, the same number by which the other overload finds it.
    /// </summary>
    public static JsonData? Gun(ConfigItemGun? row) =>
        row != null
            ? new JsonData
            {
                ["type"] = row.Id,
                ["attack_type"] = row.AttackType,
                ["power"] = row.Power,
                ["range"] = row.Range,
                ["rotate"] = row.Rotate,
                ["gap"] = row.Gap,
                ["weight"] = row.Weight,
                ["hits"] = row.Hits,
                ["critical_strike"] = row.CriticalStrike,
                ["model"] = row.Model,
                ["model2"] = row.Model2,
                ["attack_target"] = row.AttackTarget,
                ["size"] = row.Size,
                ["shooting_number"] = row.ShootingNumber,
                ["speed"] = row.Speed,
            }
            : null;

    /// <summary>
    /// Works like Gun, with the equipment table; callers must expect null here too.
    /// </summary>
    public JsonData? Equip(int type) => Equip(tables.Equip().GetItem(type));

    /// <summary>
    /// Copies values as they stand in the row and adds nothing up: what several pieces give
    /// together is left to whoever reads them.
    /// </summary>
    public static JsonData? Equip(ConfigItemEquip? row) =>
        row != null
            ? new JsonData
            {
                ["type"] = row.Id,
                ["radar"] = row.Radar,
                ["armor"] = row.Armor,
                ["power"] = row.Power,
                ["speed"] = row.Speed,
                ["shooting_number"] = row.ShootingNumber,
                ["range"] = row.Range,
                ["rotate"] = row.Rotate,
                ["gap"] = row.Gap,
                ["weight"] = row.Weight,
                ["hits"] = row.Hits,
                ["critical_strike"] = row.CriticalStrike,
                ["attack_range"] = row.AttackRange,
                ["torpedo_armor"] = row.TorpedoArmor,
                ["agility"] = row.Agility,
            }
            : null;

    /// <param name="place">Its number on its ship or building, from 0.</param>
    public JsonData? Plane(int type, int place) => Plane(tables.Plane().GetItem(type), place);

    /// <summary>
    /// The place goes into "plane_id" and keeps planes of the same type apart: two of type 7 at
    /// places 0 and 1 share every other value. The caller numbers them, and nothing here checks
    /// that a place is used once.
    /// </summary>
    public static JsonData? Plane(ConfigItemPlane? row, int place) =>
        row != null
            ? new JsonData
            {
                ["type"] = row.Id,
                ["plane_type"] = row.PlaneType,
                ["formation_num"] = row.FormationNum,
                ["hp"] = row.Hp,
                ["speed"] = row.Speed,
                ["agility"] = row.Agility,
                ["radar"] = row.Radar,
                ["power"] = row.Power,
                ["range"] = row.Range,
                ["gap"] = row.Gap,
                ["hits"] = row.Hits,
                ["supply"] = row.Supply,
                ["bullets"] = row.Bullets,
                ["critical_strike"] = row.CriticalStrike,
                ["attack_range"] = row.AttackRange,
                ["plane_id"] = place,
            }
            : null;

    /// <param name="buffs">The ids of the buffs that the captain brings.</param>
    public JsonData? Captain(int type, int level, IEnumerable<int> buffs) =>
        tables.CaptainLevel().GetListItem(type).FirstWith(level, row => row.Level) is { } row
            ? new JsonData
            {
                ["type"] = row.Id,
                ["lv"] = level,
                ["agility"] = row.Agility,
                ["armor"] = row.Armor,
                ["hits"] = row.Hits,
                ["hp"] = row.Hp,
                ["load"] = row.Load,
                ["radar_range"] = row.RadarRange,
                ["speed"] = row.Speed,
                ["buff_list"] = List(buffs.Select(CaptainBuff)),
            }
            : null;

    /// <summary>
    /// Null for an unknown id, which List then leaves out of the captain's "buff_list": ids 3 and
    /// 99, with no row for 99, give a list of one. An id that comes twice gives two entries.
    /// </summary>
    public JsonData? CaptainBuff(int id) =>
        tables.CaptainBuff().GetItem(id) is { } row
            ? new JsonData
            {
                ["buff_id"] = row.Id,
                ["type"] = row.Type,
                ["probability"] = row.Probability,
                ["time"] = row.Time,
                ["value"] = row.Value,
                ["value2"] = row.Value2,
                ["launch_mode"] = row.LaunchMode,
            }
            : null;

    /// <summary>
    /// Found by type alone, unlike a captain, whose row depends on the level too; so there is no
    /// "lv" here. An unknown type gives null whatever the buffs are, and their ids aren't looked up
    /// then.
    /// </summary>
    public JsonData? Sailor(int type, IEnumerable<int> buffs) =>
        tables.SailorLevel().GetItem(type) is { } row
            ? new JsonData
            {
                ["type"] = row.Id,
                ["agility"] = row.Agility,
                ["armor"] = row.Armor,
                ["hits"] = row.Hits,
                ["hp"] = row.Hp,
                ["load"] = row.Load,
                ["radar_range"] = row.RadarRange,
                ["sonar_range"] = row.SonarRange,
                ["speed"] = row.Speed,
                ["buff_list"] = List(buffs.Select(SailorBuff)),
            }
            : null;

    /// <summary>
    /// Reads another table than CaptainBuff and gives other keys, so an id must go to the method of
    /// its own kind: the same number can mean a different buff there, or none.
    /// </summary>
    public JsonData? SailorBuff(int id) =>
        tables.SailorBuff().GetItem(id) is { } row
            ? new JsonData
            {
                ["buff_id"] = row.Id,
                ["type"] = row.Type,
                ["time"] = row.Time,
                ["value"] = row.Value,
                ["value_type"] = row.ValueType,
            }
            : null;

    /// <summary>What there is of some things; unknown ones are left out.</summary>
    public static JsonData List(IEnumerable<JsonData?> things) =>
        JsonData.NewArray(things.Where(thing => thing != null));

    /// <summary>The numbers of a table's list, which may be missing.</summary>
    public static IEnumerable<int> Ids(JsonData? list) =>
        list is { IsArray: true } ? list.Items.Select(id => id.ToInt32()) : [];
}
