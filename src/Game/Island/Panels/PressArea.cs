using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Calls as soon as a finger goes down on it.</summary>
public sealed class PressArea : Component, IPointerDown
{
    [Derived]
    public Action? Pressed { get; set; }

    public void OnPointerDown(PointerEvent pointer) => Pressed?.Invoke();
}
