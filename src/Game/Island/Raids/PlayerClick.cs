/*
 * Puts a tap recogniser on its own scene object and hands the hit point of a tap that met
 * something to one callback.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Tells where the player taps the scene.</summary>
public sealed class PlayerClick : Component
{
    [Derived]
    public Action<Vector3>? OnClickAction { get; set; }

    public void OnTap(TapGesture gesture)
    {
        if (gesture.HasHit)
            OnClickAction?.Invoke(gesture.Hit.Point);
    }

    protected override void OnCreated() => Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);
}
