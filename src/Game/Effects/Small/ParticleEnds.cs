using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Plays an effect once, and tells when it is over.</summary>
public sealed class PrticleSystemPlay : Component
{
    private SceneObject? played;
    private Action? ended;

    /// <summary>The effect to play, as a template in the scene.</summary>
    public SceneObject? triggers;

    /// <summary>Seconds from its end to the call, and on to its removal.</summary>
    public float time;

    public void Play(Action? callBack)
    {
        played?.Destroy();
        ended = callBack;
        played = triggers?.Clone(Object);
        played?.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (played == null || !ParticleSystem.HaveStopped(played))
            return;
        played.Destroy(time * 2);
        played = null;
        CancelCalls(nameof(Tell));
        CallLater(nameof(Tell), time);
    }

    private void Tell() => ended?.Invoke();
}

/// <summary>Runs an action once all particles below its object have ended, and then rests.</summary>
public sealed class UIParticleSystemCallback : Component
{
    private Action? stopped;

    public void SetAction(Action action) => stopped = action;

    protected override void OnFrame()
    {
        if (!ParticleSystem.HaveStopped(Object))
            return;
        Enabled = false;
        stopped?.Invoke();
    }
}
