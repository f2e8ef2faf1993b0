using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Base of what puts tappable islands on a map. The tutorial can silence it, or hear what is tapped.</summary>
public abstract class LoaderBase : Component
{
    /// <summary>Taps do nothing, as the tutorial points at another loader's islands.</summary>
    [Derived]
    public bool IsInterrupetLoader { get; set; }

    /// <summary>
    /// What it loads: 6 campaign stages, 9 resource islands, 10 other players, 11 the event island, 12 players to raid, 13
    /// the player's own resource islands, 14 expeditions.
    /// </summary>
    [Derived]
    public int iResLoaderType { get; set; }

    /// <summary>Hears the name of what is tapped.</summary>
    [Derived]
    public Action<string>? OnTapAction { get; set; }

    public virtual void OnTap(TapGesture tap)
    {
        if (tap.Selected is { } selected)
            OnTapAction?.Invoke(selected.Name);
    }

    public virtual void OnTapBackEvent() { }

    public virtual void OnTapEvent(TapGesture tap) { }
}
