using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Factory;

/// <summary>Tells the open production panel that a slot's time has run out.</summary>
public sealed class UIFactoryManager : SingletonMono<UIFactoryManager>
{
    /// <summary>The panel that came last has it alone.</summary>
    [Derived]
    public Action? OnBuildEndEvent
    {
        get;
        set
        {
            field = value;
            // A window that has gone hears nothing, and needn't be kept for it.
            (value?.Target as Component)?.WhenDestroyed += _ =>
                field = field == value ? null : field;
        }
    }

    /// <summary>
    /// Draws about which the player has decided. They are still listed until the server's news arrive, and come before him
    /// again only when it has refused his answer.
    /// </summary>
    public HashSet<int> Decided { get; } = [];

    public override void OnAwake()
    {
        base.OnAwake();
        OnBuildEndEvent = null;
    }
}
