using System.Numerics;

namespace Saltmere.Game.Island;

/// <summary>Flies an air ship over the map, from one way to the next.</summary>
public sealed class AirShipPath : VehiclePath
{
    private Action? callback;

    protected override float ApproachDistance => 50;

    protected override float Speed => 50;

    protected override float AngleSpeed => 30;

    public void SetPath(IReadOnlyList<Vector3> path, Action callback)
    {
        this.callback = callback;
        Begin(path);
    }

    protected override void OnArrived() => callback?.Invoke();
}
