/*
 * Turns the configuration row of a ship, piece of equipment, gun, plane or paint into one record,
 * so that a window can show them all alike. Each overload of Of copies the common values, fetches
 * the sprites at once and lists the attribute rows in the order in which UICommonDataWindow will
 * add them. The last number of a row is the key that AddAttr looks up for the icon and the
 * explanation, so it must match the table and not only the text beside it. Only the ship's
 * overload alters numbers, by adding research. None sets Rank, which stays null unless a caller
 * gives it.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;

namespace Saltmere.Game.UI;

/// <summary>What the detail windows tell of a ship, a paint or a piece of arms, read from its row.</summary>
/// <param name="Type">The mark of its kind.</param>
/// <param name="Rows">The name of each value, and the row of the table AbilityInFor that explains it.</param>
public sealed record ItemDetails(
    string Name,
    Sprite? Type,
    int Level,
    Sprite? Icon,
    int Quality,
    int FightCapacity,
    int? Weight,
    JsonData? Tags,
    params (int Text, float Value, int Ability)[] Rows
)
{
    /// <summary>The mark of a captain's or sailor's quality.</summary>
    public Sprite? Rank { get; init; }

    /// <summary>A ship with the player's research.</summary>
    public static ItemDetails Of(ConfigItemShip row)
    {
        // Without an addition for this ship an empty one stands in, so the sums below need no null
        // checks.
        var more =
            TechnologyCalculationManager.Instance.GetShipAddition(row) ?? new ShipAdditionData();
        // Hp of 1000 with 50 from research gives a row of 1050; radar is taken as it is.
        // ShipTonnage is left out because ShowShip adds the load itself, above these rows.
        return new(
            row.ShipName,
            Load(AssetFamilyName.ATLAS_TYPE, Ships.ShipTypeControl.GetShipName(row.Kind)),
            row.Level,
            Load(AssetFamilyName.ATLAS_SHIP, row.Icon),
            row.Quality,
            row.FightCapacity,
            row.Weight,
            row.TagList,
            (Language.COMMAND_ABILITY_HP, row.Hp + more.Hp, 3),
            (Language.EQUIP_POP_ARMOR, row.Armor + more.Armor, 5),
            (Language.COMMAND_ABILITY_AGILITY, row.Agility + more.ShipAvoid, 26),
            (Language.COMMAND_ABILITY_RADAR, row.Radar, 17),
            (Language.COMMAND_ABILITY_SPEED, row.Speed + more.ShipSpeed, 32)
        );
    }

    /// <summary>
    /// The type picks the rows, and a type not listed gets none, so the window shows its head
    /// alone. Range uses 16 here but 15 for guns under the same text, so the key can't be derived
    /// from the name. A turbine brings its own load row, which is why ShowEquip adds none.
    /// </summary>
    public static ItemDetails Of(ConfigItemEquip row) =>
        new(
            row.EquipName,
            UIQualityIconManage.Instance.GetEquipType(row.EquipType, 1),
            row.Level,
            Load(AssetFamilyName.ATLAS_EQUIP, row.Icon),
            row.Quality,
            row.FightCapacity,
            row.Weight,
            row.TagList,
            row.EquipType switch
            {
                BagType.EquipType.Radar =>
                [
                    (Language.COMMAND_ABILITY_RADAR, row.Radar, 17),
                    (Language.COMMAND_ABILITY_RANGE, row.AttackRange, 16),
                    (Language.COMMAND_ABILITY_CRITICAL, row.CriticalStrike, 28),
                ],
                BagType.EquipType.Armor =>
                [
                    (Language.EQUIP_POP_ARMOR, row.Armor, 5),
                    (Language.EQUIP_REDUSE_DAMAGE_ARMOR, row.TorpedoArmor, 7),
                    (Language.EQUIP_FIRE_PROTECTION, row.AntiFire, 39),
                    (Language.EQUIP_WATER_PROTECTION, row.AntiWater, 40),
                ],
                BagType.EquipType.Turbine =>
                [
                    (Language.COMMAND_ABILITY_SPEED, row.Speed, 32),
                    (Language.COMMAND_ABILITY_AGILITY, row.Agility, 26),
                    (Language.MILITARYPORT_INFOR_02, row.Load, 37),
                ],
                _ => [],
            }
        );

    /// <summary>
    /// The icon comes from LoadBackGroundSprite and belongs to no family named here, unlike the
    /// others that go through Load. The weight isn't among the rows, since ShowGun appends it as
    /// the load.
    /// </summary>
    public static ItemDetails Of(ConfigItemGun row) =>
        new(
            row.GunName,
            UIQualityIconManage.Instance.GetGunTypeIcon(row.GunPosition, 1),
            row.Level,
            AssetLoader.Instance.LoadBackGroundSprite(row.Icon),
            row.Quality,
            row.FightCapacity,
            row.Weight,
            row.TagList,
            (Language.COMMAND_ABILITY_POWER, row.Power, 8),
            (Language.COMMAND_ABILITY_RANGE, row.Range, 15),
            (Language.COMMAND_ABILITY_ROTATE, row.Gap, 20),
            (Language.COMMAND_ABILITY_HITS, row.Hits, 24),
            (Language.COMMAND_ABILITY_CRITICAL, row.CriticalStrike, 28)
        );

    /// <summary>
    /// Weight is carried in the record only: ShowPlane adds no load row, so the common window
    /// doesn't show it.
    /// </summary>
    public static ItemDetails Of(ConfigItemPlane row) =>
        new(
            row.PlaneName,
            UIQualityIconManage.Instance.GetPlaneType(row.PlaneType, 1),
            row.Level,
            Load(AssetFamilyName.ATLAS_PLANE, row.Icon),
            row.Quality,
            row.FightCapacity,
            row.Weight,
            row.TagList,
            (Language.COMMAND_ABILITY_AGILITY, row.Agility, 26),
            (Language.COMMAND_ABILITY_HP, row.Hp, 3),
            (Language.COMMAND_ABILITY_POWER, row.Power, 8),
            (Language.COMMAND_ABILITY_SPEED, row.Speed, 32)
        );

    /// <summary>A paint has neither level nor weight.</summary>
    public static ItemDetails Of(ConfigItemShipSkin row) =>
        new(
            row.Name,
            null,
            0,
            Load(AssetFamilyName.ATLAS_SHIPSKIN, row.Icon),
            row.Quality,
            row.FightCapacity,
            null,
            null
        );

    /// <summary>
    /// May give null, which the record passes on as a missing sprite.
    /// </summary>
    private static Sprite? Load(string family, string name) =>
        AssetLoader.Instance.LoadSprite(family, name);
}
