/*
 * Plays both the server and the player for outfitting a single ship. The window keeps its own JSON
 * of the ship and of the stores; Show, Fill and Empty change it, and Send marks what is aboard and
 * passes it to the data managers. What is shown and what Fill reckons with is read back from those
 * managers, so a change counts only after Send. Show must come first, as it sets the ship's table
 * row that the other steps read.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows what makes up a ship's values, and changes them by the rules of outfitting with one key. No server is at hand,
/// so the window sends itself what one would.
/// </summary>
public sealed class OutfitWindow : UIWindow
{
    public SceneObject? Values;
    public SceneObject? Places;
    public Label? Load;

    /// <summary>
    /// The window's own record of the ship, under the fixed id 1 by which Ship, ShipRoom and Send
    /// refer to her.
    /// </summary>
    private readonly JsonData ship = new()
    {
        ["ship_id"] = 1,
        ["total_hp"] = 1,
        ["hp"] = 1,
        ["transform"] = new JsonData { ["lv"] = 3 },
    };
    private readonly JsonData bag = new();
    private readonly JsonData captains = new();
    private readonly JsonData sailors = new();
    /// <summary>
    /// Null until Show has run.
    /// </summary>
    private ConfigItemShip row = null!;
    /// <summary>
    /// The first thing stored gets 2. The count runs on over all stores, so no two things share an
    /// id, which Send relies on when it puts guns, planes, captains and sailors into one set.
    /// </summary>
    private int lastId = 1;

    /// <summary>
    /// The ship as the manager holds her, not the JSON above.
    /// </summary>
    private static ShipItemData? Ship => DataPool.Instance.shipDataMgr.GetShipItemData(1);

    /// <summary>Shows a type of ship with nothing aboard, and a full store.</summary>
    internal void Show(int type)
    {
        var tables = ConfigManager.GetInstance();
        // Needed before the stores are filled, as Store compares with this row's level.
        row = tables.Ship().GetItem(type)!;
        ship["type"] = type;
        ship["equip_num"] = row.EquipNum;
        // Only the first paint of the ship, or an empty list if she has none.
        ship["skin_list"] = JsonData.NewArray(
            row.ShipSkin.Elements().Take(1).Select(paint => new JsonData { ["type"] = paint })
        );
        // The last number is how many of each type go into the store. Captains and sailors report
        // level 0, so their types are not held back by the ship's level.
        Store(bag, "gun_list", "gun_id", tables.Gun().GetItems(), gun => gun.Level, 3);
        Store(bag, "plane_list", "plane_id", tables.Plane().GetItems(), p => p.Level, 3);
        Store(bag, "equip_list", "equip_id", tables.Equip().GetItems(), e => e.Level, 2);
        Store(captains, "captain_list", "captain_id", tables.Captain().GetItems(), _ => 0, 1);
        Store(sailors, "sailor_list", "sailor_id", tables.Sailor().GetItems(), _ => 0, 1);
        DataPool.Instance.technologyDataMgr.Init(
            JsonData.Parse(
                """{"technology_bb":{"42900":{"lv":3},"43100":{"lv":4},"46000":{"lv":2}},"technology_ca":{"53500":{"lv":3}}}"""
            )
        );
        foreach (var list in new[] { "main_gun_list", "secondary_gun_list", "torpedo_list" })
            ship[list] = JsonData.NewArray();
        foreach (var list in new[] { "plane_id_list", "equip_id_list" })
            ship[list] = JsonData.NewArray();
        // Four places that stay in the list even when empty, with 0 for nobody; the other lists
        // simply grow and shrink.
        ship["sailor_id_list"] = JsonData.NewArray(0, 0, 0, 0);
        Send();
    }

    /// <summary>Fills one kind of places after another.</summary>
    internal IEnumerator FillAll()
    {
        // Goes by the order of the children in the window, which decides who gets the free load
        // first.
        foreach (var place in Places!.Children.ToList())
        {
            // The last change comes in over some frames.
            yield return Wait.Seconds(0.1f);
            Fill(place.Name);
        }
    }

    public void OnShip()
    {
        // Without values for the ship the old texts stay as they are.
        if (ShipWorth.Instance.Get(Ship) is not { } values)
            return;
        // The lines of the table are matched to the fields of ShipNumbers by name, so a new line
        // needs only the right name. Lines with another name, such as a heading, are passed over.
        var fields = typeof(ShipNumbers).GetFields().ToDictionary(field => field.Name);
        // The order is that of the columns; a line needs a label for each of these seven after its
        // caption.
        ShipNumbers[] shares =
        [
            values.Hull,
            values.Bonuses,
            values.Crew,
            values.StarBuffs,
            values.Equipment,
            values.Technology,
            values.Total,
        ];
        foreach (var line in Values!.Children)
        {
            if (!fields.TryGetValue(line.Name, out var field))
                continue;
            // The first child is the caption and gets no number.
            var texts = line.Children.Skip(1).Select(text => text.Get<Label>()!).ToList();
            for (var i = 0; i < shares.Length; i++)
            {
                // The cast unboxes, so a field shown here has to be an int. Zero leaves the cell
                // blank, 12345 reads "12,345".
                var number = (int)field.GetValue(shares[i])!;
                texts[i].Text =
                    number == 0 ? "" : number.ToString("N0", CultureInfo.InvariantCulture);
            }
        }
        Load!.Text = $"{row.ShipName}, {values.CarriedLoad:N0} of {values.Total.Load:N0} t";
        // The names from Count must be those of the children of Places.
        foreach (var (place, fitted, count) in Count())
            Places!.Find(place)!.Find("Count")!.Get<Label>()!.Text = $"{fitted} of {count}";
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        // The child's name is the key for everything else: it goes to Fill and Empty and is
        // matched there against fixed words.
        foreach (var place in Places!.Children)
        {
            place.Find("Fill")!.Get<Button>().onClickAddListener(() => Fill(place.Name));
            place.Find("Empty")!.Get<Button>().onClickAddListener(() => Empty(place.Name));
        }
    }

    /// <summary>Puts the best that lies free into the empty places of a kind.</summary>
    internal void Fill(string place)
    {
        // Also keeps Count from coming back empty, on which First would throw.
        if (ShipRoom.Of(1) is not { } room)
            return;
        var manager = new OneKeyManager();
        // The sum of added load and the list of used guns start anew with each call, since what
        // was put aboard before is already part of the carried load.
        var (kind, carried, most, added) = (row.Kind, room.Carried, room.Most, 0);
        var (used, tips) = (new List<int>(), new Queue<string>());
        // A name that Count does not know throws here.
        var (_, fitted, count) = Count().First(each => each.Place == place);
        switch (place)
        {
            // With a captain aboard no case matches, and the ship is sent again unchanged.
            case "Captain" when fitted == 0:
                ship["captain"] = manager.GetCaptain(kind, row.Id, ref added, ref tips, false);
                break;
            case "Sailors":
                // The result is the whole crew and replaces the list, whereas the cases below
                // append to theirs. Without a result the crew stays.
                if (
                    manager.GetSailor(room.Ship.SailorList, row.SailorTypeList, ref tips) is
                    { } crew
                )
                    ship["sailor_id_list"] = crew;
                break;
            case "MainGuns":
                Add(
                    "main_gun_list",
                    manager.GetMainGunAddLoad(
                        kind,
                        count,
                        room.Ship.MainGunList,
                        most,
                        carried,
                        ref added,
                        ref used,
                        ref tips
                    )
                );
                break;
            case "SecondaryGuns":
                Add(
                    "secondary_gun_list",
                    manager.GetSecondaryGunAddLoad(
                        1,
                        kind,
                        count,
                        fitted,
                        most,
                        carried,
                        ref added,
                        ref used,
                        ref tips
                    )
                );
                break;
            case "Torpedoes":
                Add(
                    "torpedo_list",
                    manager.GetTorpedo(count, fitted, most, carried, ref added, ref tips)
                );
                break;
            case "Equipment":
                Add(
                    "equip_id_list",
                    manager.GetEquip(kind, count, fitted, ref most, carried, ref added, ref tips)
                );
                break;
            case "Planes":
                Add(
                    "plane_id_list",
                    manager.GetPlane(kind, count, fitted, most, carried, ref added, ref tips)
                );
                break;
        }
        CommodityTipUtil.Instance.ShowTips(tips);
        // The JSON alone has changed so far; this brings the managers, and with them the next
        // Count, up to date.
        Send();
    }

    private void Empty(string place)
    {
        // Captain and sailors have no list that may become empty: the one is a single id, the
        // other keeps its four places.
        if (place == "Captain")
            ship["captain"] = 0;
        else if (place == "Sailors")
            ship["sailor_id_list"] = JsonData.NewArray(0, 0, 0, 0);
        else
            ship[GetList(place)] = JsonData.NewArray();
        Send();
    }

    /// <summary>
    /// The last arm takes any other name, so captain and sailors must be dealt with before this is
    /// called.
    /// </summary>
    private static string GetList(string place) =>
        place switch
        {
            "MainGuns" => "main_gun_list",
            "SecondaryGuns" => "secondary_gun_list",
            "Torpedoes" => "torpedo_list",
            "Equipment" => "equip_id_list",
            _ => "plane_id_list",
        };

    /// <summary>
    /// Gives fitted and available places per kind, in the names that Fill switches on. Without a
    /// ship in the pool it gives nothing.
    /// </summary>
    private IEnumerable<(string Place, int Fitted, int Count)> Count()
    {
        if (ShipRoom.Of(1) is not { } room)
            yield break;
        yield return ("Captain", room.Ship.Captain == 0 ? 0 : 1, 1);
        yield return ("Sailors", room.Ship.GetSailorCount(), ShipItemData.SailorKindNum);
        foreach (
            var (name, place) in new[]
            {
                ("MainGuns", FittingPlace.MainGuns),
                ("SecondaryGuns", FittingPlace.SecondaryGuns),
                ("Torpedoes", FittingPlace.Torpedoes),
                ("Equipment", FittingPlace.Equipment),
                ("Planes", FittingPlace.Planes),
            }
        )
            yield return (
                name,
                place.Fitted(room.Ship).Count,
                place.Count(room.Ship, room.Row, room.Addition)
            );
    }

    private void Add(string list, JsonData? chosen)
    {
        // Objects go in as they are, and so do bare ids for the lists of planes and equipment,
        // whose names end in "id_list". For guns and torpedoes a bare id becomes an object with
        // its type, which is looked up in the bag that the last Send handed over.
        foreach (var thing in chosen.Elements())
            ship[list]!.Add(
                thing.IsObject || list.EndsWith("id_list", StringComparison.Ordinal)
                    ? thing
                    : new JsonData
                    {
                        ["gun_id"] = thing,
                        ["type"] = DataPool.Instance.bagDataMgr.GetGunType(thing.ToInt32()),
                    }
            );
    }

    /// <summary>Some of each type that her level knows.</summary>
    private void Store<T>(
        JsonData feature,
        string list,
        string id,
        IEnumerable<T> rows,
        Func<T, int> getLevel,
        int count
    )
        where T : ConfigItem
    {
        // A new list each time, so a second Show does not pile up the stores.
        feature[list] = JsonData.NewArray();
        // Three of a kind differ only in id and in the level of their transform, 0, 1 and 2. The
        // id has to be written first, because Send reads it as the first member.
        foreach (var type in rows.Where(each => getLevel(each) <= row.Level))
            for (var i = 0; i < count; i++)
                feature[list]!.Add(
                    new JsonData
                    {
                        [id] = ++lastId,
                        ["type"] = type.Id,
                        ["lv"] = 10,
                        ["star"] = 2,
                        ["transform"] = new JsonData { ["lv"] = i },
                    }
                );
    }

    /// <summary>What is aboard is used, all else is free.</summary>
    private void Send()
    {
        // No captain, an empty sailor's place and a paint without "gun_id" all add 0, which
        // matches nothing, since the ids in store begin at 2.
        var aboard = new HashSet<int> { JsonUtil.GetInt32(ship, "captain", 0) };
        // Takes every array of the ship, so a new list of things is counted without a change here.
        // Entries are either bare ids or objects with "gun_id".
        foreach (var (_, list) in ship.Members.Where(member => member.Value.IsArray))
        foreach (var thing in list.Items)
            aboard.Add(thing.IsObject ? JsonUtil.GetInt32(thing, "gun_id", 0) : thing.ToInt32());
        foreach (var (_, list) in bag.Members.Concat(captains.Members).Concat(sailors.Members))
        foreach (var thing in list.Items)
        {
            // The id goes by a different name in each store, but is the first member in all of
            // them.
            var isAboard = aboard.Contains(thing.Members[0].Value.ToInt32());
            thing["in_use"] = isAboard;
            // Both names for the owner are written, with 0 for what lies free, so that things
            // taken off the ship are released again.
            thing["ship"] = thing["ship_id"] = isAboard ? 1 : 0;
        }
        var pool = DataPool.Instance;
        // The marks above are rewritten on the window's own lists with each call; captains and
        // sailors therefore go out as copies. The ship comes last, after the stores her ids point
        // to.
        pool.captainDataMgr.Init(Copy(captains));
        pool.sailorDataMgr.Init(Copy(sailors));
        pool.bagDataMgr.Init(bag);
        pool.shipDataMgr.Init(new JsonData { ["ship_list"] = JsonData.NewArray(ship) });
    }

    /// <summary>The managers keep what they get.</summary>
    private static JsonData Copy(JsonData sent) => JsonData.Parse(sent.ToJson());
}
