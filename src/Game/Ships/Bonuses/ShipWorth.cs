/*
 * Turns a ship's record into a ShipMake, her hull with all that is fitted to it, and that into
 * ShipValues. Get, GetMake and OfPort first call Refresh, which notices new messages by their
 * counts, drops what was kept and indexes the player's things by id. His own ships are then fitted
 * from those indexes, and ships of others from the tables by type. Forget forces the same rebuild
 * where no message comes.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Ships;

/// <summary>
/// What ships are worth with all that they carry. Worked out at the first question after something has changed, and kept
/// until the next change.
/// </summary>
public sealed class ShipWorth : Singleton<ShipWorth>
{
    /// <summary>
    /// Refresh adds up the counts of these messages. Data that goes into a ship and changes by some
    /// other message must be named here or followed by Forget, or Get goes on giving the kept
    /// values.
    /// </summary>
    private static readonly string[] features =
    [
        ProtocolFeature.OnShip,
        ProtocolFeature.OnBag,
        ProtocolFeature.OnCaptain,
        ProtocolFeature.OnSailor,
        ProtocolFeature.OnBuild,
        ProtocolFeature.OnBattlePass,
        ProtocolFeature.OnTechnologyChange,
    ];

    /// <summary>
    /// Holds own ships only. A null is kept as well, so a ship without a hull row isn't tried again
    /// until the next change.
    /// </summary>
    private readonly Dictionary<ShipItemData, ShipValues?> known = [];
    /// <summary>
    /// This index and the four after it hold the player's own things by their id. Refresh fills
    /// them, so they may be read only after it has run.
    /// </summary>
    private readonly Dictionary<int, BagGunItemData> guns = [];
    private readonly Dictionary<int, BagPlaneItemData> planes = [];
    private readonly Dictionary<int, BagEquipsItemData> equipment = [];
    private readonly Dictionary<int, CaptainItemData> captains = [];
    private readonly Dictionary<int, SailorItemData> sailors = [];
    private readonly PortBonuses port = new();
    /// <summary>
    /// The sum of message counts at the last rebuild. Counts from zero up never add up to -1, so
    /// that value makes the next Refresh rebuild.
    /// </summary>
    private int changes = -1;

    private ShipWorth() { }

    public ShipBonuses Bonuses { get; } = new();

    /// <summary>What the player's ornaments and his battle pass give at present, whoever it is for.</summary>
    public IReadOnlyList<JsonData> OfPort
    {
        get
        {
            // Refresh drops the port's list when a message has come; without it port.All would go
            // on giving the list it already has.
            Refresh();
            return port.All;
        }
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>For what changes without a message of the server, such as a thing that the client takes off by itself.</summary>
    public void Forget() => changes = -1;

    /// <summary>Null without a ship, or for one of no known type.</summary>
    public ShipValues? Get(ShipItemData? ship)
    {
        if (ship == null)
            return null;
        Refresh();
        if (!known.TryGetValue(ship, out var values))
        {
            values = GetMake(ship) is { } make ? new ShipValues(Tables, Bonuses, make) : null;
            // A ship of another player is asked about once, and nobody tells when she is gone.
            if (ship.IsOwn)
                known[ship] = values;
        }
        return values;
    }

    /// <summary>All that a ship is made of.</summary>
    public ShipMake? GetMake(ShipItemData ship)
    {
        if (ship.ShipConfig is not { } hull)
            return null;
        Refresh();
        var make = new ShipMake(hull)
        {
            Technology = TechnologyCalculationManager.Instance.GetShip(hull.Kind, ship.IsView),
            Bonuses = GetBonuses(ship, hull),
        };
        // The id lists of a ship have two meanings: on the player's own ship they hold ids of
        // things he owns, on a viewed one types, which are rows of the tables. Each path must look
        // up its own kind of key.
        if (ship.IsView)
            FitViewed(make, ship);
        else
            FitOwn(make, ship);
        return make;
    }

    /// <summary>All bonuses of a ship.</summary>
    public IReadOnlyList<JsonData> GetBonuses(ShipItemData ship, ConfigItemShip hull) =>
        Bonuses.Get(
            hull,
            ship.Modify_Lv,
            ship.GetSkinData().SkinTypeId is not 0 and var paint
                ? ConfigShipSkinService.Instance.GetShipSkin(paint)
                : null,
            ship.IsView ? [] : OfPort
        );

    private void FitOwn(ShipMake make, ShipItemData ship)
    {
        Fit(make.MainGuns, guns, ship.MainGunIdList, gun => gun.gunData);
        Fit(make.SecondaryGuns, guns, ship.SecondaryGunList, gun => gun.gunData);
        Fit(make.Torpedoes, guns, ship.TorpeodList, gun => gun.gunData);
        Fit(make.Planes, planes, ship.PlaneList, plane => plane.PlaneData);
        Fit(make.Equipment, equipment, ship.EquipList, piece => piece.EquipData);
        // Turbines are indexed with the equipment and join the same list, after the other pieces.
        Fit(make.Equipment, equipment, ship.TurbineList, piece => piece.EquipData);
        // A captain's id that isn't in the index gives null, and AddCaptain then leaves the ship
        // without one.
        AddCaptain(make, captains.GetValueOrDefault(ship.Captain));
        foreach (var id in ship.SailorList)
            if (sailors.TryGetValue(id, out var sailor))
                AddSailor(make, sailor);
    }

    /// <summary>Ships of others name the types of what they carry.</summary>
    private static void FitViewed(ShipMake make, ShipItemData ship)
    {
        foreach (var gun in ship.MainGunList)
            Add(make.MainGuns, Tables.Gun().GetItem(gun.Type));
        foreach (var gun in ship.SecondaryGunListData)
            Add(make.SecondaryGuns, Tables.Gun().GetItem(gun.Type));
        foreach (var type in ship.TorpeodList)
            Add(make.Torpedoes, Tables.Gun().GetItem(type));
        foreach (var type in ship.PlaneList)
            Add(make.Planes, Tables.Plane().GetItem(type));
        foreach (var type in ship.EquipList.Concat(ship.TurbineList))
            Add(make.Equipment, Tables.Equip().GetItem(type));
        var pool = DataPool.Instance;
        // The list still holds the captain of the last ship that had one.
        if (ship.Captain != 0)
            AddCaptain(make, pool.captainDataMgr.ListEnemyCaptain.FirstOrDefault());
        // The sailors of a viewed ship come from the pool's list, not from her record, so that
        // list has to be filled for her before she is worked out.
        foreach (var sailor in pool.sailorDataMgr.ListEnemySailor)
            AddSailor(make, sailor);

        static void Add<T>(List<Fitted<T>> places, T? row)
            where T : ConfigItem
        {
            // A type that the tables don't know is left out. Unlike Fit, this passes no
            // modification level.
            if (row != null)
                places.Add(new(row));
        }
    }

    /// <summary>
    /// Looks up each id among the owned things and adds its row with its modification level. What
    /// isn't found leaves no gap: ids 7, 8 and 9 with only 7 and 9 owned give two entries, so a
    /// place in the result isn't the place of a slot.
    /// </summary>
    private static void Fit<TItem, TRow>(
        List<Fitted<TRow>> places,
        Dictionary<int, TItem> owned,
        List<int> ids,
        Func<TItem, TRow?> getRow
    )
        where TItem : BagItemData
        where TRow : ConfigItem
    {
        foreach (var id in ids)
            if (owned.TryGetValue(id, out var item) && getRow(item) is { } row)
                places.Add(new(row, item.Modify_Lv));
    }

    private static void AddCaptain(ShipMake make, CaptainItemData? captain)
    {
        if (captain == null)
            return;
        var service = ConfigCaptainService.Instance;
        make.CaptainLevel = service.GetCaptainLevelInfo(captain.CaptainType, captain.CaptainLv);
        // With stars, the buffs follow from the captain's type and star number; with none, they
        // are the ids listed in his own record, wrapped as a JSON array so that both cases have
        // one form.
        make.StarBuffs =
            captain.StarNum > 0
                ? CaptainStars.GetIds(service.GetCaptainInfo(captain.CaptainType), captain.StarNum)
                : JsonData.NewArray(captain.ListCaptainBuff.Select(id => (JsonData)id));
    }

    private static void AddSailor(ShipMake make, SailorItemData sailor)
    {
        var service = ConfigSailorService.Instance;
        // A sailor whose type and level have no row adds nothing.
        if (service.GetSailorLevelInfo(sailor.SailorType, sailor.SailorLv) is { } level)
            make.Sailors.Add(level);
    }

    /// <summary>
    /// Uses the sum of the counts as a version number. Counts of 3 and 2 give 5; one more message
    /// of either kind gives 6, which differs from the kept 5 and starts a rebuild. This relies on
    /// the counts only growing. While the sum stays the same the call costs little, so every entry
    /// point can make it.
    /// </summary>
    private void Refresh()
    {
        var now = 0;
        foreach (var feature in features)
            now += PushEventNotifyCenter.GetCount(feature);
        if (now == changes)
            return;
        changes = now;
        known.Clear();
        port.Forget();
        var pool = DataPool.Instance;
        Index(guns, pool.bagDataMgr.ListGunsItem, gun => gun.GunId);
        Index(planes, pool.bagDataMgr.ListPlaneItem, plane => plane.PlaneId);
        Index(equipment, pool.bagDataMgr.ListEquipsItem, piece => piece.EquipId);
        Index(captains, pool.captainDataMgr.ListCaptainItem, captain => captain.CaptainId);
        Index(sailors, pool.sailorDataMgr.ListSailorItem, sailor => sailor.SailorId);
    }

    /// <summary>
    /// Empties and refills the index in place. If two items share an id, the later one in the list
    /// wins and nothing is thrown.
    /// </summary>
    private static void Index<T>(Dictionary<int, T> index, List<T> items, Func<T, int> getId)
    {
        index.Clear();
        foreach (var item in items)
            index[getId(item)] = item;
    }
}
