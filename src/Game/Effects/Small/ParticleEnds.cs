using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Plays an effect once, and tells when it is over.</summary>
public sealed class PrticleSystemPlay : Component
{
    private SceneObject? ps;
    private Action? CallBack;

    /// <summary>The effect to play, as a template in the scene.</summary>
    public SceneObject? triggers;

    /// <summary>Seconds from its end to the call, and on to its removal.</summary>
    public float time;

    public void Play(Action? callBack)
    {
        ps?.Destroy();
        CallBack = callBack;
        ps = triggers?.Clone(Object);
        ps?.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (ps == null || !ParticleSystem.HaveStopped(ps))
            return;
        ps.Destroy(time * 2);
        ps = null;
        CancelCalls(nameof(Tell));
        CallLater(nameof(Tell), time);
    }

    private void Tell() => CallBack?.Invoke();
}

/// <summary>Runs an action once all particles below its object have ended, and then rests.</summary>
public sealed class UIParticleSystemCallback : Component
{
    private Action? StopAction;

    public void SetAction(Action action) => StopAction = action;

    protected override void OnFrame()
    {
        if (!ParticleSystem.HaveStopped(Object))
            return;
        Enabled = false;
        StopAction?.Invoke();
    }
}
