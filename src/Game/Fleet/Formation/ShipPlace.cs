using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Base of the places on the water: a floor in the colour of the ship's quality, the ship herself and her plate. Which ship
/// that is, says whoever puts the fleet together.
/// </summary>
public abstract class ShipPlace : Component
{
    private const float ShipScale = 1.25f;

    /// <summary>A ship stands before the middle of her place, which leaves room for her plate.</summary>
    private static readonly Vector3 toShip = new(0, 0, -51);

    /// <summary>From the middle of the ship to her plate.</summary>
    private static readonly Vector3 toPlate = new(-38, 150, -32);

    private SceneObject? shipTransform;
    private UIShipFleetUIInfo? insUIInfoTrans;
    private int paint;
    private string guns = "";

    /// <summary>Null when the place is empty.</summary>
    public ShipItemData? Ship { get; private set; }

    /// <summary>Where her model stands.</summary>
    public Vector3 Berth => Object.Position + toShip;

    /// <summary>She herself on the water.</summary>
    protected SceneObject? Model => shipTransform;

    /// <summary>The ship; 0 when the place is empty.</summary>
    public int GetID() => Ship?.ShipId ?? 0;

    public SceneObject? GetShipTransform() => Model;

    public static string LoadShipTypeQuality(int quality) =>
        quality is >= 1 and <= 4 ? $"FormationGrid_0{quality + 1}" : "";

    /// <summary>Makes a ship's model, ready to stand on the water.</summary>
    public static SceneObject? LoadShipTransform(int shipId)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is not { } ship
            || ShipModels.Load(ship) is not { } model
        )
            return null;
        model.LocalEuler = new Vector3(0, 90, 0);
        model.LocalScale = new Vector3(ShipScale);
        return model;
    }

    /// <summary>Whether a ship stands here already as she looks now.</summary>
    public bool Shows(ShipItemData? other) =>
        Ship == other
        && (other == null || (paint == other.GetSkinData().SkinTypeId && guns == GunsOf(other)));

    /// <summary>Shows a ship, or nobody. One who stands here already keeps her model.</summary>
    public void SetShip(ShipItemData? ship)
    {
        if (ship == null)
            ClearTransform();
        else if (Shows(ship))
            Refresh();
        else
        {
            ClearTransform();
            var model = FleetShipMoveControl.LoadShipTransform(ship.ShipId);
            model?.Position = Berth;
            Show(ship, model);
        }
    }

    /// <summary>Shows her state as it is now.</summary>
    public void Refresh()
    {
        if (Ship != null && insUIInfoTrans != null)
            Describe(insUIInfoTrans, Ship);
    }

    /// <summary>Marks the place as one to choose while a ship is being moved.</summary>
    public void SetMoveShipBg(bool isShow) => Object.Find("MoveShipBg")?.SetActive(isShow);

    public void ClearTransform()
    {
        Ship = null;
        shipTransform?.Destroy();
        shipTransform = null;
        DestroyUIInfo();
        ShowFloor("");
    }

    public void DestroyUIInfo()
    {
        if (!insUIInfoTrans.IsGone())
            insUIInfoTrans!.Object.SetActive(false);
    }

    /// <summary>Takes over a ship's model where it stands.</summary>
    protected void Show(ShipItemData ship, SceneObject? model, bool keepsFloor = false)
    {
        Ship = ship;
        (paint, guns) = (ship.GetSkinData().SkinTypeId, GunsOf(ship));
        shipTransform = model;
        model?.SetParent(Object.Parent, keepWorld: true);
        if (!keepsFloor)
            ShowFloor(LoadShipTypeQuality(ship.ShipConfig?.Quality ?? 0));
        if (insUIInfoTrans.IsGone())
            insUIInfoTrans = AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIFLEET, "UIFleetShipInfo")
                ?.Get<UIShipFleetUIInfo>();
        if (insUIInfoTrans == null)
            return;
        insUIInfoTrans.Object.SetParent(Object.World.Find("UI"), keepWorld: false);
        insUIInfoTrans.Object.SetActive(true);
        Refresh();
    }

    /// <summary>Has the ship of another place with her plate, which that one gives up.</summary>
    protected void TakeOver(ShipPlace other)
    {
        if (other.Ship is not { } ship)
            return;
        var model = other.shipTransform;
        other.shipTransform = null;
        other.ClearTransform();
        Show(ship, model);
    }

    /// <summary>Writes her plate.</summary>
    protected virtual void Describe(UIShipFleetUIInfo plate, ShipItemData ship) =>
        plate.SetShip(ship);

    protected override void OnSettle()
    {
        if (shipTransform != null && !insUIInfoTrans.IsGone())
            UIFollow.Place(insUIInfoTrans!.Object, shipTransform.Position + toPlate);
    }

    private static string GunsOf(ShipItemData ship) =>
        string.Join(',', ship.MainGunList.Select(gun => (gun.Position, gun.GunId)));

    private void ShowFloor(string quality)
    {
        var shown = quality == "" ? "FormationGrid" : quality;
        foreach (var frame in Object.Children)
            if (frame.Name.StartsWith("FormationGrid", StringComparison.Ordinal))
                frame.SetActive(frame.Name == shown);
    }
}
