/*
 * Carries a ship's icon along with the pointer: SetID picks the ship and her picture, SetPosition
 * moves it, and Hide ends it.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The picture of a ship that hangs at the finger.</summary>
public sealed class UIShipFleetDragItem : Component, INeedsRect
{
    public Image? DragImage;

    private int ID;

    /// <summary>0 while nobody is carried.</summary>
    public int GetID() => ID;

    public void SetID(int shipId)
    {
        ID = shipId;
        // An unknown ship gives no row, so the picture is switched off, though GetID still returns
        // the number that was passed in.
        var row = DataPool.Instance.shipDataMgr.GetShipItemData(shipId)?.ShipConfig;
        DragImage.SetSprite(AssetFamilyName.ATLAS_SHIP, row?.Icon ?? "");
        DragImage!.Enabled = row != null;
    }

    public void Hide()
    {
        ID = 0;
        DragImage!.Enabled = false;
    }

    public void SetPosition(Vector2 screen)
    {
        // The screen point is turned into the parent's coordinates and then into world ones, with
        // depth 0 to keep the picture in the parent's plane. It therefore needs a parent with a
        // rectangle.
        var plane = Object.Parent!.Rect!;
        Object.Position = plane.Object.PointToWorld(new Vector3(plane.ScreenToLocal(screen), 0));
    }

    protected override void OnCreated() => DragImage!.Enabled = false;
}
