using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Factory;

/// <summary>Tells the open production panel that a slot's time has run out.</summary>
public sealed class UIFactoryManager : SingletonMono<UIFactoryManager>
{
    /// <summary>The panel that came last has it alone.</summary>
    [Derived]
    public Action? OnBuildEndEvent { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        OnBuildEndEvent = null;
    }
}
