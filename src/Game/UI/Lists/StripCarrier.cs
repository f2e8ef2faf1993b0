using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// Lets the player drag entries out of strips: along a strip a drag scrolls, and one that leaves it upwards carries the
/// entry's picture to where it is let go.
/// </summary>
public sealed class StripCarrier : Component, IBeginDrag, IDrag, IEndDrag
{
    private HorizontalTabelView[] strips = [];
    private Func<HorizontalTabelViewCell, (SceneObject Picture, int Id)?> pick = _ => null;
    private Action<int, Vector2> drop = (_, _) => { };
    private SceneObject? carried;
    private int id;

    /// <param name="around">Lies above the strips, and gets the drags that leave them.</param>
    /// <param name="pick">The picture of an entry and what it stands for; null for one that has to stay.</param>
    /// <param name="drop">Gets what was carried, and the place on the screen where it was let go.</param>
    public static void Add(
        SceneObject around,
        HorizontalTabelView[] strips,
        Func<HorizontalTabelViewCell, (SceneObject Picture, int Id)?> pick,
        Action<int, Vector2> drop
    )
    {
        var carrier = around.Add<StripCarrier>();
        (carrier.strips, carrier.pick, carrier.drop) = (strips, pick, drop);
        foreach (var strip in strips)
            strip.scrollRect!.LetsGo = pointer => IsAbove(strip, pointer);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        var cell = strips
            .Where(strip => strip.Object.IsActiveInTree)
            .SelectMany(strip => strip.GetVisiableCells().Values)
            .FirstOrDefault(cell => Lies(pointer.PressPosition, cell.Object.Rect!));
        if (
            cell == null
            || pointer.Position.Y < pointer.PressPosition.Y
            || pick(cell) is not var (picture, picked)
        )
            return;
        id = picked;
        carried = picture.Clone(UIManager.Instance.GetCurrentCanvas()?.Object);
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (carried?.Parent?.Rect is { } plane)
            carried.Position = plane.Object.PointToWorld(
                new Vector3(plane.ScreenToLocal(pointer.Position), 0)
            );
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (carried == null)
            return;
        LetGo();
        if (strips.Any(strip => strip.Object.IsActiveInTree && IsAbove(strip, pointer)))
            drop(id, pointer.Position);
    }

    protected override void OnDisabled() => LetGo();

    private void LetGo()
    {
        carried?.Destroy();
        carried = null;
    }

    private static bool Lies(Vector2 place, Rect rect) => rect.Contains(rect.ScreenToLocal(place));

    private static bool IsAbove(HorizontalTabelView strip, PointerEvent pointer) =>
        strip.Object.Rect is { } rect && rect.ScreenToLocal(pointer.Position).Y > rect.Max.Y;
}
