using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game;

/// <summary>
/// Works out what a player's ships are worth with all that they carry. Whatever changes that ends with
/// <see cref="Refresh(JsonData)"/>.
/// </summary>
internal sealed class ShipSums(ConfigManager tables, Player player)
{
    private readonly ShipBonuses bonuses = new(tables);
    private readonly Dictionary<Kind, Dictionary<string, JsonData>> things = [];
    private readonly Dictionary<int, ShipCalculationData> technologies = [];
    private List<JsonData>? ofPort;

    public ShipSums(Request request)
        : this(request.Server.Tables, request.Player) { }

    /// <summary>For what concerns all ships, such as ornaments and research; tells of those that have changed.</summary>
    public static void RefreshAll(Request request)
    {
        foreach (var ship in new ShipSums(request).Refresh())
        {
            request.Tell(Inventory.Ship, ship);
            request.TellRole();
        }
    }

    /// <summary>Null for a ship of no known type.</summary>
    public ShipValues? Count(JsonData ship) =>
        GetMake(ship) is { } make ? new ShipValues(tables, bonuses, make) : null;

    /// <summary>What the player's technologies add to a type of ship.</summary>
    public ShipAdditionData GetAddition(ConfigItemShip row) =>
        GetTechnology(row.Kind).GetShipAddition(row)!;

    /// <summary>All that a ship is made of.</summary>
    public ShipMake? GetMake(JsonData ship)
    {
        if (tables.Ship().GetItem(ship.Int("type")) is not { } hull)
            return null;
        var make = new ShipMake(hull)
        {
            Technology = GetTechnology(hull.Kind),
            Bonuses = bonuses.Get(
                hull,
                GetLevel(ship),
                GetPaint(ship),
                ofPort ??= [.. PortSums.GetBonuses(bonuses, player)]
            ),
        };
        Fit(make.MainGuns, Inventory.Gun, ship["main_gun_list"], tables.Gun().GetItem);
        Fit(make.SecondaryGuns, Inventory.Gun, ship["secondary_gun_list"], tables.Gun().GetItem);
        Fit(make.Torpedoes, Inventory.Gun, ship["torpedo_list"], tables.Gun().GetItem);
        Fit(make.Planes, Inventory.Plane, ship["plane_id_list"], tables.Plane().GetItem);
        Fit(make.Equipment, Inventory.Equip, ship["equip_id_list"], tables.Equip().GetItem);
        Fit(make.Equipment, Inventory.Equip, ship["turbine_list"], tables.Equip().GetItem);
        if (Find(Inventory.Captain, ship["captain"]) is { } captain)
        {
            var type = captain.Int("type");
            make.StarBuffs = CaptainStars.GetIds(
                tables.Captain().GetItem(type),
                captain.Int("star")
            );
            make.CaptainLevel = tables
                .CaptainLevel()
                .GetListItem(type)
                .AtLevelOrTop(captain.Int("lv"), row => row.Level);
        }
        foreach (var id in ship["sailor_id_list"].Elements())
            if (
                Find(Inventory.Sailor, id) is { } sailor
                && tables.SailorLevel().GetItem(sailor.Int("type")) is { } level
            )
                make.Sailors.Add(level);
        return make;
    }

    /// <summary>Brings a ship's hit points and worth up to date, and what depends on them. She stays as hurt as she was.</summary>
    public void Refresh(JsonData ship)
    {
        Update(ship);
        new Shipyard(tables).CountStrength(player);
    }

    /// <summary>The same for all ships; answers those that have changed.</summary>
    public List<JsonData> Refresh()
    {
        var changed = player["ship"]["ship_list"]!.Items.Where(Update).ToList();
        if (changed.Count > 0)
            new Shipyard(tables).CountStrength(player);
        return changed;
    }

    /// <summary>False when nothing changed.</summary>
    private bool Update(JsonData ship)
    {
        if (Count(ship)?.Total is not { } total)
            return false;
        var (hp, before) = (
            JsonUtil.GetInt64(ship, "hp", 0),
            JsonUtil.GetInt64(ship, "total_hp", 0)
        );
        if (before == total.Hp && ship.Int("fight_power") == total.FightPower)
            return false;
        // A ship that floats doesn't sink by this.
        ship["hp"] =
            hp >= before ? total.Hp
            : hp <= 0 ? 0
            : Math.Max(1, hp * total.Hp / before);
        ship["total_hp"] = total.Hp;
        ship["fight_power"] = total.FightPower;
        return true;
    }

    /// <summary>How far a ship or an arm is improved.</summary>
    internal static int GetLevel(JsonData thing) =>
        JsonUtil.GetJsonObject(thing, "transform").Int("lv");

    private ConfigItemShipSkin? GetPaint(JsonData ship) =>
        JsonUtil.GetInt32(ship["skin_list"]?[0], "type", 0) is not 0 and var type
            ? tables.ShipSkin().GetItem(type)
            : null;

    private void Fit<T>(List<Fitted<T>> places, Kind kind, JsonData? fitted, Func<int, T?> getRow)
        where T : ConfigItem
    {
        foreach (var entry in fitted.Elements())
            if (
                Find(kind, entry.IsObject ? entry[kind.Id] : entry) is { } thing
                && getRow(thing.Int("type")) is { } row
            )
                places.Add(new(row, GetLevel(thing)));
    }

    private JsonData? Find(Kind kind, JsonData? id)
    {
        if (!things.TryGetValue(kind, out var known))
        {
            things[kind] = known = [];
            foreach (var thing in player[kind.Feature][kind.List].Elements())
                known[thing[kind.Id]!.ToString()] = thing;
        }
        return id == null ? null : known.GetValueOrDefault(id.ToString());
    }

    private ShipCalculationData GetTechnology(int shipKind)
    {
        if (technologies.TryGetValue(shipKind, out var known))
            return known;
        var levels = player["technology_info"][
            TechnologyType.GetKey(TechnologyType.OfShip(shipKind))
        ];
        technologies[shipKind] = known = new ShipCalculationData(shipKind);
        known.Calculation(tables, TechnologyTrees.ReadTree(levels));
        return known;
    }
}
