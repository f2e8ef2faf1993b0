/*
 * Turns the names listed in injections into components on the same object, using a name table
 * shared by all instances. Types must be registered, and the list filled, before OnCreated runs,
 * because it goes through the list only then.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Attaches to its object the components that scripts have registered under names.</summary>
public sealed class SceneBehaviourEx : Component
{
    private static readonly Dictionary<string, Type> m_dictNm2Type = [];

    public List<Injection> injections = [];

    /// <summary>
    /// Registering a name again replaces its type for objects created afterwards.
    /// </summary>
    public static void RegisterSceneBehaviourEx(string nm, Type tp) => m_dictNm2Type[nm] = tp;

    protected override void OnCreated()
    {
        DebugHelp.LogApp("SceneBehaviourEx go:{0} name:{1}", Object.Name, GetType().Name);
        foreach (var injection in injections)
        {
            // An unknown name is logged and skipped, so the remaining components are still added.
            if (m_dictNm2Type.TryGetValue(injection.name, out var type))
                Object.Add(type);
            else
                DebugHelp.LogError(
                    "failed to find type:{0} goName:{1}",
                    injection.name,
                    Object.Name
                );
        }
    }

    public sealed class Injection
    {
        public string name = "";
    }
}
