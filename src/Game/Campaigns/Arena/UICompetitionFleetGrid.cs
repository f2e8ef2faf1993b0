using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Campaigns;

/// <summary>A place of the arena's fleet on the water. It tells of the fingers on it; the fleet's window decides.</summary>
public sealed class UICompetitionFleetGrid : ShipPlace
{
    private int index;
    private Vector3 home;
    private bool isPressed;
    private Action<int, SceneObject?, ShipItemData?>? mouseDownAction;
    private Action<int, SceneObject?, ShipItemData?>? mouseDragAction;
    private Action<int, SceneObject?, ShipItemData?>? mouseUpAction;

    public bool CanDrag => Ship != null;

    /// <summary>Shows who stands here.</summary>
    /// <param name="index">From 0 to 8.</param>
    public void InitShipItemData(int index, ShipItemData? ship)
    {
        this.index = index;
        SetShipItemData(ship);
    }

    public void SetShipItemData(ShipItemData? ship)
    {
        SetShip(ship);
        home = Model?.Position ?? default;
    }

    /// <summary>What a panel beside the ship follows.</summary>
    public SceneObject? GetMoveShowTra() => Object.Find("MoveShoTra");

    public void MoveShip(float x, float y, float z) => Model?.Position = new Vector3(x, y, z);

    public void ResetShip() => Model?.Position = home;

    public void HideShipUI() => DestroyUIInfo();

    public void SetMouseDownAction(Action<int, SceneObject?, ShipItemData?>? action) =>
        mouseDownAction = action;

    public void SetMouseDragAction(Action<int, SceneObject?, ShipItemData?>? action) =>
        mouseDragAction = action;

    public void SetMouseUpAction(Action<int, SceneObject?, ShipItemData?>? action) =>
        mouseUpAction = action;

    protected override void OnStarted()
    {
        Object.Add<FingerDown>().Recognised.Add(touch => Press(touch.Selected));
        Object.Add<DragGesture>().Recognised.Add(_ => Tell(mouseDragAction));
        Object.Add<FingerUp>().Recognised.Add(_ => Release());
    }

    /// <summary>In the arena all ships are whole.</summary>
    protected override void Describe(UIShipFleetUIInfo plate, ShipItemData ship) =>
        plate.SetShipItemData(ship);

    private void Press(SceneObject? touched)
    {
        isPressed = touched?.GetInParents<UICompetitionFleetGrid>() == this;
        Tell(mouseDownAction);
    }

    private void Release()
    {
        Tell(mouseUpAction);
        isPressed = false;
    }

    private void Tell(Action<int, SceneObject?, ShipItemData?>? action)
    {
        if (isPressed)
            action?.Invoke(index, Model, Ship);
    }
}
