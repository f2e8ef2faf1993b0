using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>Fits single things to a ship and takes them off, for the page of one kind of places.</summary>
public abstract class ShipDispositionProcessBase
{
    /// <summary>Shows on the screen that something was fitted.</summary>
    public Action? OnEquipSuccess;

    public abstract void EquipmendRequest(int shipId, int id);

    public abstract void UnloadRequest(int shipId, int id);

    /// <param name="index">The sailor's place: from 0 when he comes aboard, from 1 when he leaves.</param>
    public abstract void SetSailorRequest(int shipID, int id, int index, bool isUnload);

    public void ShowTip(string str) => CommodityTipUtil.Instance.ShowSingleTip(str);
}

/// <summary>The same for all that has a weight.</summary>
public abstract class ItemProcess : ShipDispositionProcessBase
{
    private readonly FittingPlace place;

    private protected ItemProcess(FittingPlace place) => this.place = place;

    public override void EquipmendRequest(int shipId, int id)
    {
        if (ShipRoom.Of(shipId) is not { } room || place.Find(id) is not { } thing)
            return;
        if (place.Fitted(room.Ship).Count >= place.Count(room.Ship, room.Row, room.Addition))
            UITipUtil.ShowEx(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL);
        else if (!IsTooHeavy(room, thing))
        {
            var request = new ShipSetRequest();
            var list = JsonData.NewArray(Describe(room, id));
            place.Fit(request, shipId, new JsonData { [place.List] = list });
            request.OnSuccess = _ =>
            {
                OnEquipSuccess?.Invoke();
                ShowTip(thing.Tell(Language.TIP_EQUIP));
            };
        }
    }

    /// <summary>Whether a ship can't carry a thing beside all else; the player hears by how much.</summary>
    private static bool IsTooHeavy(ShipRoom room, FittingThing thing)
    {
        var overload = room.Carried + thing.Weight - room.Most - thing.Load;
        if (overload > 0)
            UITipUtil.Show(
                Localization.Instance.GetStringFormat(
                    Language.SHIP_EDIT_MESSAGE_TONNAGE_FULL,
                    overload
                )
            );
        return overload > 0;
    }

    public override void UnloadRequest(int shipId, int id)
    {
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(shipId);
        var thing = place.Find(id);
        var request = new ShipSetRequest();
        place.Remove(request, shipId, new JsonData { [place.Id] = id });
        request.OnSuccess = _ =>
        {
            if (ship != null)
                place.Release(ship, id);
            if (thing != null)
                ShowTip(thing.Tell(Language.TIP_UNINSTALL));
        };
    }

    public override void SetSailorRequest(int shipID, int id, int index, bool isUnload) { }

    private protected virtual JsonData Describe(ShipRoom room, int id) => id;
}

public sealed class EquipProcess() : ItemProcess(FittingPlace.Equipment);

public sealed class SecondaryGunProcess() : ItemProcess(FittingPlace.SecondaryGuns);

public sealed class PlaneProcess() : ItemProcess(FittingPlace.Planes);

public sealed class TorpedoProcess() : ItemProcess(FittingPlace.Torpedoes);

public sealed class MainGunProcess() : ItemProcess(FittingPlace.MainGuns)
{
    /// <summary>A main gun goes to the first free place.</summary>
    private protected override JsonData Describe(ShipRoom room, int id)
    {
        var place = 1;
        while (room.Ship.MainGunList.Exists(gun => gun.Position == place))
            place++;
        return new JsonData
        {
            ["gun_id"] = id,
            ["position"] = place,
            ["type"] = DataPool.Instance.bagDataMgr.GetGunType(id),
        };
    }
}
