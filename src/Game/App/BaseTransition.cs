using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>What the player sees while a scene loads.</summary>
public class BaseTransition : Component
{
    /// <summary>From 0 to 1.</summary>
    public virtual float Progress { get; set; }

    /// <summary>Whether the next scene may show; writing does nothing.</summary>
    [Derived]
    public virtual bool IsFinish
    {
        get => true;
        set { }
    }

    public virtual void ChangeLoading(string LoadingSceneName) { }

    public virtual void DisPlayerVersion(bool DisPlayerVersion) { }

    public virtual void OnEnter() { }

    public virtual void OnExit() { }
}
