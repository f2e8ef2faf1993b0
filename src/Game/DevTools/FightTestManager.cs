using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.DevTools;

/// <summary>Steps a fight that somebody else has set up, without a clock, stages or an end.</summary>
public sealed class FightTestManager : Component
{
    public Fight Fight { get; set; } = null!;

    /// <summary>The fight's time in milliseconds at which all stands still.</summary>
    public int StopsAt { get; set; } = int.MaxValue;

    public Action? Ended { get; set; }

    public static FightTestManager Play(Fight fight)
    {
        var manager = new SceneObject("Fight").Add<FightTestManager>();
        manager.Fight = fight;
        return manager;
    }

    protected override void OnPhysicsStep()
    {
        if (Fight.Context.currentTime < StopsAt)
            Fight.Step();
        else
            Clock.Scale = 0;
    }

    protected override void OnDestroyed()
    {
        Clock.Scale = 1;
        Fight.End();
        Ended?.Invoke();
    }
}
