using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Drives a truck along a road; at its end it waits a second and then asks for another one.</summary>
public sealed class IslandTruckPath : VehiclePath
{
    private Action? callback;
    private bool isRoutineStart;

    protected override float ApproachDistance => 20;

    protected override float Speed => 20;

    protected override float AngleSpeed => 60;

    public void SetPath(IReadOnlyList<Vector3> path, Action callback)
    {
        this.callback = callback;
        Begin(path);
    }

    protected override void OnArrived()
    {
        if (!isRoutineStart)
            StartRoutine(StopAndPlayFade());
    }

    private IEnumerator StopAndPlayFade()
    {
        isRoutineStart = true;
        yield return Wait.Seconds(1);
        callback?.Invoke();
        isRoutineStart = false;
    }
}
