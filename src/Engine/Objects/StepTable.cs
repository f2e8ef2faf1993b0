/*
 * Finds by reflection which step methods a component type overrides and returns them as one set of
 * flags. Of asks Overrides once for each step and keeps the result by type, so the search runs
 * once per type.
 */
using System.Reflection;

namespace Saltmere.Engine;

/// <summary>The repeating steps, as a set.</summary>
[Flags]
internal enum StepKinds
{
    None = 0,
    Frame = 1,
    LateFrame = 2,
    Physics = 4,
    Animate = 8,
    BeforeDrawn = 16,
    Settle = 32,
}

/// <summary>Knows which repeating steps a component type overrides, so that frames visit only those.</summary>
internal static class StepTable
{
    private static readonly Dictionary<Type, StepKinds> Known = [];

    public static StepKinds Of(Type type)
    {
        // Reads take the lock too, because a Dictionary must not be read while another thread
        // writes to it.
        lock (Known)
        {
            if (!Known.TryGetValue(type, out var kinds))
            {
                kinds =
                    Overrides(type, "OnFrame", StepKinds.Frame)
                    | Overrides(type, "OnLateFrame", StepKinds.LateFrame)
                    | Overrides(type, "OnSettle", StepKinds.Settle)
                    | Overrides(type, "OnPhysicsStep", StepKinds.Physics)
                    | Overrides(type, "OnAnimate", StepKinds.Animate)
                    | Overrides(type, "OnBeforeDrawn", StepKinds.BeforeDrawn, typeof(Camera));
                Known[type] = kinds;
            }
            return kinds;
        }
    }

    private static StepKinds Overrides(
        Type type,
        string method,
        StepKinds kind,
        params Type[] takes
    )
    {
        // Name and parameter types must match exactly; after a rename here or in Component the
        // step would silently stop being found. An override inherited from a class between
        // Component and the type counts too, as its declaring type isn't Component.
        var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, takes);
        return found != null && found.DeclaringType != typeof(Component) ? kind : StepKinds.None;
    }
}
