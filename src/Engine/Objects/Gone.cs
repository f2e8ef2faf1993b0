using System.Diagnostics.CodeAnalysis;

namespace Saltmere.Engine;

/// <summary>The explicit test for objects that are absent or destroyed.</summary>
public static class Gone
{
    public static bool IsGone([NotNullWhen(false)] this SceneObject? target) =>
        target == null || target.IsDestroyed;

    public static bool IsGone([NotNullWhen(false)] this Component? target) =>
        target == null || target.IsDestroyed;

    /// <summary>The target itself, or null when it is destroyed.</summary>
    public static T? OrNull<T>(this T? target)
        where T : Component => target.IsGone() ? null : target;
}
