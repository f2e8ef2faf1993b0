using Saltmere.Engine;

namespace Saltmere.Game.Factory;

public sealed class UIFactoryArmsCellInControl : FactoryInControl
{
    /// <summary>Gets the kind and the production.</summary>
    [Derived]
    public Action<int, int>? OnView { get; set; }

    public override void OnInfoBtn() => OnView?.Invoke(Kind, ProductId);
}
