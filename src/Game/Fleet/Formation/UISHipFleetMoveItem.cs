using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A place of the fleet on the water, with the ship that stands there and her plate.</summary>
public sealed class UISHipFleetMoveItem : Component
{
    /// <summary>From the middle of the ship to her plate.</summary>
    private static readonly Vector3 toPlate = new(-38, 150, -32);

    private SceneObject? shipTransform;
    private UIShipFleetUIInfo? insUIInfoTrans;
    private ShipItemData? ship;
    private int paint;
    private string guns = "";
    private int position;

    /// <summary>The ship; 0 when the place is empty.</summary>
    public int GetID() => ship?.ShipId ?? 0;

    /// <summary>The place in the fleet, from 1 to 9.</summary>
    public int GetPosition() => position;

    public void SetPosition(int value) => position = value;

    public static string LoadShipTypeQuality(int quality) =>
        quality is >= 1 and <= 4 ? $"FormationGrid_0{quality + 1}" : "";

    /// <summary>Whether a ship stands here already as she looks now.</summary>
    public bool Shows(ShipItemData? other) =>
        ship == other
        && (other == null || (paint == other.GetSkinData().SkinTypeId && guns == GunsOf(other)));

    public void SetShipInifo(ShipItemData ship, SceneObject? model)
    {
        this.ship = ship;
        (paint, guns) = (ship.GetSkinData().SkinTypeId, GunsOf(ship));
        shipTransform = model;
        model?.SetParent(Object.Parent, keepWorld: true);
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

    /// <summary>Shows her state as it is now.</summary>
    public void Refresh()
    {
        if (ship != null)
            insUIInfoTrans?.SetShip(ship);
    }

    public void ClearTransform()
    {
        ship = null;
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

    protected override void OnLateFrame()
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
