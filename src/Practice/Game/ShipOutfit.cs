using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game;

/// <summary>Fits out one ship. Whoever is refused something undoes all of it.</summary>
internal sealed class ShipOutfit(Request request, JsonData ship, ConfigItemShip row)
{
    private readonly ShipSums sums = new(request);

    public JsonData Ship => ship;

    private int Id => ship["ship_id"]!.ToInt32();

    private ConfigManager Tables => request.Server.Tables;

    /// <summary>Null for a ship that the player hasn't got.</summary>
    public static ShipOutfit? Of(Request request) =>
        request.Data["ship_id"] is { } id
        && Inventory.Find(request.Player, Inventory.Ship, id) is { } ship
        && request.Server.Tables.Ship().GetItem(ship.Int("type")) is { } row
            ? new(request, ship, row)
            : null;

    /// <summary>Fits ids, or objects with a "gun_id" and perhaps the "position" that it shall have.</summary>
    public Reply? Fit(ShipPlaces places, JsonData? things)
    {
        var fitted = ship[places.List] ??= JsonData.NewArray();
        var count = places.Count(ship, row, sums.GetAddition(row));
        foreach (var wanted in things.Elements())
        {
            var id = wanted.IsObject ? wanted[places.Kind.Id] : wanted;
            if (id == null || Inventory.Find(request.Player, places.Kind, id) is not { } thing)
                return Reply.Refuse("thing");
            if (Inventory.IsUsed(places.Kind, thing))
                return Reply.Refuse("used");
            if (!places.Fits(Tables, row, thing.Int("type")))
                return Reply.Refuse(Refusal.Unfit);
            if (fitted.Count >= count)
                return Reply.Refuse(Refusal.PlacesFilled);
            if (!places.IsMount)
                fitted.Add(id);
            else if (FindPlace(fitted, count, wanted.Int("position")) is { } at)
                fitted.Add(
                    new JsonData
                    {
                        ["gun_id"] = id,
                        ["position"] = at,
                        ["type"] = thing["type"],
                    }
                );
            else
                return Reply.Refuse("place");
            Use(places.Kind, thing, Id);
        }
        return null;
    }

    /// <summary>Takes one thing off, or all when none is named.</summary>
    public void Remove(ShipPlaces places, JsonData? id)
    {
        var left = JsonData.NewArray();
        foreach (var fitted in ship[places.List].Elements())
        {
            var its = fitted.IsObject ? fitted[places.Kind.Id] : fitted;
            if (id != null && its?.ToString() != id.ToString())
                left.Add(fitted);
            else if (its != null)
                Free(places.Kind, its);
        }
        ship[places.List] = left;
    }

    /// <param name="id">0 puts him ashore.</param>
    public Reply? Appoint(int id)
    {
        var captain = id == 0 ? null : Inventory.Find(request.Player, Inventory.Captain, id);
        if (id != 0 && captain == null)
            return Reply.Refuse("captain");
        if (captain != null && Inventory.IsUsed(Inventory.Captain, captain))
            return Reply.Refuse("used");
        if (ship["captain"] is { } former)
            Free(Inventory.Captain, former);
        ship["captain"] = id;
        if (captain != null)
            Use(Inventory.Captain, captain, Id);
        return null;
    }

    /// <param name="sailors">One for each group; 0 leaves it as it is.</param>
    public Reply? Enlist(JsonData? sailors)
    {
        var crew = ReadCrew();
        for (var group = 0; group < Math.Min(crew.Length, sailors?.Count ?? 0); group++)
        {
            var id = sailors![group]!.ToInt32();
            if (id == 0)
                continue;
            if (Inventory.Find(request.Player, Inventory.Sailor, id) is not { } sailor)
                return Reply.Refuse("sailor");
            if (Inventory.IsUsed(Inventory.Sailor, sailor))
                return Reply.Refuse("used");
            if (Tables.Sailor().GetItem(sailor["type"]!.ToInt32())?.SailorType != group + 1)
                return Reply.Refuse("group");
            Free(Inventory.Sailor, crew[group]);
            crew[group] = id;
            Use(Inventory.Sailor, sailor, Id);
        }
        ship["sailor_id_list"] = JsonData.NewArray(crew.Select(id => (JsonData)id));
        return null;
    }

