using System.Collections;
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>Puts a ship of the dock on its object, with her paint, guns and planes.</summary>
public sealed class UIAssemblyShipModelController : Component
{
    private UIDockShip ship = null!;

    [Derived]
    public int ShipId { get; set; }

    /// <summary>Whose ship she is; scripts name it, and the dock knows it by itself.</summary>
    [Derived]
    public int NowOpenType { get; set; }

    /// <summary>Told once when all of her stands.</summary>
    [Derived]
    public Action? OnShipModelInitComplete { get; set; }

    /// <summary>Follows a change of what she carries and wears.</summary>
    public void InitUpdate() => ship.UpdateShip();

    protected override void OnCreated() => ship = Object.Add<UIDockShip>();

    protected override void OnStarted() => StartRoutine(Build());

    protected override void OnDestroyed() => ship.DestroyNow();

    private IEnumerator Build()
    {
        ship.ShowShip(ShipId);
        while (ship.IsInWork)
            yield return null;
        OnShipModelInitComplete?.Invoke();
    }
}
