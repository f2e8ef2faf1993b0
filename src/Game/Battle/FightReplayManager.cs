using Saltmere.Engine;

namespace Saltmere.Game.Battle;

/// <summary>Runs the fight of its scene.</summary>
public sealed class FightReplayManager : Component
{
    public bool IsStopped { get; private set; }

    public void StopFight() => IsStopped = true;

    public void ContinueFight() => IsStopped = false;
}
