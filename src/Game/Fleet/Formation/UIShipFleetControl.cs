using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The fleet as a board of four columns, for scripts. A ship that is let go beside the board leaves the fleet.
/// </summary>
public sealed class UIShipFleetControl : FleetBoard
{
    private const int Columns = 4;
    private const float ColumnWidth = 233.75f;
    private const float RowHeight = 80;

    protected override bool LeavesOutside => true;

    /// <summary>The place at a point, seen from the lower left corner. They count from the right, and upwards.</summary>
    public static int GetIndex(float x, float y) => GetX(x) + Columns * GetY(y);

    public static int GetX(float x) => Columns - 1 - (int)(x / ColumnWidth);

    public static int GetY(float y) => (int)(y / RowHeight);

    protected override FleetSlot? PlaceAt(PointerEvent pointer)
    {
        var board = Object.Rect!;
        var at = board.ScreenToLocal(pointer.Position);
        if (!board.Contains(at))
            return null;
        Vector2 inside = at - board.Min;
        return listFleetEdit.ElementAtOrDefault(GetIndex(inside.X, inside.Y));
    }
}

/// <summary>A place of the board. It swells for a moment when a ship lands there.</summary>
public class UIShipFleetItem : FleetSlot
{
    private const float Swollen = 1.1f;
    private const float Seconds = 0.5f;

    /// <summary>0 for nobody.</summary>
    public int GetID() => cellData?.ShipId ?? 0;

    public int GetShipType() => cellData?.Type ?? 0;

    public int GetCaptainType() =>
        DataPool.Instance.captainDataMgr.GetCaptainType(cellData?.Captain ?? 0);

    public Sprite? GetSprite() => Part<Image>("ShipIcon")?.Sprite;

    public override void RemoveEffect(bool isBurst)
    {
        base.RemoveEffect(isBurst);
        if (!isBurst)
            return;
        Tween.StopAll(Object);
        Tween.Scale(Object, Vector3.One, Seconds).From(new Vector3(Swollen));
    }
}
