using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The whole map of a fight: tells the cell that is tapped, and marks where the view is.</summary>
public sealed class WorldMapControl : Component, IPointerDown, IPointerUp, IOverlay
{
    /// <summary>The mark of the view.</summary>
    public SceneObject? SelectArea;

    private Action<int>? clickAction;

    private float Distance => Object.Rect!.Width / FightMap.Instance.MapWidth;

    public void SetClickAction(Action<int> action) => clickAction = action;

    /// <summary>The cell under a point, seen from the panel's lower left corner.</summary>
    public int Position2Cell(float pos_x, float pos_y)
    {
        var last = FightMap.Instance.MapWidth - 1;
        return FightMap.Instance.GetCell(
            Math.Clamp((int)(pos_x / Distance), 0, last),
            Math.Clamp((int)(pos_y / Distance), 0, last)
        );
    }

    /// <summary>The middle of a cell, seen from the panel's own middle.</summary>
    public Vector2 Cell2Position(int cell) =>
        new Vector2(
            FightMap.Instance.GetMapNodeXByCell(cell) + 0.5f,
            FightMap.Instance.GetMapNodeYByCell(cell) + 0.5f
        ) * Distance
        - Object.Rect!.Size / 2;

    public void SetAreaPosition(int index) =>
        SelectArea?.Rect?.AnchoredPosition = Cell2Position(index);

    /// <summary>The back key closes the map, as its cross does.</summary>
    public void OnBack() => Object.GetInParents<MiniMapManager>()?.OnClose();

    public void OnPointerDown(PointerEvent pointer) { }

    /// <summary>The cell counts on which the finger went down, wherever it is lifted.</summary>
    public void OnPointerUp(PointerEvent pointer)
    {
        var rect = Object.Rect!;
        var at = rect.ScreenToLocal(pointer.PressPosition);
        clickAction?.Invoke(Position2Cell(at.X - rect.Min.X, at.Y - rect.Min.Y));
    }
}
