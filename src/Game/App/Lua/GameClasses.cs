/*
 * Names the three assemblies whose classes scripts can reach and tells when an object that a
 * script holds is gone.
 */
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>The classes that scripts of both states see.</summary>
internal static class GameClasses
{
    /// <summary>
    /// Built once; only scene objects and components can be gone.
    /// </summary>
    public static ScriptClasses All { get; } =
        new(typeof(SceneObject).Assembly, typeof(OrbekCore).Assembly, typeof(GameClasses).Assembly)
        {
            IsGone = item =>
                item switch
                {
                    SceneObject target => target.IsGone(),
                    Component target => target.IsGone(),
                    _ => false,
                },
        };
}
