using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <content>Puts ships together, a part in each frame.</content>
public sealed partial class UIDockShip
{
    private const float PlaneScale = 1.25f;

    /// <summary>The id of the gun on each mount, and of the planes; both count from 1.</summary>
    private readonly Dictionary<int, int> m_Guns = [];
    private readonly Dictionary<int, int> m_Planes = [];

    /// <summary>Of each model of planes the first one, from which the others are copied.</summary>
    private readonly Dictionary<string, SceneObject?> m_PlaneObjects = [];

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    /// <summary>The paint that is shown, when it is a model of its own.</summary>
    private ConfigItemShipSkin? SpecialPaint =>
        IsSpecialSkin ? ConfigShipSkinService.Instance.GetShipSkin(SkinId) : null;

    private IEnumerator LoadShip(ShipItemData itemData, ConfigItemShipSkin? configSkin) =>
        Load(
            itemData.ShipConfig!.ModelHigh,
            () => SetShipSkin(configSkin),
            UpdateShipGuns(itemData),
            UpdateShipPlanes(itemData)
        );

    private IEnumerator LoadSkinShip(ShipItemData itemData, ConfigItemShipSkin skinType) =>
        Load(skinType.ModelHigh, null, UpdateSkinGuns(itemData), UpdateShipPlanes(itemData));

    private IEnumerator Load(string model, Action? paint, IEnumerator guns, IEnumerator planes)
    {
        ShipDisposition?.CanChangeShip = false;
        Place(model);
        yield return null;
        paint?.Invoke();
        Measure();
        yield return guns;
        yield return planes;
        yield return Wait.Seconds(SettleSeconds);
        ShipDisposition?.CanChangeShip = true;
    }

    /// <summary>Shows a ship that nobody has yet, by the types of all that belongs to her.</summary>
    private IEnumerator LoadGiftShip(
        int shipType,
        int skinId,
        List<int> mainGunList,
        List<int> planeList
    )
    {
        var paint = ConfigShipSkinService.Instance.GetShipSkin(skinId);
        var row = ConfigShipService.Instance.GetShipInfo(shipType);
        var special = paint is { Type: not 0 } ? paint : null;
        if ((special?.ModelHigh ?? row?.ModelHigh) is not { } model)
            yield break;
        Place(model);
        SetShipSkin(paint);
        Measure();
        yield return null;
        foreach (var (place, type) in mainGunList.Index())
            if (special != null)
                yield return LoadSkinGun(place + 1, special.GunModelHigh);
            else if (ConfigGunService.Instance.GetGunInfo(type) is { } gun)
                yield return LoadShipGun(place + 1, gun, row!.GunScale);
        foreach (var (place, type) in planeList.Index())
            yield return LoadShipPlane(place + 1, ConfigPlaneService.Instance.GetPlaneInfo(type));
    }

    private IEnumerator UpdateShipStatus()
    {
        if (Ships.GetShipItemData(m_ShipID) is not { } ship)
            yield break;
        if (ship.GetSkinData().SkinTypeId != SkinId)
        {
            ShowShip(m_ShipID);
            yield break;
        }
        yield return IsSpecialSkin ? UpdateSkinGuns(ship) : UpdateShipGuns(ship);
        yield return UpdateShipPlanes(ship);
    }

    private IEnumerator UpdateShipGuns(ShipItemData itemData)
    {
        for (var place = 1; place <= itemData.ShipConfig!.MainGunNum; place++)
        {
            var id = GunAt(itemData, place);
            if (id != 0 && id == m_Guns.GetValueOrDefault(place))
                continue;
            UnShipGun(place);
            if (ConfigGunService.Instance.GetGunInfo(Bag.GetGunType(id)) is not { } gun)
                continue;
            yield return LoadShipGun(place, gun, itemData.ShipConfig.GunScale);
            m_Guns[place] = id;
        }
    }

    /// <summary>A paint has one model for all guns, so a mount only changes when it is filled or emptied.</summary>
    private IEnumerator UpdateSkinGuns(ShipItemData itemData)
    {
        for (var place = 1; place <= itemData.ShipConfig!.MainGunNum; place++)
        {
            var id = GunAt(itemData, place);
            if (id == 0)
                UnShipGun(place);
            else if (m_Guns.GetValueOrDefault(place) == 0)
                yield return LoadSkinGun(place, SpecialPaint!.GunModelHigh);
            m_Guns[place] = id;
        }
    }

    private IEnumerator UpdateShipPlanes(ShipItemData itemData)
    {
        // A ship can be improved to carry more planes than her class.
        foreach (var place in m_Planes.Keys.Where(p => p > itemData.PlaneList.Count).ToList())
            UnShipPlane(place);
        foreach (var (index, id) in itemData.PlaneList.Index())
        {
            if (m_Planes.GetValueOrDefault(index + 1) == id)
                continue;
            UnShipPlane(index + 1);
            var type = Bag.GetPlaneType(id);
            if (ConfigPlaneService.Instance.GetPlaneInfo(type) is not { } plane)
                continue;
            yield return LoadShipPlane(index + 1, plane);
            m_Planes[index + 1] = id;
        }
    }

    private static int GunAt(ShipItemData ship, int place) =>
        ship.MainGunList.Find(gun => gun.Position == place)?.GunId ?? 0;

    private IEnumerator LoadShipGun(int position, ConfigItemGun gun, float gunScale) =>
        LoadGun(position, gun.Model, gunScale);

    private IEnumerator LoadSkinGun(int position, string gunStr) => LoadGun(position, gunStr, 1);

    private IEnumerator LoadGun(int position, string model, float scale)
    {
        if (GunMount(position) is not { } mount)
            yield break;
        yield return Wait.FrameEnd;
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, model) is not { } gun)
            yield break;
        gun.SetParent(mount, keepWorld: false);
        (gun.LocalPosition, gun.LocalRotation) = (default, Quaternion.Identity);
        gun.LocalScale = new Vector3(scale);
    }

    private IEnumerator LoadShipPlane(int position, ConfigItemPlane? plane)
    {
        if (plane == null || PlaneMount(position) is not { } mount)
            yield break;
        yield return Wait.FrameEnd;
        foreach (var slot in mount.Children)
        {
            if (PlaneOf(plane.Model)?.Clone(slot) is not { } made)
                continue;
            (made.LocalPosition, made.LocalRotation) = (default, Quaternion.Identity);
            made.LocalScale = new Vector3(PlaneScale);
            made.SetActive(true);
        }
    }

    private SceneObject? PlaneOf(string model)
    {
        if (m_PlaneObjects.TryGetValue(model, out var first))
            return first;
        first = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.PLANE, model);
        first?.SetParent(Object, keepWorld: false);
        first?.SetActive(false);
        return m_PlaneObjects[model] = first;
    }

    private void UnShipGun(int position)
    {
        GunMount(position)?.Children.FirstOrDefault()?.Destroy();
        m_Guns.Remove(position);
    }

    private void UnShipPlane(int position)
    {
        foreach (var slot in PlaneMount(position)?.Children ?? [])
            slot.Children.FirstOrDefault()?.Destroy();
        m_Planes.Remove(position);
    }

    private SceneObject? GunMount(int position) =>
        m_TargetShip?.Find($"ShipObject/MainGun0{position}");

    private SceneObject? PlaneMount(int position) =>
        m_TargetShip?.Find($"ShipObject/Plane{position:00}");
}
