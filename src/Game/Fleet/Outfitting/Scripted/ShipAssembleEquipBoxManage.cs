using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The places of the ship that a script fits out. It changes the client's record alone; the request is up to the script.
/// </summary>
public class ShipAssembleEquipBoxManage
{
    /// <summary>Of paints only this place shows.</summary>
    private const int PaintPlace = 7;

    /// <summary>The places on the screen.</summary>
    public UIShipAssembleBoxControl? BoxConterl { get; set; }

    public virtual int ShipId => UIShipAssembleManage.Instance.ShipId;

    /// <summary>The kind of places, see <see cref="AssembleDataType"/>.</summary>
    public virtual int DataType => UIShipAssembleManage.Instance.NowType;

    /// <summary>Something was changed since <see cref="Init"/>.</summary>
    public bool IsUpEquipBar { get; private set; }

    public ShipItemData? iterData => DataPool.Instance.shipDataMgr.GetShipItemData(ShipId);

    public int NowShipLoad => Room?.Carried ?? 0;

    public int ShipSumLoad => Room?.Most ?? 0;

    /// <summary>The groups of sailors that she takes.</summary>
    public List<int> SailorGroupList =>
        [.. (iterData?.ShipConfig?.SailorTypeList).Elements().Select(group => group.ToInt32())];

    private ShipRoom? Room => ShipRoom.Of(ShipId);

    public void Init() => IsUpEquipBar = false;

    public int GetBoxNum() =>
        DataType != (int)AssembleDataType.Captain && Room is { } room
            ? AssembleKinds.Of(DataType)?.Places(room) ?? 0
            : 0;

    /// <summary>Shows a place with what is in it.</summary>
    public void InitBoxData(UIShipAssembleBoxCell box, int index)
    {
        if (AssembleKinds.Of(DataType) is not { } kind || iterData is not { } ship)
            return;
        var isPaint = DataType == (int)AssembleDataType.ShipSkin;
        var isThere = isPaint ? index == PaintPlace - 1 : index < GetBoxNum();
        var id = isThere ? kind.Fitted(ship).ElementAtOrDefault(isPaint ? 0 : index) : 0;
        box.Fill(kind, id, isThere);
        if (isPaint && id != 0)
            box.SkinEndTime = ship.GetSkinData().EndTime;
        else
            box.IsHidSkinTime();
    }

    public void InitMainGunBoxData() => InitBoxes();

    public void InitShipSkinData() => InitBoxes();

    /// <summary>Shows all places on the screen.</summary>
    public void InitBoxes()
    {
        foreach (var (i, box) in (BoxConterl?.listData ?? []).Index())
            InitBoxData(box, i);
    }

    /// <summary>The first free place, from 1; the first of all when none is free.</summary>
    public int GetMainGunPost()
    {
        for (var post = 1; post <= GetBoxNum(); post++)
            if (BoxConterl?.GetBoxCell(post) is { TagUser: 0 })
                return post;
        return 1;
    }

    public void SetTurbine(int id) => SetEquip(id);

    public void SetEquip(int id) => Set(FittingPlace.Equipment, FittingRecord.Equips, id);

    public void SetPlane(int id) => Set(FittingPlace.Planes, FittingRecord.Planes, id);

    /// <summary>He takes the place of his group.</summary>
    public void SetSailor(int id)
    {
        var sailor = DataPool.Instance.sailorDataMgr.GetSailorItemData(id);
        if (
            iterData?.SailorList is not { } places
            || FittingRecord.Sailors.UserOf(id) != 0
            || FittingKind.GroupOf(sailor) is not (> 0 and var group)
        )
            return;
        while (places.Count < group)
            places.Add(0);
        places[group - 1] = id;
        ShipWorth.Instance.Forget();
        IsUpEquipBar = true;
    }

    public void ClearMainGun(int id) => Clear(FittingPlace.MainGuns, id);

    public void ClearSecondGun(int id) => Clear(FittingPlace.SecondaryGuns, id);

    public void ClearTurbine(int id) => ClearEquip(id);

    public void ClearEquip(int id) => Clear(FittingPlace.Equipment, id);

    public void ClearPlane(int id) => Clear(FittingPlace.Planes, id);

    public void ClearSailor(int id)
    {
        iterData?.ClearSailor(id);
        IsUpEquipBar = true;
    }

    /// <summary>Whether she can carry that much more; otherwise the player is told.</summary>
    public bool IsEquip(int setLoad) =>
        Check(ShipSumLoad >= NowShipLoad + setLoad, Language.UNDERLOAD);

    /// <summary>Whether there is another place of the kind; otherwise the player is told.</summary>
    public bool IsBoxEnough(int listNum) =>
        Check(listNum < GetBoxNum(), Language.INSUFFICIENT_EQUIPMENT_COLUMN);

    private void Set(FittingPlace place, FittingRecord record, int id)
    {
        if (
            Room is not { } room
            || record.UserOf(id) != 0
            || place.Fitted(room.Ship).Contains(id)
            || place.Find(id) is not { } thing
            || !IsEquip(thing.Weight - thing.Load)
            || !Check(
                place.Fitted(room.Ship).Count < place.Count(room.Ship, room.Row, room.Addition),
                Language.INSUFFICIENT_EQUIPMENT_COLUMN
            )
        )
            return;
        if (place == FittingPlace.Planes)
            room.Ship.AddPlane(id);
        else
            room.Ship.AddEquip(id);
        IsUpEquipBar = true;
    }

    private void Clear(FittingPlace place, int id)
    {
        if (iterData is { } ship)
            place.Release(ship, id);
        IsUpEquipBar = true;
    }

    private static bool Check(bool can, int text)
    {
        if (!can)
            UITipUtil.ShowEx(text);
        return can;
    }
}

/// <summary>The same for the ship of <see cref="UIAssembleManager"/>.</summary>
public sealed class UIAssembleEquipBoxManger : ShipAssembleEquipBoxManage
{
    public override int ShipId => UIAssembleManager.Instance.ShipId;

    public override int DataType => UIAssembleManager.Instance.NowDataType;

    /// <summary>Whether she has a place of a kind, counted from 0.</summary>
    public bool IsBarEquipShow(int index, int kind) =>
        kind is not ((int)AssembleDataType.Captain or (int)AssembleDataType.ShipSkin)
        && ShipRoom.Of(ShipId) is { } room
        && index < (AssembleKinds.Of(kind)?.Places(room) ?? 0);
}
