using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A kind of resource in the world map's statistics; a tap leads to the player's islands of it.</summary>
public sealed class PlayerResIslandInfoCell : Component
{
    public int m_resType;

    [Derived]
    public Action<int>? OnMoveCameraClick { get; set; }

    protected override void OnStarted() =>
        Object.Get<Button>().onClickAddListener(() => OnMoveCameraClick?.Invoke(m_resType));
}
