/*
 * Turns one press of a button into one request for a ship. A OneKeyManager picks free things for
 * the empty places, the pick goes into a request, and the tips gathered on the way wait for its
 * OnSuccess. OneKeyItems holds this flow for guns, torpedoes, equipment and planes: a FittingPlace
 * tells it where to count, look and send, and its subclasses only choose the manager's method.
 * Captain, sailors and paint run flows of their own.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>Fills all places of a kind on a ship with the best that lies free, or empties them.</summary>
public abstract class OneKeyProcessBase
{
    /// <summary>Shows on the screen that something was fitted.</summary>
    public Action? OnRequestSuccessAction;

    public int ShipID;

    /// <summary>
    /// Returns before the outcome is known; what depends on it belongs in the request's OnSuccess.
    /// </summary>
    public abstract void SendRequest(int id);

    public abstract void SendUninstallRequest(int shipID);

    /// <summary>Whether <see cref="SendRequest"/> would find anything for a ship; else it tells why not.</summary>
    public virtual bool CanFill(int ship) => true;

    public void ShowTip(Queue<string> tips) => CommodityTipUtil.Instance.ShowTips(tips);

    public void ShowEffect() => OnRequestSuccessAction?.Invoke();

    private protected static ShipItemData? Find(int ship) =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ship);

    /// <summary>Tells what has come off once the server has confirmed it.</summary>
    private protected void TellRemoved(ShipSetRequest request, IEnumerable<string> tips)
    {
        var queue = new Queue<string>(tips);
        // Added with +=, so a handler that the caller has set stays and runs first. Assigning
        // OnSuccess after this call would lose the tips.
        request.OnSuccess += _ => ShowTip(queue);
    }
}

/// <summary>The same for all that has a weight.</summary>
public abstract class OneKeyItems : OneKeyProcessBase
{
    private readonly FittingPlace place;

    private protected OneKeyItems(FittingPlace place) => this.place = place;

    public override void SendRequest(int id)
    {
        var tips = new Queue<string>();
        // Nothing is shown here when the choice fails, because the manager has already given its
        // own tip where it has one.
        if (Choose(new OneKeyManager(), id, ref tips) is not { Count: > 0 } chosen)
            return;
        var request = new ShipSetRequest();
        // The ids travel under the name that the place gives, such as plane_list with 12 and 15
        // for two planes.
        place.Fit(request, id, new JsonData { [place.List] = chosen });
        request.OnSuccess = _ =>
        {
            ShowTip(tips);
            ShowEffect();
        };
    }

    public override void SendUninstallRequest(int shipID)
    {
        if (Find(shipID) is not { } ship)
            return;
        // A copy is needed: for most places Fitted hands out the ship's own list, and the handler
        // below walks through these ids while Release takes them out of her record.
        var fitted = place.Fitted(ship).ToList();
        if (fitted.Count == 0)
        {
            UITipUtil.ShowEx(Language.NO_NEED_TO_UNINSTALL);
            return;
        }
        // Find gives null for what isn't in the bag, and OfType drops it. Such a thing gets no tip
        // but is still released.
        var things = fitted.Select(place.Find).OfType<FittingThing>();
        string[] tips = [.. things.Select(thing => thing.Tell(Language.TIP_UNINSTALL))];
        var request = new ShipSetRequest();
        place.Empty(request, shipID);
        request.OnSuccess = _ => fitted.ForEach(id => place.Release(ship, id));
        TellRemoved(request, tips);
    }

    /// <summary>
    /// A trial of the choice that SendRequest makes, with the manager's tips switched off and the
    /// queue thrown away. Both share one path, so they can't disagree on the same data.
    /// </summary>
    public override bool CanFill(int ship)
    {
        var tips = new Queue<string>();
        return Choose(new OneKeyManager { IsShowTip = false }, ship, ref tips) is { Count: > 0 };
    }

    /// <summary>
    /// Gives the list to send, or null when nothing can be fitted. The count is of all places,
    /// taken ones included, so the manager must also learn what is fitted already.
    /// </summary>
    private protected abstract JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    );

    /// <summary>
    /// Without a ShipRoom there is no choice, so SendRequest ends without a request or a tip.
    /// </summary>
    private JsonData? Choose(OneKeyManager manager, int ship, ref Queue<string> tips) =>
        ShipRoom.Of(ship) is { } room
            ? Choose(manager, room, place.Count(room.Ship, room.Row, room.Addition), ref tips)
            : null;
}

public sealed class OneKeyMainGun() : OneKeyItems(FittingPlace.MainGuns)
{
    private protected override JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    )
    {
        var (added, used) = (0, new List<int>());
        // The whole gun list goes in, not its length, because each gun needs a position: with 3
        // places and a gun at 2, positions 1 and 3 are free. With Most 100 and Carried 90, a gun
        // of 6 fits, the next of 5 would make 101 and is passed over, and one of 4 still fits.
        return manager.GetMainGunAddLoad(
            room.Row.Kind,
            count,
            room.Ship.MainGunList,
            room.Most,
            room.Carried,
            ref added,
            ref used,
            ref tips
        );
    }
}

public sealed class OneKeySecondary() : OneKeyItems(FittingPlace.SecondaryGuns)
{
    public int iShipType;

    private protected override JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    )
    {
        // The list starts empty, so it only keeps this pass from choosing the same id twice.
        var (added, used) = (0, new List<int>());
        return manager.GetSecondaryGunAddLoad(
            room.Ship.ShipId,
            room.Row.Kind,
            count,
            room.Ship.SecondaryGunList.Count,
            room.Most,
            room.Carried,
            ref added,
            ref used,
            ref tips
        );
    }
}

public sealed class OneKeyTorpedo() : OneKeyItems(FittingPlace.Torpedoes)
{
    private protected override JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    )
    {
        var added = 0;
        // Only as many of the best torpedoes are weighed as places are free, so one that is too
        // heavy leaves its place empty, unlike with guns, where the search goes on.
        return manager.GetTorpedo(
            count,
            room.Ship.TorpeodList.Count,
            room.Most,
            room.Carried,
            ref added,
            ref tips
        );
    }
}

public sealed class OneKeyEquip() : OneKeyItems(FittingPlace.Equipment)
{
    private protected override JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    )
    {
        // The manager raises the limit as it goes, so it gets a local copy. With a limit of 100
        // and 95 carried, a piece of weight 10 and load 8 is taken, as 105 is within 108; a next
        // one of weight 4 and no load would make 109 and is left.
        var (most, added) = (room.Most, 0);
        return manager.GetEquip(
            room.Row.Kind,
            count,
            room.Ship.EquipList.Count,
            ref most,
            room.Carried,
            ref added,
            ref tips
        );
    }
}

public sealed class OneKeyPlane() : OneKeyItems(FittingPlace.Planes)
{
    private protected override JsonData? Choose(
        OneKeyManager manager,
        ShipRoom room,
        int count,
        ref Queue<string> tips
    )
    {
        var added = 0;
        // Chasers get null from the manager without a tip, so for them a press does nothing.
        return manager.GetPlane(
            room.Row.Kind,
            count,
            room.Ship.PlaneList.Count,
            room.Most,
            room.Carried,
            ref added,
            ref tips
        );
    }
}

public sealed class OneKeyCaptain : OneKeyProcessBase
{
    public override bool CanFill(int ship) =>
        Find(ship) is { Captain: 0 }
        && DataPool.Instance.captainDataMgr.ListCaptainItem.Exists(captain => !captain.IsUsed);

    public override void SendRequest(int id)
    {
        if (Find(id) is not { ShipConfig: { } row } ship)
            return;
        var (added, tips) = (0, new Queue<string>());
        // The last argument asks for the captain's id, not his type. The load he adds isn't needed
        // here, as his choice depends on no weight.
        var captain = new OneKeyManager().GetCaptain(row.Kind, row.Id, ref added, ref tips, false);
        // Having no free captain is told before the place being taken, if both are true.
        if (captain == 0 || ship.Captain != 0)
        {
            UITipUtil.ShowEx(
                captain == 0 ? Language.NOT_CAPTAION : Language.SHIP_EDIT_MESSAGE_EQUIP_FULL
            );
            return;
        }
        var request = new ShipSetRequest();
        request.SetCaptain(id, captain);
        request.OnSuccess = _ =>
        {
            ShowTip(tips);
            ShowEffect();
            CaptainProcess.Greet(DataPool.Instance.captainDataMgr.GetBoardingCaptainID());
        };
    }

    public override void SendUninstallRequest(int shipID)
    {
        // Matches a missing ship as well as a captain of 0: null passes "not 0" but fails the
        // braces. Below this test the captain is a real id.
        if (Find(shipID)?.Captain is not (not 0 and { } captain))
        {
            UITipUtil.ShowEx(Language.NO_NEED_TO_UNINSTALL);
            return;
        }
        var request = new ShipSetRequest();
        // An id of 0 takes the captain off.
        request.SetCaptain(shipID, 0);
        TellRemoved(request, [CaptainProcess.Tell(Language.TIP_UNINSTALL, captain)]);
    }
}

public sealed class OneKeySailor : OneKeyProcessBase
{
    public override bool CanFill(int ship)
    {
        var tips = new Queue<string>();
        // A test for null is enough, since GetSailor never returns a list of zeros only.
        return Find(ship) is { ShipConfig: { } row } data
            && new OneKeyManager { IsShowTip = false }.GetSailor(
                data.SailorList,
                row.SailorTypeList,
                ref tips
            ) != null;
    }

    public override void SendRequest(int id)
    {
        if (Find(id) is not { ShipConfig: { } row } ship)
            return;
        var tips = new Queue<string>();
        // With sailors 7, 0, 0, 5 aboard and only number 31 free for the second place, the list is
        // 0, 31, 0, 0: a 0 leaves its place alone.
        var chosen = new OneKeyManager().GetSailor(ship.SailorList, row.SailorTypeList, ref tips);
        if (chosen == null)
            return;
        var request = new ShipSetRequest();
        request.SetSailor(id, chosen);
        request.OnSuccess = _ =>
        {
            ShowTip(tips);
            ShowEffect();
        };
    }

    public override void SendUninstallRequest(int shipID)
    {
        // Zeros are empty places, and a missing ship counts as one without a crew.
        int[] crew = [.. Find(shipID)?.SailorList.Where(id => id != 0) ?? []];
        if (crew.Length == 0)
        {
            UITipUtil.ShowEx(Language.NO_NEED_TO_UNINSTALL);
            return;
        }
        string[] tips = [.. crew.Select(id => SailorProcess.Tell(Language.TIP_UNINSTALL, id))];
        var request = new ShipSetRequest();
        request.UninstallAllSailor(shipID);
        TellRemoved(request, tips);
    }
}

/// <summary>Gives a ship the first paint that fits her, or leads to the shop.</summary>
public sealed class OneKeySkin : OneKeyProcessBase
{
    public override void SendRequest(int id)
    {
        var paints = new List<BagAllItemData>();
        var ships = DataPool.Instance.shipDataMgr;
        DataPool.Instance.bagDataMgr.GetSkinList(paints, ships.GetShipType(id));
        // No paint leads to the shop, a ship already painted asks first, and otherwise the first
        // paint goes on at once.
        if (paints.Count == 0)
            Ask(
                Language.NOT_SKIN,
                () => UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipSkin)
            );
        else if (ships.IsSkin(id))
            Ask(Language.SHIP_SKIN_CHECK, Paint);
        else
            Paint();

        void Paint()
        {
            var request = new ShipRequest();
            request.SetSkin(paints[0].Id, id);
            request.OnSuccess = _ =>
            {
                // Done only on success, so a failed request leaves the buff in place.
                BuffDataManager.Instance.RemoveFunctionBuff(FunctionID.Ship_Painting, id);
                ShowEffect();
            };
        }
    }

    /// <summary>
    /// Does nothing: a paint is only replaced, through SendRequest.
    /// </summary>
    public override void SendUninstallRequest(int shipID) { }

    /// <summary>
    /// The action runs only on confirmation; if no box comes up, it doesn't run at all.
    /// </summary>
    private static void Ask(int question, Action yes)
    {
        var texts = Localization.Instance;
        var box = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            texts.GetString(question)
        );
        if (box != null)
            box.OnConfirmCallBack = _ => yes();
    }
}
