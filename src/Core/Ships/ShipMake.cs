using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>A gun, plane or piece of equipment and its level of modification.</summary>
public readonly record struct Fitted<TRow>(TRow Row, int Level = 0)
    where TRow : ConfigItem;

/// <summary>All that makes a ship what she is, as rows and levels.</summary>
public sealed class ShipMake(ConfigItemShip hull)
{
    public ConfigItemShip Hull { get; } = hull;

    public List<Fitted<ConfigItemGun>> MainGuns { get; } = [];

    public List<Fitted<ConfigItemGun>> SecondaryGuns { get; } = [];

    public List<Fitted<ConfigItemGun>> Torpedoes { get; } = [];

    public List<Fitted<ConfigItemPlane>> Planes { get; } = [];

    /// <summary>With the turbines.</summary>
    public List<Fitted<ConfigItemEquip>> Equipment { get; } = [];

    public List<ConfigItemSailorLevel> Sailors { get; } = [];

    public ConfigItemCaptainLevel? CaptainLevel { get; set; }

    /// <summary>The ids of the buffs that the captain has for his stars.</summary>
    public JsonData? StarBuffs { get; set; }

    /// <summary>The data of all bonuses that she has, see <see cref="ShipBonuses"/>.</summary>
    public IReadOnlyList<JsonData> Bonuses { get; set; } = [];

    /// <summary>Her owner's technologies for her kind.</summary>
    public ShipCalculationData? Technology { get; set; }
}
