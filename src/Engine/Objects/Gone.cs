using System.Diagnostics.CodeAnalysis;

namespace Saltmere.Engine;

/// <summary>The explicit test for objects that are absent or destroyed.</summary>
public static class Gone
{
    public static bool IsGone([NotNullWhen(false)] this SceneObject? target) =>
        target == null || target.IsDestroyed;

    public static bool IsGone([NotNullWhen(false)] this Component? target) =>
        target == null || target.IsDestroyed;

    /// <summary>Whether it is gone, or goes with this frame: nothing may be shown on it any more.</summary>
    public static bool IsLeaving(this Component target) =>
        target.IsDestroyed || target.Object.IsDoomed;

    /// <summary>For others to call back later: acts as long as the component is there, and does nothing after that.</summary>
    public static Action WhileHere(this Component owner, Action act) =>
        () =>
        {
            if (!owner.IsLeaving())
                act();
        };

    /// <summary>The target itself, or null when it is destroyed.</summary>
    public static T? OrNull<T>(this T? target)
        where T : Component => target.IsGone() ? null : target;
}
