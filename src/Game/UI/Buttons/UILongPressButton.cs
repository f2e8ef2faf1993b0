using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>What was pressed, and by which touch.</summary>
public readonly record struct LongPressButtonData(
    SceneObject SeffSceneObject,
    PointerEvent Eventdata
);

/// <summary>Tells a long press from a click.</summary>
public sealed class UILongPressButton : Selectable
{
    /// <summary>Units by which a finger moves without meaning to.</summary>
    private const float Steady = 8;

    private Vector2 downPos;
    private LongPressButtonData nowLongPressData;

    /// <summary>Seconds that make a press long.</summary>
    public float longPressTime { get; set; } = 1;

    [Derived]
    public Action? OnDownClickEvent { get; set; }

    /// <summary>The touch has ended where it began, after a long press too.</summary>
    [Derived]
    public Action<LongPressButtonData>? OnClickUpEvent { get; set; }

    [Derived]
    public Action<LongPressButtonData>? OnLongPressEvent { get; set; }

    [Derived]
    public int TagUser
    {
        get => Object.Get<UITag>()?.TagUser ?? 0;
        set => Object.GetOrAdd<UITag>().TagUser = value;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        downPos = pointer.Position;
        nowLongPressData = new LongPressButtonData(Object, pointer);
        CallLater(nameof(OnLongPressClick), longPressTime);
        OnDownClick();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        CancelCalls(nameof(OnLongPressClick));
        var rect = Object.Rect!;
        var (from, to) = (rect.ScreenToLocal(downPos), rect.ScreenToLocal(pointer.Position));
        if (Vector2.Distance(from, to) < Steady)
            OnUpClcik();
    }

    public override void OnPointerExit(PointerEvent pointer)
    {
        base.OnPointerExit(pointer);
        CancelCalls(nameof(OnLongPressClick));
    }

    public void OnDownClick() => OnDownClickEvent?.Invoke();

    public void OnUpClcik() => OnClickUpEvent?.Invoke(nowLongPressData);

    public void OnLongPressClick() => OnLongPressEvent?.Invoke(nowLongPressData);
}