    /// <param name="group">From 1; 0 for all.</param>
    public void Dismiss(int group)
    {
        var crew = ReadCrew();
        for (var i = 0; i < crew.Length; i++)
            if (group == 0 || group == i + 1)
            {
                Free(Inventory.Sailor, crew[i]);
                crew[i] = 0;
            }
        ship["sailor_id_list"] = JsonData.NewArray(crew.Select(id => (JsonData)id));
    }

    /// <param name="id">A paint that the player owns, also one that another ship wears; 0 for none.</param>
    public Reply? Paint(int id)
    {
        var paint = id == 0 ? null : Inventory.Find(request.Player, Inventory.Skin, id);
        var type = paint.Int("type");
        if (
            id != 0
            && (paint == null || !row.ShipSkin.Elements().Any(fit => fit.ToInt32() == type))
        )
            return Reply.Refuse("paint");
        foreach (var worn in request.Player["bag"]["ship_skin_list"].Elements())
            if (worn.Int("ship_id") == Id)
                Use(Inventory.Skin, worn, 0);
        if (
            paint?["ship_id"] is { } wearer
            && Inventory.Find(request.Player, Inventory.Ship, wearer) is { } other
        )
        {
            other["skin_list"] = JsonData.NewArray();
            Refresh(request, other);
        }
        ship["skin_list"] =
            paint == null
                ? JsonData.NewArray()
                : JsonData.NewArray(
                    new JsonData { ["type"] = type, ["end_time"] = paint.Int("end_time") }
                );
        if (paint != null)
            Use(Inventory.Skin, paint, Id);
        return null;
    }

    /// <summary>Ends a change: tells of it, or refuses it when it has made the ship too heavy.</summary>
    /// <param name="overload">What she carried too much before.</param>
    public Reply Finish(Reply? refused, int? overload = null)
    {
        if (refused is { } refusal)
            return refusal;
        if (overload != null && GetOverload() > Math.Max(0, overload.Value))
            return Reply.Refuse("load");
        Refresh(request, ship);
        return Reply.Ok("ship_info", ship);
    }

    /// <summary>What she carries beyond what she can.</summary>
    public int GetOverload() =>
        new ShipSums(request).Count(ship) is { } values
            ? values.CarriedLoad - values.Total.Load
            : 0;

    /// <summary>Something on her has changed, which may make her too heavy for her fleet.</summary>
    public static void Refresh(Request request, JsonData changed)
    {
        new ShipSums(request).Refresh(changed);
        request.Tell(Inventory.Ship, changed);
        request.TellRole();
        TonnageAlarms.Check(request, changed);
    }

    /// <summary>The wanted place when it is free, without a wish the first free one.</summary>
    private static int? FindPlace(JsonData fitted, int count, int wanted)
    {
        var taken = fitted.Items.Select(gun => gun.Int("position")).ToHashSet();
        if (wanted != 0)
            return wanted >= 1 && wanted <= count && !taken.Contains(wanted) ? wanted : null;
        for (var place = 1; place <= count; place++)
            if (!taken.Contains(place))
                return place;
        return null;
    }

    /// <summary>The ids by group, whatever order they came in.</summary>
    private int[] ReadCrew()
    {
        var crew = new int[Const.SHIP_SAILOR_NUM];
        foreach (var id in ship["sailor_id_list"].Elements())
            if (
                Inventory.Find(request.Player, Inventory.Sailor, id) is { } sailor
                && Tables.Sailor().GetItem(sailor["type"]!.ToInt32())
                    is { SailorType: >= 1 and var group }
                && group <= crew.Length
            )
                crew[group - 1] = id.ToInt32();
        return crew;
    }

    private void Free(Kind kind, JsonData id)
    {
        if (Inventory.Find(request.Player, kind, id) is { } thing)
            Use(kind, thing, 0);
    }

    private void Use(Kind kind, JsonData thing, int user)
    {
        thing[kind.UsedBy] = user;
        if (kind.Feature == "bag")
            thing["in_use"] = user != 0;
        request.Tell(kind, thing);
    }
}
