using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Hands what the pointer does on an object to one handler for each kind of event, without pacing or sound.</summary>
public sealed class EventTriggerListener
    : Component,
        IPointerClick,
        IPointerDown,
        IPointerUp,
        IPointerEnter,
        IPointerExit,
        ISelect,
        IUpdateSelected
{
    public delegate void EventAction(SceneObject go);

    public EventAction? OnClick { get; set; }

    public EventAction? OnDown { get; set; }

    public EventAction? OnEnter { get; set; }

    public EventAction? OnExit { get; set; }

    public EventAction? OnUp { get; set; }

    public EventAction? OnSelects { get; set; }

    public EventAction? OnUpdateSelect { get; set; }

    /// <summary>The listener of an object; one that has none gets it.</summary>
    public static EventTriggerListener Get(SceneObject go) => go.GetOrAdd<EventTriggerListener>();

    void IPointerClick.OnPointerClick(PointerEvent pointer) => OnClick?.Invoke(Object);

    void IPointerDown.OnPointerDown(PointerEvent pointer) => OnDown?.Invoke(Object);

    void IPointerUp.OnPointerUp(PointerEvent pointer) => OnUp?.Invoke(Object);

    void IPointerEnter.OnPointerEnter(PointerEvent pointer) => OnEnter?.Invoke(Object);

    void IPointerExit.OnPointerExit(PointerEvent pointer) => OnExit?.Invoke(Object);

    void ISelect.OnSelect() => OnSelects?.Invoke(Object);

    void IUpdateSelected.OnUpdateSelected() => OnUpdateSelect?.Invoke(Object);
}
